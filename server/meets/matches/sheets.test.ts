/** @jest-environment node */
import { randomUUID } from 'node:crypto';
import { network } from '../../../test/network.ts';
import { startServer } from '../../testing.ts';
import { answer, newMeet } from '../testing.ts';

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.close());

async function sheets(code: string) {
  const page = await network.fetch(`${server.url}/api/export/score-sheets?m=${code}`);
  return { status: page.status, html: await page.text() };
}

test('whoever has the code prints the score sheets', async () => {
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
