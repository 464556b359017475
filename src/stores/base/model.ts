import { createAtom, type IAtom } from 'mobx';
import { Storage } from '~/common/storage';
import type { StoresStates } from '../StoresStates';
import { PartialList } from './PartialList';

export type Wire = Record<string, any>;

/** How a response updates a field that already has a value. */
type OnReply =
  /** Absent and null keep the current value. The default. */
  | 'keeps'
  /** Null clears the field; an absent key keeps it. */
  | 'null-clears'
  /** The response is authoritative: an absent key clears the field too. */
  | 'resets';

/** How one field of a model maps to the wire record. */
export interface Field<T, Name extends string = string> {
  /** The key in the wire record. */
  name: Name;
  empty: T;
  onReply?: OnReply;
  /** Converts the wire value on every read. For cheap conversions to primitive values. */
  from?(wire: any): T;
  /**
   * Builds a value that is cached (a model or a list of them). Gets the previous value, if any, for reuse.
   */
  build?(wire: any, held: T | undefined, states: StoresStates, owner?: BaseModel): T;
  /** Serialises the value. Required wherever the wire format differs from the value. */
  write?(value: T): unknown;
  /** Set on a list of models that can be built one by one. */
  items?: ListItems;
}

export interface ListItems {
  /** The wire name that identifies an item. */
  key: string;
  create(record: Wire, owner: BaseModel): BaseModel;
}

type ListKey<Model> = keyof Model & string;

interface Held {
  field: Field<any>;
  value: any;
}

const nothing: Wire = Object.freeze({});

/**
 * A model is a lazy view of a wire record. Nothing is copied or built until it is read, so a long list costs
 * no more than parsing its JSON. For the same reason a model has one MobX atom rather than one per field, and
 * derived values are plain getters: `@computed` would cost memory in each of twenty thousand participants.
 */
export abstract class BaseModel {
  static fields: Record<string, Field<any>> = {};
  /** The fields whose rule differs from 'keeps', by wire name. */
  static rules: Map<string, OnReply> = new Map();

  readonly states: StoresStates;
  /** The parent model whose list contains this one. */
  protected readonly owner?: BaseModel;
  private wire = nothing;
  private held: Record<string, Held> = nothing;
  private partial: Record<string, PartialList> = nothing;
  /** Changes with any nested list item. Observed by `candidates`, whose callers observe no model that it left out. */
  private itemsAtom?: IAtom;
  private atom?: IAtom;

  constructor(states: StoresStates, wire?: Wire | null, owner?: BaseModel) {
    this.states = states;
    this.owner = owner;
    this.parseJson(wire);
  }

  get storage() {
    return Storage;
  }

  /** Merges a wire record, applying each field's `onReply` rule. */
  parseJson(wire?: Wire | null): this {
    if (!wire) return this;
    if (this.wire === nothing && this.held === nothing) {
      this.wire = wire;
      this.atom?.reportChanged();
      return this;
    }
    const { rules } = this.constructor as typeof BaseModel;
    const next = this.replaces(wire) ? wire : this.blend(wire);
    for (const key in this.held) {
      const { field, value } = this.held[key]!;
      const received = wire[field.name];
      if (received != null) this.hold(key, field, field.build!(received, value, this.states, this));
      else if (received === null ? rules.has(field.name) : rules.get(field.name) === 'resets')
        delete this.held[key];
    }
    for (const key in this.partial) {
      const records = next[this.fieldOf(key).name];
      if (records == null) delete this.partial[key];
      else if (records === wire[this.fieldOf(key).name]) this.partial[key]!.replace(records);
    }
    this.wire = next;
    this.reportChanged();
    return this;
  }

  /** Takes the record as all there is: whatever it lacks is cleared. */
  protected replaceJson(wire: Wire): this {
    this.wire = wire;
    this.held = this.partial = nothing;
    this.reportChanged();
    return this;
  }

  /**
   * Whether the new record can replace the old one outright, with no old value to keep. Nearly always true.
   */
  private replaces(wire: Wire): boolean {
    const { rules } = this.constructor as typeof BaseModel;
    for (const name in this.wire) {
      const value = wire[name];
      if (value != null || this.wire[name] == null) continue;
      if (value === null ? !rules.has(name) : rules.get(name) !== 'resets') return false;
    }
    return true;
  }

  private blend(wire: Wire): Wire {
    const { rules } = this.constructor as typeof BaseModel;
    const next: Wire = { ...this.wire };
    for (const name in wire) {
      const value = wire[name];
      if (value === undefined) continue;
      if (value !== null || rules.has(name)) next[name] = value;
    }
    for (const [name, rule] of rules) if (rule === 'resets' && wire[name] === undefined) delete next[name];
    return next;
  }

  /** Serialises to a wire record that parses back to the same model. */
  toJSON(): Wire {
    const out: Wire = { ...this.wire };
    for (const key in this.held) {
      const { field, value } = this.held[key]!;
      out[field.name] = field.write ? field.write(value) : value;
    }
    for (const key in this.partial) out[this.fieldOf(key).name] = this.partial[key]!.toJSON();
    return out;
  }

