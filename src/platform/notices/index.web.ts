import { Configuration } from '~/common/configuration';
import { persistentId } from '../device/persistentId';
import type { DeliveredNotice, IncomingNotice, NoticeData, Notices } from './Notices';

export { FetchResult } from './Notices';
export type { IncomingNotice, NoticeData, NoticeToShow } from './Notices';

/** Chrome on Android asks for the permission, but then refuses to construct a notification. */
const SystemNotification = /Android.*Chrome/.test(navigator.userAgent) ? undefined : window.Notification;

const RETRY = 10_000;
const NAME = 'zumaro-notices';

let onNotice: (notice: IncomingNotice) => void = () => {};
let stream: EventSource | undefined;
let retry: ReturnType<typeof setTimeout> | undefined;
let otherTabs: BroadcastChannel | undefined;
let lock: AbortController | undefined;
const shown = new Map<string, { notification: Notification; context?: string }>();
let count = 0;

const emit = (data: NoticeData, tapped: boolean) => onNotice({ data, tapped, finish: () => {} });

function openStream(token: string): void {
  closeStream();
  stream = new EventSource(`${Configuration.settings.API_BASE_URL}/push/${token}`);
  stream.onmessage = ({ data }) => {
    const notice = JSON.parse(data) as NoticeData;
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- a channel takes no origin
    otherTabs?.postMessage(notice);
    emit(notice, false);
  };
  stream.onerror = () => {
    // The browser reconnects after a lost connection, but not after a refused one.
    if (stream?.readyState === EventSource.CLOSED) retry = setTimeout(() => openStream(token), RETRY);
  };
}

function closeStream(): void {
  clearTimeout(retry);
  stream?.close();
  stream = undefined;
}

/**
 * A browser allows six connections to a host, so six tabs with a stream each would block every request. Only the tab
 * that holds the lock opens one, and forwards its pushes to the others.
 */
function connect(token: string): void {
  disconnect();
  // Pages served over plain HTTP have no locks, except on localhost.
  if (!window.isSecureContext) return openStream(token);
  otherTabs = new BroadcastChannel(NAME);
  otherTabs.onmessage = ({ data }) => emit(data as NoticeData, false);
  lock = new AbortController();
  const { signal } = lock;
  const streamUntilAborted = async () => {
    if (signal.aborted) return;
    openStream(token);
    await new Promise((resolve) => signal.addEventListener('abort', resolve));
  };
  // Rejects when the tab disconnects while it is still waiting for the lock.
  navigator.locks.request(NAME, { signal }, streamUntilAborted).catch(() => {});
}

function disconnect(): void {
  closeStream();
  lock?.abort();
  otherTabs?.close();
  otherTabs = undefined;
}

/** Browser notifications. An event stream from the back end replaces the phones' push services. */
export const notices: Notices = {
  systemShowsPushes: false,
  async listen(listener) {
    onNotice = listener;
  },
  // A notification does not outlive its page, so none can launch the app.
  takeLaunchNotification: () => null,

  isAllowed: async () => (SystemNotification ? SystemNotification.permission === 'granted' : null),
  canRequestPermission: async () => SystemNotification?.permission === 'default',
  requestPermission: async () => (await SystemNotification?.requestPermission()) === 'granted',

  async register() {
    const token = persistentId(NAME);
    connect(token);
    return token;
  },
  unregister: async () => disconnect(),

  async show({ title, body, context, data }) {
    if (SystemNotification?.permission !== 'granted') return;
    // The tag makes a new notification replace the previous one of the same context.
    const notification = new SystemNotification(title, { body, tag: context });
    const id = String((count += 1));
    shown.set(id, { notification, context });
    notification.onclose = () => shown.delete(id);
    notification.onclick = () => {
      window.focus();
      notification.close();
      emit(data, true);
    };
  },
  delivered: async () => Array.from(shown, ([id, { context }]): DeliveredNotice => ({ id, context })),
  async remove(ids) {
    for (const id of ids) {
      shown.get(id)?.notification.close();
      shown.delete(id);
    }
  },
  removeAll: async () => notices.remove([...shown.keys()]),
  async setBadge(badge) {
    const title = document.title.replace(/^\(\d+\) /, '');
    document.title = badge > 0 ? `(${badge}) ${title}` : title;
  },
};
