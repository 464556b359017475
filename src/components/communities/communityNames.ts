/** "Brooklyn, New York, USA" is in "New York, USA". Empty for a place that is its own country. */
export const surroundingsOf = (name: string) =>
  name
    .split(',')
    .slice(1)
    .map((part) => part.trim())
    .join(', ');

export const placeOf = (name: string) => name.split(',')[0]!;

/** In the person's own lists the country goes without saying. */
export const withoutCountry = (name: string) => name.replace(/,[^,]*$/, '');
