/*
 * Draws one row of the notifications list with picture, title, body and time, and handles the
 * press on it. Unread rows have the card style and a dot, read ones a plain border. A press marks
 * the notification as read and then follows its `uri`; as the component is an observer, the row
 * changes its look when `read` does.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment, isToday } from '~/common/time';
import { cardStyle, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Notification } from '~/stores/notifications';
import { NotificationPicture } from './NotificationPicture';

/** One notification. A press opens its routes, in order. */
export const ChatNotificationItem = observer(({ notification }: { notification: Notification }) => {
  const { body, id, read, timestamp, title, uri } = notification;
  const onTapNotification = async () => {
    const { navigation, notifications } = stores.services;
    // Runs before the check of `uri`, so a notification that leads nowhere is marked as read too.
    // The navigation doesn't wait for the request.
    void notifications.setNotificationsRead([id]);
    // What it was about has been deleted.
    if (!uri) return;
    navigation.popModals();
    // The `uri` can hold several routes: "a;b;" gives "a" and "b", as `filter` drops the empty
    // end. Each is awaited so that the next one opens on top of it.
    for (const route of uri.split(';').filter(Boolean)) await navigation.post(route);
  };
  // Empty texts and a timestamp of 0 get no element, so they leave no gap in the column.
  return (
    <Touchable style={[styles.card, read ? styles.read : cardStyle]} onPress={onTapNotification}>
      <NotificationPicture notification={notification} />
      <View style={styles.words}>
        {title !== '' && (
          <Text size={12} weight={800} uppercase>
            {title}
          </Text>
        )}
        {body !== '' && <Text type="body">{body}</Text>}
        {timestamp > 0 && <Text type="note">{timeOf(timestamp)}</Text>}
      </View>
      {!read && <View role="img" aria-label={i18n.s('common:unread')} style={styles.news} />}
    </Touchable>
  );
});

/** "12 minutes ago"; the heading of an earlier day carries the date. */
function timeOf(timestamp: number): string {
  // The timestamp is in seconds, while the moment is created from milliseconds.
  const moment = getMoment(timestamp * 1000);
  return isToday(moment) ? moment.fromNow() : moment.format(i18n.s('datetime:time_format'));
}

/**
 * The dot of `news` lies outside the row's flow; the right padding of `words` keeps the text away
 * from it.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: scale(11),
    marginHorizontal: scale(12),
    marginBottom: verticalScale(8),
    paddingVertical: verticalScale(11),
    paddingHorizontal: scale(14),
  },
  read: { borderWidth: scale(1), borderRadius: scale(16), borderColor: Colors.PALEBLUE },
  words: { flex: 1, paddingRight: scale(16), gap: verticalScale(1) },
  news: {
    position: 'absolute',
    top: scale(12),
    right: scale(12),
    width: scale(10),
    height: scale(10),
    borderRadius: scale(5),
    backgroundColor: Colors.BLUE,
  },
});
