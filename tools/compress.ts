/** Writes a Brotli copy beside each text file of a web build, for the server to send: `node tools/compress.ts dist/web`. */
import { globSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';

/** The highest quality, 11, makes files about 9 % smaller and takes twenty times as long. */
const quality = Number(process.env.BROTLI_QUALITY ?? 9);

const folder = process.argv[2]!;
await Promise.all(
  globSync('**/*.{js,css,svg}', { cwd: folder }).map(async (name) => {
    const file = join(folder, name);
    const params = { [constants.BROTLI_PARAM_QUALITY]: quality };
    await writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file), { params }));
  }),
);
