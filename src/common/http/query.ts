import { urlEncoded } from '../utilities';

/** Builds a query string. Arrays become name[]=a&name[]=b; undefined, null and empty arrays are omitted. */
export function queryOf(parameters: Record<string, unknown>): string {
  return Object.entries(parameters)
    .flatMap(([name, value]) =>
      Array.isArray(value)
        ? value.map((item) => pair(`${name}[]`, item))
        : value == null
          ? []
          : pair(name, value),
    )
    .join('&');
}

function pair(name: string, value: unknown): string {
  return `${urlEncoded(name)}=${urlEncoded(String(value))}`;
}
