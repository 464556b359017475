/*
 * Builds an unsigned token and checks that accents and emoji survive the decoding in `readClaims`.
 */
import { readClaims } from './claims';

test('non-ASCII names are decoded correctly', () => {
  const claims = { sub: '7', name: 'Nguyễn Thị Ánh 🎾', email: 'anh@example.com' };
  const part = Buffer.from(JSON.stringify(claims)).toString('base64url');
  expect(readClaims(`header.${part}.signature`)).toEqual(claims);
});
