import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { capitalize } from '~/common/utilities';

/** Groups by calendar month, newest first. Without a zone, the months are those of the device. */
export function byMonth<Item>(
  items: readonly Item[],
  secondsOf: (item: Item) => number,
  zone?: string,
): { title: string; items: Item[] }[] {
  const months = new Map<string, Item[]>();
  for (const item of items.toSorted((a, b) => secondsOf(b) - secondsOf(a))) {
    const title = capitalize(
      formatDateFromUnix(secondsOf(item), zone, i18n.s('datetime:month_year_long_format')),
    );
    if (!months.has(title)) months.set(title, []);
    months.get(title)!.push(item);
  }
  return Array.from(months, ([title, ofMonth]) => ({ title, items: ofMonth }));
}
