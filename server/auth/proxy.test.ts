/*
 * Checks which address the limit on password guesses counts against when requests carry
 * X-Forwarded-For. Each case starts its own server, with or without a trusted proxy, uses up the
 * limit for one forwarded address and then tries a second one.
 */
import { network } from '../../test/network.ts';
import { startServer } from '../testing.ts';

const EMAIL = 'ana@example.com';

/** Sends wrong passwords through a proxy on behalf of one client, and returns the statuses. */
async function guess(url: string, caller: string, times: number): Promise<number[]> {
  const statuses: number[] = [];
  for (let time = 0; time < times; time++) {
    const reply = await network.fetch(`${url}/api/auth/token`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', 'x-forwarded-for': caller },
      body: JSON.stringify({ email: EMAIL, password: 'a guess' }),
    });
    statuses.push(reply.status);
  }
  return statuses;
}

test.each([
  ['clients behind a trusted proxy are limited separately', '127.0.0.1', 400, 404],
  ['a forged X-Forwarded-For does not reset the limit', '', 429, 200],
])('%s', async (_, trustedProxies, other, devStatus) => {
  const server = await startServer({ trustedProxies, demoPassword: 'of our own' });
  try {
    expect((await guess(server.url, '203.0.113.5', 11)).at(-1)).toBe(429);
    // If the header is believed, the second client starts afresh and gets 400 for a wrong
    // password. If it is ignored, both share the connection's address, so this guess gets 429 too.
    expect(await guess(server.url, '203.0.113.6', 1)).toEqual([other]);
    expect((await server.anybody.get('/dev/log')).status).toBe(devStatus);
  } finally {
    await server.close();
  }
});
