import { urlDecoded } from '~/common/utilities';

type Claims = Partial<Record<string, string>>;

/** Decodes the claims of an identity token. Only the back end verifies the signature. */
export function readClaims(token: string): Claims {
  const part = token.split('.')[1] ?? '';
  const bytes = atob(part.replace(/-/g, '+').replace(/_/g, '/'));
  const text = urlDecoded(bytes.replace(/[^]/g, (byte) => `%${hex(byte)}`));
  return JSON.parse(text) as Claims;
}

const hex = (byte: string) => byte.charCodeAt(0).toString(16).padStart(2, '0');
