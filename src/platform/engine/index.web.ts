/** Browsers need no polyfills. */
export {};
