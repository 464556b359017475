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

/** "copied" and "saved": without a share sheet the text is on the clipboard, the picture among the downloads. */
export type ShareOutcome = 'shared' | 'cancelled' | 'copied' | 'saved';
