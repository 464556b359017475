export { Notification } from './Notification';
export { NotificationsMQTT } from './NotificationsMQTT';
export { NotificationsServices } from './NotificationsServices';
export { NotificationsState } from './NotificationsState';
