import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Colors } from '../../contract/index.ts';
import { escaped } from './html.ts';
import { root } from './settings.ts';

const TYPEFACE = join(root, 'node_modules', '@fontsource', 'be-vietnam-pro');
/** The app's font, split into subsets so that a browser fetches only those that the page uses. */
const FONT_FACES = [500, 700, 800]
  .map((weight) => readFileSync(join(TYPEFACE, `${weight}.css`), 'utf8'))
  .join('')
  .replaceAll('./files/', '/site/fonts/');

const PIECES = new Set(FONT_FACES.match(/[\w-]+\.woff2/g));

/** Returns null for an unknown font file. */
export const typefacePiece = (name: string): Buffer | null =>
  PIECES.has(name) ? readFileSync(join(TYPEFACE, 'files', name)) : null;

const STYLE = `
  :root { color-scheme: light; font: 500 15px/1.5 'Be Vietnam Pro', system-ui, sans-serif; color: ${Colors.BLACK} }
  body { margin: 0 auto; padding: 24px 20px 64px; max-width: 680px }
  header { font-weight: 700; margin-bottom: 24px } header a { color: inherit; text-decoration: none }
  h1, h2 { font-weight: 800; line-height: 1.25 } h1 { font-size: 28px } h2 { font-size: 18px; margin-top: 28px }
  a { color: ${Colors.BLUE} }
  summary { font-weight: 700; padding: 14px 0; cursor: pointer } details { border-bottom: 1px solid #e3e8ee }
  input, button { font: inherit; padding: 12px 14px; border-radius: 8px; width: 100%; box-sizing: border-box }
  input { border: 1px solid #b8c2cc; margin: 8px 0 } button { border: 0; background: ${Colors.BLUE}; color: #fff; font-weight: 700 }`;

/**
 * The HTML layout of a site page. With `inApp` the header and title are omitted, as the app shows its own.
 */
export function siteFrame(language: 'en' | 'vi', title: string, content: string, inApp = false): string {
  const name = escaped(title);
  const [head, heading] = inApp ? ['', ''] : ['<header><a href="/">Zumaro</a></header>', `<h1>${name}</h1>`];
  return `<!doctype html><html lang="${language}"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>${name}</title>
<style>${FONT_FACES}${STYLE}</style></head><body>${head}<main>${heading}${content}</main></body></html>`;
}
