import {
  GroupStatisticsDimensions as Dimension,
  GroupStatisticsTimeframe,
  MeetParticipantStatus,
  MeetType,
  type ClubStatisticRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { startServer } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(async () => {
  clock.reset();
  await server.close();
});

test("a club's next activity isn't a canceled meet", async () => {
  const admin = server.newPerson('Hanh');
  const club = (await admin.post('/groups', { name: 'Sao Mai', community_id: 1, sport_id: 2, type: 1 })).body;
  const groups = [{ groupId: club.id }];
  const canceled = await newMeet(admin, { groups });
  const { name, start_datetime } = await newMeet(admin, {
    groups,
    name: 'Later',
    start_datetime: canceled.start_datetime + 60,
  });
  await admin.put(`/meets/${canceled.id}/cancellation`);
  const { body } = await admin.get(`/groups/${club.id}?scopes=NEXT_ACTIVITY`);
  expect(body.next_activity).toEqual({ name, start_datetime });
});

test("a club's report counts neither those who stayed away as having played, nor listings as empty places", async () => {
  const admin = server.newPerson('Hanh');
  const [ana, bo, chi] = [server.newPerson('Ana'), server.newPerson('Bo'), server.newPerson('Chi')];
  const club = (await admin.post('/groups', { name: 'Sao Mai', community_id: 1, sport_id: 2, type: 1 })).body;
  const meet = await newMeet(admin, { groups: [{ groupId: club.id }] });
  await newMeet(admin, { groups: [{ groupId: club.id }], type: MeetType.Listing });
  for (const [member, tags] of [
    [ana, ['checked_in']],
    [bo, ['no_show']],
    [chi, ['excused']],
  ] as const) {
    await member.put(`/groups/${club.id}/users/${member.id}`, { status: 2 });
    const { id } = await answer(member, meet.id, MeetParticipantStatus.Approved);
    await admin.put(`/meets/${meet.id}/participants/${id}`, { tags });
  }
  clock.set((meet.end_datetime + 60) * 1000);

  const { body: activities } = await admin.get(
    `/groups/${club.id}/activities?max_end_datetime=${clock.now()}`,
  );
  expect(activities[0].participants_status_count).toMatchObject({ joined: 1, no_show: 1 });

  const path = `/groups/${club.id}/statistics/summary?timeframe=${GroupStatisticsTimeframe.AllTime}`;
  const { body: report }: { body: ClubStatisticRecord[] } = await admin.get(path);
  const valueOf = (wanted: Dimension) => report.find(({ dimension }) => dimension === wanted)!.value;
  expect(valueOf(Dimension.MostActiveRankings)).toEqual([{ user_id: ana.id, value: 1 }]);
  expect(valueOf(Dimension.FillRate)).toBe(1);

  const attendance = await Promise.all(
    [ana, bo, chi].map(({ id }) => admin.get(`/groups/${club.id}/users/${id}/attendance`)),
  );
  expect(attendance.map(({ body }) => body[0].status)).toEqual(['joined', 'no_show', 'cant_go']);
});
