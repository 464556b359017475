import { MOST_ROWS, MAX_LENGTH, withListChange } from '../../../contract/index.ts';
import { invalid } from './errors.ts';

const LONGEST_TEXT = 100_000;
const LONGEST_JSON = 10_000;
const LONGEST_KEY = 200;
const LONGEST_LIST = 5000;
const DEEPEST = 10;
/** The end of the year 9999, which leaves room for date arithmetic without overflow. */
const MAX_TIMESTAMP = 253_402_300_799;

const readers = {
  text(value: unknown): string {
    const text = readers.file(value);
    if (text.length > LONGEST_TEXT) throw invalid('too_long');
    return text;
  },
  /** An id, a type or another code that is stored as it was sent. */
  key(value: unknown): string {
    const key = readers.file(value);
    if (key.length > LONGEST_KEY) throw invalid('too_long');
    return key;
  },
  /** Base64 content, limited only by the size of the request body. */
  file(value: unknown): string {
    if (typeof value === 'string') return value;
    if (typeof value === 'number' || typeof value === 'boolean') return String(value);
    throw invalid();
  },
  number(value: unknown): number {
    const number = typeof value === 'string' && value.trim() ? Number(value) : value;
    if (typeof number !== 'number' || !Number.isFinite(number)) throw invalid();
    return number;
  },
  integer(value: unknown): number {
    const number = readers.number(value);
    if (!Number.isSafeInteger(number)) throw invalid();
    return number;
  },
  /** In seconds. */
  timestamp(value: unknown): number {
    const timestamp = readers.integer(value);
    if (timestamp < 0 || timestamp > MAX_TIMESTAMP) throw invalid();
    return timestamp;
  },
  flag(value: unknown): boolean {
    if (value === true || value === 1 || value === '1' || value === 'true') return true;
    if (value === false || value === 0 || value === '0' || value === 'false') return false;
    throw invalid();
  },
  /** `a[]=1&a[]=2`, `a=1&a=2` and `a=1,2` are equivalent. An empty string is an empty list. */
  texts(value: unknown): string[] {
    const items = atMost([value].flat(), LONGEST_LIST)
      .flatMap((item) => readers.text(item).split(','))
      .filter((item) => item !== '');
    return [...atMost(items, LONGEST_LIST)];
  },
  integers(value: unknown): number[] {
    return readers.texts(value).map(readers.integer);
  },
  /** A JSON object. */
  record(value: unknown): Record<string, unknown> {
    if (typeof value !== 'object' || !value || Array.isArray(value)) throw invalid();
    return value as Record<string, unknown>;
  },
  records(value: unknown): Record<string, unknown>[] {
    if (!Array.isArray(value)) throw invalid();
    return atMost(value, LONGEST_LIST).map(readers.record);
  },
};

type Kind = keyof typeof readers;
type Read<K extends Kind> = ReturnType<(typeof readers)[K]>;

/** How each field of `T` is read from a request. A reader returns undefined to keep the stored value. */
export type Readers<T> = { [K in keyof T]-?: (input: Input, key: string) => T[K] | undefined };

/** Typed access to request parameters. Distinguishes absent, null and a value; a wrong type is a 400. */
export class Input {
  readonly raw: Record<string, unknown>;

  constructor(raw: object) {
    this.raw = raw as Record<string, unknown>;
  }

  /** Strips the "[]" suffix that list parameters may have in a query string. */
  static ofQuery(query: object): Input {
    return new Input(
      Object.fromEntries(Object.entries(query).map(([key, value]) => [key.replace(/\[\]$/, ''), value])),
    );
  }

  /** Reads fields for a partial update: an absent key stays absent (keep the old value), and null clears. */
  fields<S extends Record<string, Kind>>(shape: S): { [K in keyof S]?: Read<S[K]> | null } {
    const found: Record<string, unknown> = {};
    for (const [key, kind] of Object.entries(shape)) {
      const value = this.raw[key];
      if (value !== undefined) found[key] = value === null ? null : readers[kind](value);
    }
    return found as { [K in keyof S]?: Read<S[K]> | null };
  }

  /** Reads the fields that were sent, with a reader for each, so that a new field can't be forgotten. */
  read<T extends object>(table: Readers<T>): Partial<T> {
    const found: Partial<T> = {};
    for (const key of Object.keys(table) as (keyof T & string)[]) {
      const value = this.has(key) ? table[key](this, key) : undefined;
      if (value !== undefined) found[key] = value;
    }
    return found;
  }

  private one<K extends Kind>(kind: K, key: string): Read<K> | null {
    const value = this.raw[key];
    return value == null ? null : (readers[kind](value) as Read<K>);
  }

  has = (key: string) => this.raw[key] !== undefined;
  text = (key: string) => this.one('text', key);
  key = (key: string) => this.one('key', key);
  file = (key: string) => this.one('file', key);
  number = (key: string) => this.one('number', key);
  integer = (key: string) => this.one('integer', key);
  timestamp = (key: string) => this.one('timestamp', key);
  flag = (key: string) => this.one('flag', key);
  record = (key: string) => this.one('record', key);
  records = (key: string) => this.one('records', key) ?? [];
  texts = (key: string) => this.one('texts', key) ?? [];
  integers = (key: string) => this.one('integers', key) ?? [];

  /** The new value of a list, which is sent whole or as a `ListChange` to what is `held`. */
  changedList<K extends 'texts' | 'integers'>(kind: K, key: string, held: Read<K>): Read<K> {
    const sent = this.raw[key];
    if (typeof sent !== 'object' || !sent || Array.isArray(sent)) return this[kind](key) as Read<K>;
    const change = new Input(sent);
    const [added, removed] = [change[kind]('added'), change[kind]('removed')];
    return withListChange<string | number>(held, { added, removed }) as Read<K>;
  }

