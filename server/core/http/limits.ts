const MEGABYTE = 1024 * 1024;

/** Parsing JSON blocks the event loop, so only endpoints that take a picture accept large bodies. */
export const BODY_LIMIT = {
  open: MEGABYTE / 2,
  signedIn: 2 * MEGABYTE,
  base64: 15 * MEGABYTE,
  upload: 20 * MEGABYTE,
};
