/*
 * Checks that the artwork on disk, the tables that index it and the components that draw it agree.
 * The first tests compare folders, catalogues and fonts with the code, so that a forgotten file or
 * entry fails here and not on a screen. The later ones render `SvgIcon` and `Sticker` for
 * accessibility, motion and unknown keys. Fonts are not really loaded and no animation plays, as
 * both native packages are mocked.
 */
import { existsSync, readdirSync } from 'node:fs';
import { join, parse } from 'node:path';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SportsCatalogue } from 'contract/catalogue';
import { loadAsync } from 'expo-font';
import { AWARD_IMAGE_CATEGORIES } from '~/common/awards';
import { REGULAR_FONT_FAMILY_ITALIC } from '~/common/colors';
import { motion } from '~/common/transitions';
import { SvgXml } from 'react-native-svg';
import svgs from '../../../../assets/icons.json';
import { face } from '../text/typeface';
import { IconDrawing, icons } from './IconDrawing';
import { loadFonts, Sticker, StickersByCategory, StickersByKey, SvgIcon } from '.';

jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), loadAsync: jest.fn() }));
// A string stands in as a host element of that type, which `moving` below counts.
jest.mock('lottie-react-native', () => 'MovingPicture');

const assets = join(__dirname, '../../../../assets');

test.each(['pictures', 'awards', 'stickers'])(
  'the SVGs in %s have native versions and are in the index',
  (folder) => {
    const files = readdirSync(join(assets, folder));
    const drawn = files.filter((file) => file.endsWith('.svg')).map((file) => parse(file).name);
    const missing = drawn.flatMap((name) =>
      (name.startsWith('loader') ? ['.webp'] : ['.png', '@2x.png', '@3x.png'])
        .map((ending) => name + ending)
        .filter((file) => !existsSync(join(assets, folder, file))),
    );
    expect(missing).toEqual([]);
    // Both platforms' tables must match the folder exactly: an SVG without an entry fails, and so
    // does an entry without an SVG.
    for (const table of ['index.ts', 'index.web.ts'])
      expect(Object.keys(require(join(assets, folder, table)).drawings).sort()).toEqual(drawn.sort());
    // Android resource names are lower case, without punctuation.
    const names = new Set(drawn.map((name) => name.toLowerCase().replace(/\W/g, '')));
    // Names that become equal shrink the set: `a-b` and `AB` would both turn into `ab`.
    expect(names.size).toBe(drawn.length);
  },
);

test('phones draw every icon as its SVG says', async () => {
  const names = Object.keys(svgs) as (keyof typeof svgs)[];
  // Compares the order too, so both JSON files must list the icons in the same sequence.
  expect(Object.keys(icons)).toEqual(names);
  const size = { width: 24, height: 24, color: 'red' };
  for (const name of names) {
    const { svg, ink }: { svg: string; ink?: string } = svgs[name];
    expect(icons[name].ink).toBe(ink);
    // The library's own XML parser gives the expected tree, which the pre-parsed shapes must
    // reproduce element for element.
    await render(<SvgXml xml={`<svg viewBox="0 0 24 24">${svg}</svg>`} override={size} />);
    const expected = screen.toJSON();
    await render(<IconDrawing name={name} {...size} />);
    // The name is on both sides only so that a failure shows which icon differs.
    expect([name, screen.toJSON()]).toEqual([name, expected]);
  }
});

test('every offered sticker has an animation and a valid group', () => {
  const sports = SportsCatalogue.sports.map(({ key }) => key);
  for (const [category, stickers] of Object.entries(StickersByCategory)) {
    expect(['general', ...sports]).toContain(category);
    // A key without artwork gives undefined, which `expect.anything()` rejects.
    for (const { key } of stickers!)
      expect([key, StickersByKey[key]?.source()]).toEqual([key, expect.anything()]);
  }
});

test('every custom award can be chosen in one group', () => {
  const offered = AWARD_IMAGE_CATEGORIES.flatMap(({ items }) => Object.keys(items));
  // Takes names with a lower-case group before the underscore. `first.svg` has no underscore and
  // `first_open.svg` is excluded by the lookahead, so the place trophies don't count as custom
  // awards.
  const drawn = readdirSync(join(assets, 'awards')).filter((file) => /^[a-z]+_(?!open)\w+\.svg$/.test(file));
  expect(offered.sort()).toEqual(drawn.map((file) => parse(file).name).sort());
});

test('every font weight maps to a face of the typeface', async () => {
  await loadFonts();
  // The keys of the object passed to the mocked `loadAsync` are the family names that would be
  // registered.
  const loaded = Object.keys(jest.mocked(loadAsync).mock.calls[0]![0]);
  const asked = [100, 200, 300, 400, 500, 600, 700, 800, 900].flatMap((weight) => [
    face(weight),
    face(weight, true),
  ]);
  expect(loaded).toEqual(expect.arrayContaining([...asked, REGULAR_FONT_FAMILY_ITALIC]));
});

test('an icon is accessible only with a label, and pressable by that label', async () => {
  const onPress = jest.fn();
  await render(
    <>
      <SvgIcon name="ico-bell" />
      <SvgIcon name="ico-lock" label="Locked" />
      <SvgIcon name="ico-cancel" label="Close" onPress={onPress} />
      <SvgIcon name={'ico-of-tomorrow' as 'ico-bell'} label="Unknown" />
    </>,
  );
  // Only the lock counts: the bell has no label, the cancel icon is a button, and the unknown name
  // renders nothing.
  expect(screen.getAllByRole('img')).toHaveLength(1);
  expect(screen.queryByLabelText('Unknown')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

describe('a sticker', () => {
  const moving = () => screen.root!.queryAll(({ type }) => type === 'MovingPicture').length;

  test('animates unless autoplay is off or reduced motion is on', async () => {
    await render(<Sticker sticker="victory" />);
    expect(moving()).toBe(1);
    // Nothing is rerendered by hand here: the change of the flag must itself update the mounted
    // sticker.
    await act(async () => (motion.isReduced = true));
    expect(moving()).toBe(0);
    // The flag is shared by the whole module, so it is put back before the next check and the next
    // test.
    await act(async () => (motion.isReduced = false));
    await screen.rerender(<Sticker sticker="victory" autoplay={false} />);
    expect(moving()).toBe(0);
  });

  // Plain objects inherit both names, so a lookup without an own-key check would take them for
  // stickers.
  test.each(['constructor', '__proto__'])('named %s is unknown like any other', async (key) => {
    await render(<Sticker sticker={key} />);
    expect(screen.getByText(`(${key})`)).toBeTruthy();
  });

  test('that is unknown shows its text, else its key', async () => {
    await render(<Sticker sticker="chess.win" text="♟️" />);
    expect(screen.getByText('(♟️)')).toBeTruthy();
    await screen.rerender(<Sticker sticker="chess.win" />);
    expect(screen.getByText('(chess.win)')).toBeTruthy();
  });
});
