/** Lays out the screenshots of the page sweep on labelled sheets: `npm run contact-sheets`. */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';

const SCREENSHOTS = 'dist/screenshots';
const SHEETS = 'dist/contact-sheets';
const FONT = 'node_modules/@expo-google-fonts/be-vietnam-pro/500Medium/BeVietnamPro_500Medium.ttf';
const COLUMNS = 5;
const PER_SHEET = 10;
const GAP = 8;
const LABEL_HEIGHT = 36;

function label(file: string, width: number): Promise<Buffer> {
  const text = `<span foreground="white">${file.replace(/\.png$/, '')}</span>`;
  return sharp({ text: { text, width, font: 'Be Vietnam Pro 13', fontfile: FONT, rgba: true } })
    .png()
    .toBuffer();
}

async function writeSheet(folder: string, files: string[], path: string): Promise<void> {
  // The first screenshot sets the cell size for the whole sheet and the others aren't resized, so
  // all should have its dimensions. The list must not be empty.
  const { width, height } = await sharp(join(folder, files[0]!)).metadata();
  const cell = { width: width + GAP, height: LABEL_HEIGHT + height + GAP };
  const layers = await Promise.all(
    files.map(async (file, index) => {
      // Index 7 goes to column 7 % 5 = 2 and row floor(7 / 5) = 1, which is the third place in the
      // second row.
      const left = (index % COLUMNS) * cell.width;
      const top = Math.floor(index / COLUMNS) * cell.height;
      return [
        { input: await label(file, width), left, top: top + 2 },
        { input: join(folder, file), left, top: top + LABEL_HEIGHT },
      ];
    }),
  );
  // Seven files give ceil(7 / 5) = 2 rows; a short last sheet keeps its full width.
  const size = { width: COLUMNS * cell.width, height: Math.ceil(files.length / COLUMNS) * cell.height };
  await sharp({ create: { ...size, channels: 3, background: '#333' } })
    .composite(layers.flat())
    .toFile(path);
  console.log(path);
}

// Sheets from an earlier run with more screenshots would otherwise remain among the new ones.
rmSync(SHEETS, { recursive: true, force: true });
mkdirSync(SHEETS, { recursive: true });
for (const language of readdirSync(SCREENSHOTS)) {
  const folder = join(SCREENSHOTS, language);
  const files = readdirSync(folder).toSorted();
  // With 23 files this writes sheets 01 to 03, the last with three pictures. An empty folder never
  // reaches writeSheet.
  for (let sheet = 0; sheet * PER_SHEET < files.length; sheet++) {
    const path = join(SHEETS, `${language}-${String(sheet + 1).padStart(2, '0')}.png`);
    await writeSheet(folder, files.slice(sheet * PER_SHEET, (sheet + 1) * PER_SHEET), path);
  }
}
