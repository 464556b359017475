/**
 * Finishes a web build in `dist/web.new`: `node tools/compress.ts dist/web`. Shortens the names of its scripts, then
 * writes a Brotli copy beside each text file for the server to send. Only then does it replace `dist/web`, which a running
 * server sends all the while.
 */
import { existsSync, globSync } from 'node:fs';
import { readFile, rename, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';

/** The highest quality, 11, makes files about 9 % smaller and takes twenty times as long. */
const quality = Number(process.env.BROTLI_QUALITY ?? 9);

const target = process.argv[2]!;
const folder = `${target}.new`;

/**
 * The entry lists the names of all scripts, and their hashes of 32 digits hardly compress: they would take 11 KB of its
 * download.
 */
async function shortenNames(): Promise<void> {
  const scripts = globSync('_expo/static/js/web/*.js', { cwd: folder });
  const shortOf = new Map(
    scripts.map((file) => [
      basename(file),
      basename(file).replace(/^(__shared|.+?)(?:-[0-9a-f]{16})?-([0-9a-f]{8})[0-9a-f]{24}\.js$/, '$1-$2.js'),
    ]),
  );
  if (new Set(shortOf.values()).size < scripts.length)
    throw new Error('Two scripts have the same short name.');
  await Promise.all(
    ['index.html', ...scripts].map(async (name) => {
      const file = join(folder, name);
      const code = await readFile(file, 'utf8');
      const changed = code.replace(/[\w.-]+\.js\b/g, (found) => shortOf.get(found) ?? found);
      if (changed !== code) await writeFile(file, changed);
      await rename(file, join(dirname(file), shortOf.get(basename(file)) ?? basename(file)));
    }),
  );
}

await shortenNames();
await Promise.all(
  globSync('**/*.{js,css,svg}', { cwd: folder }).map(async (name) => {
    const file = join(folder, name);
    const params = { [constants.BROTLI_PARAM_QUALITY]: quality };
    await writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file), { params }));
  }),
);

const old = `${target}.old`;
await rm(old, { recursive: true, force: true });
if (existsSync(target)) await rename(target, old);
await rename(folder, target);
await rm(old, { recursive: true, force: true });
