import { Language, type Sport } from 'contract';
import Fuse from 'fuse.js';
import { Storage } from '~/common/storage';
import type { Definitions } from '~/texts';
import sportNames from '~/texts/sports.json';

/** How far a word may be from what was typed: "voleyball" finds volleyball, "golf" nothing else. */
const TOLERANCE = 0.3;

function build() {
  // Read from the file, because the web build holds only the active language.
  const names: Definitions = sportNames;
  const entries = Storage.sports.getAll().map((sport) => ({
    sport,
    name: Object.values(Language).map((language) => names[sport.key]![language]),
  }));
  return new Fuse(entries, {
    keys: ['name'],
    threshold: TOLERANCE,
    ignoreLocation: true,
    ignoreDiacritics: true,
  });
}

/** One for the whole run of the app, made when somebody first searches. */
let index: ReturnType<typeof build> | undefined;

/** The sports whose name in any language is like this text, best first. */
export function findSports(keyword: string): Sport[] {
  index ??= build();
  return index.search(keyword).map(({ item }) => item.sport);
}
