import { CryptoDigestAlgorithm, digestStringAsync, randomUUID } from 'expo-crypto';

/** The provider gets the hash, and only our server the nonce itself. */
export async function newNonce(): Promise<{ nonce: string; hash: string }> {
  const nonce = randomUUID();
  return { nonce, hash: await digestStringAsync(CryptoDigestAlgorithm.SHA256, nonce) };
}
