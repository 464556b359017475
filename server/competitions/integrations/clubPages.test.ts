import {
  AttendanceStatus,
  CompetitionDrawFormatType,
  CompetitionStatus,
  CompetitionTeamStatus,
  GroupStatisticsDimensions as Dimension,
  GroupStatisticsTimeframe,
  KudoReferenceType,
  sportsById,
  type ClubStatisticRecord,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { newMeet } from '../../meets/testing.ts';
import { startServer, type Client } from '../../testing.ts';
import { newCompetition } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

test("a club's report counts its competitions, who played in them and whom they praised", async () => {
  const admin = server.newPerson('Hanh');
  const captains = ['Ana', 'Bo', 'Stranger'].map((name) => server.newPerson(name));
  const [ana, bo] = captains as [Client, Client, Client];
  const club = (await admin.post('/groups', { name: 'Sao Mai', community_id: 1, sport_id: 2, type: 1 })).body;
  const leaver = server.newPerson('Leaver');
  for (const captain of [ana, bo, leaver])
    await captain.put(`/groups/${club.id}/users/${captain.id}`, { status: 2 });
  const { id } = await newCompetition(
    admin,
    { draw_format: CompetitionDrawFormatType.SingleRoundRobin },
    { participant_max_count: 4, references: [{ reference_id: club.id, sub_reference: '' }] },
  );
  const { Confirmed, Withdrawn } = CompetitionTeamStatus;
  for (const captain of [...captains, leaver]) {
    const team = (await captain.post(`/competitions/${id}/teams`, { name: 'x', members: [] })).body;
    const status = captain === leaver ? Withdrawn : Confirmed;
    await admin.put(`/competitions/${id}/teams/${team.id}`, { status });
  }
  for (const status of [CompetitionStatus.Started, CompetitionStatus.Ended])
    await admin.put(`/competitions/${id}/status`, { status });

  const kudo_dimension_id = sportsById.get(2)!.kudo_dimensions[0]!.id;
  const kudos = [{ user_id: bo.id, kudo_dimension_id }];
  await ana.post('/kudos', { reference_type: KudoReferenceType.Competition, reference_id: id, kudos });

  const timeframe = GroupStatisticsTimeframe.AllTime;
  clock.set((clock.now() + 60) * 1000);
  const path = `/groups/${club.id}/statistics/summary?timeframe=${timeframe}`;
  const { body }: { body: ClubStatisticRecord[] } = await admin.get(path);
  const valueOf = (wanted: Dimension) => body.find(({ dimension }) => dimension === wanted)!.value;
  expect([valueOf(Dimension.ActivitiesCount), valueOf(Dimension.FillRate)]).toEqual([1, 0.75]);
  expect(valueOf(Dimension.MostActiveRankings)).toEqual(
    captains.slice(0, 2).map((captain) => ({ user_id: captain.id, value: 1 })),
  );
  const praised = body.find((each) => each.reference_id === kudo_dimension_id)!;
  expect(praised.value).toEqual([{ user_id: bo.id, value: 1 }]);

  const attendance = async (who: Client) =>
    (await admin.get(`/groups/${club.id}/users/${who.id}/attendance`)).body[0].status;
  expect([await attendance(ana), await attendance(leaver)]).toEqual([
    AttendanceStatus.Joined,
    AttendanceStatus.CantGo,
  ]);
});

test('a league that runs longer than planned is current in its club until it has ended', async () => {
  const admin = server.newPerson('Hanh');
  const club = (await admin.post('/groups', { name: 'Ve Chai', community_id: 1, sport_id: 2, type: 1 })).body;
  const references = [{ reference_id: club.id, sub_reference: '' }];
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const { id, end_datetime } = await newCompetition(admin, format, { references });
  for (const name of ['Reds', 'Blues']) {
    const team = (await server.newPerson(name).post(`/competitions/${id}/teams`, { name, members: [] })).body;
    await admin.put(`/competitions/${id}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed });
  }
  await admin.put(`/competitions/${id}/status`, { status: CompetitionStatus.Started });
  const listed = async () => {
    const { counts } = (await admin.get(`/groups/${club.id}`)).body;
    const bounds = ['min', 'max'].map((bound) => `${bound}_start_datetime=${clock.now()}`);
    const [current, past] = await Promise.all(
      bounds.map(async (bound) => (await admin.get(`/groups/${club.id}/activities?${bound}`)).body.length),
    );
    return { current, past, counted: counts.past_competitions };
  };
  clock.set((end_datetime + 86400) * 1000);
  expect(await listed()).toEqual({ current: 1, past: 0, counted: 0 });
  await admin.put(`/competitions/${id}/status`, { status: CompetitionStatus.Ended });
  clock.set(clock.nowMs() + 60_000);
  expect(await listed()).toEqual({ current: 0, past: 1, counted: 1 });
});

test("a club's number of activities is that of the list, with canceled ones", async () => {
  const admin = server.newPerson('Hanh');
  const club = (await admin.post('/groups', { name: 'Trang', community_id: 1, sport_id: 2, type: 1 })).body;
  const references = [{ reference_id: club.id, sub_reference: '' }];
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const { id } = await newCompetition(admin, format, { references });
  await admin.put(`/competitions/${id}/status`, { status: CompetitionStatus.Cancelled });
  const groups = [{ groupId: club.id }];
  await newMeet(admin, { groups });
  await admin.put(`/meets/${(await newMeet(admin, { groups })).id}/cancellation`);
  clock.set((clock.now() + 30 * 86400) * 1000);
  const { counts } = (await admin.get(`/groups/${club.id}`)).body;
  const { body: past } = await admin.get(`/groups/${club.id}/activities?max_start_datetime=${clock.now()}`);
  expect([past.length, counts.past_meets + counts.past_competitions]).toEqual([3, 3]);
});
