import type { BaseModel, ListItems, Wire } from './model';

/**
 * The few models that were built from a list of records before anything read the whole list. Home needs one of a
 * meet's forty participants, and a dozen of a competition's five hundred matches.
 */
export class PartialList {
  private models = new Map<Wire, BaseModel>();
  private searches: { name: string; value: unknown; found: BaseModel[] }[] = [];
  private records: readonly Wire[];
  private readonly items: ListItems;
  private readonly owner: BaseModel;

  constructor(records: readonly Wire[], items: ListItems, owner: BaseModel) {
    this.records = records;
    this.items = items;
    this.owner = owner;
  }

  filter(test: (record: Wire) => unknown): BaseModel[] {
    return this.records.filter(test).map((record) => this.modelOf(record));
  }

  /** The same search returns the same array until the records are replaced. */
  filterBy(name: string, value: unknown): BaseModel[] {
    for (const search of this.searches)
      if (search.value === value && search.name === name) return search.found;
    // Without a JIT, as on phones, a loop is twice as fast as `filter`, and this one runs for every meet.
    const found: BaseModel[] = [];
    const { records } = this;
    for (let i = 0; i < records.length; i++)
      if (records[i]![name] === value) found.push(this.modelOf(records[i]!));
    this.searches.push({ name, value, found });
    return found;
  }

  all(): BaseModel[] {
    return this.records.map((record) => this.modelOf(record));
  }

  /** A model whose key is among the new records is updated and stays the same object. */
  replace(records: readonly Wire[]): void {
    const { key } = this.items;
    const earlier = this.models;
    this.records = records;
    this.models = new Map();
    this.searches = [];
    for (const model of earlier.values()) {
      const id = model.rawValue(key);
      if (id == null) continue;
      const record =
        records.find((each) => each[key] === id) ?? records.find((each) => String(each[key]) === String(id));
      if (record) this.models.set(record, model);
    }
    // Only now: observers of a model may search the list as soon as it changes.
    for (const [record, model] of Array.from(this.models)) model.parseJson(record);
  }

  toJSON(): Wire[] {
    return this.records.map((record) => this.models.get(record)?.toJSON() ?? record);
  }

  private modelOf(record: Wire): BaseModel {
    let model = this.models.get(record);
    if (!model) this.models.set(record, (model = this.items.create(record, this.owner)));
    return model;
  }
}
