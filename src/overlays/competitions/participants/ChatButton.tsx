/*
 * Floating button that takes the user from a list to the matching chat in the discussion tab. The
 * chat key selects both the title and the destination, while the channel passed in controls
 * whether the button shows and whether it carries an unread dot.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, scale } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import type { CompetitionPage } from '../detail/CompetitionPage';
import { type ChatKey, CHATS } from '../detail/discussion/chats';

interface Props {
  page: CompetitionPage;
  chat: ChatKey;
  /** The button shows once the channel has loaded. */
  channel: Competition['teamChannel'];
}

/**
 * As an observer it redraws when hasUnread changes, even if the parent does not render again.
 */
export const ChatButton = observer(({ page, chat, channel }: Props) => {
  if (!channel) return null;
  const label = i18n.s(CHATS[chat].title);
  return (
    <View style={styles.corner}>
      <Button
        size="sm"
        iconLeft="ico-chat"
        label={label}
        aria-label={channel.hasUnread ? `${label}, ${i18n.s('common:unread')}` : undefined}
        onPress={() => page.goTo('discussion', chat)}
        style={styles.button}
      />
      {channel.hasUnread && <View style={styles.dot} />}
    </View>
  );
});

/**
 * The corner is positioned absolutely, so the button lies over the list without taking space from
 * it.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', right: scale(16), bottom: scale(20) },
  button: { borderRadius: scale(24) },
  dot: {
    position: 'absolute',
    top: scale(-2),
    right: scale(4),
    width: scale(8),
    height: scale(8),
    borderRadius: scale(4),
    backgroundColor: Colors.RED,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
});
