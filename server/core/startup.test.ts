/** @jest-environment node */
import { spawn, spawnSync } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import {
  communitiesById,
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionTeamStatus,
  MeetParticipantStatus,
  SearchReferenceType,
  UserStatus,
  type Community,
} from '../../contract/index.ts';
import { network } from '../../test/network.ts';
import { load, newCompetition } from '../competitions/testing.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { createServer } from '../server.ts';
import { people } from '../permissionTable.ts';
import { startServer } from '../testing.ts';
import { clock } from './clock.ts';
import { sql } from './data/db.ts';
import { OLDEST_VERSION } from './data/migrations.ts';
import { users } from './data/users.ts';
import { jobs } from './jobs.ts';
import { hashPassword } from './auth/tokens.ts';
import { DEVELOPMENT_PASSWORD, fromEnvironment, settings } from './settings.ts';
import { startupAdvice } from './startupAdvice.ts';

const DAY = 86_400;

let folder: string;
let db: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'zumaro-'));
  db = join(folder, 'test.sqlite');
});
afterEach(() => rmSync(folder, { recursive: true }));

test('a second server on the same file is refused before it deletes anything', async () => {
  const server = await startServer({ db });
  const ana = server.newPerson('Ana');
  const link = join(folder, 'link.sqlite');
  symlinkSync(db, link);
  const env = { ...process.env, DB: link, FRESH: '1', WORLD: 'empty', PORT: new URL(server.url).port };
  const second = spawnSync(process.execPath, ['server/main.ts'], { env, encoding: 'utf8' });
  await server.restart();
  const { status } = await ana.get(`/users/${ana.id}`);
  await server.close();
  expect(second.stderr).toContain('Another server is using');
  expect([second.status, status]).toEqual([1, 200]);
});

test('a setting that cannot work ends in one line that says what to do', async () => {
  const server = await startServer();
  const messageWith = (setting: object) => {
    const env = { ...process.env, DB: ':memory:', WORLD: 'empty', PORT: '0', ...setting };
    return spawnSync(process.execPath, ['server/main.ts'], { env, encoding: 'utf8' }).stderr.trim();
  };
  const messages = [
    messageWith({ PORT: new URL(server.url).port }),
    messageWith({ PORT: 'abc' }),
    messageWith({ DB: folder }),
    // Longer than a file's name can be.
    messageWith({ DB: join(folder, 'x'.repeat(256)) }),
    messageWith({ DB: join(process.execPath, 'test.sqlite') }),
  ];
  await server.close();
  const advice = ['set PORT', 'Set PORT', 'Set DB', 'Set DB', 'Set DB'];
  expect(messages).toEqual(advice.map((words) => expect.stringMatching(new RegExp(`^.*${words}.*$`))));
});

test('a value that a setting cannot have is refused by name', async () => {
  const usual = { ...settings };
  const adviceWith = (variables: object) =>
    createServer({
      ...fromEnvironment({ DB: ':memory:', PORT: '0', WORLD: 'empty', ...variables }),
      webApp: false,
    }).then((server) => server.close(), startupAdvice);
  const refused: [object, string][] = [
    [{ WORLD: 'emtpy' }, 'Set WORLD'],
    [{ ENVIRONMENT: 'prod' }, 'Set ENVIRONMENT'],
    [{ PUBLIC_URL: 'play.example.com' }, 'Set PUBLIC_URL'],
    [{ PUBLIC_URL: 'https://play.example.com/app' }, 'Set PUBLIC_URL'],
    [{ TRUSTED_PROXIES: 'proxy.local' }, 'Set TRUSTED_PROXIES'],
    [{ SMTP_URL: 'smtp.example.com', MAIL_FROM: 'us@example.com' }, 'set SMTP_URL'],
    [{ SMTP_URL: 'smtps://smtp.example.com', MAIL_FROM: 'us@example.com' }, 'PUBLIC_URL'],
    [{ FEEDBACK_TO: 'us@example.com' }, 'set SMTP_URL'],
    [{ FIREBASE_KEY: 'package.json' }, 'Set FIREBASE_KEY'],
    [{ APPLE_PUSH_KEY: 'missing.p8' }, 'set APPLE_PUSH_KEY, APPLE_PUSH_KEY_ID and APPLE_TEAM_ID'],
    [{ APPLE_PUSH_KEY: 'missing.p8', APPLE_PUSH_KEY_ID: 'A1', APPLE_TEAM_ID: 'T1' }, 'ENOENT'],
  ];
  try {
    for (const [variables, advice] of refused)
      expect([variables, await adviceWith(variables)]).toEqual([variables, expect.stringContaining(advice)]);
    const proper = { ENVIRONMENT: 'production', PUBLIC_URL: 'https://play.example.com/', DEMO_PASSWORD: '' };
    expect(await adviceWith(proper)).toBeUndefined();
  } finally {
    Object.assign(settings, usual);
  }
});

