import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  CompetitionMatchStatus,
  CompetitionTeamContextType,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
} from 'contract';
import { links } from '~/platform/links';
import stores from '~/stores';
import { createMatchMeet, enterScore, generateRounds } from '../../../../test/api/meets';
import { as, dev, openPage } from '../../../../test/pages';
import { matchDraft, outgoingMatch } from './editor/matchDraft';
import { GenerateMeetMatchesModel } from './generate/GenerateMeetMatchesModel';
import { MatchGeneration } from './generate/MatchGeneration';
import * as rounds from './grid/rounds';
import { draftOf, ScoreDraft } from './score/ScoreDraft';
import { GenerateTeamsModel } from './teams/GenerateTeamsModel';

jest.mock('./grid/rounds', () => {
  const actual = jest.requireActual('./grid/rounds');
  return { ...actual, scoreText: jest.fn(actual.scoreText) };
});

const { Completed, Pending } = CompetitionMatchStatus;

/** The matches tab of a meet with a generated round robin. */
async function openMatches({ guests = 3, courts = 1, user = 'marcus', fields = {} } = {}) {
  const host = await as('marcus');
  const id = await createMatchMeet(host, { guests, fields });
  const records = await generateRounds(host, id, courts);
  await openPage(`/overlays/meet-detail/${id}?tab=matches`, { user });
  await screen.findByText(/^Round 1/);
  const meet = stores.states.meets.getByMeetId(id)!;
  const stored = (): Promise<any[]> => host.send('GET', `/meets/${id}/matches`);
  const reload = () => act(() => stores.services.meets.matches.loadMeetMatches(id));
  return { host, meet, records, stored, reload };
}

const points = (match: any) => match.scores.map((set: any) => [set.team1_score, set.team2_score]);

test('a large meet mounts few cards, and a new result renders one of them', async () => {
  const { host, records, reload } = await openMatches({ guests: 31, courts: 8 });
  // Each render of a card formats its score once.
  const renders = jest.mocked(rounds.scoreText);
  expect(records.length).toBe(248);
  expect(screen.getAllByText('- -').length).toBeLessThan(60);

  // The host's profile arrives after the page, and renders the cards that show it.
  await screen.findAllByText(/Marcus/);
  await reload();
  await enterScore(host, records[0], 11, 7);
  const mounted = new Set(renders.mock.calls.map(([match]) => match.id));
  renders.mockClear();
  await reload();
  expect(screen.getByText('11-7')).toBeTruthy();
  expect(renders.mock.calls.map(([match]) => match.id).filter((id) => mounted.has(id))).toEqual([
    records[0].id,
  ]);
});

test('the score sheets of a private meet are opened with its access token', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue(undefined as never);
  const { meet } = await openMatches({ fields: { privacy: 2 } });
  await fireEvent.press(await screen.findByText('Download score sheets'));
  expect(meet.accessToken).toBeTruthy();
  expect(open).toHaveBeenCalledWith(
    expect.stringContaining(`?m=${meet.referenceCode}&at=${meet.accessToken}`),
  );
});

test('players of one given name can be told apart, on two courts and in a new match', async () => {
  const host = await as('marcus');
  const id = await createMatchMeet(host, { guests: 5 });
  const names = ['Nguyễn Minh Anh', 'Trần Minh Anh'];
  for (const name of names)
    await host.send('POST', `/meets/${id}/participants`, {
      ref_type: MeetParticipantType.Reserved,
      status: MeetParticipantStatus.Approved,
      external_reference: { name },
    });
  await generateRounds(host, id, 2);
  await openPage(`/overlays/meet-detail/${id}?tab=matches`, { user: 'marcus' });
  await screen.findByText(/^Round 1/);
  expect(screen.queryAllByText('Minh Anh')).toHaveLength(0);
  await fireEvent.press(screen.getAllByLabelText('Add match')[0]!);
  await fireEvent.press((await screen.findAllByText('Choose players'))[0]!);
  await fireEvent.press(await screen.findByText('Players'));
  for (const name of names) expect(await screen.findByRole('checkbox', { name })).toBeTruthy();
});

