/*
 * Shows one centred line with a mute icon. The channel type picks the words: a club chat says that
 * the user is muted, and other types say that the chat is read-only.
 */
import { ChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { Colors, scale, SvgIcon, Text, verticalScale } from '~/components/ui';
import type { Channel } from '~/stores/channels';

/** Replaces the input for read-only members. In the chat of a club, those are the members whom an admin has muted. */
export const ChatSubscribeBanner = observer(({ channel }: { channel: Channel }) => (
  <View style={styles.banner}>
    <SvgIcon name="ico-mute" size={18} color={Colors.DARKGRAY} />
    <Text size={14} weight={500} color={Colors.DARKGRAY} style={styles.words}>
      {i18n.s(channel.type === ChannelType.Group ? 'Chat:muted' : 'Chat:read_only')}
    </Text>
  </View>
));

/**
 * The banner sits at the bottom edge in place of the input, so its padding adds the safe space
 * there. `flexShrink` lets long words wrap beside the icon.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    paddingTop: verticalScale(16),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(6) + safeBottomSpace,
    backgroundColor: Colors.WHITE,
  },
  words: { flexShrink: 1 },
});