test('a damaged database is named as such', async () => {
  await (await startServer({ db })).close();
  const content = readFileSync(db);
  writeFileSync(db, content.fill(7, 4096));
  await expect(startServer({ db }).catch(startupAdvice)).resolves.toMatch('is damaged');
});

test('a server killed while it creates its database leaves a complete file', async () => {
  const env = { ...process.env, DB: db, FRESH: '1', PORT: '0' };
  const child = spawn(process.execPath, ['server/main.ts'], { env, stdio: 'ignore' });
  const ended = new Promise((resolve) => child.once('exit', resolve));
  while (!existsSync(db) && child.exitCode == null) await new Promise(setImmediate);
  child.kill('SIGKILL');
  await ended;
  const file = new DatabaseSync(db);
  expect(file.prepare('PRAGMA quick_check').get()).toEqual({ quick_check: 'ok' });
  expect(file.prepare('SELECT count(*) > 100 AS isSeeded FROM users').get()).toEqual({ isSeeded: 1 });
  file.close();
});

test('a file of the oldest schema version is migrated, and keeps its data', async () => {
  const before = await startServer({ db });
  const ana = before.newPerson('Ana');
  const leaving = { status: UserStatus.Deleting };
  const [gone, shown] = [
    before.newPerson('Gone', leaving),
    before.newPerson('Leaving', { ...leaving, email: 'leaving@demo.test' }),
  ];
  await before.close();
  const older = new DatabaseSync(db);
  older.exec(`UPDATE users SET doc = json_set(doc, '$.devices', json('[{"device_id":"phone"}]'));
    INSERT INTO cred (id, doc, rev) VALUES ('old', '{"givers":{"5":2}}', 1);
    INSERT INTO meets (id, doc, rev) VALUES (1, '{"groups":[{"groupId":7},{"groupId":3},{"groupId":7}],"end_datetime":1,
      "participants":[{"created_at":5,"is_unasked":false},{"created_at":5,"is_unasked":true}]}', 1);
    INSERT INTO competitions (id, doc, rev) VALUES ('old', '{"references":[
      {"id":"a","reference_id":7,"sub_reference":""},{"id":"b","reference_id":7,"sub_reference":""}]}', 1);
    INSERT INTO competitions (id, doc, rev) VALUES ('cup', '{"participant_max_count":2,"participant_max_size":1}', 1);
    INSERT INTO competition_members (id, doc, rev) VALUES ('m', '{"competition_participant_id":"5"}', 1);
    INSERT INTO competition_participants (id, doc, rev) SELECT value, json_object('competition_id', 'cup', 'place', value,
      'reference_id', iif(value = 4, 7, NULL), 'entered_by', 9), 1 FROM json_each('[1,2,3,4,5,6]');
    INSERT INTO posts (id, doc, rev) VALUES ('deep', '{"body":"${'<b>'.repeat(99)}Hi${'</b>'.repeat(99)}"}', 1),
      ('flat', '{"body":"${'<p>Hi<br></p>'.repeat(99)}"}', 1);
    INSERT INTO competitions (id, doc, rev) SELECT value, '{"status":3,"draw_format":6}', 1
      FROM json_each('["pools over","pools open"]');
    INSERT INTO competition_teams (id, doc, rev) VALUES ('gone', '{"status":-2}', 1);
    INSERT INTO competition_matches (id, doc, rev) SELECT key, json_object('competition_id', value ->> 0, 'stage', 1,
      'status', value ->> 1, 'team1_id', value ->> 2, 'team1_status', value ->> 3, 'team2_status', 1, 'is_removed', 0), 1
      FROM json_each('[["pools over",3,"a",1],["pools over",1,"gone",1],["pools over",1,"a",-2],["pools open",1,"a",1]]');
    INSERT INTO channels (id, doc, rev, type) VALUES ('pair', '{}', 1, 1), ('once three', '{}', 1, 1);
    INSERT INTO channel_messages (id, doc, rev, channel_id) VALUES ('left', '{"type_id":3}', 1, 'once three');
    ALTER TABLE channel_members DROP COLUMN since;
    ALTER TABLE responses RENAME COLUMN expires_at TO created_at;
    PRAGMA user_version = ${OLDEST_VERSION}`);
  older.close();

  const server = await startServer({ db });
  const { status, body } = await server.clientWith(ana).get(`/users/${ana.id}`);
  const { devices } = users.get(ana.id)!;
  const { days } = sql(`SELECT doc -> '$.days' AS days FROM cred`).get()!;
  const { groups } = sql(`SELECT doc -> '$.groups' AS groups FROM meets`).get()!;
  const seen = sql(`SELECT value ->> 'last_seen' AS at FROM meets, json_each(doc, '$.participants')`).all();
  const { clubs } = sql(`SELECT doc -> '$.references' AS clubs FROM competitions WHERE id = 'old'`).get()!;
  const people = sql(
    `SELECT id, doc ->> '$.entered_by' AS by FROM competition_participants ORDER BY id`,
  ).all();
  const posts = sql(`SELECT doc ->> '$.body' AS body FROM posts ORDER BY id`).all();
  const seeded = sql(`SELECT id FROM competitions WHERE doc ->> '$.manual_seeding'`).all();
  const chats = sql(`SELECT id FROM channels WHERE reference2_id = id`).all();
  const closed = () => [gone, shown].map(({ id }) => users.get(id)!.status);
  const before30Days = closed();
  await server.anybody.put('/dev/clock', { by: 30 * 86400 });
  const after30Days = closed();
  await server.close();
  expect([before30Days, after30Days]).toEqual([
    [UserStatus.Deleting, UserStatus.Deleting],
    [UserStatus.Deleted, UserStatus.Deleting],
  ]);
  expect(chats).toEqual([{ id: 'once three' }]);
  expect(seeded).toEqual([{ id: 'pools over' }]);
  expect([status, body.profile.name, devices, days]).toEqual([200, 'Ana', [], '{"5":[2,""]}']);
  expect(groups).toBe('[{"groupId":7},{"groupId":3}]');
  expect(seen).toEqual([{ at: 5 }, { at: null }]);
  expect(clubs).toBe('[{"id":"a","reference_id":7,"sub_reference":""}]');
  expect(people).toEqual(['1', '2', '4', '5'].map((id) => ({ id, by: null })));
  expect(posts.map(({ body }) => body)).toEqual(['Hi', '<p>Hi<br></p>'.repeat(99)]);
});

