import { sql, table, transaction } from '../core/data/db.ts';
import { inSizes, loadSharp, storePicture, type Picture, type PictureSize } from '../core/pictures.ts';

/**
 * Generated pictures of the demo world. Only a description is stored, and it is rendered on first request,
 * because rendering a few hundred pictures would slow down the start.
 */
table(
  'CREATE TABLE IF NOT EXISTS drawings (id TEXT PRIMARY KEY, painter TEXT NOT NULL, subject TEXT NOT NULL) WITHOUT ROWID',
);

type Painter = (subject: string) => string;
const painters = new Map<string, Painter>();

/** Registers `paint`, which returns an SVG. The returned `drawLater` adds a picture to render with it. */
export function painter(name: string, paint: Painter) {
  painters.set(name, paint);
  return function drawLater(id: string, subject: string): void {
    sql('INSERT INTO drawings VALUES (?, ?, ?)').run(id, name, subject);
  };
}

/** Kept when the database is reset, as browser tests do before each other, because rendering is slow. */
const rendered = new Map<string, Picture[]>();

const drawing = (id: string) =>
  sql('SELECT painter, subject FROM drawings WHERE id = ?').get(id) as
    | { painter: string; subject: string }
    | undefined;

export const isDrawn = (id: string) => drawing(id) != null;

export async function draw(id: string, size: PictureSize): Promise<Picture | null> {
  const wanted = drawing(id);
  const paint = wanted && painters.get(wanted.painter);
  if (!paint) return null;
  const key = `${wanted.painter} ${wanted.subject}`;
  const sharp = await loadSharp();
  const sizes = rendered.get(key) ?? (await inSizes(sharp(Buffer.from(paint(wanted.subject))), false));
  rendered.set(key, sizes);
  transaction(() => storePicture(id, sizes));
  return sizes.find((picture) => picture.size === size)!;
}
