import { Configuration } from '~/common/configuration';
import { persistentId } from '../device/persistentId';
import type { DeliveredNotice, IncomingNotice, NoticeData, Notices } from './Notices';

export { FetchResult } from './Notices';
export type { IncomingNotice, NoticeData, NoticeToShow } from './Notices';

const RETRY = 10_000;

let onNotice: (notice: IncomingNotice) => void = () => {};
let stream: EventSource | undefined;
let retry: ReturnType<typeof setTimeout> | undefined;
const shown = new Map<string, { notification: Notification; context?: string }>();
let count = 0;

const tell = (data: NoticeData, tapped: boolean) => onNotice({ data, tapped, finish: () => {} });

function openStream(token: string): void {
  closeStream();
  stream = new EventSource(`${Configuration.settings.API_BASE_URL}/push/${token}`);
  stream.onmessage = ({ data }) => tell(JSON.parse(data) as NoticeData, false);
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

/** Browser notifications. An event stream from the back end replaces the phones' push services. */
export const notices: Notices = {
  systemShowsPushes: false,
  async listen(listener) {
    onNotice = listener;
  },
  // A notification does not outlive its page, so none can launch the app.
  takeLaunchNotification: () => null,

  isAllowed: async () => window.Notification?.permission === 'granted',
  requestPermission: async () => (await window.Notification?.requestPermission()) === 'granted',

  async register() {
    const token = persistentId('zumaro-notices');
    openStream(token);
    return token;
  },
  unregister: async () => closeStream(),

  async show({ title, body, context, data }) {
    if (!(await notices.isAllowed())) return;
    // The tag makes a new notification replace the previous one of the same context.
    const notification = new Notification(title, { body, tag: context });
    const id = String((count += 1));
    shown.set(id, { notification, context });
    notification.onclose = () => shown.delete(id);
    notification.onclick = () => {
      window.focus();
      notification.close();
      tell(data, true);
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
