/**
 * Builds the path of a request; whatever is put in stays one segment: path`/slugs/${typed}`.
 */
export function path(parts: TemplateStringsArray, ...segments: (string | number)[]): string {
  return String.raw({ raw: parts }, ...segments.map(asSegment));
}

function asSegment(value: string | number): string {
  const segment = encodeURIComponent(value);
  // Addresses take "%2E%2E" for "..", too, so a name made of dots is encoded twice: no object has it.
  return /^\.{1,2}$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}
