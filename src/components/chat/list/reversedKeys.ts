/** In browsers, an inverted list needs its scroll keys reversed. Phones need nothing. */
export const reversedKeys = {};
