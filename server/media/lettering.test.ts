import { loadSharp } from '../core/pictures.ts';
import { renderWithText } from './lettering.ts';

const WHITE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="80"><rect width="200" height="80" fill="#fff"/></svg>';

async function widthOf(text: string): Promise<number> {
  const picture = await renderWithText(WHITE, [{ text, x: 20, top: 10, size: 40 }]);
  const sharp = await loadSharp();
  const { info } = await sharp(picture).trim({ threshold: 50 }).toBuffer({ resolveWithObject: true });
  return info.width;
}

test('an emoji is drawn where the system has no font for it', async () => {
  // No font has this character, so it is drawn as a box with its six digits, as a missing emoji would be.
  const box = await widthOf('\u{10FFFD}');
  expect(await widthOf('A')).not.toBe(box);
  for (const emoji of ['🎾', '🏓', '🔥']) expect(await widthOf(emoji)).not.toBe(box);
});