test('a community is found by a name that it got in an upgrade', async () => {
  const server = await startServer({ db });
  const ana = server.newPerson('Ana');
  const search = async () => (await ana.get('/search?q=saigon')).body.length;
  expect(await search()).toBe(1);
  const table = `search_trigrams_${SearchReferenceType.Community}`;
  sql(`UPDATE ${table} SET words = ' ho chi minh city' WHERE words MATCH 'saigon'`).run();
  expect(await search()).toBe(0);
  await server.restart();
  expect(await search()).toBe(1);
  await server.close();
});

test('hosts are reminded of the requests that were open at an upgrade', async () => {
  const server = await startServer({ db });
  const [host, ana] = [server.newPerson('Host'), server.newPerson('Ana')];
  const start_datetime = clock.now() + 3 * DAY;
  const { id } = await newMeet(host, { auto_approval: false, start_datetime });
  await answer(ana, id, MeetParticipantStatus.Approved);
  // Version 21 booked no reminders.
  sql(`DELETE FROM jobs WHERE kind = 'open requests for a meet'`).run();
  sql('PRAGMA user_version = 21').run();
  await server.restart();
  jobs.runDue(start_datetime - DAY);
  const { body } = await host.get('/notifications');
  await server.close();
  expect(body.map(({ title }: { title: string }) => title)).toEqual(Array(2).fill('Ana wants to join'));
});

