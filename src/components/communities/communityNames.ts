import { type Community, namesOfCommunity } from 'contract';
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

/** Whether the search text matches the community, in either language: "sài gòn" finds Ho Chi Minh City. */
export const isLookedFor = (community: Community, typed: string) =>
  localeIncludes(joined(namesOfCommunity(community).join()), joined(typed));
