import type { BaseModel, Field, ModelClass, Wire } from './model';

type CamelCase<Name> = Name extends `${infer Head}_${infer Tail}`
  ? `${Head}${Capitalize<CamelCase<Tail>>}`
  : Name;
/** A wire record with camel-case keys: `sport_stat_id` becomes `sportStatId`. */
export type Camel<Record> = { readonly [Key in keyof Record as CamelCase<Key>]: Record[Key] };

type FieldName<Name> = Name extends `${infer Head}_datetime` ? `${Head}DateTime` : CamelCase<Name>;
/** A field for each name of a record, and others. With `satisfies`, a new name doesn't compile until the model has it. */
export type FieldsOf<Record> = {
  [Key in keyof Record & string as FieldName<Key>]-?: Field<any, Key>;
} & { [other: string]: Field<any> };

const renamed = (record: Wire, rename: (name: string) => string): Wire =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [rename(name), value]));

const fromWire = (record: Wire) =>
  renamed(record, (name) => name.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase()));
const toWire = (record: Wire) =>
  renamed(record, (name) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`));

/** A plain record without a model of its own. Never change it in place: assign a new one. */
export const record = <Record extends object, Name extends string>(
  name: Name,
): Field<Camel<Record> | null, Name> => ({
  name,
  empty: null,
  onReply: 'null-clears',
  build: fromWire as (wire: Record) => Camel<Record>,
  write: (value) => value && toWire(value),
});

/** A list of plain records without a model of their own. Never change it in place: assign a new one. */
export const records = <Record extends object, Name extends string>(
  name: Name,
): Field<readonly Camel<Record>[], Name> => ({
  name,
  empty: [],
  build: (wire: Record[]) => wire.map(fromWire) as Camel<Record>[],
  write: (all) => all.map(toWire),
});

/** A list of models without ids. Each response creates new instances. */
export const listOf = <M extends BaseModel, Name extends string>(
  name: Name,
  Model: () => ModelClass<M>,
): Field<readonly M[], Name> => ({
  name,
  empty: [],
  build: (wire: Wire[], _, states) => {
    const Item = Model();
    return wire.map((record) => new Item(states, record));
  },
  write: (all) => all.map((item) => item.toJSON()),
});
