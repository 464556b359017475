/*
 * Draws club logos and top-down game scenes as SVG text, through two painters registered under
 * their own names. Each painter receives a subject string whose first word is the sport id, which
 * selects the icon or the playing surface. The whole subject also seeds the random generator that
 * picks colours, angles and positions. The draws come from one sequence, so adding, removing or
 * reordering a draw changes the ones after it, and with them the existing pictures.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { sportsById } from '../../../contract/index.ts';
import { root } from '../../core/settings.ts';
import { painter } from '../../media/index.ts';
import { Random } from '../../world/random.ts';

/** Background and border colours. */
const COLORS = [
  ['#1f6fd0', '#0f3f86'],
  ['#2f9e62', '#14583a'],
  ['#e5484d', '#8f1f2a'],
  ['#f08c1a', '#98510a'],
  ['#6b4fd0', '#37247f'],
  ['#138f8a', '#08504e'],
] as const;

/**
 * Undefined until the first emblem is painted, then kept for the life of the process.
 */
let icons: Record<string, { svg: string } | undefined> | undefined;

/** The app's icon for the sport, in a 24 by 24 view box. */
function sportIcon(sport: number): string {
  // The synchronous read happens once. Later edits to the icon file show up only after a restart.
  icons ??= JSON.parse(readFileSync(join(root, 'assets', 'icons.json'), 'utf8')) as NonNullable<typeof icons>;
  // Icon names use hyphens where sport keys use underscores. For an unknown sport the key is
  // undefined, the lookup below misses, and the general icon is used.
  const key = sportsById.get(sport)?.key.replaceAll('_', '-');
  return (icons[`ico-${key}`] ?? icons['ico-other-sport'])?.svg ?? '';
}

