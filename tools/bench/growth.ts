/** The server's CPU time for one call in a large world, as a multiple of `GET /api`. A page should cost at most 30. */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { CompetitionStatus, GetMeetsScopes } from '../../contract/index.ts';

const DAY = 86400;

/**
 * Maps each row's label to its path below `/api`. It is a function because the day's meets run
 * from the present second to 86400 seconds later.
 */
function calls(): Record<string, string> {
  const now = Math.floor(Date.now() / 1000);
  return {
    'Search: a common word': '/search?q=pickleball',
    'Search: a common name': '/search?q=nguyen',
    'Search: two letters': '/search?q=an',
    'Search: two words': '/search?q=nguyen%20ha',
    'Search: no match': '/search?q=xylophone',
    Players: '/players?community_ids=1',
    'Players by name': '/players/keyword?keyword=linh&community_ids=1',
    'Players by name: two words': '/players/keyword?keyword=nguyen%20ha',
    'Players by name: no match': '/players/keyword?keyword=xylophone',
    Clubs: '/groups?community_ids=1&limit=10&scopes=COUNTS',
    "A town's match history": '/statistics/match-history?community_id=4',
    "A town's counts": '/communities/1/features',
    Feed: '/content?limit=10',
    "A day's meets (not paged)": `/meets?community_ids=1&scope=${GetMeetsScopes.SUMMARY}&min_start_datetime=${now}&max_start_datetime=${now + DAY}`,
    'Competitions (not paged)': `/competitions?community_id=1&status=${CompetitionStatus.Open},${CompetitionStatus.Started}&scopes=TEAMS,TEAM_MEMBERS,MATCHES,RESULTS`,
  };
}

export async function printGrowth(): Promise<void> {
  const child = fork(join(import.meta.dirname, 'growthServer.ts'));
  const [{ url, token, size }] = await once(child, 'message');
  // Any message makes the child answer with the CPU time it has used so far, in microseconds. The
  // answers carry no id and `once` takes the next one, so two questions must not overlap.
  const cpuTime = async (): Promise<number> => {
    child.send('cpu');
    const [{ user, system }] = await once(child, 'message');
    return user + system;
  };
  // Returns the size of the body in bytes. The `identity` encoding asks for an uncompressed
  // answer, which keeps compression out of the CPU time and the size. A failed status throws, so
  // that a cheap error is not measured as a page.
  const get = async (path: string) => {
    const headers = { authorization: `Bearer ${token}`, 'accept-encoding': 'identity' };
    const response = await fetch(`${url}/api${path}`, { headers });
    if (!response.ok) throw new Error(`${path} answered ${response.status}.`);
    return (await response.arrayBuffer()).byteLength;
  };
  /** Microseconds for one call, after as many calls to warm up. */
  const measure = async (path: string, times: number) => {
    for (let count = 0; count < times; count++) await get(path);
    // The child's counter is cumulative, so the cost is the difference of two readings: 50 calls
    // that add 100,000 µs took 2,000 µs each, which is a ratio of 20 over a baseline of 100 µs.
    const before = await cpuTime();
    for (let count = 0; count < times; count++) await get(path);
    return ((await cpuTime()) - before) / times;
  };
  try {
    // The first round still pays for compilation and for the garbage of building the world.
    await measure('', 3000);
    const baseline = await measure('', 1000);
    console.log(`\nServer CPU with ${size}; GET /api takes ${Math.round(baseline)} µs.\n`);
    console.log('| Call | Response | Ratio |\n| --- | --- | --- |');
    for (const [name, path] of Object.entries(calls())) {
      const ratio = (await measure(path, 50)) / baseline;
      console.log(`| ${name} | ${((await get(path)) / 1024).toFixed(1)} KB | ${ratio.toFixed(1)} |`);
    }
  } finally {
    // The child exits when the channel closes. Without this its server would keep running, and
    // this process would wait for it, also after a failed call.
    child.disconnect();
  }
}

if (import.meta.main) await printGrowth();
