import { clock } from './core/clock.ts';
import { jobs } from './core/jobs.ts';
import { notices } from './core/live/notify.ts';
import { startServer, type Client } from './testing.ts';

type TestServer = Awaited<ReturnType<typeof startServer>>;

const MINUTE = 60;
/** Friday noon in Ho Chi Minh City. */
export const FRIDAY = Date.parse('2027-03-05T12:00+07:00');

/** For tests in random order: the same numbers at each run, so that a failure can be repeated. */
export const dice = (seed: number) => (sides: number) => {
  seed = (seed * 48_271) % 2_147_483_647;
  return seed % sides;
};

/** Runs the jobs that are due until then. */
export function pass(seconds: number): void {
  const until = clock.now() + seconds;
  jobs.runDue(until);
  clock.set(until * 1000);
}

async function noticesOf(act: () => Promise<unknown>) {
  for (const { id } of notices.where({})) notices.remove(id);
  await act();
  // Changes are reported together, a minute after the first.
  pass(MINUTE);
  return ({ id }: Client) => notices.where({ user_id: id });
}

/** What these changes tell each of them: "title: body". */
export async function told(act: () => Promise<unknown>, ...people: Client[]): Promise<string[][]> {
  const read = await noticesOf(act);
  return people.map((person) =>
    read(person)
      .map(({ title, body }) => `${title}: ${body}`.replaceAll('\u00a0', ' '))
      .toSorted(),
  );
}

/** An event, and the title that each part reads of it. Whoever is not named reads nothing. */
export type Row<Scene extends { people: object }> = [
  event: string,
  act: (scene: Scene) => Promise<unknown>,
  titles: Partial<Record<keyof Scene['people'], string>>,
  /** What has happened before. */
  given?: (scene: Scene) => Promise<unknown>,
];

/** A test that everybody reads one notification of what concerns them, and nothing else. It lists all wrong cells. */
export function toldTable<Scene extends { people: Record<string, Client> }>(
  title: string,
  setUp: (server: TestServer) => Promise<Scene>,
  rows: readonly Row<Scene>[],
): void {
  test(
    title,
    async () => {
      const wrong: string[] = [];
      for (const [event, act, titles, given] of rows) {
        clock.set(FRIDAY);
        const server = await startServer();
        try {
          const scene = await setUp(server);
          await given?.(scene);
          pass(MINUTE);
          const read = await noticesOf(() => act(scene));
          for (const [part, person] of Object.entries(scene.people)) {
            const reads = read(person)
              .map((notice) => notice.title)
              .toSorted();
            const expected = titles[part] ?? '';
            if (reads.join(' + ') !== expected)
              wrong.push(`${event}: ${part} reads "${reads.join(' + ')}", not "${expected}"`);
          }
        } finally {
          await server.close();
          clock.reset();
        }
      }
      expect(wrong).toEqual([]);
    },
    120_000,
  );
}
