import { painter } from '../media/index.ts';
import { Random } from './random.ts';

/** Skin tones with matching hair colours, light to dark. */
const PEOPLE = [
  ['#f6d3b8', '#7a4a2a #b98a4e #4a2f20'],
  ['#f3cfae', '#1d1a1c #2f211b #1d1a1c #4a2f20'],
  ['#eebf9a', '#1d1a1c #2f211b #4a2f20 #1d1a1c'],
  ['#dba37a', '#1d1a1c #2f211b #1d1a1c'],
  ['#c08457', '#1d1a1c #2f211b #4a2f20'],
  ['#96613c', '#1d1a1c #2f211b #1d1a1c'],
  ['#6f4529', '#1d1a1c #2f211b #1d1a1c #1d1a1c'],
] as const;
/** The subset used for East Asian towns. */
const IN_EAST_ASIA = PEOPLE.slice(1, 4);
const GRAY = '#8d8a88';
const SHIRT = ['#e5484d', '#f5a524', '#2f9e62', '#1479d6', '#f4f4f2', '#138f8a', '#6b4fd0'];
const SKY = ['#cfe6fb', '#d8f0d9', '#fdeebd', '#fbdcd6', '#d9ecec', '#e6e0f8'];

const CROWN = (c: string) => `<path d="M75 106a45 54 0 0 1 90 0z" fill="${c}"/>`;

/** Each hairstyle has a layer behind and one in front of a head of 88 by 108, centred at 120, 112. */
const LONG_HAIR = (c: string) => [
  `<path d="M64 122C58 54 88 42 120 42s62 12 56 80l6 74q-62 22-124 0z" fill="${c}"/>`,
  `<path d="M74 106c4-40 26-48 46-48s42 8 46 48c-14-8-22-20-26-32-16 18-42 24-66 32z" fill="${c}"/>`,
];
const BUN = (c: string) => [
  `<circle cx="120" cy="40" r="24" fill="${c}"/><path d="M70 116C62 62 92 46 120 46s58 16 50 70z" fill="${c}"/>`,
  `<path d="M75 104c2-34 22-46 45-46s43 12 45 46c-12-18-28-26-45-26s-33 8-45 26z" fill="${c}"/>`,
];
const SHORT_HAIR = (c: string) => [
  CROWN(c),
  `<path d="M73 110c-8-48 18-64 48-64 32 0 54 18 46 64l-7-2c2-16-4-26-14-32-18 8-40 8-54 2-8 8-13 16-12 30z" fill="${c}"/>`,
];
const SIDE_PART = (c: string) => [
  CROWN(c),
  `<path d="M73 108c-6-38 8-62 44-62 38-2 56 20 50 62l-7-1c0-14-4-24-12-30-26 0-48-4-58-12-8 12-10 26-10 42z" fill="${c}"/>`,
];
const CURLS = (c: string) => {
  const curl = (x: number, y: number, r: number) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${c}"/>`;
  const above = [76, 90, 106, 122, 138, 152, 165].map((x, i) =>
    curl(x, 78 - 26 * Math.sin(((i + 0.5) / 7) * Math.PI), 17),
  );
  return [curl(70, 96, 16) + curl(170, 96, 16) + above.join(''), above.slice(1, 6).join('')];
};
const STYLES = [LONG_HAIR, BUN, SHORT_HAIR, SIDE_PART, CURLS];
/** Hairstyle indexes by gender. */
const WORN: Record<string, number[]> = { F: [0, 0, 1], M: [2, 3], N: [0, 1, 2, 3, 4] };

function extras(random: Random, shirt: string): string {
  if (random.chance(0.22))
    return '<g fill="none" stroke="#2b2b30" stroke-width="3.5"><circle cx="102" cy="112" r="13"/><circle cx="138" cy="112" r="13"/><path d="M115 110h10"/></g>';
  if (random.chance(0.25))
    return `<path d="M75 92q45-20 90 0l-1 13q-44-18-88 0z" fill="${shirt}" stroke="#00000018"/>`;
  return '';
}

/**
 * A deterministic avatar. The subject "F A east 17" is an adult woman in an East Asian town. A number in
 * place of "east" picks the skin tone. Only seniors have gray hair.
 */
export const portrait = painter('portrait', (subject) => {
  const random = new Random(subject);
  const [gender = 'N', ageGroup, looks] = subject.split(' ');
  const [skin, hairs] = PEOPLE[Number(looks)] ?? random.pick(looks === 'east' ? IN_EAST_ASIA : PEOPLE);
  const hair = ageGroup === 'S' ? GRAY : random.pick(hairs.split(' '));
  const [shirt, sky] = [random.pick(SHIRT), random.pick(SKY)];
  const [behind, before] = STYLES[random.pick(WORN[gender] ?? WORN.N!)]!(hair);
  const smile = random.chance(0.5)
    ? '<path d="M102 136q18 20 36 0z" fill="#fff" stroke="#7c3b32" stroke-width="2.5" stroke-linejoin="round"/>'
    : '<path d="M104 138q16 12 32 0" fill="none" stroke="#7c3b32" stroke-width="4" stroke-linecap="round"/>';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="720" viewBox="0 0 240 240">
    <rect width="240" height="240" fill="${sky}"/>${behind}
    <path d="M30 252c0-54 42-66 90-66s90 12 90 66z" fill="${shirt}"/>
    <path d="M100 150h40v38q-20 22-40 0z" fill="${skin}"/><path d="M100 164q20 14 40 0v10q-20 16-40 0z" fill="#0000001c"/>
    <ellipse cx="120" cy="112" rx="44" ry="54" fill="${skin}"/>
    <circle cx="75" cy="116" r="8" fill="${skin}"/><circle cx="165" cy="116" r="8" fill="${skin}"/>
    <circle cx="102" cy="112" r="4.5" fill="#26232a"/><circle cx="138" cy="112" r="4.5" fill="#26232a"/>
    <path d="M94 99q8-5 16 0M130 99q8-5 16 0" fill="none" stroke="${hair}" stroke-width="3.5" stroke-linecap="round"/>
    <path d="M120 114q-5 10 1 11" fill="none" stroke="#00000038" stroke-width="2.5" stroke-linecap="round"/>
    ${smile}${before}${extras(random, shirt)}</svg>`;
});
