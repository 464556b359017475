import { writeFileSync } from 'node:fs';
import { test } from './browser';
import { Monkey, type Run } from './monkey/Monkey';
import type { DemoUser } from './sweep/Row';

const ACCOUNTS: DemoUser[] = ['ida', 'linh', 'marcus', 'hanh', 'sofia', 'noah', 'omar'];
/** A long run takes the next seed and a fresh demo world after so many steps, so that a failure replays quickly. */
const STEPS_PER_SEED = 250;
const LAST_STEPS = 30;

const SHORT_RUN: Omit<Run, 'hasNetworkFaults'>[] = [
  { account: 'ida', seed: 1, steps: 40 },
  { account: 'marcus', seed: 2, steps: 40 },
];

function longRun(): typeof SHORT_RUN {
  const { ACCOUNT, SEED = 1, STEPS = 2000 } = process.env;
  const accounts = (ACCOUNT?.split(',') ?? ACCOUNTS) as DemoUser[];
  return Array.from({ length: Math.ceil(Number(STEPS) / STEPS_PER_SEED) }).flatMap((_, index) =>
    accounts.map((account) => ({
      account,
      seed: Number(SEED) + index,
      steps: Math.min(STEPS_PER_SEED, Number(STEPS) - index * STEPS_PER_SEED),
    })),
  );
}

test.use({ contextOptions: { reducedMotion: 'reduce' }, deviceScaleFactor: 1 });

for (const { account, seed, steps } of process.env.MONKEY === 'long' ? longRun() : SHORT_RUN) {
  const hasNetworkFaults = seed % 2 === 0;
  const title = `${account}, seed ${seed}${hasNetworkFaults ? ', with network faults' : ''}`;

  test(`random taps and texts break nothing (${title})`, async ({ page, backEnd }, info) => {
    test.setTimeout(info.timeout + steps * 3000);
    const monkey = new Monkey(page, backEnd, { account, seed, steps, hasNetworkFaults });
    try {
      await monkey.play();
    } catch (error) {
      const replay = `ACCOUNT=${account} SEED=${seed} STEPS=${steps} npm run monkey`;
      console.log(
        [`Last steps of ${title}:`, ...monkey.log.slice(-LAST_STEPS), `Replay: ${replay}`].join('\n  '),
      );
      throw error;
    } finally {
      writeFileSync(info.outputPath('steps.txt'), monkey.log.join('\n'));
      console.log(`${title}: ${monkey.steps} steps, ${monkey.routes.size} routes`);
    }
  });
}
