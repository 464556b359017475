import { withoutMentionIds } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton } from '~/components/ui';
import { shareText } from '~/platform/share';
import type { ChannelMessage } from '~/stores/channels';

const SHARE = 'share';

/** The action buttons that the server attaches to a message. */
export function MessageActions({ message: { actions, content } }: { message: ChannelMessage }) {
  if (!actions.includes(SHARE)) return null;
  // A cancelled share is not an error.
  const share = () =>
    void shareText({ title: i18n.s('common:Zumaro'), message: withoutMentionIds(content) }).catch(() => {});
  return (
    <View style={styles.row}>
      <IconButton icon="ico-share" label={i18n.s('common:share')} color={Colors.DARKGRAY} onPress={share} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
