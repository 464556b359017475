export interface Size {
  width: number;
  height: number;
}

export interface PictureOptions {
  /** From 0 to 1. */
  quality?: number;
  maxWidth?: number;
  maxHeight?: number;
  includeBase64?: boolean;
}

export interface PickOptions extends PictureOptions {
  multiple?: boolean;
  selectionLimit?: number;
}

export interface PickedImage {
  uri: string;
  fileName: string;
  width: number;
  height: number;
  /** The MIME type. */
  type: string;
  fileSize: number;
  /** The content as Base64, if `includeBase64` was set. */
  data?: string;
}

export interface RawPicture {
  uri: string;
  fileName: string;
  /** The MIME type, when it matters to keep it. */
  type?: string;
}

export interface Photos {
  /** Prompts the user, unless they have already granted or denied it. */
  requestCamera(): Promise<boolean>;
  /** `take` and `choose` resolve to an empty list if the user cancels. */
  take(options: PictureOptions): Promise<PickedImage[]>;
  choose(options: PickOptions): Promise<PickedImage[]>;
  /** The picture that was taken or chosen while Android closed the app, once. */
  takeInterrupted(): Promise<string | null>;
  /** Re-encodes an image within the size limits, and strips its metadata, such as the location. */
  prepare(picture: RawPicture, options: PictureOptions): Promise<PickedImage>;
}

/** The largest size that fits with the same aspect ratio. Never upscales. */
export function fitInside(
  { width, height }: Size,
  { maxWidth = Infinity, maxHeight = Infinity }: PictureOptions,
): Size {
  const factor = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.max(1, Math.round(width * factor)), height: Math.max(1, Math.round(height * factor)) };
}

/** PNG stays PNG to keep its transparency. Other formats become JPEG, which opens everywhere. */
export const formatFor = (type: string | undefined) => (type === 'image/png' ? 'png' : 'jpeg');

export const renamed = (fileName: string, extension: string) =>
  `${fileName.replace(/\.[^.]*$/, '') || 'photo'}.${extension}`;