  /** Where the list goes on after this response, as the `skip` of the next request. A header tells the client. */
  next: number | null = null;

  /** Reads `skip` and `limit`, capping the limit at `most`. */
  page(usual = 50, most = MOST_ROWS): { offset: number; limit: number } {
    const wanted = this.integer('limit') ?? usual;
    const offset = Math.max(0, this.integer('skip') ?? 0);
    if (wanted > most) this.next = offset + most;
    return { offset, limit: Math.min(most, Math.max(0, wanted)) };
  }

  /**
   * The requested part of a list that clients read to its end. It stops early where the items get too heavy for one
   * response, so that huge ones make no list slow, and none is left out.
   */
  part<T>(list: readonly T[], weight?: Weight<T>, most = MOST_ROWS): readonly T[] {
    const { offset, limit } = this.page(most, most);
    const wanted = list.slice(offset, offset + limit);
    const part = weight ? firstThatFit(wanted, weight) : wanted;
    const end = offset + part.length;
    this.next = part.length && end < list.length ? end : null;
    return part;
  }
}

export interface Weight<T> {
  of: (item: T) => number;
  /** For one response. */
  most: number;
}

/** The first items that together weigh no more than allowed, and in any case the very first. */
export function firstThatFit<T>(list: readonly T[], { of, most }: Weight<T>): readonly T[] {
  let room = most;
  const end = list.findIndex((item, place) => (room -= of(item)) < 0 && place > 0);
  return end < 0 ? list : list.slice(0, end);
}

/**
 * Replaces unpaired surrogates (half an emoji), on which `encodeURIComponent` throws, and leaves a letter at most
 * eight marks, as more would draw a line across the page. Vietnamese needs two, Burmese five.
 */
function cleanText(text: string): string {
  const sound = text.toWellFormed();
  return sound.length > LONGEST_TEXT ? sound : sound.replace(/(\p{M}{8})\p{M}+/gu, '$1');
}

/**
 * Some fields are stored unvalidated and sent to other clients, so this cleans all texts, and refuses deep
 * nesting, which neither SQLite nor JSON.stringify handles.
 */
export function cleanJson(value: unknown, depth = 0): unknown {
  if (typeof value === 'string') return cleanText(value);
  if (typeof value !== 'object' || !value || ArrayBuffer.isView(value)) return value;
  if (depth >= DEEPEST) throw invalid('too_deep');
  if (Array.isArray(value)) return value.map((item) => cleanJson(item, depth + 1));
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [cleanText(key), cleanJson(inner, depth + 1)]),
  );
}

/** Parses a JSON object that was sent as text. */
export function recordIn(text: string): Record<string, unknown> {
  try {
    return readers.record(cleanJson(JSON.parse(text)));
  } catch {
    throw invalid();
  }
}

/** Blanks, control characters, and what is drawn as nothing, such as a zero-width space. */
const INVISIBLE = /^[\s\p{Cc}\p{M}\p{Default_Ignorable_Code_Point}\u2800]*$/u;

/** Trims a text. Null if nothing in it is visible. */
export const visibleText = (text: string | null | undefined): string | null =>
  text == null || INVISIBLE.test(text) ? null : text.trim();

/** Trims and shortens a text without splitting an emoji. Null if nothing in it is visible. */
export const shortText = (text: string | null | undefined, longest: number): string | null =>
  visibleText(text)
    ?.slice(0, longest)
    .replace(/[\ud800-\udbff]$/, '') ?? null;

/** The same for a name or label, which shows in one line: line breaks would push away what follows it in a list. */
export const shortLine = (text: string | null | undefined, longest: number): string | null =>
  shortText(text?.replace(/\s+/g, ' '), longest);

/** Rejects a list that is too long with a 400, rather than truncating it. */
export function atMost<T>(list: readonly T[], most: number): readonly T[] {
  if (list.length > most) throw invalid('too_many');
  return list;
}

/** Limits the size of JSON that is stored unvalidated and sent on to other clients. */
export function small<T>(value: T): T {
  if (value !== undefined && JSON.stringify(value).length > LONGEST_JSON) throw invalid('too_long');
  return value;
}

/** Validates a user-entered name and normalises its whitespace. */
export function checkedName(text: string | null | undefined, longest: number = MAX_LENGTH.name): string {
  const name = visibleText(text)?.replace(/\s+/g, ' ');
  if (!name || name.length > longest) throw invalid();
  return name;
}

/** Returns the value if it is a member of the enum, and throws a 400 otherwise. */
export function oneOf<T extends string | number>(table: Record<string, T>, value: unknown): T {
  const found = Object.values(table).find((member) => member === value);
  if (found == null) throw invalid();
  return found;
}

export const orNull = <T extends string | number>(table: Record<string, T>, value: unknown): T | null =>
  value == null || value === '' ? null : oneOf(table, value);

/** Throws a 400 if the number is outside of these bounds. */
export function within(value: number | null, least: number, most: number): number | null {
  if (value != null && (value < least || value > most)) throw invalid();
  return value;
}

/** Reads a setting that can't be cleared: null keeps the stored value. */
export const kept =
  <K extends 'flag' | 'integer' | 'timestamp'>(kind: K) =>
  (input: Input, key: string) =>
    (input[kind](key) ?? undefined) as Read<K> | undefined;

/** Like `kept`, for a member of an enum. */
export const orKept = <T extends string | number>(table: Record<string, T>, value: unknown): T | undefined =>
  value == null ? undefined : oneOf(table, value);
