import { changedFields } from '~/common/utilities';
import type { BaseModel, ModelClass, Wire } from './model';

const originals = new WeakMap<BaseModel, Wire>();
/** The fields that a copy has sent. If the response was lost, the server may have them. */
const sentFields = new WeakMap<BaseModel, readonly string[]>();

const copyOf = <Model extends BaseModel>({ constructor, states }: Model, record: Wire): Model =>
  new (constructor as ModelClass<Model>)(states, record);

/** An independent copy, for a form that changes it in place. Saving it sends only what the form has changed. */
export function editableCopy<Model extends BaseModel>(model: Model, record = model.toJSON()): Model {
  const copy = copyOf(model, record);
  originals.set(copy, record);
  return copy;
}

/** For the wire name of a field: the fields that only make sense together with it, and are sent along. */
export type DependentFields = Readonly<Record<string, readonly string[]>>;

/** Fields that all depend on each other. */
export const together = (...names: readonly string[]): DependentFields =>
  Object.fromEntries(names.map((name) => [name, names]));

/**
 * The request that saves a model: for an editable copy only what has changed, otherwise everything. A field that an earlier
 * request had is sent again, also if it has been set back since.
 */
export function changesOf<Model extends BaseModel>(
  model: Model,
  requestOf: (model: Model) => Wire,
  dependents: DependentFields = {},
): Wire {
  const request = requestOf(model);
  const original = originals.get(model);
  if (!original) return request;
  const changes = changedFields(request, requestOf(copyOf(model, original)), isSameValue);
  const names = [...new Set([...(sentFields.get(model) ?? []), ...Object.keys(changes)])];
  sentFields.set(model, names);
  const alongside = names.flatMap((name) => dependents[name] ?? []);
  return {
    ...Object.fromEntries(names.map((name) => [name, request[name]])),
    ...Object.fromEntries(alongside.map((name) => [name, request[name] ?? null])),
  };
}

/**
 * What the form has done to a list of records with this key: those that it has added or changed, and the keys of those
 * that it has removed. Null if the model is no editable copy.
 */
export function listChanges<Model extends BaseModel>(
  model: Model,
  list: string,
  key: string,
): { changed: Wire[]; removed: unknown[] } | null {
  const original = originals.get(model);
  if (!original) return null;
  const recordsOf = (copy: Model) => copy.toJSON()[list] as Wire[];
  const [before, now] = [recordsOf(copyOf(model, original)), recordsOf(model)];
  const held = new Map(before.map((record) => [record[key], record]));
  const isChanged = (record: Wire) =>
    Object.keys(changedFields(record, held.get(record[key]) ?? {}, isSameValue)).length > 0;
  return {
    changed: now.filter(isChanged),
    removed: [...held.keys()].filter((id) => !now.some((record) => record[key] === id)),
  };
}

/**
 * Compares values of wire records, which differ in form before and after a model has read them: a list may be its
 * joined text, and absent, null and false are equal.
 */
export const isSameValue = (value: unknown, old: unknown): boolean => written(value) === written(old);

function written(value: unknown): string {
  if (Array.isArray(value) && typeof value[0] !== 'object') return value.join();
  return typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value || '');
}
