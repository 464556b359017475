import { hash, randomUUID } from 'node:crypto';
import { clock } from './core/clock.ts';
import { databaseContent } from './core/data/db.ts';
import { media } from './media/records.ts';
import { startServer, type Client } from './testing.ts';

type TestServer = Awaited<ReturnType<typeof startServer>>;
type Method = 'get' | 'post' | 'put' | 'del';

/** Who calls what. The request must be valid, so that only the permission check can refuse it. */
export type Row = [caller: Client, method: Method, path: string, body?: object];

/** A test that every row is refused with 403 and leaves the database as it was. */
export function permissionTable(title: string, setUp: (server: TestServer) => Promise<Row[]>): void {
  test(
    title,
    async () => {
      const server = await startServer();
      const snapshot = () => hash('sha1', databaseContent());
      try {
        const rows = await setUp(server);
        clock.pause();
        const failures = [];
        for (const [index, [caller, method, path, body]] of rows.entries()) {
          const before = snapshot();
          const { status } = await caller[method](path, body);
          const hasChanged = snapshot() !== before;
          if (status !== 403 || hasChanged)
            failures.push({ row: index + 1, method, path, status, hasChanged });
        }
        expect(failures).toEqual([]);
      } finally {
        await server.close();
      }
    },
    60_000,
  );
}

export const people = <const Names extends readonly string[]>(server: TestServer, ...names: Names) =>
  names.map((name) => server.newPerson(name)) as { [Index in keyof Names]: Client };

/** The body of a setup call, which must succeed. */
export async function ok(request: ReturnType<Client['get']>) {
  const { status, body } = await request;
  if (status >= 300) throw new Error(`Setup failed: ${status} ${JSON.stringify(body)}`);
  return body;
}

export const pictureOf = (owner: Client): string =>
  media.add({
    id: randomUUID(),
    created_by: owner.id,
    created_at: clock.now(),
    type: 'image/jpeg',
    size: 1,
    context: null,
    context_id: null,
  }).id;
