/** Browsers have all of them. */
export {};
