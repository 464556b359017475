/** The query of a request. A list is written as name[]=a&name[]=b; what is absent, null or an empty list is left out. */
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
  return `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`;
}
