/** A notification's data payload, as sent. */
export type NoticeData = Record<string, unknown>;

/** The result reported to the system after a background push. The values are the push service's. */
export const FetchResult = { NewData: 0, NoData: 1 } as const;
export type FetchResult = (typeof FetchResult)[keyof typeof FetchResult];

export interface IncomingNotice {
  data: NoticeData;
  tapped: boolean;
  finish(result: FetchResult): void;
}

export interface NoticeToShow {
  title: string;
  body: string;
  /** Notifications with the same context are grouped. */
  context?: string;
  data: NoticeData;
}

export interface DeliveredNotice {
  id: string;
  context?: string;
}

export interface Notices {
  /** Whether the system itself displays pushes while the app is in the background. */
  readonly systemShowsPushes: boolean;
  /** Delivers all future notifications, and those that arrived before a listener was set. */
  listen(onNotice: (notice: IncomingNotice) => void): Promise<void>;
  /** The tapped notification that launched the app. Later taps go to the listener. */
  takeLaunchNotification(): NoticeData | null;

  /** Null in a browser that has no notifications. */
  isAllowed(): Promise<boolean | null>;
  /** Whether `requestPermission` would prompt the user. */
  canRequestPermission(): Promise<boolean>;
  /** Prompts the user, unless they have already granted or denied it. Some browsers prompt only when a button is pressed. */
  requestPermission(): Promise<boolean>;

  /** Registers this device for pushes and resolves to its push token. */
  register(): Promise<string>;
  unregister(): Promise<void>;

  show(notice: NoticeToShow): Promise<void>;
  /** The notifications still displayed, or null on platforms that can only remove all at once. */
  delivered(): Promise<DeliveredNotice[] | null>;
  remove(ids: string[]): Promise<void>;
  removeAll(): Promise<void>;
  setBadge(count: number): Promise<void>;
}
