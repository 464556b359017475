import { randomUUID } from 'node:crypto';
import { SearchReferenceType } from '../../contract/index.ts';
import { startServer, type Client } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let chat: string;

beforeAll(async () => {
  server = await startServer();
  ana = server.newPerson('Ana');
  const names = ['Nguyễn Thị Hà', 'Trần Hà Vy', 'Phạm Văn Hải', "Ann O'Neill"];
  const people = names.map((name, place) =>
    server.newPerson(name, { username: `p${place}`, last_seen: 9 - place }),
  );
  chat = randomUUID();
  await ana.post('/channels', {
    id: chat,
    type: 1,
    users: people.map(({ id }) => ({ user_id: id, role: 1 })),
  });
  // More than the lists show, all seen later, whose names contain "ha" and "nguyen".
  for (let count = 0; count < 400; count++)
    server.newPerson(`Thanh Nguyên ${count}`, { username: `crowd${count}`, last_seen: 100 + count });
});
afterAll(() => server.close());

/** The typed text, and the first names that are found among everybody, and among the members of a chat. */
test.each([
  ['Nguyễn Hà', ['Nguyễn Thị Hà'], ['Nguyễn Thị Hà']],
  ['hà nguyen', ['Nguyễn Thị Hà'], ['Nguyễn Thị Hà']],
  ['Hà', ['Nguyễn Thị Hà', 'Trần Hà Vy'], ['Nguyễn Thị Hà', 'Trần Hà Vy', 'Phạm Văn Hải']],
  ['o’neill ann', ["Ann O'Neill"], ["Ann O'Neill"]],
  ['hà nam', [], []],
])('"%s" finds first who has all words in full', async (typed, everywhere, inChat) => {
  const text = encodeURIComponent(typed);
  const names = (found: { name: string }[]) => found.map(({ name }) => name);
  const toInvite = names((await ana.get(`/players/keyword?limit=10&keyword=${text}`)).body.players);
  const discovered = names((await ana.get(`/search?type=${SearchReferenceType.Player}&q=${text}`)).body);
  const toMention = names((await ana.get(`/channels/${chat}/mention-suggestions?keyword=${text}`)).body);
  const count = everywhere.length;
  expect([toInvite.slice(0, count), discovered.slice(0, count), toMention]).toEqual([
    everywhere,
    everywhere,
    inChat,
  ]);
});
