/** @jest-environment node */
import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionPrivacy,
  CompetitionStatus,
  CompetitionTeamContextType,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
  MeetPrivacy,
  SportsCatalogue,
} from '../../../contract/index.ts';
import { network } from '../../../test/network.ts';
import { competitions } from '../../competitions/stored.ts';
import { newCompetition } from '../../competitions/testing.ts';
import { startServer } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

async function sheets(code: string, named = 'm', language = 'en') {
  const headers = { 'accept-language': language };
  const page = await network.fetch(`${server.url}/api/export/score-sheets?${named}=${code}`, { headers });
  return { status: page.status, html: await page.text() };
}

test('anyone with the code can print the score sheets', async () => {
  const host = server.newPerson('Hanh');
  const { id, reference_code } = await newMeet(host, { name: 'Tea & tennis' });
  const { id: entry } = await answer(server.newPerson('<b>Bobby</b>'), id, 1);
  expect((await sheets(reference_code)).html).toContain('no matches yet');

  const side = { context_type: 3, members: [{ meet_participant_id: entry }] };
  const scores = [{ id: randomUUID(), created_at: 5, team1_score: 11, team2_score: 7 }];
  const match = { meet_id: id, round: 2, sublocation_idx: 0, team_1: side, team_2: { members: [] }, scores };
  await host.put(`/meets/${id}/matches/generate`, { matches: [{ id: randomUUID(), ...match }] });
  const { status, html } = await sheets(reference_code);
  expect(status).toBe(200);
  for (const part of ['Tea &amp; tennis', 'Round 2 · Court 1', '&lt;b&gt;Bobby&lt;/b&gt;', '<td>11</td>'])
    expect(html).toContain(part);

  expect((await sheets('BBBBBB')).status).toBe(404);
});

test('a preset team is printed without those who canceled or did not come', async () => {
  const host = server.newPerson('Hanh');
  const { id, reference_code } = await newMeet(host);
  const [, leaver, absent] = await Promise.all(
    ['Ana', 'Leaver', 'Absent'].map(async (name) => {
      const player = server.newPerson(name);
      const entry = await answer(player, id, MeetParticipantStatus.Approved);
      const path = `/meets/${id}/participants/${entry.id}`;
      await host.put(path, { team_id: MeetParticipantTeam.RedTeam });
      return { player, path };
    }),
  );
  await leaver!.player.put(leaver!.path, { status: MeetParticipantStatus.Declined });
  await host.put(absent!.path, { tags: [MeetParticipantTag.NoShow] });
  const team_1 = {
    context_type: CompetitionTeamContextType.MeetTeam,
    context_id: MeetParticipantTeam.RedTeam,
  };
  await host.put(`/meets/${id}/matches/generate`, { matches: [{ team_1 }] });
  expect((await sheets(reference_code)).html).toMatch(/<\/i>Ana</);
});

test('the sheets call rounds and places what the app calls them', async () => {
  const host = server.newPerson('Hanh');
  const hiking = SportsCatalogue.sports.find(({ key }) => key === 'hiking')!;
  const { id, reference_code } = await newMeet(host, { sport_id: hiking.id });
  const match = { round: 2, sublocation_idx: 0, team_1: { members: [] }, team_2: { members: [] } };
  await host.put(`/meets/${id}/matches/generate`, { matches: [match] });
  expect((await sheets(reference_code)).html).toContain('Round 2 · Group A');
  expect((await sheets(reference_code, 'm', 'vi')).html).toContain('Lượt 2 · Nhóm A');
});

test("without the access token, a private meet's sheets omit the location, players and scores", async () => {
  const host = server.newPerson('Hanh');
  const { id, reference_code, access_token } = await newMeet(host, {
    name: 'Tea',
    privacy: MeetPrivacy.Private,
    location: { name: 'My garden' },
  });
  const { id: entry } = await answer(host, id, 1);
  const side = { context_type: 3, members: [{ meet_participant_id: entry }] };
  const match = { team_1: side, team_2: side, round: 1, scores: [{ team1_score: 21, team2_score: 19 }] };
  await host.put(`/meets/${id}/matches/generate`, { matches: [match] });
  const { html } = await sheets(reference_code);
  expect(html).toContain('Round 1');
  expect(html).not.toMatch(/Hanh|garden|>21</);
  expect((await sheets(`${reference_code}&at=${access_token}`)).html).toMatch(/garden[^]*Hanh[^]*>21</);
});

