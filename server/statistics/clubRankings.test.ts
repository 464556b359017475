import {
  CompetitionMatchStatus,
  GroupStatisticsDimensions,
  GroupStatisticsTimeframe as Timeframe,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  sportsById,
  type ClubRankingEntry,
  type ClubStatisticRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { playedOf } from '../players/index.ts';
import { startServer, type Client } from '../testing.ts';

const VOLLEYBALL = 6;
const { StatRankings } = GroupStatisticsDimensions;
const { Approved } = MeetParticipantStatus;
const statId = (key: string) => sportsById.get(VOLLEYBALL)!.stats.find((stat) => stat.key === key)!.id;
const goTo = (date: string) => clock.set(Date.parse(`${date}T05:00:00Z`));

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let clubId: number;
const people = new Map<string, Client>();

/** Plays a meet on the next day. "Ana+1" is Ana's guest. */
async function play(date: string, stats: Record<string, Record<string, number>>, isOfClub = true) {
  goTo(date);
  const groups = isOfClub ? [{ groupId: clubId }] : [];
  const { id } = await newMeet(host, { sport_id: VOLLEYBALL, num_players: 8, groups });
  const entries = new Map<string, number>();
  for (const name of Object.keys(stats)) {
    const person = people.get(name.replace('+1', ''))!;
    const guest = { ref_type: MeetParticipantType.PlusOne, external_reference: { name: 'Guest' } };
    entries.set(name, (await answer(person, id, Approved, name.endsWith('+1') ? guest : {})).id);
  }
  const settings = { scheme: 'SINGLES', sublocations: [0], participant_ids: [...entries.values()] };
  const { matches } = (await host.post(`/meets/${id}/matches/generate`, { ...settings, persist: true })).body;
  for (const [name, counts] of Object.entries(stats))
    for (const [key, diff] of Object.entries(counts)) {
      const change = { context_id: entries.get(name), sport_stat_id: statId(key), diff };
      const { status } = await host.put('/competitions/stats', {
        score_id: matches[0].scores[0].id,
        ...change,
      });
      expect(status).toBe(200);
    }
  return id;
}

beforeAll(async () => {
  server = await startServer();
  goTo('2027-03-01');
  host = server.newPerson('Hanh');
  for (const name of ['Ana', 'Bo', 'Cy', 'Visitor']) people.set(name, server.newPerson(name));
  const club = { name: 'Sao Mai', community_id: 1, sport_id: VOLLEYBALL, type: 1 };
  clubId = (await host.post('/groups', club)).body.id;
  for (const [name, person] of people)
    if (name !== 'Visitor') await person.put(`/groups/${clubId}/users/${person.id}`, { status: 2 });

  await play('2027-03-10', { Ana: { kills: 3, errors: 1 }, Bo: { kills: 5 }, Visitor: { kills: 20 } });
  await play('2027-04-05', {
    Ana: { kills: 4, errors: 2 },
    'Ana+1': { kills: 9 },
    Cy: { kills: 4, aces: 1 },
  });
  await play('2027-04-07', { Ana: { kills: 30 }, Bo: { kills: 30 } }, false);
  const cancelled = await play('2027-04-09', { Bo: { kills: 40 }, Cy: { aces: 40 } });
  await host.put(`/meets/${cancelled}/cancellation`);
  goTo('2027-04-20');
});
afterAll(() => server.close());

const named = (entries: ClubRankingEntry[]) =>
  entries.map(({ user_id, value }) => `${[...people].find(([, { id }]) => id === user_id)![0]} ${value}`);

test.each([
  [Timeframe.AllTime, 'kills', ['Ana 7', 'Bo 5', 'Cy 4']],
  [Timeframe.LastMonth, 'kills', ['Bo 5', 'Ana 3']],
  [Timeframe.CurrentMonth, 'kills', ['Ana 4', 'Cy 4']],
  [Timeframe.LastYear, 'kills', []],
  [Timeframe.AllTime, 'aces', ['Cy 1']],
  // From the totals, (7 - 3) / (7 + 3), not the mean of the two meets.
  [Timeframe.AllTime, 'hitting_pct', ['Bo 1', 'Cy 1', 'Ana 0.4']],
])(
  '%s, %s: only members count, and only in the meets that the club held',
  async (timeframe, key, expected) => {
    const path = `/groups/${clubId}/statistics`;
    const ranking = await host.get(
      `${path}/${StatRankings}?timeframe=${timeframe}&reference_id=${statId(key)}`,
    );
    expect(named(ranking.body)).toEqual(expected);

    const summary: ClubStatisticRecord[] = (await host.get(`${path}/summary?timeframe=${timeframe}`)).body;
    const record = summary.find(
      (each) => each.dimension === StatRankings && each.reference_id === statId(key),
    );
    expect(record!.value).toEqual(ranking.body);
  },
);

test('the summary praises nobody for errors', async () => {
  const { body } = await host.get(`/groups/${clubId}/statistics/summary?timeframe=${Timeframe.AllTime}`);
  const stats = body.filter((each: ClubStatisticRecord) => each.dimension === StatRankings);
  expect(stats).toContainEqual(expect.objectContaining({ reference_id: statId('kills') }));
  expect(stats).not.toContainEqual(expect.objectContaining({ reference_id: statId('errors') }));
});

test('members keep their stats in the report when they are taken off the list of a past meet', async () => {
  const id = await play('2027-04-12', { Ana: { kills: 2 }, Cy: { kills: 50 } });
  const { matches, participants } = (await host.get(`/meets/${id}`)).body;
  const [match] = matches ?? (await host.get(`/meets/${id}/matches`)).body;
  await host.put(`/competitions/scores/${match.scores[0].id}`, { team1_score: 11, team2_score: 3 });
  await host.put(`/meets/${id}/matches/${match.id}`, { status: CompetitionMatchStatus.Completed });
  goTo('2027-04-20');
  const cy = people.get('Cy')!.id;
  const entry = participants.find((each: { reference_id: number }) => each.reference_id === cy);
  expect((await host.del(`/meets/${id}/participants/${entry.id}`)).status).toBeLessThan(300);
  const path = `/groups/${clubId}/statistics/${StatRankings}?timeframe=${Timeframe.AllTime}`;
  const ranking = await host.get(`${path}&reference_id=${statId('kills')}`);
  expect(named(ranking.body)[0]).toBe('Cy 54');
});

test("a meet that somebody missed is none of that player's activities", async () => {
  const id = await play('2027-04-14', { Ana: { kills: 1 }, Cy: { kills: 1 } });
  goTo('2027-04-20');
  const cy = people.get('Cy')!.id;
  const countActivities = () => playedOf(cy, VOLLEYBALL).num_activities;
  const before = countActivities();
  const { participants } = (await host.get(`/meets/${id}`)).body;
  const entry = participants.find((each: { reference_id: number }) => each.reference_id === cy);
  await host.put(`/meets/${id}/participants/${entry.id}`, { tags: [MeetParticipantTag.NoShow] });
  expect(countActivities()).toBe(before - 1);
});
