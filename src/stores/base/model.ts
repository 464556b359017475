import { createAtom, type IAtom } from 'mobx';
import { Storage } from '~/common/storage';
import type { StoresStates } from '../StoresStates';

export type Wire = Record<string, any>;

/** What a reply does to a field that the device holds already. */
type OnReply =
  /** Absent and null keep the held value: the rule for most fields. */
  | 'keeps'
  /** Null is a value of its own; only an absent key keeps. */
  | 'null-clears'
  /** The reply is the whole truth: without the key the field is empty again. */
  | 'resets';

/** How one field of a model stands on the wire. */
export interface Field<T, Name extends string = string> {
  /** The key in the wire record. */
  name: Name;
  empty: T;
  onReply?: OnReply;
  /** Turns a plain value at every read; for what is cheap and compared by value. */
  from?(wire: any): T;
  /** Builds a value worth keeping (a model, a list of them), in place of the held one where there is one. */
  build?(wire: any, held: T | undefined, states: StoresStates, owner?: BaseModel): T;
  /** Writes the value back; needed wherever the wire form differs from the value. */
  write?(value: T): unknown;
}

interface Held {
  field: Field<any>;
  value: any;
}

const nothing: Wire = Object.freeze({});

/**
 * A model is a view on the record that the wire brought. Nothing is copied or built until it is read, so that a
 * long list costs what parsing its JSON costs. For the same reason a model has one atom, not one for each field,
 * and derived values are plain getters: `@computed` costs memory in every one of twenty thousand participants.
 */
export abstract class BaseModel {
  static fields: Record<string, Field<any>> = {};
  /** The fields whose rule differs from 'keeps', by wire name. */
  static rules: Map<string, OnReply> = new Map();

  readonly states: StoresStates;
  /** The model in whose list this one stands. */
  protected readonly owner?: BaseModel;
  private wire = nothing;
  private held: Record<string, Held> = nothing;
  private atom?: IAtom;

  constructor(states: StoresStates, wire?: Wire | null, owner?: BaseModel) {
    this.states = states;
    this.owner = owner;
    this.parseJson(wire);
  }

  get storage() {
    return Storage;
  }

  /** Takes over what the wire brings, each field by its rule. */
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
      const brought = wire[field.name];
      if (brought != null) this.hold(key, field, field.build!(brought, value, this.states, this));
      else if (brought === null ? rules.has(field.name) : rules.get(field.name) === 'resets')
        delete this.held[key];
    }
    this.wire = next;
    this.atom?.reportChanged();
    return this;
  }

  /** Whether nothing that is held has to be kept beside the new record. So it is with nearly all of them. */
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

  /** The record as the wire knows it; a model written so reads back unchanged. */
  toJSON(): Wire {
    const out: Wire = { ...this.wire };
    for (const key in this.held) {
      const { field, value } = this.held[key]!;
      out[field.name] = field.write ? field.write(value) : value;
    }
    return out;
  }

  /** What the wire last brought under this name, as it came; undefined when it never did. */
  brought(name: string): any {
    return this.wire[name];
  }

  /** @internal */
  take<T>(key: string, field: Field<T>): T {
    (this.atom ??= createAtom('model')).reportObserved();
    const held = this.held[key];
    if (held) return held.value;
    const raw = this.wire[field.name];
    if (raw == null) return field.empty;
    if (field.build) return this.hold(key, field, field.build(raw, undefined, this.states, this));
    return field.from ? field.from(raw) : raw;
  }

  /** @internal */
  put<T>(key: string, field: Field<T>, value: T): void {
    if (field.build) {
      if (value == null) {
        if (this.held !== nothing) delete this.held[key];
        this.wire = { ...this.wire, [field.name]: value };
      } else this.hold(key, field, value);
    } else {
      const written = field.write ? field.write(value) : value;
      if (this.wire[field.name] === written) return;
      this.wire = { ...this.wire, [field.name]: written };
    }
    this.atom?.reportChanged();
  }

  private hold<T>(key: string, field: Field<T>, value: T): T {
    if (this.held === nothing) this.held = {};
    this.held[key] = { field, value };
    return value;
  }
}

type Values<F> = { -readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never };
export type ModelClass<M> = new (states: StoresStates, wire?: Wire | null, owner?: BaseModel) => M;

type KeysOf<Source> = Source extends unknown ? keyof Source & string : never;

/**
 * The base class of a model of a wire record: `class Club extends model<ClubRecord>()({ id: number('id'), … })`. A field
 * whose wire name the record lacks is a type error; `Extra` lists the names that only the app writes. It takes two
 * calls because TypeScript cannot infer one type argument while another is given.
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
