const MEGABYTE = 1024 * 1024;

/** Parsing JSON blocks the server, so only the calls that carry a picture accept much of it. */
export const BODY_LIMIT = {
  open: MEGABYTE / 2,
  signedIn: 2 * MEGABYTE,
  base64: 15 * MEGABYTE,
  upload: 20 * MEGABYTE,
};