test("an open score card shows another scorer's points, and keeps what was typed", async () => {
  const { host, meet, records, reload, stored } = await openMatches();
  const [{ id, scores }] = records;
  const open = () =>
    act(() => stores.services.navigation.post(`/overlays/meets/${meet.id}/matches/${id}/upsert-score`));
  await open();
  await fireEvent.press(await screen.findByText(/^\+ Add/));
  await fireEvent.press(screen.getAllByLabelText(/^Add a point: .*Game 2/)[0]!);
  await enterScore(host, records[0], 11, 7);
  await reload();
  expect(await screen.findAllByLabelText(/Game 1: (11|7)$/)).toHaveLength(2);
  expect(screen.getAllByLabelText(/Game 2: (1|0)$/)).toHaveLength(2);
  // A live update brings one set.
  const news = { ...scores[0], team1_score: 11, team2_score: 9 };
  await act(() => void stores.services.competitions.score.takeScore(meet.matches[0]!, news));
  expect(screen.getAllByLabelText(/Game 1: (11|9)$/)).toHaveLength(2);

  // Each side has its own scorer. The side that this one changes no longer follows, not even while the prompt is open.
  await fireEvent.press(screen.getAllByLabelText(/Game 1: 11$/)[0]!);
  await host.send('PUT', `/competitions/scores/${scores[0].id}`, { team1_score: 3, team2_score: 2 });
  await reload();
  await fireEvent.changeText(screen.getByDisplayValue('11'), '12');
  await fireEvent.press(screen.getByText('OK'));
  await waitFor(() => expect(screen.getAllByLabelText(/Game 1: (12|2)$/)).toHaveLength(2));

  await host.send('PUT', `/competitions/scores/${scores[0].id}`, { team2_score: 10 });
  await fireEvent.press(screen.getByText('Done'));
  await waitFor(async () => expect(points((await stored())[0])[0]).toEqual([12, 10]));
});

test('games without points leave a match open, and one that ends 0–0 is a draw', async () => {
  const { meet, records, stored } = await openMatches();
  const [{ id }] = records;
  const unplayed = screen.getAllByText('- -').length;
  const open = () =>
    act(() => stores.services.navigation.post(`/overlays/meets/${meet.id}/matches/${id}/upsert-score`));
  await open();
  await fireEvent.press(await screen.findByText(/^\+ Add/));
  await fireEvent.press(screen.getByText(/^\+ Add/));
  expect(screen.getAllByLabelText(/: –$/)).toHaveLength(6);
  await fireEvent.press(screen.getByText('Done'));
  const empty = [null, null];
  await waitFor(async () => expect(points((await stored())[0])).toEqual([empty, empty, empty]));
  expect((await stored())[0].status).toBe(Pending);
  expect(screen.getAllByText('- -')).toHaveLength(unplayed);

  await open();
  await fireEvent.press((await screen.findAllByLabelText(/Game 1: –$/))[0]!);
  expect(screen.getAllByLabelText(/Game 1: –$/)).toHaveLength(2);
  await fireEvent.press(await screen.findByText('OK'));
  expect(await screen.findAllByLabelText(/Game 1: 0$/)).toHaveLength(2);
  await fireEvent.press(screen.getByText('Done'));
  await waitFor(async () => expect((await stored())[0].status).toBe(Completed));
  expect(points((await stored())[0])).toEqual([[0, 0], empty, empty]);
  expect(await screen.findByText('0-0')).toBeTruthy();
  await fireEvent.press(screen.getByText('Standings'));
  expect(await screen.findByText('Draws')).toBeTruthy();
});

test('the standings name and count only those who play for a team', async () => {
  const { host, meet, records, reload } = await openMatches();
  for (const { id } of records.slice(1)) await host.send('DELETE', `/meets/${meet.id}/matches/${id}`);
  const side = (context_id: string) => ({ context_type: CompetitionTeamContextType.MeetTeam, context_id });
  const sides = { team1: side('red_team'), team2: side('blue_team') };
  await host.send('PUT', `/meets/${meet.id}/matches/${records[0].id}`, sides);
  const [captain, ...guests] = meet.participants;
  const change = (entry: { id: number }, fields: object) =>
    host.send('PUT', `/meets/${meet.id}/participants/${entry.id}`, fields);
  await change(captain!, { team_id: 'blue_team' });
  for (const guest of guests) await change(guest, { team_id: 'red_team' });
  await change(guests[0]!, { status: MeetParticipantStatus.Declined });
  await change(guests[1]!, { tags: [MeetParticipantTag.NoShow] });
  await act(() => stores.services.meets.loadMeetById(meet.id));
  await reload();
  await screen.findByText('1 court · 2 players · 2 teams · 1 round');
  await fireEvent.press(screen.getByText('Standings'));
  expect(await screen.findByText('Guest 3')).toBeTruthy();
  expect(screen.queryByText(/Guest [12]/)).toBeNull();
});

