import { get, type IncomingMessage } from 'node:http';
import {
  MeetParticipantStatus,
  NotificationReferenceType,
  MOST_NOTIFICATIONS,
  UserNotificationKey,
  UserRelationsType,
  UserStatus,
} from '../../../contract/index.ts';
import { answer, newMeet } from '../../meets/testing.ts';
import { startServer, type Client } from '../../testing.ts';
import { forgetNotices, notice, notices, notify } from './notify.ts';
import { outbox } from './outbox.ts';
import { clock } from '../clock.ts';

const invitedNotice = notice<{ by: string; id: number }>({
  key: UserNotificationKey.Activities,
  en: ({ by }) => ['Come and play', `${by} invites you`],
  vi: ({ by }) => ['Đi chơi nào', `${by} mời bạn`],
  about: ({ id }) => ({
    type: NotificationReferenceType.Meet,
    id,
    uri: `/overlays/meet-detail/${id}`,
    context: `meet.${id}`,
  }),
});

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
beforeAll(async () => {
  server = await startServer();
  ana = server.newPerson('Ana');
  bo = server.newPerson('Bo', { locale: 'vi-VN' });
  for (const who of [ana, bo])
    await who.put(`/users/${who.id}/devices`, {
      device_id: `${who.id}`,
      notification_token: `token${who.id}`,
    });
});
afterAll(() => server.close());

test('each user is notified once in their language, except the actor, blocked users and closed accounts', async () => {
  const cy = server.newPerson('Cy');
  await cy.post(`/users/${cy.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  const dan = server.newPerson('Dan', { status: UserStatus.Blocked });
  notify([ana.id, bo.id, bo.id, cy.id, dan.id], invitedNotice, { by: 'Ana', id: 5 }, ana.id);
  expect(notices.where({ reference_type: NotificationReferenceType.Meet, reference_id: '5' })).toMatchObject([
    {
      user_id: bo.id,
      title: 'Đi chơi nào',
      body: 'Ana mời bạn',
      uri: '/overlays/meet-detail/5',
      read: false,
    },
  ]);
  forgetNotices(NotificationReferenceType.Meet, 5);
  expect(notices.count()).toBe(0);
});

test("a push reaches the device's stream and increments its badge, unless the category is off", async () => {
  let text = '';
  const stream = get(`${server.url}/api/push/token${ana.id}`, (reply) =>
    reply.on('data', (piece) => (text += piece)),
  );
  const { headers } = await new Promise<IncomingMessage>((resolve) => stream.once('response', resolve));
  // Behind nginx, nothing would arrive without it.
  expect(headers['x-accel-buffering']).toBe('no');
  const tell = (id: number) => notify([ana.id], invitedNotice, { by: 'Bo', id }, bo.id);
  tell(1);
  tell(2);
  await ana.del(`/users/${ana.id}/notifications/activities`);
  tell(3);
  const pause = () => new Promise((resolve) => setTimeout(resolve, 50));
  while ((text.match(/^data: /gm) ?? []).length < 2) await pause();
  await pause();
  stream.destroy();
  const heard = [...text.matchAll(/^data: (.*)$/gm)].map(([, data]) => JSON.parse(data!));
  const badges = [1, 2].map((id) => ({
    zm_context: `meet.${id}`,
    badge: `${id}`,
    zm_title: 'Come and play',
  }));
  expect(heard).toMatchObject(badges);
  expect([heard.length, notices.count({ user_id: ana.id }), outbox.count({ kind: 'push' })]).toEqual([
    2, 3, 3,
  ]);
  await ana.del(`/users/${ana.id}/badge`);
  notify([ana.id], { ...invitedNotice, key: UserNotificationKey.Essential }, { by: 'Bo', id: 4 }, bo.id);
  expect(outbox.first({ kind: 'push' }, '-id')!.data).toMatchObject({ badge: '1' });
});

test('a host hears of each answer, also when two players have the same name', async () => {
  const minhs = [server.newPerson('Minh'), server.newPerson('Minh')] as const;
  const { id } = await newMeet(bo);
  const { Approved, Declined } = MeetParticipantStatus;
  const before = outbox.count({ kind: 'push' });
  for (const minh of minhs) await answer(minh, id, Approved);
  for (const status of [Declined, Approved]) await answer(minhs[0], id, status);
  const [joined, left] = ['Minh sẽ tham gia', 'Minh không tham gia được'];
  const pushed = outbox.where({ kind: 'push' }, { offset: before }).map(({ title }) => title);
  expect(pushed).toEqual([joined, joined, left, joined]);
  expect(notices.where({ user_id: bo.id, reference_id: String(id) })).toHaveLength(4);
});

test('one user notifies another only so often a day, however much the texts differ', () => {
  const [cy, dan] = [server.newPerson('Cy'), server.newPerson('Dan')];
  const tell = (by: Client, times: number) => {
    for (let id = 0; id < times; id++) notify([cy.id], invitedNotice, { by: `${by.id}, ${id}`, id }, by.id);
    return notices.count({ user_id: cy.id });
  };
  expect(tell(ana, MOST_NOTIFICATIONS + 5)).toBe(MOST_NOTIFICATIONS);
  for (const { id } of notices.where({ user_id: cy.id })) notices.remove(id);
  expect([tell(ana, 1), tell(dan, 1)]).toEqual([0, 1]);
  clock.set(clock.nowMs() + 86_400_000);
  expect(tell(ana, 1)).toBe(2);
});

test('notifications are deleted once the app no longer lists them, however many there are', async () => {
  const { id: reader } = server.newPerson('Eve');
  const tell = (id: number) => notify([reader], invitedNotice, { by: 'Bo', id }, null);
  const pass = (days: number) => server.anybody.put('/dev/clock', { by: days * 86_400 });
  for (let id = 1; id <= 1100; id++) tell(id);
  await pass(29);
  expect(notices.count({ user_id: reader })).toBe(1100);
  tell(2000);
  await pass(2);
  expect(notices.where({ user_id: reader })).toMatchObject([{ reference_id: '2000' }]);
});
