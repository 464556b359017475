import {
  MeetParticipantStatus,
  NotificationReferenceType,
  sportsById,
  UserNotificationKey,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { notice, notify } from '../core/live/notify.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { startServer, type Client } from '../testing.ts';

const [serve, volley] = sportsById.get(2)!.kudo_dimensions.map(({ id }) => id) as [number, number];

let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
let cy: Client;
beforeEach(async () => {
  server = await startServer();
  [ana, bo, cy] = ['Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [Client, Client, Client];
});
afterEach(() => server.close());

const list = async (who: Client, more = '') => (await who.get(`/notifications${more}`)).body;

test('users read, mark and delete only their own notifications', async () => {
  const meets = [await newMeet(ana), await newMeet(ana)];
  for (const { id } of meets) {
    for (const { id: ref_id } of [bo, cy])
      await ana.post(`/meets/${id}/participants`, {
        ref_type: 1,
        ref_id,
        status: MeetParticipantStatus.Invited,
      });
    clock.set(clock.nowMs() + 60_000);
  }
  const held = await list(bo);
  expect(held).toMatchObject(meets.toReversed().map(({ id }) => ({ reference_id: id, read: false })));
  expect(await list(bo, `?min_timestamp=${held[0].timestamp}`)).toEqual([held[0]]);

  const [others] = await list(cy);
  await bo.put('/notifications/read', { notification_ids: [held[0].id, others.id, 'gone'] });
  expect((await list(bo)).map(({ read }: { read: boolean }) => read)).toEqual([true, false]);
  expect((await list(cy))[0].read).toBe(false);
  const badges = await bo.get(`/users/${bo.id}/badges?min_timestamps=0,0,0,0,0,0`);
  expect(badges.body.notifications).toBe(1);

  await ana.del(`/meets/${meets[0]!.id}`);
  expect(await list(bo)).toHaveLength(1);
});

/** A corrected semifinal takes a team off one match and puts it into another. "Is off" must not stand on top. */
test('of notifications sent in the same second, the last one is listed first', async () => {
  const said = notice<string>({
    key: UserNotificationKey.Essential,
    en: (title) => [title, ''],
    vi: (title) => [title, ''],
    about: () => ({ type: NotificationReferenceType.Competition, id: 'cup', uri: '/', context: '' }),
  });
  const titles = ['1', '2', '3', '4', '5', '6'];
  for (const title of titles) notify([bo.id], said, title, null);
  expect((await list(bo)).map(({ title }: { title: string }) => title)).toEqual(titles.toReversed());
});

test('kudos from one activity accumulate in one announcement until it is dismissed', async () => {
  const host_status = MeetParticipantStatus.Approved;
  const meet = await newMeet(ana, { host_status });
  for (const who of [bo, cy]) await answer(who, meet.id, MeetParticipantStatus.Approved);
  clock.set((meet.end_datetime + 3600) * 1000);
  const give = (who: Client, ...dimensions: number[]) =>
    who.post('/kudos', {
      reference_type: 1,
      reference_id: meet.id,
      kudos: dimensions.map((kudo_dimension_id) => ({ user_id: bo.id, kudo_dimension_id })),
    });
  await give(ana, serve, volley);
  await give(cy, serve);
  const [announced, ...more] = (await bo.get('/announcements')).body;
  expect(more).toEqual([]);
  expect(announced).toMatchObject({
    type: 'kudos_received',
    reference_id: '1',
    reference2_id: meet.id,
    data: {
      sport_id: 2,
      source_user_ids: [ana.id, cy.id],
      kudos: [
        { kudo_dimension_id: serve, count: 2 },
        { kudo_dimension_id: volley, count: 1 },
      ],
    },
  });
  await ana.del('/announcements', { ids: [announced.id] });
  expect((await bo.get('/announcements')).body).toHaveLength(1);
  await bo.del('/announcements', { ids: [announced.id] });
  expect((await bo.get('/announcements')).body).toEqual([]);
});
