import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import type { Wire } from './model';

/** A comma-separated query parameter. Undefined for an empty list, so that it is omitted. */
export const listed = (all: readonly (string | number)[] = []): string | undefined => all.join() || undefined;

/** The hashes of cached records, sent so that the server returns only those that changed. */
export const hashesOf = (held: readonly { hash: string }[]): string[] =>
  held.map(({ hash }) => hash).filter(Boolean);

/**
 * The server repeats the hashes that it doesn't know, such as those from before it restored a backup. Their objects count
 * as cached without a hash, so that they are loaded by id.
 */
export function forgetUnknown(records: readonly Wire[], cached: readonly { hash: string }[]): Wire[] {
  const unknown = new Set(records.filter(({ id }) => id === undefined).map(({ hash }) => hash));
  runInAction(() => {
    if (unknown.size) for (const each of cached) if (unknown.has(each.hash)) each.hash = '';
  });
  return records.filter(({ id }) => id !== undefined);
}

/**
 * Reads a list to its end, since the server sends a long one in parts. `take` gets each part as it arrives. Resolves to
 * the last response, or to the first failure.
 */
export async function readToEnd<Response extends APIResponse>(
  load: (skip: number) => Promise<Response>,
  take: (part: Response) => void,
): Promise<Response> {
  for (let skip = 0; ;) {
    // oxlint-disable-next-line no-await-in-loop -- each part starts where the last one ended
    const part = await load(skip);
    if (!part.isSuccess || part.isOutdated) return part;
    take(part);
    if (part.next === null) return part;
    skip = part.next;
  }
}

export function inParts<Item>(all: readonly Item[], size: number): (readonly Item[])[] {
  const parts = [];
  for (let start = 0; start < all.length; start += size) parts.push(all.slice(start, start + size));
  return parts;
}
