import { join } from 'node:path';
import type { OverlayOptions } from 'sharp';
import { escaped } from '../core/html.ts';
import { loadSharp } from '../core/pictures.ts';
import { root } from '../core/settings.ts';

/** The app's own font, so that rendering doesn't depend on system fonts. */
const FONT = join(root, 'node_modules', '@expo-google-fonts', 'be-vietnam-pro');
const WEIGHTS = { 500: 'Medium', 600: 'SemiBold', 800: 'ExtraBold' } as const;
/** For emoji on systems without a font for them. Where there is one, its coloured emoji are preferred. */
const EMOJI_FONT = join(root, 'assets', 'fonts', 'NotoEmoji-SemiBold.ttf');
/** Spans the tallest ascender and deepest descender, so that all text of one size shares a baseline. */
const STRUT = 'Ắg';

/** More never fits, and takes long to render. */
const LONGEST = 200;

export interface Words {
  text: string;
  /** How the text is aligned to `x`. */
  align?: 'left' | 'center' | 'right';
  x: number;
  top: number;
  size: number;
  weight?: keyof typeof WEIGHTS;
  colour?: string;
  /** Longer text is truncated. */
  width?: number;
}

/** Once a text has named a font file, all later ones fall back to that font too. */
async function loadEmojiFont(): Promise<void> {
  const sharp = await loadSharp();
  const text = { text: '.', font: 'Noto Emoji', fontfile: EMOJI_FONT };
  await sharp({ text }).png().toBuffer();
}

async function rendered({ text, size, weight = 600, colour = '#111111' }: Words) {
  const sharp = await loadSharp();
  const name = WEIGHTS[weight];
  const folder = `${weight}${name}`;
  const markup = `<span alpha="1">${STRUT}</span><span foreground="${colour}">${escaped(text)}</span>`;
  const fontfile = join(FONT, folder, `BeVietnamPro_${folder}.ttf`);
  return sharp({
    text: { text: markup, font: `Be Vietnam Pro ${name} ${size}`, fontfile, rgba: true, dpi: 72 },
  })
    .png()
    .toBuffer({ resolveWithObject: true });
}

/** The renderer rejects control characters, and stacked accents would grow taller than the picture. */
const printable = (text: string) =>
  text
    .slice(0, LONGEST)
    .toWellFormed()
    .normalize('NFC')
    .replace(/[\s\p{Cc}\p{Noncharacter_Code_Point}]+/gu, ' ')
    .replace(/\p{Cf}/gu, '')
    .replace(/(\p{M}{2})\p{M}+/gu, '$1')
    .trim();

async function positioned(words: Words, strut: number, canvasWidth: number): Promise<OverlayOptions | null> {
  const { x, top, align = 'left', width = canvasWidth } = words;
  let text = printable(words.text);
  if (!text) return null;
  let { data, info } = await rendered({ ...words, text });
  while (info.width - strut > width && text.length > 1) {
    text = `${text
      .slice(0, Math.min(text.length - 2, Math.floor((text.length * width) / (info.width - strut))))
      .toWellFormed()
      .trim()}…`;
    ({ data, info } = await rendered({ ...words, text }));
  }
  const wide = info.width - strut;
  if (wide < 1) return null;
  const sharp = await loadSharp();
  const input = await sharp(data)
    .extract({ left: strut, top: 0, width: wide, height: info.height })
    .toBuffer();
  const shift = { left: 0, center: wide / 2, right: wide }[align];
  return { input, left: Math.round(x - shift), top: Math.round(top) };
}

/** Renders the SVG with the text on top, as a JPEG. */
export async function renderWithText(svg: string, words: readonly Words[]): Promise<Buffer> {
  await loadEmojiFont();
  const sharp = await loadSharp();
  const canvas = sharp(Buffer.from(svg));
  const { width } = await canvas.metadata();
  const struts = new Map<string, number>();
  const layers: OverlayOptions[] = [];
  for (const each of words) {
    const key = `${each.size} ${each.weight ?? 600}`;
    if (!struts.has(key)) struts.set(key, (await rendered({ ...each, text: '' })).info.width);
    const layer = await positioned(each, struts.get(key)!, width);
    if (layer) layers.push(layer);
  }
  return canvas.composite(layers).jpeg({ quality: 90 }).toBuffer();
}
