/** Browsers have their own, which keeps `expo-crypto` and its ciphers out of the web entry. */
export const getRandomValues = (bytes: Uint8Array<ArrayBuffer>) => crypto.getRandomValues(bytes);
