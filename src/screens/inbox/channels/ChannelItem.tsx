import { ChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatUTCTimestampCalendar } from '~/common/time';
import { Bone, Colors, scale, Skeleton, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import { type Channel, ChannelMessageStatus, ChannelModelState } from '~/stores/channels';
import { ChannelItemAvatar } from '~/components/chat/channels/ChannelItemAvatar';
import { previewOf } from '~/components/chat/channels/preview';

/** A competition's general, staff and captains' chats all have its name, and would look alike in a list. */
function titleOf({ title, type }: Channel) {
  if (type === ChannelType.CompetitionStaff) return i18n.s('channels:staff_title', { name: title });
  if (type === ChannelType.CompetitionCaptains) return i18n.s('channels:captains_title', { name: title });
  return title;
}

function timeOf({ lastMessage, updatedAt }: Channel): string {
  const time = lastMessage?.createdAt ?? updatedAt;
  const date = i18n.s('datetime:short_date_format');
  const isThisYear = new Date(time).getFullYear() === new Date().getFullYear();
  return formatUTCTimestampCalendar(time, {
    sameDay: i18n.s('datetime:time_format'),
    lastDay: `[${i18n.s('datetime:yesterday')}]`,
    lastWeek: date,
    sameElse: isThisYear ? date : i18n.s('datetime:month_date_year_format'),
  });
}

interface Props {
  channel: Channel;
  onPress: () => void;
  onLongPress?: () => void;
}

/** An inbox row: title, last message and time. Unread chats are bold. */
export const ChannelItem = observer(({ channel, onPress, onLongPress }: Props) => {
  if (channel.state === ChannelModelState.PENDING) return <ChannelItemLoading />;
  const { hasUnread: isNew, user } = channel;
  // Also with newer messages below it: nobody would look for it there.
  const isUnsent = channel.unsent.some(({ status }) => status === ChannelMessageStatus.Failed);
  const preview = isUnsent ? i18n.s('Chat:failed_to_send') : previewOf(channel);
  return (
    <Touchable onPress={onPress} onLongPress={onLongPress} style={styles.row}>
      <ChannelItemAvatar channel={channel} />
      <View style={styles.content}>
        <View style={styles.words}>
          <View style={styles.title}>
            <Text size={15} weight={isNew ? 800 : 600} numberOfLines={1} style={styles.shrinks}>
              {titleOf(channel)}
            </Text>
            {user?.isMuted && (
              <SvgIcon
                name="ico-bell-slash"
                size={13}
                color={Colors.GRAY}
                label={i18n.s('channels:chat_notifications_turned_off')}
              />
            )}
          </View>
          {preview && (
            <Text
              size={13}
              weight={isNew ? 600 : 500}
              color={isUnsent ? Colors.RED : isNew ? Colors.BLACK : Colors.DARKGRAY}
              numberOfLines={1}
            >
              {preview}
            </Text>
          )}
        </View>
        <View style={styles.end}>
          <Text
            size={11.5}
            weight={isNew ? 700 : 500}
            color={isNew ? Colors.BLUE : Colors.DARKGRAY}
            numberOfLines={1}
          >
            {timeOf(channel)}
          </Text>
          {isNew && <View role="img" aria-label={i18n.s('common:unread')} style={styles.dot} />}
        </View>
      </View>
    </Touchable>
  );
});

/** The skeleton of an inbox row. */
export const ChannelItemLoading = () => (
  <Skeleton style={styles.row}>
    <Bone width={48} height={48} />
    <View style={[styles.content, styles.bones]}>
      <Bone width={150} height={14} />
      <Bone width={220} height={11} />
    </View>
  </Skeleton>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: verticalScale(58),
    paddingVertical: verticalScale(10),
    // Rows overlap by a fraction of a point, with the lower one on top.
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  words: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  shrinks: { flexShrink: 1 },
  end: { alignSelf: 'stretch', alignItems: 'flex-end', gap: verticalScale(7) },
  dot: { width: scale(10), height: scale(10), borderRadius: scale(5), backgroundColor: Colors.BLUE },
  bones: { flexDirection: 'column', alignItems: 'flex-start', justifyContent: 'center', gap: scale(7) },
});
