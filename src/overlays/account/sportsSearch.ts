import { Language, type Sport } from 'contract';
import sportNames from 'contract/texts/sports.json';
import Fuse from 'fuse.js';
import { Storage } from '~/common/storage';
import type { Definitions } from '~/texts';

/** The fuzzy match threshold: "voleyball" finds volleyball, but "golf" finds only golf. */
const TOLERANCE = 0.3;

/** What else people call a sport. The app shows only its name. */
export const SYNONYMS: Record<string, readonly string[]> = {
  billiards: ['pool', 'snooker', 'bi da'],
  combat_sports: ['boxing', 'karate'],
  cycling: ['biking', 'xe đạp'],
  dance: ['khiêu vũ'],
  football: ['football', 'đá bóng', 'đá banh'],
  golf: ['đánh gôn'],
  running: ['jogging'],
  table_tennis: ['ping pong'],
  tennis: ['quần vợt'],
  underwater_diving: ['scuba diving'],
};

function build() {
  // Read from the file, because the web build holds only the active language.
  const names: Definitions = sportNames;
  const entries = Storage.sports.getAll().map((sport) => ({
    sport,
    name: [
      ...Object.values(Language).map((language) => names[sport.key]![language]),
      ...(SYNONYMS[sport.key] ?? []),
    ],
  }));
  return new Fuse(entries, {
    keys: ['name'],
    threshold: TOLERANCE,
    ignoreLocation: true,
    ignoreDiacritics: true,
  });
}

/** Built lazily on the first search, and kept. */
let index: ReturnType<typeof build> | undefined;

/** The sports whose name in any language fuzzily matches the text, best first. */
export function findSports(keyword: string): Sport[] {
  index ??= build();
  return index.search(keyword).map(({ item }) => item.sport);
}
