import { urlEncoded } from '../utilities';

/** Builds a request path, encoding each interpolated value as one segment: path`/slugs/${typed}`. */
export function path(parts: TemplateStringsArray, ...segments: (string | number)[]): string {
  return String.raw({ raw: parts }, ...segments.map(asSegment));
}

function asSegment(value: string | number): string {
  const segment = urlEncoded(value);
  // URL parsers also treat "%2E%2E" as "..", so "." and ".." are encoded twice. No object has such a name.
  return /^\.{1,2}$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}
