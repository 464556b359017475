import {
  normaliseCode,
  SearchReferenceType,
  sportsById,
  type Id,
  type SearchResultRecord,
} from '../../contract/index.ts';
import { sportName } from '../core/catalogue.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';
import type { Kind } from './kinds.ts';
import { trigramsOf, updateIndex, wordsOf } from './nameIndex.ts';

const MOST_WORDS = 6;
/** Up to this many matches are ranked exactly. With more, an index scan fills a page quickly. */
const FEW = 200;

interface Query {
  text: string;
  /** Results from this community come first. */
  community: Id | null;
  limit: number;
}

interface Row {
  id: Id | string;
  words: string;
  community_id: Id | null;
  ends: number;
}

const COLUMNS = 's.id, s.words, s.community_id, s.ends';

/**
 * All names that contain the words; null if there are many, or if no word is long enough for the trigram
 * index.
 */
function fewMatches(kind: Kind, words: readonly string[]): Row[] | null {
  const phrases = words.filter((word) => [...word].length >= 3).map((word) => `"${word}"`);
  if (!phrases.length) return null;
  const nums = sql(`SELECT rowid FROM ${trigramsOf(kind)} WHERE words MATCH ? LIMIT ${FEW + 1}`).all(
    phrases.join(' '),
  );
  if (nums.length > FEW) return null;
  const rows = sql(
    `SELECT ${COLUMNS} FROM json_each(?) AS n CROSS JOIN search_names AS s ON s.num = n.value`,
  ).all(JSON.stringify(nums.map(({ rowid }) => rowid))) as unknown as Row[];
  return rows.filter((row) => words.every((word) => row.words.includes(word)));
}

/** Yields matches in batches: the viewer's community first, and within each, upcoming before past. */
function* batchesOf(kind: Kind, words: readonly string[], { community, limit }: Query): Generator<Row[]> {
  const hasWords = words.map(() => 'instr(words, ?)').join(' AND ');
  for (const condition of ['community_id IS ?', '+community_id IS NOT ?'])
    for (const time of ['ends >= ? ORDER BY ends, words', 'ends < ? ORDER BY ends DESC'])
      for (let offset = 0, size = 3 * limit; ; offset += size, size *= 2) {
        const rows = sql(
          `SELECT ${COLUMNS} FROM search_names AS s WHERE type = ? AND ${hasWords} AND ${condition} AND ${time} LIMIT ? + 0 OFFSET ?`,
        ).all(kind.type, ...words, community, clock.now(), size, offset) as unknown as Row[];
        yield rows;
        if (rows.length < size) break;
      }
}

/** Ranks by the viewer's community, then word-prefix matches, then closeness in time. */
function ranked(rows: readonly Row[], words: readonly string[], community: Id | null): Row[] {
  const now = clock.now();
  const tier = (row: Row) =>
    4 * Number(row.community_id !== community) +
    2 * Number(!words.every((word) => row.words.includes(` ${word}`))) +
    Number(row.ends < now);
  return rows.toSorted(
    (a, b) =>
      tier(a) - tier(b) ||
      Math.abs(a.ends - now) - Math.abs(b.ends - now) ||
      Number(a.words > b.words) - Number(a.words < b.words),
  );
}

const foldedNames = [...sportsById.values()].map((sport) => {
  const [english, vietnamese] = (['en', 'vi'] as const).map(
    (language) => ` ${wordsOf(sportName(sport, language)).join(' ')}`,
  );
  return { id: sport.id, english: english!, vietnamese: vietnamese! };
});

/** "Hockey" is also ice hockey. In Vietnamese only the beginning counts: people are called Long, as in "cầu lông". */
function sportsNamed(words: readonly string[]): Id[] {
  const text = ` ${words.join(' ')}`;
  // One or two letters begin the names of too many sports.
  if (text.length < 4) return [];
  return foldedNames
    .filter(({ english, vietnamese }) => english.includes(text) || vietnamese.startsWith(text))
    .map(({ id }) => id);
}

type Found = Map<Row['id'], SearchResultRecord>;

/** Finds accessible objects that have this code, or a name that contains all of the words. */
function findNamed(kind: Kind, viewer: User, query: Query, words: readonly string[]): Found {
  updateIndex(kind);
  const found: Found = new Map();
  const collect = (rows: readonly Pick<Row, 'id'>[]) => {
    for (const { id } of rows) {
      const result = found.size < query.limit && kind.result(id as never, viewer);
      if (result) found.set(id, result);
    }
  };
  collect(
    sql('SELECT id FROM search_names WHERE type = ? AND code = ?').all(
      kind.type,
      normaliseCode(query.text),
    ) as Pick<Row, 'id'>[],
  );
  // A profile shows the user's id.
  const [word = ''] = words;
  if (kind.type === SearchReferenceType.Player && words.length === 1 && /^\d{1,15}$/.test(word))
    collect([{ id: Number(word) }]);
  // Names that have all words in full come first: "Hà" before "Thanh".
  for (const texts of [words.map((text) => ` ${text} `), words]) {
    const few = fewMatches(kind, texts);
    for (const rows of few ? [few] : batchesOf(kind, texts, query)) {
      collect(ranked(rows, words, query.community));
      if (found.size === query.limit) return found;
    }
  }
  return found;
}

/** What has the words in its name comes first, then what the community offers in that sport, then names elsewhere. */
export function find(kind: Kind, viewer: User, query: Query): SearchResultRecord[] {
  const words = wordsOf(query.text).slice(0, MOST_WORDS);
  if (!words.length) return [];
  const { community, limit } = query;
  const found = findNamed(kind, viewer, query, words);
  const sports = kind.ofSport ? sportsNamed(words) : [];
  if (!sports.length) return [...found.values()];
  const isNew = ({ id }: Pick<Row, 'id'>) => !found.has(id) && kind.result(id as never, viewer) !== null;
  const offered: Pick<Row, 'id'>[] = [];
  // Each by itself, because only then an index has them in order.
  for (const sport of sports) offered.push(...kind.ofSport!(sport, community, limit - offered.length, isNew));
  const results = [...found.values(), ...offered.map(({ id }) => kind.result(id as never, viewer)!)];
  const isElsewhere = (result: SearchResultRecord) => Number(result.community_id !== community);
  return results.toSorted((a, b) => isElsewhere(a) - isElsewhere(b)).slice(0, limit);
}