  /** The raw wire value under this name, or undefined. Not observable. */
  rawValue(name: string): any {
    return this.wire[name];
  }

  /** Reads all fields, also of nested models, to see whether the record has their types. */
  get isReadable(): boolean {
    const { fields } = this.constructor as typeof BaseModel;
    try {
      return Object.entries(fields).every(([key, { empty }]) => {
        const value: unknown = (this as Wire)[key];
        const items = Array.isArray(value) ? value : [value];
        const isTyped =
          empty === null || (typeof value === typeof empty && Array.isArray(value) === Array.isArray(empty));
        return isTyped && items.every((item) => !(item instanceof BaseModel) || item.isReadable);
      });
    } catch {
      return false;
    }
  }

  /**
   * Narrows a `many` list without building all of it: the models whose records pass the test. Once the list has been
   * built this is the whole list, so the caller still has to test the models.
   */
  candidates<Key extends ListKey<this>>(key: Key, test: (record: Wire) => unknown): this[Key] {
    const list = this.partialList(key);
    if (!list) return this[key];
    (this.itemsAtom ??= createAtom('items')).reportObserved();
    return list.filter(test) as this[Key];
  }

  /** The same for one value of an id field, which changes only together with the list. The result is cached. */
  candidatesBy<Key extends ListKey<this>>(key: Key, name: string, value: unknown): this[Key] {
    return (this.partialList(key)?.filterBy(name, value) as this[Key] | undefined) ?? this[key];
  }

  /** @internal */
  take<T>(key: string, field: Field<T>): T {
    (this.atom ??= createAtom('model')).reportObserved();
    const held = this.held[key];
    if (held) return held.value;
    const raw = this.wire[field.name];
    if (raw == null) return field.empty;
    if (!field.build) return field.from ? field.from(raw) : raw;
    const built =
      (this.partial[key]?.all() as T | undefined) ?? field.build(raw, undefined, this.states, this);
    return this.hold(key, field, built);
  }

  /** @internal */
  put<T>(key: string, field: Field<T>, value: T): void {
    if (field.build) {
      if (value == null) {
        if (this.held !== nothing) delete this.held[key];
        if (this.partial !== nothing) delete this.partial[key];
        this.wire = { ...this.wire, [field.name]: value };
      } else this.hold(key, field, value);
    } else {
      const written = field.write ? field.write(value) : value;
      if (this.wire[field.name] === written) return;
      this.wire = { ...this.wire, [field.name]: written };
    }
    this.reportChanged();
  }

  private reportChanged(): void {
    this.atom?.reportChanged();
    for (let owner = this.owner; owner; owner = owner.owner) owner.itemsAtom?.reportChanged();
  }

  private fieldOf(key: string): Field<any> {
    return (this.constructor as typeof BaseModel).fields[key]!;
  }

  /** Undefined when the list has been built, or is absent. */
  private partialList(key: string): PartialList | undefined {
    if (this.held[key]) return undefined;
    let list = this.partial[key];
    if (!list) {
      const { name, items } = this.fieldOf(key);
      if (!items || this.wire[name] == null) return undefined;
      if (this.partial === nothing) this.partial = {};
      list = this.partial[key] = new PartialList(this.wire[name], items, this);
    }
    (this.atom ??= createAtom('model')).reportObserved();
    return list;
  }

  private hold<T>(key: string, field: Field<T>, value: T): T {
    if (this.partial !== nothing) delete this.partial[key];
    if (this.held === nothing) this.held = {};
    this.held[key] = { field, value };
    return value;
  }
}

type Values<F> = { -readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never };
export type ModelClass<M> = new (states: StoresStates, wire?: Wire | null, owner?: BaseModel) => M;

type KeysOf<Source> = Source extends unknown ? keyof Source & string : never;

/**
 * The base class of a model of a wire record: `class Club extends model<ClubRecord>()({ id: number('id'), …
 * })`. A field whose wire name the record lacks is a type error; `Extra` lists the names that only the app
 * writes. It takes two calls because TypeScript cannot infer one type argument while another is given.
 */
export function model<Source extends object = never, Extra extends string = never>() {
  return <const F extends Record<string, Field<any, KeysOf<Source> | Extra>>>(fields: F) =>
    defineModel(fields);
}

function defineModel<F extends Record<string, Field<any>>>(
  fields: F,
): ModelClass<BaseModel & Values<F>> & { fields: F } {
  class Model extends BaseModel {
    static override fields = fields;
    static override rules = new Map(
      Object.values(fields)
        .filter((field) => field.onReply && field.onReply !== 'keeps')
        .map((field) => [field.name, field.onReply!]),
    );
  }
  for (const [key, field] of Object.entries(fields))
    Object.defineProperty(Model.prototype, key, {
      configurable: true,
      get(this: BaseModel) {
        return this.take(key, field);
      },
      set(this: BaseModel, value) {
        this.put(key, field, value);
      },
    });
  return Model as unknown as ModelClass<BaseModel & Values<F>> & { fields: F };
}