test('after an upgrade, people are told how matches change, and nothing again', async () => {
  const server = await startServer({ db });
  const [admin, ana, bo] = people(server, 'Admin', 'Ana', 'Bo');
  const { id } = await newCompetition(admin, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const path = `/competitions/${id}`;
  for (const player of [ana, bo]) {
    const team = (await player.post(`${path}/teams`, { name: 'Team', members: [] })).body;
    await admin.put(`${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  const { matches, participants, start_datetime } = await load(admin, id);
  const match = `${path}/matches/${matches[0]!.id}`;
  const move = (by: number) => admin.put(match, { start_datetime: start_datetime + by });
  await move(0);
  const entry = participants.find(({ reference_id }) => reference_id === ana.id)!;
  const status = CompetitionMatchParticipantStatus.Unavailable;
  await ana.put(`${match}/participants/${randomUUID()}`, { competition_participant_id: entry.id, status });
  jobs.runDue(clock.now() + 60);
  const titles = async (person: typeof admin) =>
    (await person.get('/notifications')).body.map(({ title }: { title: string }) => title);
  const before = [await titles(admin), await titles(bo)];
  expect(before[0]).toContain("Team can't make it");
  // Version 22 stored in another form what people knew.
  sql('PRAGMA user_version = 22').run();
  await server.restart();
  jobs.runDue(clock.now() + 60);
  await move(3600);
  jobs.runDue(clock.now() + 60);
  expect([await titles(admin), await titles(bo)]).toEqual([
    before[0],
    [expect.stringMatching(/ has a new time$/), ...before[1]!],
  ]);
  await server.close();
});

test('search leaves out a community that has been taken out of the catalogue', async () => {
  const server = await startServer({ db });
  const ana = server.newPerson('Ana');
  const search = async () => (await ana.get('/search?q=sydney')).body;
  const [{ reference_id: id }] = await search();
  const catalogue = communitiesById as Map<number, Community>;
  const sydney = catalogue.get(id)!;
  catalogue.delete(id);
  await server.restart();
  const found = await search();
  catalogue.set(id, sydney);
  await server.close();
  expect(found).toEqual([]);
});

test('a file of an unknown schema version is refused and left as it is', async () => {
  const older = new DatabaseSync(db);
  older.exec('CREATE TABLE channel_members (channel_id TEXT)');
  await expect(startServer({ db })).rejects.toThrow('Set DB to another file');
  older.exec('PRAGMA user_version = 999');
  await expect(startServer({ db })).rejects.toThrow('restore a backup');
  expect(older.prepare('SELECT name FROM sqlite_schema').all()).toHaveLength(1);
  older.close();
});

test('a fresh start replaces a demo world, and never the data of real people', async () => {
  const first = await startServer({ db });
  const ana = first.newPerson('Ana', { email: 'ana@demo.test' });
  await first.close();
  await expect(startServer({ db, fresh: true })).rejects.toThrow("isn't a demo world");

  const kept = await startServer({ db, fresh: false });
  const { status } = await kept.clientWith(ana).get(`/users/${ana.id}`);
  users.patch(ana.id, { email_proven_at: 1 });
  await kept.close();
  const replaced = await startServer({ db, fresh: true });
  const count = users.count();
  await replaced.close();
  settings.fresh = false;
  expect([status, count]).toEqual([200, 0]);
});

test('a server starts with a single town, which the demo world does not have', async () => {
  const catalogue = '../../contract/catalogue/communities.ts';
  const sydney = [...communitiesById.values()].find(({ name }) => name.startsWith('Sydney'))!;
  jest.doMock(catalogue, () => ({
    CommunitiesCatalogue: { communities: [sydney] },
    communitiesById: new Map([[sydney.id, sydney]]),
  }));
  await jest.isolateModulesAsync(async () => {
    const alone = require('../server.ts') as typeof import('../server.ts');
    const server = await alone.createServer({ db, port: 0 });
    const response = await network.fetch(`${server.url}/maps/api/place/autocomplete/json?input=court`);
    expect(await response.json()).toEqual({ predictions: [] });
    await server.close();
  });
  jest.dontMock(catalogue);
});

test('DEMO_PASSWORD replaces the public password in an existing world, and no other', async () => {
  const before = await startServer({ db });
  const staff = before.newPerson('Sofia', {
    email: 'sofia@demo.test',
    email_proven_at: 1,
    password: await hashPassword(DEVELOPMENT_PASSWORD),
  });
  before.newPerson('Linh', { email: 'linh@demo.test', password: await hashPassword('her own') });
  await before.close();
  await expect(startServer({ db, publicUrl: 'https://play.example.com' })).rejects.toThrow('DEMO_PASSWORD');

  const server = await startServer({ db, publicUrl: null, demoPassword: 'a new one' });
  const signIn = async (name: string, password: string) =>
    (await server.anybody.post('/auth/token', { email: `${name}@demo.test`, password })).status;
  const statuses = [
    await signIn('sofia', DEVELOPMENT_PASSWORD),
    await signIn('sofia', 'a new one'),
    await signIn('linh', 'her own'),
    (await server.clientWith(staff).get(`/users/${staff.id}`)).status,
  ];
  await server.close();
  expect(statuses).toEqual([400, 200, 200, 401]);
});
