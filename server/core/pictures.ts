import type { Sharp } from 'sharp';
import { invalid } from './http/errors.ts';
import { sql, table } from './data/db.ts';
import type { Input } from './http/input.ts';
import { apiRoot } from './http/site.ts';
import { limiter } from './limiter.ts';

table(`CREATE TABLE IF NOT EXISTS pictures (
  id TEXT NOT NULL, size TEXT NOT NULL, type TEXT NOT NULL, bytes BLOB NOT NULL, PRIMARY KEY (id, size)) WITHOUT ROWID`);

/** The longest side in pixels. */
const SIZES = { sm: 240, md: 720, lg: 1600 } as const;
export type PictureSize = keyof typeof SIZES;
const LARGEST = 50_000_000;

export interface Picture {
  size: PictureSize;
  type: string;
  bytes: Buffer;
}

const STARTS: Record<string, (bytes: Buffer) => boolean> = {
  jpeg: (b) => b[0] === 0xff && b[1] === 0xd8 && b[2] === 0xff,
  png: (b) => b.subarray(0, 8).equals(Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])),
  gif: (b) => /^GIF8[79]a$/.test(b.toString('latin1', 0, 6)),
  webp: (b) => b.toString('latin1', 0, 4) === 'RIFF' && b.toString('latin1', 8, 12) === 'WEBP',
};

/** Loaded lazily, because it takes as long to load as the rest of the server. */
export const loadSharp = async () => (await import('sharp')).default;

/** Auto-rotates a picture, strips its metadata and resizes it. The format is detected from the bytes. */
export async function threeSizes(bytes: Buffer): Promise<Picture[]> {
  if (!Object.values(STARTS).some((isIt) => isIt(bytes))) throw invalid('not_a_picture');
  const sharp = await loadSharp();
  try {
    const upright = sharp(bytes, { limitInputPixels: LARGEST }).rotate();
    const { hasAlpha } = await sharp(bytes, { limitInputPixels: LARGEST }).metadata();
    return await inSizes(upright, hasAlpha ?? false);
  } catch {
    throw invalid('not_a_picture');
  }
}

/** Reads a picture sent in JSON as Base64 or a data URL. */
export async function pictureIn(input: Input, key: string): Promise<Picture[] | null> {
  const data = input.file(key);
  return data ? threeSizes(Buffer.from(data.replace(/^data:[^,]*,/, ''), 'base64')) : null;
}

/** A decoded photo takes up to 200 MB. */
const fewAtOnce = limiter(2);

export const inSizes = (original: Sharp, hasAlpha: boolean): Promise<Picture[]> =>
  fewAtOnce('', async () => {
    const sharp = await loadSharp();
    const within = (picture: Sharp, side: number) =>
      picture.resize(side, side, { fit: 'inside', withoutEnlargement: true });
    const { data, info } = await within(original, SIZES.lg).raw().toBuffer({ resolveWithObject: true });
    const sizes = Object.entries(SIZES) as [PictureSize, number][];
    return Promise.all(
      sizes.map(async ([size, side]) => {
        const smaller = within(sharp(data, { raw: info }), side);
        const bytes = await (
          hasAlpha ? smaller.webp({ quality: 84 }) : smaller.jpeg({ quality: 82 })
        ).toBuffer();
        return { size, type: hasAlpha ? 'image/webp' : 'image/jpeg', bytes };
      }),
    );
  });

export function storePicture(id: string, pictures: readonly Picture[]): void {
  for (const { size, type, bytes } of pictures)
    sql('INSERT OR REPLACE INTO pictures VALUES (?, ?, ?, ?)').run(id, size, type, bytes);
}

export function storedPicture(id: string, size: PictureSize): { type: string; bytes: Uint8Array } | null {
  const row = sql('SELECT type, bytes FROM pictures WHERE id = ? AND size = ?').get(id, size);
  return (row as { type: string; bytes: Uint8Array } | undefined) ?? null;
}

export function removePicture(id: string): void {
  sql('DELETE FROM pictures WHERE id = ?').run(id);
}

/** Pictures are served without authentication, so the id must be unguessable. */
export const pictureAddress = (id: string | null, size: PictureSize = 'md') =>
  id == null ? null : `${apiRoot()}/media/${id}/content_url?${size}`;
