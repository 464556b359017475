import type { BaseModel, Field, ModelClass, Wire } from './model';

export const text = <Name extends string>(name: Name, empty = ''): Field<string, Name> => ({ name, empty });
export const number = <Name extends string>(name: Name, empty = 0): Field<number, Name> => ({ name, empty });
export const flag = <Name extends string>(name: Name, empty = false): Field<boolean, Name> => ({
  name,
  empty,
});

/** A member of one of the contract's tables. */
export const oneOf = <T extends string | number, Name extends string>(
  name: Name,
  empty: T,
): Field<T, Name> => ({ name, empty });

/** A number that some replies write as text. */
export const numeric = <Name extends string>(name: Name, empty = 0): Field<number, Name> => ({
  name,
  empty,
  from: Number,
});

/** A plain record or list that is taken as it comes. Never change it in place: assign a new one. */
export const plain = <T, Name extends string>(name: Name, empty: T): Field<T, Name> => ({ name, empty });

/** Known to this device alone: neither requests nor offline copies carry it. */
export const local = <T>(name: string, empty: T): Field<T, never> => ({
  // Fits every record, since the name is not read from the wire.
  name: name as never,
  empty,
  build: (value: T) => value,
  write: () => undefined,
});

/** A list that travels as one text, joined by commas. */
export const joined = <Name extends string>(name: Name): Field<string[], Name> => ({
  name,
  empty: [],
  build: (wire: string | string[]) => (Array.isArray(wire) ? wire : wire.split(',').filter(Boolean)),
  write: (all) => all.join(','),
});

/** Null is a value of this field: a reply with null empties it, a cleared field is sent as null. */
export const nullable = <T, Name extends string>(field: Field<T, Name>): Field<T | null, Name> => ({
  ...(field as Field<T | null, Name>),
  empty: null,
  onReply: 'null-clears',
  ...(field.write && { write: (value: T | null) => (value === null ? null : field.write!(value)) }),
});

/** Null empties this field, which then reads as its empty value. */
export const clearable = <T, Name extends string>(field: Field<T, Name>): Field<T, Name> => ({
  ...field,
  onReply: 'null-clears',
});

/** A reply that lacks this field empties it. */
export const resets = <T, Name extends string>(field: Field<T, Name>): Field<T, Name> => ({
  ...field,
  onReply: 'resets',
});

const sameKey = (item: BaseModel, record: Wire, key: string) =>
  record[key] === undefined || String(item.brought(key)) === String(record[key]);

/** One nested model; while it is the same one, it takes over what the wire brings and stays the same object. */
export const one = <M extends BaseModel, Name extends string>(
  name: Name,
  Model: () => ModelClass<M>,
  key = 'id',
): Field<M | null, Name> => ({
  name,
  empty: null,
  build: (wire: Wire, held, states) =>
    held && sameKey(held, wire, key) ? held.parseJson(wire) : new (Model())(states, wire),
  write: (value) => value?.toJSON() ?? null,
});

/**
 * A list of models. The reply's list replaces the held one, but a model whose key was held before takes over what
 * the wire brings and stays the same object, so that open views go on with it. Each is given the model that holds the
 * list.
 */
export const many = <M extends BaseModel, Name extends string>(
  name: Name,
  Model: () => ModelClass<M>,
  key = 'id',
): Field<M[], Name> => ({
  name,
  empty: [],
  build: (wire: Wire[], held = [], states, owner) => {
    const Item = Model();
    let byKey: Map<string, M> | undefined;
    const find = (record: Wire, place: number) => {
      if (record[key] == null) return undefined;
      // Mostly the order is the same, and nothing has to be looked up.
      if (held[place]?.brought(key) === record[key]) return held[place];
      byKey ??= new Map(held.map((item) => [String(item.brought(key)), item]));
      return byKey.get(String(record[key]));
    };
    return wire.map(
      (record, place) => find(record, place)?.parseJson(record) ?? new Item(states, record, owner),
    );
  },
  write: (all) => all.map((item) => item.toJSON()),
});
