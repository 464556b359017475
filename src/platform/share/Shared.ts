export interface SharedText {
  title: string;
  message?: string;
  url?: string;
}

export interface SharedPicture {
  /** A file on the device. */
  uri: string;
  title: string;
  message?: string;
}

/** "copied" and "saved" are the fallbacks without a share sheet: text is copied, an image is downloaded. */
export type ShareOutcome = 'shared' | 'cancelled' | 'copied' | 'saved';