/** A club logo. The subject is "<sport> <club>". */
export const emblem = painter('emblem', (subject) => {
  const random = new Random(subject);
  const [ground, rim] = random.pick(COLORS);
  // The bars start at x 30, 90 and 150 and are 26 wide. They run from -40 to 280, past the 240
  // box, so that they still span the disc after being rotated.
  const stripes = [-60, 0, 60].map((x) => `<path d="M${x + 90} -40h26v320h-26z"/>`).join('');
  // The 24-unit icon scaled by 5.5 is 132 wide, and an offset of 54 leaves 54 on the far side,
  // which centres it. The clip path keeps the stripes off the rim.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="720" viewBox="0 0 240 240">
    <rect width="240" height="240" fill="${rim}"/><circle cx="120" cy="120" r="106" fill="${ground}"/>
    <clipPath id="disc"><circle cx="120" cy="120" r="106"/></clipPath>
    <g clip-path="url(#disc)"><g fill="#ffffff1f" transform="rotate(${random.pick([0, 35, 90, -35])} 120 120)">${stripes}</g></g>
    <circle cx="120" cy="120" r="98" fill="none" stroke="#fff" stroke-width="4"/>
    <g transform="translate(54 54) scale(5.5)" color="#fff">${sportIcon(Number(subject.split(' ')[0]))}</g></svg>`;
});

const LINES = '#f3f1ea';
/** Playing surfaces: ground, border and ball colours, and the line markings within 1080 by 720. */
const COURT = (net: boolean) =>
  `<path d="M90 60h900v600H90zM90 360h900M330 60v600M750 60v600"/>${net ? '<path d="M540 20v680" stroke="#25231f" stroke-width="16"/>' : ''}`;
/**
 * Both halves mirror each other around x 540, and the boxes run from y 220 to 500, centred on 360.
 * Football and hockey share these markings.
 */
const PITCH =
  '<path d="M60 50h960v620H60zM540 50v620M60 220h130v280H60M1020 220H890v280h130"/><circle cx="540" cy="360" r="110"/>';
const HOOPS =
  '<path d="M60 50h960v620H60zM540 50v620M60 260h230v200H60M1020 260H790v200h230"/><circle cx="540" cy="360" r="80"/><path d="M60 110q330 40 330 250T60 610M1020 110q-330 40-330 250t330 250"/>';
/**
 * Keyed by sport id. The tuple order is ground, border, ball, markings, as `game` destructures it.
 */
const GROUNDS: Record<number, readonly [string, string, string, string]> = {
  1: ['#2a8a5f', '#1c5f43', '#fdfcf4', COURT(true)],
  2: ['#2e66b0', '#2b6a49', '#d6e04a', COURT(true)],
  3: ['#2471c7', '#123f74', '#d6e04a', COURT(true)],
  6: ['#e5c78f', '#d4b073', '#f7f2e4', COURT(true)],
  8: ['#c98a4b', '#8f5527', '#e8762d', HOOPS],
  9: ['#3f9a4a', '#2f7f3b', '#ffffff', PITCH],
  21: ['#dcecf5', '#b5d3e4', '#20242b', PITCH],
  36: ['#2259b8', '#2b6a49', '#c9d93f', COURT(true)],
  43: [
    '#5fb35a',
    '#3f8a41',
    '#ffffff',
    '<circle cx="700" cy="300" r="150" fill="#8fd486" stroke="none"/><circle cx="720" cy="290" r="9" fill="#25231f" stroke="none"/><path d="M150 560q190-120 330 20t-220 110z" fill="#ecd9a3" stroke="none"/>',
  ],
};
/**
 * Used for any sport without an entry above. Each `t` mirrors the previous curve, so crests and
 * troughs alternate across the full 1080 width.
 */
const SEA = [
  '#1a8fb5',
  '#0f6f92',
  '#ffffff',
  '<path d="M0 200q180-60 360 0t360 0 360 0M0 420q180-60 360 0t360 0 360 0M0 620q180-60 360 0t360 0 360 0" opacity=".6"/>',
] as const;
const SHIRTS = ['#e5484d', '#f5a524', '#35c46a', '#f4f4f2', '#3a6cf0', '#9a5fe0'];
const SKINS = ['#f0c7a2', '#dba37a', '#b97b4f', '#7d4f30'];

/** A player seen from above, with a long late-afternoon shadow. */
function playerAt(random: Random, x: number, y: number): string {
  const [shirt, skin] = [random.pick(SHIRTS), random.pick(SKINS)];
  // The head is at the local origin, so the rotation turns the figure on its spot.
  return `<g transform="translate(${x} ${y}) rotate(${random.below(360)}) scale(1.45)">
    <path d="M14 8l52 24q10 10-4 14L8 26z" fill="${skin}"/><circle cx="70" cy="38" r="13" fill="#2b2723"/>
    <ellipse rx="24" ry="40" fill="${shirt}"/><circle r="19" fill="${random.pick(['#2b2017', '#4a2f20', '#7a5a3a', '#1d1a1c'])}"/></g>`;
}

/** A game seen from above. The subject is "<sport> <seed>"; each seed gives a different picture. */
export const game = painter('game', (subject) => {
  const random = new Random(subject);
  // An id that is missing or not a number finds no entry and falls back to the sea.
  const [ground, border, ball, lines] = GROUNDS[Number(subject.split(' ')[0])] ?? SEA;
  const corners = [
    [230, 210],
    [300, 540],
    [780, 190],
    [830, 520],
  ] as const;
  // The offsets are small enough to keep the players apart: the left pair stays within x 160 to
  // 370 and the right pair within 710 to 900. Positions are fixed here because shadows and players
  // both need them.
  const positions = corners.map(
    ([x, y]) => [x + random.between(-70, 70), y + random.between(-60, 60)] as const,
  );
  // Shadows are not turned with their players, so they all fall the same way. They are painted as
  // one group below the players, so no shadow covers a figure.
  const shadows = positions
    .map(
      ([x, y]) =>
        `<ellipse cx="${x + 84}" cy="${y + 40}" rx="112" ry="34" transform="rotate(24 ${x} ${y})"/>`,
    )
    .join('');
  const players = positions.map(([x, y]) => playerAt(random, x, y)).join('');
  // The scene turns and grows around its centre, 540 360, which the two translations move to the
  // origin and back. The border rectangle stays outside that group and fills the corners that the
  // tilt exposes.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1440" height="960" viewBox="0 0 1080 720">
    <rect width="1080" height="720" fill="${border}"/>
    <g transform="translate(540 360) rotate(${random.between(-14, 14)}) scale(1.12) translate(-540 -360)">
      <path d="M90 60h900v600H90z" fill="${ground}"/><g fill="none" stroke="${LINES}" stroke-width="8">${lines}</g>
      <g fill="#00000038">${shadows}</g>${players}
      <circle cx="${random.between(420, 660)}" cy="${random.between(240, 480)}" r="13" fill="${ball}"/></g></svg>`;
});
