/** A list that stands on its head takes the browser's keys the wrong way round. Phones have none. */
export const reversedKeys = {};
