import i18n from '~/common/i18n';
import { getMoment, isToday } from '~/common/time';
import type { Notification } from '~/stores/notifications';

/** A notification, or the heading of a day. */
export interface NotificationsItem {
  key: string;
  label?: string;
  isToday?: boolean;
  notification?: Notification;
}

/** Days are in the device's time zone. */
export function byDays(notifications: readonly Notification[]): NotificationsItem[] {
  let dayAbove = '';
  return notifications.flatMap((notification) => {
    const item = { key: notification.id, notification };
    const moment = getMoment(notification.timestamp * 1000);
    const day = moment.format('YYYY-MM-DD');
    if (day === dayAbove) return [item];
    dayAbove = day;
    const isOfToday = isToday(moment);
    const label = isOfToday
      ? i18n.s('datetime:today')
      : isToday(moment.add(1, 'day'))
        ? i18n.s('datetime:yesterday')
        : moment.format(i18n.s('datetime:month_date_format'));
    return [{ key: day, label, isToday: isOfToday }, item];
  });
}
