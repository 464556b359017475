import type { BaseModel, Field, ModelClass, Wire } from './model';

export const text = (name: string, empty = ''): Field<string> => ({ name, empty });
export const number = (name: string, empty = 0): Field<number> => ({ name, empty });
export const flag = (name: string, empty = false): Field<boolean> => ({ name, empty });

/** A member of one of the contract's tables. */
export const oneOf = <T extends string | number>(name: string, empty: T): Field<T> => ({ name, empty });

/** A number that some replies write as text. */
export const numeric = (name: string, empty = 0): Field<number> => ({ name, empty, from: Number });

/** A plain record or list that is taken as it comes. Never change it in place: assign a new one. */
export const plain = <T>(name: string, empty: T): Field<T> => ({ name, empty });

/** A list that travels as one text, joined by commas. */
export const joined = (name: string): Field<string[]> => ({
  name,
  empty: [],
  build: (wire: string | string[]) => (Array.isArray(wire) ? wire : wire.split(',').filter(Boolean)),
  write: (all) => all.join(','),
});

/** Null is a value of this field: a reply with null empties it, a cleared field is sent as null. */
export const nullable = <T>(field: Field<T>): Field<T | null> => ({
  ...(field as Field<T | null>),
  empty: null,
  onReply: 'null-clears',
  ...(field.write && { write: (value: T | null) => (value === null ? null : field.write!(value)) }),
});

/** A reply that lacks this field empties it. */
export const resets = <T>(field: Field<T>): Field<T> => ({ ...field, onReply: 'resets' });

const sameKey = (item: BaseModel, record: Wire, key: string) =>
  record[key] === undefined || String(item.brought(key)) === String(record[key]);

/** One nested model; while it is the same one, it takes over what the wire brings and stays the same object. */
export const one = <M extends BaseModel>(
  name: string,
  Model: () => ModelClass<M>,
  key = 'id',
): Field<M | null> => ({
  name,
  empty: null,
  build: (wire: Wire, held, states) =>
    held && sameKey(held, wire, key) ? held.parseJson(wire) : new (Model())(states, wire),
  write: (value) => value?.toJSON() ?? null,
});

/**
 * A list of models. The reply's list replaces the held one, but a model whose key was held before takes over what
 * the wire brings and stays the same object, so that open views go on with it.
 */
export const many = <M extends BaseModel>(
  name: string,
  Model: () => ModelClass<M>,
  key = 'id',
): Field<M[]> => ({
  name,
  empty: [],
  build: (wire: Wire[], held, states) => {
    const Item = Model();
    if (!held?.length) return wire.map((record) => new Item(states, record));
    const before = new Map(held.map((item) => [String(item.brought(key)), item]));
    return wire.map(
      (record) => before.get(String(record[key]))?.parseJson(record) ?? new Item(states, record),
    );
  },
  write: (all) => all.map((item) => item.toJSON()),
});
