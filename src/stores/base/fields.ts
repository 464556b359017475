import type { BaseModel, Field, ModelClass, Wire } from './model';

export const text = <Name extends string>(name: Name, empty = ''): Field<string, Name> => ({ name, empty });
export const number = <Name extends string>(name: Name, empty = 0): Field<number, Name> => ({ name, empty });
export const flag = <Name extends string>(name: Name, empty = false): Field<boolean, Name> => ({
  name,
  empty,
});

/** A value of one of the contract's enums. */
export const oneOf = <T extends string | number, Name extends string>(
  name: Name,
  empty: T,
): Field<T, Name> => ({ name, empty });

/** A number that some responses send as a string. */
export const numeric = <Name extends string>(name: Name, empty = 0): Field<number, Name> => ({
  name,
  empty,
  from: Number,
});

/** A plain object or array, used as received. Never mutate it: assign a new one. */
export const plain = <T, Name extends string>(name: Name, empty: T): Field<T, Name> => ({ name, empty });

/** A client-only field, omitted from requests and offline copies. */
export const local = <T>(name: string, empty: T): Field<T, never> => ({
  // Fits every record, since the name is not read from the wire.
  name: name as never,
  empty,
  build: (value: T) => value,
  write: () => undefined,
});

/** A list serialised as a comma-separated string. */
export const joined = <Name extends string>(name: Name): Field<string[], Name> => ({
  name,
  empty: [],
  build: (wire: string | string[]) => (Array.isArray(wire) ? wire : wire.split(',').filter(Boolean)),
  write: (all) => all.join(','),
});

/** Null is a valid value: null in a response clears the field, and a cleared field is sent as null. */
export const nullable = <T, Name extends string>(field: Field<T, Name>): Field<T | null, Name> => ({
  ...(field as Field<T | null, Name>),
  empty: null,
  onReply: 'null-clears',
  ...(field.write && { write: (value: T | null) => (value === null ? null : field.write!(value)) }),
});

/** Null in a response resets the field to its empty value. */
export const clearable = <T, Name extends string>(field: Field<T, Name>): Field<T, Name> => ({
  ...field,
  onReply: 'null-clears',
});

/** A response without this field resets it to its empty value. */
export const resets = <T, Name extends string>(field: Field<T, Name>): Field<T, Name> => ({
  ...field,
  onReply: 'resets',
});

const sameKey = (item: BaseModel, record: Wire, key: string) =>
  record[key] === undefined || String(item.rawValue(key)) === String(record[key]);

/** A nested model. While its key is unchanged, it is updated in place and keeps its identity. */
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
 * A list of models. A response replaces the list, but models whose key was already in it are updated in place
 * and keep their identity, so that open views stay bound to them. Each item's `owner` is the parent model.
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
      // Fast path: the order is usually unchanged, so no lookup is needed.
      if (held[place]?.rawValue(key) === record[key]) return held[place];
      byKey ??= new Map(held.map((item) => [String(item.rawValue(key)), item]));
      return byKey.get(String(record[key]));
    };
    return wire.map(
      (record, place) => find(record, place)?.parseJson(record) ?? new Item(states, record, owner),
    );
  },
  write: (all) => all.map((item) => item.toJSON()),
  items: { key, create: (record, owner) => new (Model())(owner.states, record, owner) },
});
