/*
 * Brings a phone's notifications to one listener and manages those on display. Background pushes,
 * notifications received while the app runs and taps all pass through `arrive`, which holds them
 * until `listen` has supplied the listener. `listen` then installs the handlers, the Android
 * channel and the background task. Taps reach the listener only after `takeLaunchNotification` has
 * been called, so the app must call it once at startup even if it expects no launch notification.
 */
import * as phone from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppState, Platform } from 'react-native';
import { Colors } from '~/common/colors';
import { FetchResult } from './Notices';
import type { IncomingNotice, NoticeData, Notices } from './Notices';

export { FetchResult } from './Notices';
export type { IncomingNotice, NoticeData } from './Notices';

const CHANNEL = 'zumaro-notifications';
const SOUND = 'table_tennis_bounce.mp3';
const VIBRATION = [0, 300];
const BACKGROUND_TASK = 'notices';

type Listener = (notice: IncomingNotice) => void;

/** A notification can launch the app long before a listener is set. */
let hear: (listener: Listener) => void;
/**
 * The promise keeps its first value: a second call of `listen` would not replace the listener.
 * Notifications that arrive earlier wait on it.
 */
const listener = new Promise<Listener>((resolve) => (hear = resolve));
const arrive = async (notice: IncomingNotice) => (await listener)(notice);

let openingTaken = false;

/** The payload is in a different place for Android pushes, iOS pushes and local notifications. */
function dataOf({ request: { trigger, content } }: phone.Notification): NoticeData {
  if (trigger && 'remoteMessage' in trigger && trigger.remoteMessage) return trigger.remoteMessage.data;
  if (trigger && 'payload' in trigger && trigger.payload) return trigger.payload;
  return content.data ?? {};
}

// Background tasks must be defined when the bundle loads.
defineTask<phone.NotificationTaskPayload>(BACKGROUND_TASK, async ({ data: push }) => {
  // An app launched by a push may have no `currentState` yet.
  if (AppState.currentState === 'active' || 'actionIdentifier' in push) return FetchResult.NoData;
  // The task stays pending until the listener calls `finish`, whose argument becomes the task's
  // result. A listener that never calls it leaves the task unfinished.
  return new Promise((finish) => void arrive({ data: push.data, tapped: false, finish }));
});

async function prepare(): Promise<void> {
  phone.setNotificationHandler({
    // Only local notifications are displayed. The app decides whether to show one for a push.
    handleNotification: async (notification) => {
      // `show` does not add `is_local`. The caller's data must carry it, or the notification stays
      // hidden while the app is in the foreground.
      const isOwn = Boolean(dataOf(notification).is_local);
      return {
        shouldShowBanner: isOwn,
        shouldShowList: isOwn,
        shouldPlaySound: isOwn,
        shouldSetBadge: false,
      };
    },
  });
  phone.addNotificationReceivedListener((notification) => {
    void arrive({ data: dataOf(notification), tapped: false, finish: () => {} });
  });
  phone.addNotificationResponseReceivedListener(({ notification }) => {
    // An earlier tap stays in place as the last response, for `takeLaunchNotification` to return.
    // Passing it on here as well would report it twice.
    if (!openingTaken) return;
    phone.clearLastNotificationResponse();
    void arrive({ data: dataOf(notification), tapped: true, finish: () => {} });
  });
  if (Platform.OS === 'android') {
    // `show` names this channel in its trigger on Android.
    await phone.setNotificationChannelAsync(CHANNEL, {
      name: 'Zumaro',
      importance: phone.AndroidImportance.HIGH,
      lockscreenVisibility: phone.AndroidNotificationVisibility.PUBLIC,
      sound: SOUND,
      vibrationPattern: VIBRATION,
    });
  }
  await phone.registerTaskAsync(BACKGROUND_TASK);
}

export const notices: Notices = {
  systemShowsPushes: Platform.OS === 'ios',
  async listen(onNotice) {
    // Comes before the first `await`, so that waiting notifications are delivered even if
    // `prepare` fails.
    hear(onNotice);
    await prepare();
  },
  takeLaunchNotification() {
    openingTaken = true;
    const response = phone.getLastNotificationResponse();
    // Cleared so that a second call does not return the same tap again.
    phone.clearLastNotificationResponse();
    return response && dataOf(response.notification);
  },

  isAllowed: async () => (await phone.getPermissionsAsync()).granted,
  async canRequestPermission() {
    const { granted, canAskAgain } = await phone.getPermissionsAsync();
    // False both when the permission is granted and when the system no longer allows a prompt.
    return !granted && canAskAgain;
  },
  requestPermission: async () => (await phone.requestPermissionsAsync()).granted,

  // This is the token of the platform's own push service, a string on phones.
  register: async () => (await phone.getDevicePushTokenAsync()).data as string,
  unregister: () => phone.unregisterForNotificationsAsync(),

  async show({ title, body, context, data }) {
    await phone.scheduleNotificationAsync({
      content: {
        title,
        body,
        data,
        color: Colors.BLUE,
        sound: SOUND,
        vibrate: VIBRATION,
        priority: phone.AndroidNotificationPriority.HIGH,
        categoryIdentifier: context,
        threadIdentifier: context,
      },
      trigger: Platform.OS === 'android' ? { channelId: CHANNEL } : null,
    });
  },
  async delivered() {
    // On Android the app's notifications are cleared all at once.
    if (Platform.OS === 'android') return null;
    const shown = await phone.getPresentedNotificationsAsync();
    return shown.map((notification) => {
      const { content, identifier } = notification.request;
      const group = 'threadIdentifier' in content ? content.threadIdentifier : null;
      // A missing or empty thread falls back to the context in the payload. A numeric context is
      // converted, so 12 becomes "12".
      const context = group || dataOf(notification).zm_context;
      return { id: identifier, context: context ? String(context) : undefined };
    });
  },
  async remove(ids) {
    // An empty list resolves at once. If one dismissal fails, the whole call rejects.
    await Promise.all(ids.map((id) => phone.dismissNotificationAsync(id)));
  },
  async removeAll() {
    // Also drops notifications that are scheduled but not displayed yet.
    await phone.cancelAllScheduledNotificationsAsync();
    await phone.dismissAllNotificationsAsync();
  },
  async setBadge(count) {
    // iOS refuses negative counts.
    await phone.setBadgeCountAsync(Platform.OS === 'ios' ? Math.max(0, count) : count);
  },
};