describe('saving scores', () => {
  test("keeps another scorer's newer result, and completes only a match that has one", async () => {
    const { host, meet, records, stored, reload } = await openMatches();
    const [moved, scored] = meet.matches.map((match) => new ScoreDraft(meet, match));
    moved!.match.sublocationIdx = 3;
    scored!.sets[0]!.enter('team1Score', '7.5');
    scored!.addSet();
    scored!.sets[1]!.enter('team2Score', '-2');
    scored!.addSet();
    scored!.sets[2]!.isRemoved = true;
    await enterScore(host, records[0], 11, 9);
    await host.send('PUT', `/meets/${meet.id}/matches/${records[1].id}`, { round: 9 });
    await reload();
    await act(() => Promise.all([moved!.save(), scored!.save()]));

    const [first, second] = await stored();
    expect([points(first), first.sublocation_idx, first.status]).toEqual([[[11, 9]], 3, Pending]);
    expect([points(second), second.round, second.status]).toEqual([
      [
        [7, 0],
        [0, 0],
      ],
      9,
      Completed,
    ]);
  });

  test('a rejected set is rolled back and leaves the match open', async () => {
    const { meet, stored } = await openMatches();
    await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 403, times: 99 }]);
    const draft = new ScoreDraft(meet, meet.matches[0]!);
    draft.sets[0]!.step('team1Score', 1);
    await act(() => draft.save());
    expect(meet.matches[0]!.scores[0]!.team1Score).toBeNull();
    expect((await stored())[0].status).toBe(Pending);
  });

  test('points that were not saved stay in the draft, and the next attempt saves them', async () => {
    const { meet, stored } = await openMatches();
    await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 403, times: 99 }]);
    const draft = new ScoreDraft(meet, meet.matches[0]!);
    draft.sets[0]!.enter('team1Score', '11');
    expect(await act(() => draft.save())).toBe(false);
    await dev('PUT', 'faults', []);
    expect(await act(() => draft.save())).toBe(true);
    expect(points((await stored())[0])).toEqual([[11, 0]]);
  });

  test('points that did not reach the server stay in the card, and are sent once it can be reached', async () => {
    const { meet, stored } = await openMatches();
    const [match] = meet.matches;
    await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 503, times: 99 }]);
    const draft = draftOf(meet, match!);
    draft.sets[0]!.enter('team1Score', '11');
    expect(await act(() => draft.save())).toBe(false);
    const reopened = draftOf(meet, match!).sets[0]!;
    expect(reopened.team1Score).toBe(11);
    // Points that are entered in the card now wait until Done is pressed again.
    reopened.enter('team1Score', '15');
    await dev('PUT', 'faults', []);
    await screen.findByText('Saved');
    const [saved] = await stored();
    expect([points(saved), saved.status]).toEqual([[[11, 0]], Completed]);
  });

  test.each([
    ['sent again', false],
    ['saved again', true],
  ])('points are not %s if somebody else has scored the match since', async (_, isDonePressed) => {
    const { host, meet, records, stored } = await openMatches();
    const down = { status: 503, times: 99 };
    await dev('PUT', 'faults', [
      { method: 'PUT', path: '/competitions/scores/*', ...down },
      { method: 'POST', path: '/competitions/scores', ...down },
    ]);
    const draft = draftOf(meet, meet.matches[0]!);
    draft.sets[0]!.enter('team1Score', '11');
    draft.addSet();
    draft.sets[1]!.enter('team1Score', '11');
    expect(await act(() => draft.save())).toBe(false);
    await dev('PUT', 'faults', []);
    const [{ id, round, sublocation_idx }] = records;
    await enterScore(host, records[0], 11, 7);
    await host.send('POST', '/competitions/scores', { match_id: id, team1_score: 11, team2_score: 9 });
    await host.send('PUT', `/meets/${meet.id}/matches/${id}`, { round, sublocation_idx, status: Completed });
    if (isDonePressed) {
      expect(await act(() => draft.save())).toBe(false);
      expect(draft.sets.map((set) => [set.team1Score, set.team2Score])).toEqual([
        [11, 7],
        [11, 9],
      ]);
    }
    await screen.findByText("The last change to the score wasn't accepted.");
    expect(points((await stored())[0])).toEqual([
      [11, 7],
      [11, 9],
    ]);
  });

  test('a new game takes a correction although its first response was lost', async () => {
    const { meet, stored } = await openMatches();
    const lost = { method: 'POST', path: '/competitions/scores', status: 503, after: true };
    await dev('PUT', 'faults', [lost]);
    const draft = draftOf(meet, meet.matches[0]!);
    draft.addSet();
    for (const [points, isSaved] of [
      ['1', false],
      ['3', true],
    ] as const) {
      draft.sets[1]!.enter('team1Score', points);
      expect(await act(() => draft.save())).toBe(isSaved);
    }
    expect(points((await stored())[0])[1]).toEqual([3, 0]);
  });

  test('after lost responses, the next save stores what the card shows', async () => {
    const { host, meet, records, reload, stored } = await openMatches();
    await enterScore(host, records[0], 11, 7);
    await host.send('POST', '/competitions/scores', { match_id: records[0].id, team1_score: 5 });
    await reload();
    await dev('PUT', 'faults', [{ path: '/competitions/scores*', status: 503, after: true, times: 5 }]);
    const draft = draftOf(meet, meet.matches[0]!);
    draft.addSet();
    const [first, second, added] = draft.sets;
    first!.enter('team2Score', '9');
    second!.isRemoved = true;
    expect(await act(() => draft.save())).toBe(false);
    first!.enter('team2Score', '7');
    added!.isRemoved = true;
    expect(await act(() => draft.save())).toBe(true);
    const [saved] = await stored();
    expect([points(saved), saved.status]).toEqual([[[11, 7]], Completed]);
  });

  test('a correction without a connection is sent although the first points have arrived', async () => {
    const { meet, stored } = await openMatches();
    const failing = { method: 'PUT', path: '/competitions/scores/*', status: 503, times: 3 };
    const draft = draftOf(meet, meet.matches[0]!);
    for (const [points, after] of [
      ['7', true],
      ['9', false],
    ] as const) {
      await dev('PUT', 'faults', [{ ...failing, after }]);
      draft.sets[0]!.enter('team1Score', points);
      expect(await act(() => draft.save())).toBe(false);
    }
    await screen.findByText('Saved');
    expect(points((await stored())[0])).toEqual([[9, 0]]);
  });

  test('a card that is opened again while its points are on the way takes a correction', async () => {
    const { meet, stored } = await openMatches();
    const hanging = { method: 'PUT', path: '/competitions/scores/*', status: 503, delay: 500, times: 3 };
    await dev('PUT', 'faults', [hanging]);
    const draft = draftOf(meet, meet.matches[0]!);
    draft.sets[0]!.enter('team1Score', '7');
    const first = draft.save();
    await waitFor(() => expect(meet.matches[0]!.scores[0]!.team1Score).toBe(7));
    const reopened = draftOf(meet, meet.matches[0]!);
    reopened.sets[0]!.enter('team1Score', '9');
    expect(await act(() => Promise.all([first, reopened.save()]))).toEqual([false, true]);
    expect(points((await stored())[0])).toEqual([[9, 0]]);
  });

  test('an open card keeps added and removed games while they are sent again', async () => {
    const { host, meet, reload, stored } = await openMatches();
    const { id } = meet.matches[0]!;
    await host.send('POST', '/competitions/scores', { match_id: id, team1_score: 5, team2_score: 3 });
    await reload();
    await act(() => stores.services.navigation.post(`/overlays/meets/${meet.id}/matches/${id}/upsert-score`));
    await fireEvent.press(await screen.findByLabelText('Remove game 2'));
    await fireEvent.press(screen.getByText(/^\+ Add/));
    await fireEvent.press(screen.getAllByLabelText(/^Add a point: .*Game 2/)[0]!);
    const failing = { path: '/competitions/scores*', status: 503, times: 2 };
    await dev('PUT', 'faults', [
      { ...failing, method: 'POST' },
      { ...failing, method: 'DELETE' },
    ]);
    await fireEvent.press(screen.getByText('Done'));
    const refused = () => globalThis.refusedRequests!.filter((request) => request.startsWith('DELETE'));
    await waitFor(() => expect(refused()).toHaveLength(2));
    expect(screen.getAllByLabelText(/^Remove game/)).toHaveLength(1);
    await screen.findByText('Saved');
    expect(points((await stored())[0]).slice(1)).toEqual([[1, 0]]);
  });

  test('the match editor sends only what was changed, and empties the result if a side is cleared', async () => {
    const { meet, records, stored } = await openMatches();
    const [match] = meet.matches;
    const [draft, before] = [matchDraft(meet, match), matchDraft(meet, match)];
    const outgoing = () => outgoingMatch(meet, draft, before);
    expect(outgoing()).toEqual({ id: draft.id });
    draft.sublocationIdx = null;
    expect(outgoing()).toEqual({ id: draft.id, sublocation_idx: null });
    draft.team2!.contextType = null;
    await act(() => stores.services.meets.matches.persistMatches(meet.id, [outgoing()]));
    const [saved] = await stored();
    expect([points(saved), saved.team_2.members, saved.team_1]).toEqual([
      [[null, null]],
      [],
      records[0].team_1,
    ]);
    expect(draft.team2).not.toBeNull();
  });
});

