/**
 * Browsers use the SVGs in assets/ directly; the native apps cannot. This writes a PNG for every screen
 * density beside each SVG, the index files that the app imports, and the icons as parsed elements. Run it after adding
 * or changing an SVG or an icon.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join, parse } from 'node:path';
import { Parser } from 'htmlparser2';
import sharp from 'sharp';

const assets = join(import.meta.dirname, '../assets');

/**
 * The folders that get an index file, with their display scale: a sticker's still image is half the size of
 * its animation.
 */
const TABLES = { pictures: 1, awards: 1, stickers: 0.5, animations: 1 };

/** The launcher and notification icons, exported only at the SVG's own size. */
const APP_ICONS = ['android-background', 'android-foreground', 'android-monochrome', 'app-icon'];
const OTHER_ICONS = ['favicon', 'notification', 'splash'];

/** App stores reject icons with transparency. */
const OPAQUE = ['android-background', 'app-icon'];

const png = { palette: true, effort: 10, compressionLevel: 9 };

async function drawPicture(folder: string, name: string, size: number) {
  const svg = await readFile(join(assets, folder, `${name}.svg`));
  for (const [density, suffix] of [
    [1, ''],
    [2, '@2x'],
    [3, '@3x'],
  ] as const) {
    const picture = sharp(svg, { density: 72 * size * density });
    await picture.png(png).toFile(join(assets, folder, `${name}${suffix}.png`));
  }
}

/**
 * Browsers animate the spinners with the SVG's embedded CSS. Here each of the eight steps becomes a frame.
 */
async function drawTurning(folder: string, name: string) {
  const svg = await readFile(join(assets, folder, `${name}.svg`), 'utf8');
  const still = svg.replace(/<style>.*<\/style>/, '');
  const steps = [0, 45, 90, 135, 180, 225, 270, 315];
  const frames = steps.map((turn) => {
    const turned = still.replace('<g ', `<g transform="rotate(${turn} 12 12)" `);
    return sharp(Buffer.from(turned), { density: 72 * 3 })
      .resize(96)
      .png()
      .toBuffer();
  });
  // Not a GIF, whose 1-bit transparency gives jagged edges: the spinners appear on any background colour.
  await sharp(await Promise.all(frames), { join: { animated: true } })
    .webp({ lossless: true, effort: 6, delay: steps.map(() => 100), loop: 0 })
    .toFile(join(assets, folder, `${name}.webp`));
}

async function drawIcon(name: string) {
  const icon = sharp(join(assets, 'brand', `${name}.svg`));
  if (OPAQUE.includes(name)) icon.flatten();
  await icon.png(png).toFile(join(assets, 'brand', `${name}.png`));
}

/** Bundlers need every file name as a literal, so the index files are generated. */
async function writeTable(folder: string) {
  const files = (await readdir(join(assets, folder))).sort();
  const table = (title: string, endings: string[]) => {
    const rows = files.filter(
      (file) => endings.some((ending) => file.endsWith(ending)) && !file.includes('@'),
    );
    if (!rows.length) return '';
    const lines = rows.map((file) => {
      const { name } = parse(file);
      return `  ${/^\w+$/.test(name) ? name : `'${name}'`}: () => require('./${file}'),\n`;
    });
    return `\nexport const ${title} = {\n${lines.join('')}};\n`;
  };
  const head = '// Written by `npm run pictures`.\n';
  const animations = table('animations', ['.lottie']);
  await writeFile(join(assets, folder, 'index.ts'), head + table('drawings', ['.png', '.webp']) + animations);
  await writeFile(join(assets, folder, 'index.web.ts'), head + table('drawings', ['.svg']) + animations);
}

/** An element as `IconDrawing.tsx` renders it: its tag, its React props and its children. */
type Shape = [tag: string, props: Record<string, string | number | number[]>, ...children: Shape[]];

function shapesOf(svg: string): Shape[] {
  const open: Shape[] = [['svg', {}]];
  const parser = new Parser(
    {
      onopentag(tag, attributes) {
        const props = Object.entries(attributes).map(([name, value]) => [
          name.replace(/-(.)/g, (_, letter: string) => letter.toUpperCase()),
          name === 'transform' ? matrixOf(value) : Number.isNaN(Number(value)) ? value : Number(value),
        ]);
        const shape: Shape = [tag, Object.fromEntries(props)];
        open.at(-1)!.push(shape);
        open.push(shape);
      },
      onclosetag: () => void open.pop(),
    },
    { xmlMode: true },
  );
  parser.end(svg);
  const [, , ...shapes] = open[0]!;
  return shapes;
}

const transforms = createRequire(import.meta.url)('react-native-svg/lib/commonjs/lib/extract/transform.js');

/** As numbers, since phones would load a large parser for it. */
function matrixOf(transform: string): number[] {
  const [a, c, e, b, d, f] = transforms.parse(transform);
  return [a, b, c, d, e, f];
}

async function writeIcons() {
  const icons: Record<string, { svg: string; ink?: string }> = JSON.parse(
    await readFile(join(assets, 'icons.json'), 'utf8'),
  );
  const lines = Object.entries(icons).map(
    ([name, { svg, ink }]) => `"${name}": ${JSON.stringify({ ink, shapes: shapesOf(svg) })}`,
  );
  await writeFile(join(assets, 'parsed-icons.json'), `{\n${lines.join(',\n')}\n}\n`);
}

for (const [folder, size] of Object.entries(TABLES)) {
  const drawings = (await readdir(join(assets, folder))).filter((file) => file.endsWith('.svg'));
  await Promise.all(
    drawings.map((file) => {
      const { name } = parse(file);
      return name.startsWith('loader') ? drawTurning(folder, name) : drawPicture(folder, name, size);
    }),
  );
  await writeTable(folder);
}
await Promise.all([...APP_ICONS, ...OTHER_ICONS].map(drawIcon));
await writeIcons();
