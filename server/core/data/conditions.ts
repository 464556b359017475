type Value = string | number | boolean | null;
/** A single value, any value in a list, or an inclusive range. */
export type Condition = Value | readonly (string | number)[] | { min?: number; max?: number };

/** The value types that node:sqlite can bind. */
export type Column = string | number | null;
export const columnValue = (value: unknown): Column =>
  typeof value === 'boolean' ? Number(value) : ((value ?? null) as Column);

/** Builds the WHERE clause for a filter, with its bound parameters. Undefined conditions are ignored. */
export function conditions(filter: Record<string, Condition | undefined>): [string, Column[]] {
  const parts: string[] = [];
  const values: Column[] = [];
  for (const [field, wanted] of Object.entries(filter)) {
    if (wanted === undefined) continue;
    if (wanted === null) parts.push(`${field} IS NULL`);
    else if (Array.isArray(wanted) && wanted.length === 1) {
      // Unlike IN, an equality lets the index supply the order.
      parts.push(`${field} = ?`);
      values.push(wanted[0]);
    } else if (Array.isArray(wanted)) {
      parts.push(`${field} IN (SELECT value FROM json_each(?))`);
      values.push(JSON.stringify(wanted));
    } else if (typeof wanted === 'object') {
      const { min, max } = wanted as { min?: number; max?: number };
      parts.push(`${field} BETWEEN ? AND ?`);
      values.push(min ?? -Infinity, max ?? Infinity);
    } else {
      parts.push(`${field} = ?`);
      values.push(columnValue(wanted));
    }
  }
  return [parts.length ? ` WHERE ${parts.join(' AND ')}` : '', values];
}
