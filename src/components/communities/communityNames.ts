import type { Community } from 'contract';
import { localeIncludes } from '~/common/utilities';

/** "Brooklyn, New York, USA" is in "New York, USA". Empty for a place that is its own country. */
export const surroundingsOf = (name: string) =>
  name
    .split(',')
    .slice(1)
    .map((part) => part.trim())
    .join(', ');

export const placeOf = (name: string) => name.split(',')[0]!;

/** The user's own lists omit the country. */
export const withoutCountry = (name: string) => name.replace(/,[^,]*$/, '');

/** "TP. HCM" is also written "TPHCM". */
const joined = (text: string) => text.replace(/[\s.]/g, '');

/** Whether the search text matches the community: "hà nội" finds Hanoi, and "sài gòn" Ho Chi Minh City. */
export const isLookedFor = ({ name, subname = '' }: Pick<Community, 'name' | 'subname'>, typed: string) =>
  localeIncludes(joined(`${name},${subname}`), joined(typed));
