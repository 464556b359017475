import { urlDecoded } from '~/common/utilities';

type Value = string | number | boolean;

/** Reads "?n=5&open=true&ids[]=1&ids[]=2" as { n: 5, open: true, ids: [1, 2] }. */
export function parseQuery(text: string): Record<string, Value | Value[]> {
  const values: Record<string, Value | Value[]> = Object.create(null);
  for (const pair of text.replace(/^\?/, '').split('&')) {
    if (!pair) continue;
    const cut = pair.indexOf('=');
    const name = decode(cut < 0 ? pair : pair.slice(0, cut));
    const value = typed(decode(cut < 0 ? '' : pair.slice(cut + 1)));
    if (name.endsWith('[]')) {
      const key = name.slice(0, -2);
      const list = values[key];
      if (Array.isArray(list)) list.push(value);
      else values[key] = [value];
    } else values[name] = value;
  }
  return { ...values };
}

function typed(text: string): Value {
  if (text === 'true' || text === 'false') return text === 'true';
  // Plain decimals only: "Infinity", "1e5" and "0x1f" stay strings.
  return /^-?\d+(\.\d+)?$/.test(text) ? Number(text) : text;
}

const decode = (text: string) => urlDecoded(text.replaceAll('+', ' '));
