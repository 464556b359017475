/*
 * Reads the files of finished builds and turns their sizes into rows for the table, each with the
 * blank app as its baseline. The web row takes two build folders and adds up compressed files,
 * while the bytecode row takes two files and uses their plain size.
 */
import { globSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Row } from './table.ts';

/** The scripts of the page, and the larger of the languages, since nothing shows without one. */
function webEntry(folder: string): number {
  const gzipped = (file: string) => gzipSync(readFileSync(file)).length / 1024;
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path]) =>
    gzipped(join(folder, path!)),
  );
  // The 0 is for a build without language files, where the maximum of nothing would be -Infinity.
  const language = Math.max(0, ...globSync(join(folder, '_expo/static/js/web/texts-*.js')).map(gzipped));
  return scripts.reduce((sum, size) => sum + size, language);
}

export const webSize = (app: string, blank: string): Row => ({
  what: 'Web entry with one language, gzipped',
  unit: 'KB',
  value: webEntry(app),
  against: [webEntry(blank), 'a blank app'],
  target: 5,
});

export const bytecodeSize = (app: string, blank: string): Row => ({
  what: 'Hermes bytecode without debug data',
  unit: 'MB',
  value: statSync(app).size / 2 ** 20,
  against: [statSync(blank).size / 2 ** 20, 'a blank app'],
  target: 7,
  remedy: 'needs our own sheets',
});