test("a competition's sheets have its names for stages, courts and sets, and none for a forfeit", async () => {
  const admin = server.newPerson('Marcus');
  const { id } = await newCompetition(admin, {
    draw_format: CompetitionDrawFormatType.SinglePoolPlay,
    num_continue: 2,
    set_configurations: [{ label: 'Mixed' }, { label: 'Singles' }],
  });
  const path = `/competitions/${id}`;
  for (const name of ['Ants', 'Bees', 'Cats', 'Dogs', 'Eels']) {
    const { body } = await server.newPerson(name).post(`${path}/teams`, { name, members: [] });
    await admin.put(`${path}/teams/${body.id}`, { status: 1, group: name < 'D' ? 'A' : 'B' });
  }
  await admin.put(`${path}/theme`, { sublocation_labels: ['Center <court>'], playoffs_stage_name: 'Cup' });
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  const [first, ...others] = (await admin.get(`${path}/matches`)).body;
  await admin.put(`${path}/matches/${first.id}`, { sublocation_idx: 0, start_datetime: 1_900_000_000 });
  const { id: forfeited } = others.find(({ group }: { group: string }) => group === 'B');
  await admin.put(`${path}/matches/${forfeited}/forfeit`, { team1_status: 1, team2_status: -2 });
  const titles = [...(await sheets(id, 'c')).html.matchAll(/<b>(.*?)<\/b><table><tr>(.*?)<\/tr>/g)];
  const sets = '<th></th><th>Mixed</th><th>Singles</th>';
  expect(titles.map(([, title, row]) => [title, row])).toEqual([
    [expect.stringMatching(/^Pool A · .*:.* · Center &lt;court&gt;$/), sets],
    ['Pool A', sets],
    ['Pool A', sets],
    ['Cup · Semifinal', sets],
    ['Cup · Semifinal', sets],
    ['Cup · Final', sets],
  ]);
});

test('an unrevealed draw is not printed, nor the draw of a draft, nor a private one without its token', async () => {
  const [admin, captain] = [server.newPerson('Marcus'), server.newPerson('Linh')];
  const { id } = await newCompetition(admin, { draw_format: CompetitionDrawFormatType.SingleRoundRobin });
  const team1 = (await captain.post(`/competitions/${id}/teams`, { name: 'Lobsters', members: [] })).body.id;
  await admin.post('/competitions/matches', { competition_id: id, team1 });
  const isPrinted = async (reveal_draw: boolean) => {
    await admin.put(`/competitions/${id}/matches/reveal-draw`, { reveal_draw });
    return (await sheets(id, 'c')).html.includes('Lobsters');
  };
  expect([await isPrinted(false), await isPrinted(true)]).toEqual([false, true]);
  competitions.patch(id, { status: CompetitionStatus.Draft });
  expect(await isPrinted(true)).toBe(false);

  const [{ scores }] = (await admin.get(`/competitions/${id}/matches`)).body;
  await admin.put(`/competitions/scores/${scores[0].id}`, { team1_score: 21 });
  competitions.patch(id, { status: CompetitionStatus.Started, privacy: CompetitionPrivacy.Private });
  expect((await sheets(id, 'c')).html).not.toContain('>21<');
});

test('a golf match has one box for each side, for the holes that it has won', async () => {
  const admin = server.newPerson('Marcus');
  const format = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  const { id } = await newCompetition(admin, format, { sport_id: 43 });
  const path = `/competitions/${id}`;
  for (const name of ['Ants', 'Bees']) {
    const { body } = await server.newPerson(name).post(`${path}/teams`, { name, members: [] });
    await admin.put(`${path}/teams/${body.id}`, { status: 1 });
  }
  await admin.put(`${path}/status`, { status: CompetitionStatus.Started });
  const { html } = await sheets(id, 'c');
  expect(html).toContain('<th>Holes won</th>');
  expect(html.match(/<td><\/td>/g)).toHaveLength(2);
});
