/** What a notice carries for the app, as the sender wrote it. */
export type NoticeData = Record<string, unknown>;

/** What the app tells a phone that woke it for a notice. The numbers are those of the phones' push service. */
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
  /** Notices of one context stand together. */
  context?: string;
  data: NoticeData;
}

export interface DeliveredNotice {
  id: string;
  context?: string;
}

export interface Notices {
  /** Whether the system itself shows what is pushed while the app is in the background. */
  readonly systemShowsPushes: boolean;
  /** Every notice from now on, and those that came before anybody listened. */
  listen(onNotice: (notice: IncomingNotice) => void): Promise<void>;
  /** The tap that opened the app. From then on taps come to the listener. */
  takeOpening(): NoticeData | null;

  isAllowed(): Promise<boolean>;
  /** Asks the person, unless they have answered before. */
  requestPermission(): Promise<boolean>;

  /** Starts pushes to this device and resolves to the address that the sender needs. */
  register(): Promise<string>;
  unregister(): Promise<void>;

  show(notice: NoticeToShow): Promise<void>;
  /** What still stands on the screen, or null where notices can only be removed all at once. */
  delivered(): Promise<DeliveredNotice[] | null>;
  remove(ids: string[]): Promise<void>;
  removeAll(): Promise<void>;
  setBadge(count: number): Promise<void>;
}
