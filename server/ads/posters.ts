/*
 * Draws an ad's picture from a few colours, an icon and lines of text. A layout chosen by ad type
 * returns the SVG background and, separately, the words with their positions, and `renderWithText`
 * combines the two. The text thus never becomes part of the markup here.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { AdType } from '../../contract/index.ts';
import { root } from '../core/settings.ts';
import { renderWithText, type Words } from '../media/index.ts';
import type { Poster } from './stored.ts';

type Icons = Record<string, { svg: string }>;
let icons: Icons | undefined;
const iconNamed = (name: string) => {
  // Read at the first poster and kept for the life of the process. An unknown name gives an empty
  // drawing, not an error.
  icons ??= JSON.parse(readFileSync(join(root, 'assets', 'icons.json'), 'utf8')) as Icons;
  return icons[name]?.svg ?? '';
};

const frame = (width: number, height: number, { ground, ink }: Poster, drawn: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" color="${ink}">
    <rect width="${width}" height="${height}" fill="${ground}"/>${drawn}</svg>`;

/**
 * Icons are taken to be 24 units wide: a size of 300 scales by 12.5.
 */
const icon = ({ icon: name }: Poster, x: number, y: number, size: number, opacity = 1) =>
  `<g transform="translate(${x} ${y}) scale(${size / 24})" opacity="${opacity}">${iconNamed(name)}</g>`;

const WHITE = '#FFFFFF';
const first = { weight: 800 } as const;

/**
 * The text ends at 60 + 880 = 940, left of the icon at 1000. The icon, 300 high from -30, is cut
 * off at both edges.
 */
function banner(poster: Poster): [string, Words[]] {
  const [title = '', note = ''] = poster.lines;
  return [
    frame(1280, 240, poster, icon(poster, 1000, -30, 300, 0.9)),
    [
      { text: title, x: 60, top: 66, size: 64, colour: poster.ink, width: 880, ...first },
      { text: note, x: 60, top: 150, size: 36, colour: WHITE, width: 880 },
    ],
  ];
}

const thumbnail = (poster: Poster): [string, Words[]] => [
  frame(240, 240, poster, icon(poster, 52, 52, 136)),
  [],
];

/**
 * Notes follow at 250, 314, 378 and so on, with no limit on their number. The icon's centre, 830 +
 * 120 = 950, is that of the circle.
 */
function page(poster: Poster): [string, Words[]] {
  const [title = '', ...notes] = poster.lines;
  const courts = `<g fill="none" stroke="${WHITE}" stroke-width="12" opacity="0.3"><path d="M0 950h780M390 760v640"/><circle cx="390" cy="950" r="220"/></g>`;
  return [
    frame(780, 1398, poster, `${courts}${icon(poster, 270, 830, 240)}`),
    [
      { text: title, x: 60, top: 90, size: 96, colour: poster.ink, width: 660, ...first },
      ...notes.map((text, line) => ({
        text,
        x: 60,
        top: 250 + line * 64,
        size: 46,
        colour: WHITE,
        width: 660,
      })),
    ],
  ];
}

/**
 * Types without an entry get the full page.
 */
const LAYOUTS: Partial<Record<AdType, (poster: Poster) => [string, Words[]]>> = {
  [AdType.Banner]: banner,
  [AdType.Thumbnail]: thumbnail,
};

export const drawPoster = (type: AdType, poster: Poster): Promise<Buffer> =>
  renderWithText(...(LAYOUTS[type] ?? page)(poster));
