export * from './addresses';
export { changedFields } from './changedFields';
export { Debouncer } from './Debouncer';
export { generateTimeUUID, generateUUID, generateZumaroIdStr } from './identifiers';
export { chunk, toggled } from './lists';
export { mapConcurrently } from './mapConcurrently';
export * from './numbers';
export * from './text';
export { Throttler } from './Throttler';
export { urlDecoded, urlEncoded } from './urls';

/**
 * Resolves after at least this long and never rejects. It can't be cancelled, because the timer's
 * handle is not kept. Even 0 lets queued microtasks run first.
 */
export const timeout = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
