const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** Parses an id from a route, link or JSON key. Returns null if it is not a valid id. */
export function toId(value: string | number | null | undefined): number | null {
  // `parseInt` would read "5,9" as 5, and `Number` alone "5e3" and " 5 ".
  if (typeof value === 'string' && !isIdText(value)) return null;
  const id = Number(value);
  return Number.isSafeInteger(id) && id > 0 ? id : null;
}

/** Where a route takes a code or an id, digits only mean an id: no code begins with a digit. */
export function isIdText(text: string): boolean {
  return /^\d+$/.test(text);
}

export function isUuid(value: unknown): value is string {
  return typeof value === 'string' && UUID.test(value);
}
