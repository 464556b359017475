import { Language, type Sport } from 'contract';
import Fuse from 'fuse.js';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';

/** How far a word may be from what was typed: "voleyball" finds volleyball, "golf" nothing else. */
const TOLERANCE = 0.3;

function build() {
  const names = i18n.rawDef.find(({ name }) => name === 'sports')!.definitions;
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
