/*
 * Shows one line about the presence of the other person in a direct chat, and nothing for larger
 * chats. Each change of the app's currentTimestamp asks the server for a fresh last-seen time and
 * renders the line again. That time is then weighed against the person's messages in the chat.
 */
import { ChannelType, UserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { longActiveTime } from '~/common/time';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

/** Apps report presence every 30 seconds, and this line polls as often. */
const PRESENCE_TIMEOUT = 90;

/** The other person in a chat of two. */
function partnerIn({ players, type }: Channel) {
  // With no other player, or with several, there is no partner, and the line stays empty.
  const others = players.filter(({ userId }) => userId !== stores.states.user.userId);
  return type === ChannelType.None && others.length === 1 ? others[0]! : null;
}

/** "Active now", or when the other person was last active, or that they have left. */
export const ActivityLine = observer(({ channel }: { channel: Channel }) => {
  const { currentTimestamp } = stores.states.app;
  const { lastSeen = 0, status, userId } = partnerIn(channel) ?? {};

  useEffect(() => {
    if (userId) stores.services.players.syncLastSeen([userId]);
  }, [userId, currentTimestamp]);

  // Checked before lastSeen, so that a deleted account is named even when no time is known.
  if (status === UserStatus.Deleted || status === UserStatus.Deleting)
    return (
      <View style={styles.line}>
        <Text size={12}>{i18n.s('common:deleted_player')}</Text>
      </View>
    );
  if (!lastSeen) return null;
  // Takes the first match in the list's own order. Message times are in milliseconds, last-seen
  // times in seconds.
  const lastWords = channel.messages.find((message) => message.userId === userId)?.createdAt ?? 0;
  // A message can be newer than the last report: lastSeen 1000 and a message at 1050000 give 1050.
  // The person then counts as active up to 1139, and no longer at 1140.
  const wasHere = Math.max(lastSeen, Math.floor(lastWords / 1000));
  const isHere = currentTimestamp - wasHere < PRESENCE_TIMEOUT;
  return (
    <View style={styles.line}>
      {isHere && <View style={styles.dot} />}
      <Text size={12}>
        {isHere ? i18n.s('common:active_now') : `${i18n.s('common:active')} ${longActiveTime(wasHere)}`}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    marginTop: verticalScale(-8),
    paddingBottom: verticalScale(6),
  },
  dot: { width: scale(7), height: scale(7), borderRadius: scale(4), backgroundColor: Colors.GREEN },
});
