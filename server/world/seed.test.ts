/*
 * Builds the whole demo world at two awkward moments and checks what was seeded. Meets,
 * competitions and users are read straight from their stores, while the badge counts come over
 * HTTP from the running server.
 */
import { communitiesById, type Id } from '../../contract/index.ts';
import { network } from '../../test/network.ts';
import { competitions } from '../competitions/stored.ts';
import { openSession } from '../core/auth/sessions.ts';
import { users } from '../core/data/users.ts';
import { meets } from '../meets/index.ts';
import { startDemoWorld } from '../testing.ts';

/**
 * `start` is in seconds. The hour is read in the community's own time zone, so the result doesn't
 * depend on where the test runs.
 */
function isPlausible(start: number, community: Id): boolean {
  const timeZone = communitiesById.get(community)!.timezone;
  const hour = Number(new Date(start * 1000).toLocaleString('en-GB', { timeZone, hour: 'numeric' }));
  return start % 1800 === 0 && hour >= 6 && hour < 22;
}

// The first moment is 03:47 in Los Angeles, the second 02:08 in Ho Chi Minh City.
test.each([
  ['at night in Los Angeles', '2026-12-24T11:47:13Z'],
  ['at night in Ho Chi Minh City, as the clocks change in Los Angeles', '2027-03-14T19:08:41Z'],
])('a world built %s has plausible times, unique names and small badges', async (_, moment) => {
  const server = await startDemoWorld(moment);
  try {
    const odd = [...meets.where({}), ...competitions.where({})].filter(
      ({ start_datetime, community_id }) => !isPlausible(start_datetime!, community_id!),
    );
    // Comparing names instead of a count makes a failure list the offending events.
    expect(odd.map(({ name }) => name)).toEqual([]);

    const names = users.where({}).map(({ name }) => name);
    // `indexOf` finds the first occurrence, so only repeats remain.
    expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);

    for (const key of ['ida', 'linh', 'marcus', 'hanh', 'omar']) {
      const { id } = users.first({ email: `${key}@demo.test` })!;
      const headers = { Authorization: `Bearer ${openSession(id, 'test')}` };
      const response = await network.fetch(`${server.url}/api/users/${id}/badges`, { headers });
      const badges: Record<string, number> = await response.json();
      expect(badges.notifications).toBe(3);
      expect(Object.entries(badges).filter(([, count]) => count > 9)).toEqual([]);
    }
  } finally {
    await server.close();
  }
});
