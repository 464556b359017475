export interface Size {
  width: number;
  height: number;
}

export interface PictureWishes {
  /** From 0 to 1. */
  quality?: number;
  maxWidth?: number;
  maxHeight?: number;
  includeBase64?: boolean;
}

export interface PickWishes extends PictureWishes {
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
  /** The content as Base64, when it was asked for. */
  data?: string;
}

export interface RawPicture {
  uri: string;
  fileName: string;
  /** The MIME type, when it matters to keep it. */
  type?: string;
}

export interface Photos {
  /** Asks the person, unless they have answered before. */
  requestCamera(): Promise<boolean>;
  /** Both give an empty list when the person thinks better of it. */
  take(wishes: PictureWishes): Promise<PickedImage[]>;
  choose(wishes: PickWishes): Promise<PickedImage[]>;
  /** Writes a picture anew, no larger than wished and without what the camera noted in it, such as the place. */
  prepare(picture: RawPicture, wishes: PictureWishes): Promise<PickedImage>;
}

/** The largest size of the same proportions that fits. Nothing is enlarged. */
export function fitInside(
  { width, height }: Size,
  { maxWidth = Infinity, maxHeight = Infinity }: PictureWishes,
): Size {
  const factor = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.max(1, Math.round(width * factor)), height: Math.max(1, Math.round(height * factor)) };
}

/** The formats of phones become JPEG, which everybody can open. A drawing keeps its clear parts. */
export const formatFor = (type: string | undefined) => (type === 'image/png' ? 'png' : 'jpeg');

export const renamed = (fileName: string, extension: string) =>
  `${fileName.replace(/\.[^.]*$/, '') || 'photo'}.${extension}`;