describe('generating matches', () => {
  async function openGenerator(scheme: MeetMatchGeneratorScheme, guests = 3) {
    const opened = await openMatches({ guests });
    const model = new GenerateMeetMatchesModel(opened.meet);
    model.onSelectFormat(scheme);
    model.toggleCourt(0);
    return { ...opened, model, generation: new MatchGeneration(model) };
  }

  test('a previewed ladder round goes after the stored rounds and keeps its settings', async () => {
    const { host, meet, model, generation, stored } = await openGenerator(MeetMatchGeneratorScheme.LadderRun);
    model.reset = false;
    await generation.togglePreview();
    await act(() => generation.generate.run());
    expect((await stored()).map(({ round }) => round)).toEqual([1, 2, 3, 4]);
    expect((await host.send('GET', `/meets/${meet.id}`)).match_config.scheme).toBe('LADDER_RUN');
  });

  async function openLadder() {
    const opened = await openMatches();
    const { host, meet, reload } = opened;
    await host.send('POST', `/meets/${meet.id}/matches/generate`, {
      scheme: MeetMatchGeneratorScheme.LadderRun,
      sublocations: [0],
      participant_ids: meet.participants.map(({ id }) => id),
      persist: true,
    });
    await act(() => stores.services.meets.loadMeetById(meet.id));
    await reload();
    return opened;
  }

  test('a next round whose response was lost is drawn once', async () => {
    const { host, meet, records, reload, stored } = await openLadder();
    await enterScore(host, records[0], 11, 7);
    await host.send('PUT', `/meets/${meet.id}/matches/${records[0].id}`, { status: Completed });
    await reload();
    const lost = { method: 'POST', path: '/meets/*/generate', status: 503, after: true, times: 1 };
    await dev('PUT', 'faults', [lost]);
    const drawn = (await stored()).length;
    await fireEvent.press(await screen.findByText('Create next round'));
    await fireEvent.press(await screen.findByText('OK'));
    await reload();
    await fireEvent.press(screen.getByText('Create next round'));
    await waitFor(() => expect(screen.getByText('Create next round')).toBeEnabled());
    expect((await stored()).length).toBe(drawn + 1);
  });

  test('a next round waits for the results that are not saved yet', async () => {
    const { meet, stored } = await openLadder();
    await dev('PUT', 'faults', [{ method: 'PUT', path: '/competitions/scores/*', status: 503, times: 99 }]);
    const draft = draftOf(meet, meet.matches[0]!);
    draft.sets[0]!.enter('team1Score', '11');
    await act(() => draft.save());
    const drawn = (await stored()).length;
    await fireEvent.press(await screen.findByText('Create next round'));
    await screen.findByText(/^We couldn't create the matches/);
    expect((await stored()).length).toBe(drawn);
    await dev('PUT', 'faults', []);
    await fireEvent.press(screen.getByText('Create next round'));
    await waitFor(async () => expect((await stored()).length).toBe(drawn + 1));
    expect((await stored())[0].status).toBe(Completed);
  });

  test('new rounds replace those that their players have still to play, and no others', async () => {
    const { host, meet, reload, stored } = await openMatches({ guests: 7 });
    await host.send('DELETE', `/meets/${meet.id}/matches`);
    await reload();
    const ids = meet.participants.map(({ id }) => id);
    const draw = async (players: number[]) => {
      const model = new GenerateMeetMatchesModel(meet);
      model.onSelectFormat(MeetMatchGeneratorScheme.RotatingPartners);
      model.toggleCourt(0);
      ids.filter((id) => !players.includes(id)).forEach(model.toggleParticipant);
      await act(() => new MatchGeneration(model).generate.run());
      return stored();
    };
    const [one, other] = [ids.slice(0, 4), ids.slice(4)];
    await draw(one);
    const before = await draw(other);
    expect(before.map(({ round }) => round)).toEqual([1, 2, 3, 4, 5, 6]);
    await enterScore(host, before[0], 0, 0);
    await reload();
    const [played, ...rest] = await draw(one);
    expect([played.id, points(played)]).toEqual([before[0].id, [[0, 0]]]);
    expect(rest.slice(0, 3)).toEqual(before.slice(3));
    expect(rest.slice(3).map(({ round }) => round)).toEqual([7, 8, 9]);
  });

  test('with "replace" on, no cancelled preview, failure or lost response loses or doubles a match', async () => {
    const { generation, records, reload, stored } = await openGenerator(MeetMatchGeneratorScheme.Singles);
    await Promise.all([generation.togglePreview(), generation.togglePreview()]);
    expect(generation.preview).toBeNull();
    await dev('PUT', 'faults', [{ method: 'POST', path: '/meets/*', status: 400, times: 1 }]);
    await act(() => generation.generate.run());
    expect(await stored()).toEqual(records);

    await dev('PUT', 'faults', [{ method: 'PUT', path: '/meets/*', status: 503, after: true, times: 1 }]);
    await act(() => generation.generate.run());
    await reload();
    await act(() => generation.generate.run());
    expect((await stored()).map(({ team_1 }) => team_1.members.length)).toEqual([1, 1, 1, 1, 1, 1]);
  });

  test('a ladder for everybody says when there are too few players', async () => {
    const id = await createMatchMeet(await as('marcus'), { guests: 2 });
    await openPage(`/overlays/meet-detail/${id}`, { user: 'marcus' });
    await screen.findByText('Evening doubles');
    await act(() => stores.services.navigation.post(`/overlays/meets/${id}/generate-matches`));
    await fireEvent.press(await screen.findByText('Ladder'));
    expect(screen.getByText('Choose more players to create a match.')).toBeTruthy();
    expect(screen.queryByText('Create matches')).toBeNull();
  });

  test('a player who becomes a no-show is no longer counted or sent', async () => {
    const { meet, model } = await openGenerator(MeetMatchGeneratorScheme.RotatingPartners, 5);
    expect(model.warningText).toContain('With 6 players');
    await act(async () => void (meet.participants[1]!.tags = [MeetParticipantTag.NoShow]));
    expect([model.warningText, model.config?.participantIds.length]).toEqual([null, 5]);
  });
});

test('teams are made of those who are in the meet by then', async () => {
  const { host, meet } = await openMatches();
  const model = new GenerateTeamsModel(meet);
  const [, gone] = model.drafts;
  await host.send('DELETE', `/meets/${meet.id}/participants/${gone!.id}`);
  const joined = await host.send('POST', `/meets/${meet.id}/participants`, {
    ref_type: MeetParticipantType.Reserved,
    status: MeetParticipantStatus.Approved,
  });
  await act(() => stores.services.meets.loadMeetById(meet.id));
  model.deal();
  const ids = model.assignment.map(({ id }) => id);
  expect([ids.length, ids.includes(gone!.id), ids.includes(joined.id)]).toEqual([4, false, true]);
});

test('a move in the preview changes what is saved, but neither the meet nor the next generation', async () => {
  const { meet } = await openMatches();
  const model = new GenerateTeamsModel(meet);
  const player = model.drafts[0]!;
  const teamOf = () => model.assignment.find(({ id }) => id === player.id)?.tid;
  model.chooseTeam(player, 'red_team');
  model.deal();
  model.chooseTeam(player, 'blue_team');
  expect([teamOf(), model.teams?.map(({ players }) => players.length)]).toEqual(['blue_team', [1, 3]]);
  expect(meet.participants.some(({ teamId }) => teamId)).toBe(false);
  model.leavePreview();
  model.deal();
  expect(teamOf()).toBe('red_team');
});
