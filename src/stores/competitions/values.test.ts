/*
 * Checks the values that competition objects derive from server records, without a server.
 * Builders from the test records make plain records, whose fields a test overrides, and `cup`
 * turns them into a `Competition` tied to the states of a fresh app. The tests then read derived
 * values such as results, statuses and roles, or feed further records to `parseJson` and look at
 * what changed. One test also sends a competition through JSON and back, as the offline copy does.
 */
import { autorun } from 'mobx';
import { competition, match, member, participant, set, team } from '../../../test/records/competitions';
import { type App, ME, openApp } from '../../../test/openApp';
import { Competition, CompetitionMedia, CompetitionStatusHistory, namifyTeam } from '.';

const now = () => Math.floor(Date.now() / 1000);
const DAY = 86_400;

let app: App;
// Every test gets its own app, so records parsed in one can't show up in another.
beforeEach(() => (app = openApp()));
const cup = (own = {}) => new Competition(app.states, competition(own));

/**
 * Builds a match between t1 and t2 that is finalised (status 3) unless `own` says otherwise.
 * `teams` changes t1 alone, and a null among the points is a score that wasn't entered.
 */
const played = (points: [number | null, number | null][], own = {}, teams = {}) =>
  cup({
    teams: [team({ id: 't1', ...teams }), team({ id: 't2' })],
    matches: [
      match({
        status: 3,
        scores: points.map(([team1_score, team2_score], place) =>
          set({ id: `s${place}`, team1_score, team2_score }),
        ),
        ...own,
      }),
    ],
  }).matches[0]!;

// After the title come the sets, changes to the match, changes to team t1, the winner, and then
// points and sets of side one followed by those of side two. In the first row 11-9, 7-11 and 11-11
// add up to 29 and 31 points, but one set each: sets decide, so it is a draw. Status -2 is a
// forfeit, which replaces an entered 11-9 by 0 and 11 with one set.
test.each([
  [
    'a set each and a level one',
    [
      [11, 9],
      [7, 11],
      [11, 11],
    ],
    {},
    {},
    'draw',
    [29, 1, 31, 1],
  ],
  [
    'half of a set does not count',
    [
      [11, 9],
      [4, null],
    ],
    {},
    {},
    'team1',
    [11, 1, 9, 0],
  ],
  ['nothing entered', [[null, null]], {}, {}, 'draw', [0, 0, 0, 0]],
  ['not closed yet', [[11, 9]], { status: 1 }, {}, 'pending', [11, 1, 9, 0]],
  ['who leads and gives up has lost', [[11, 9]], { team1_status: -2 }, {}, 'team2', [0, 0, 11, 1]],
  ['a forfeited team loses an open match', [], { status: 1 }, { status: -2 }, 'team2', [0, 0, 11, 1]],
  ['a forfeited team keeps a finalised win', [[11, 9]], {}, { status: -2 }, 'team1', [11, 1, 9, 0]],
  [
    'a walkover stands when its winner gives up later',
    [],
    { status: 1, team2_status: -2 },
    { status: -2 },
    'team1',
    [11, 1, 0, 0],
  ],
  ['both give up', [[11, 9]], { team1_status: -2, team2_status: -2 }, {}, 'draw', [0, 0, 0, 0]],
] as const)('%s', (_, points, own, teams, winner, result) => {
  const one = played(points as never, own, teams);
  expect(one.UIResult).toBe(winner);
  const { points: scored, sets } = one.outcome;
  expect([scored[0], sets[0], scored[1], sets[1]]).toEqual(result);
});

// The defaults give an open competition. "Complete" needs a result wherever one can still come:
// the removed match is skipped, x2 is finalised, and x3 needs no play because t3 has forfeited. An
// empty list of matches is still "started", and an unknown status gives undefined.
test.each([
  ['draft', { status: 1, draw_format: null }],
  ['publishable', { status: 1, draw_format: 6 }],
  ['open', {}],
  ['open_locked', { lock_registration: true }],
  ['started', { status: 3, matches: [] }],
  ['started', { status: 3 }],
  [
    'complete',
    {
      status: 3,
      teams: [team(), team({ id: 't2' }), team({ id: 't3', status: -2 })],
      matches: [
        match({ is_removed: true }),
        match({ id: 'x2', status: 3 }),
        match({ id: 'x3', team2_id: 't3' }),
      ],
    },
  ],
  ['ended', { status: 4 }],
  ['cancelled', { status: -1 }],
  [undefined, { status: 9 }],
])('it is shown as %s', (status, own) => expect(cup(own).UIStatus).toBe(status));

// Participant "me" belongs to the user and has two memberships. The one with status -1 is left
// out, and the one with status 3 is listed but doesn't make its team the user's team until it gets
// status 1.
test("the user's roles in the competition", () => {
  const mine = participant({ id: 'me', reference_id: ME });
  const members = [
    member({ id: 'm2', competition_participant_id: 'me', status: 3 }),
    member({ id: 'm3', competition_participant_id: 'me', team_id: 't2', status: -1 }),
  ];
  // Another participant is the admin here, which doesn't let this user see the hidden roster.
  const one = cup({
    participants: [participant({ is_admin: true }), mine],
    team_members: members,
    hide_roster: true,
  });
  expect([one.userParticipant?.id, one.userTeamMembers.map(({ id }) => id), one.userTeam]).toEqual([
    'me',
    ['m2'],
    undefined,
  ]);
  expect([one.isHideRoster, one.uri]).toEqual([true, expect.stringMatching(/\/c\/c1$/)]);
  // The changes are made on the objects themselves, and the derived values must follow without
  // another `parseJson`: the team appears, the roster is shown to the new admin, and the address
  // gains the token.
  one.userTeamMembers[0]!.status = 1;
  one.userParticipant!.isAdmin = true;
  one.accessToken = 'T';
  expect([one.userTeam?.name, one.participantTeamMemberMap.get('me')?.id]).toEqual(['Rackets', 'm2']);
  expect([one.isHideRoster, one.uri]).toEqual([false, expect.stringMatching(/\/c\/c1\?at=T$/)]);
  expect(one.matches[0]!.userParticipant).toBeUndefined();
});

test('it is current until it is over, and archived a week later', () => {
  const mine = { participants: [participant({ reference_id: ME })] };
  const of = (own: object) => cup({ ...mine, ...own });
  expect(of({}).isCurrent).toBe(true);
  expect(cup().isCurrent).toBe(false);
  expect(of({ status: 4 }).isCurrent).toBe(false);
  // A cancelled competition stays current for a while after its start: half a day later it still
  // is, two days later it no longer is.
  expect(of({ status: -1, start_datetime: now() - DAY / 2 }).isCurrent).toBe(true);
  expect(of({ status: -1, start_datetime: now() - 2 * DAY }).isCurrent).toBe(false);
  // The week counts from the end time, so an end 6 days ago is too recent and one 8 days ago is
  // enough.
  expect([6, 8].map((days) => of({ status: 4, end_datetime: now() - days * DAY }).isArchived)).toEqual([
    false,
    true,
  ]);
});

test('cleared values are cleared locally, and a partial record leaves other fields unchanged', () => {
  const one = cup({
    teams: [team({ group: 'A', description: 'x' })],
    matches: [match({ sublocation_idx: 2 })],
  });
  const [held] = one.teams;
  const [game] = one.matches;
  held!.draftImageData = 'data:x';
  const groups: unknown[] = [];
  // MobX runs this at once and again when the group changes. The two entries 'A' and null
  // therefore prove that the change was noticed, and noticed once.
  const stop = autorun(() => groups.push(held!.group));
  // The same team object must survive the update, since views hold on to it. The record has no
  // participants, and so the one that was there has to remain.
  one.parseJson({ teams: [team({ group: null })], matches: [match({ team1_id: null })] });
  stop();
  expect([one.teams[0] === held, groups, held!.description, held!.draftImageData]).toEqual([
    true,
    ['A', null],
    null,
    null,
  ]);
  expect([game!.sublocationIdx, game!.team1, game!.team2?.name]).toEqual([null, undefined, undefined]);
  expect(one.participants).toHaveLength(1);

  const history = new CompetitionStatusHistory(app.states, { id: 'h', status: 1 });
  expect(history.parseJson({ status: null }).status).toBeNull();
});

test('the offline copy restores everything that its hash covers', () => {
  const rows = [{ place: 1, team_id: 't1', tiebreaker_wins: 2 }];
  const picture = { type: 1, sort_order: 1, media: { id: 'p', status: 2 } };
  const before = cup({
    locationId: 8,
    location: { name: 'Tao Đàn', place_id: null, address: null, latitude: 10.7, longitude: 106.6 },
    theme: { sublocation_labels: ['Centre'], playoffs_stage_name: 'Finals' },
    results: [{ type: 1, created_at: 1, data: rows, first_team_id: 't1' }],
    references: [{ id: 'r', reference_type: 1, reference_id: 4, sub_reference: 'a,b' }],
    media: [picture],
    matches: [
      match({
        scores: [
          set({ label: 'Final', participants: [{ competition_participant_id: 'p1', team_number: 2 }] }),
        ],
      }),
    ],
  });
  // An upload in progress, which the server's list of media doesn't contain yet.
  const uploading = new CompetitionMedia(app.states, { status: '3', media: { id: 'q' } });
  before.media = [uploading, ...before.media];
  // Kudos aren't part of the offline copy: there is one before and none after.
  before.kudos = [{} as never];
  const everything = (one: Competition) => [
    [one.hash, one.locationId, one.location?.name, one.theme.sublocationLabels, one.theme.playOffsStageName],
    [one.results[0]!.data[0]!.tiebreakerWins, one.results[0]!.firstTeamId, one.references[0]!.tags],
    [one.teams[0]!.lastStatusAt, one.participants[0]!.createdAt, one.matches[0]!.scores[0]!.label],
    [one.matches[0]!.scores[0]!.participants[0]!.teamNumber, one.setConfigurations, one.kudos.length],
  ];
  // Stringifying and parsing leaves plain data, so whatever the copy restores has to come back
  // through the constructor.
  const after = new Competition(app.states, JSON.parse(JSON.stringify(before)));
  // The first three rows must equal those of the original. The last is written out because its
  // kudos count differs.
  expect(everything(after)).toEqual([...everything(before).slice(0, 3), [2, [{ label: '' }], 0]]);
  expect(after.media.map(({ status, media }) => [status, media.id])).toEqual([[1, 'p']]);
  // A reload keeps uploads in progress.
  before.parseJson({ media: [picture] });
  expect(before.media.map(({ media }) => media.id)).toEqual(['q', 'p']);
  // Once the server lists q itself, its record takes the place of the upload instead of standing
  // beside it, and p goes because the new list lacks it.
  before.parseJson({ media: [{ ...picture, media: { id: 'q' } }] });
  expect(before.media.map(({ status, media }) => [status, media.id])).toEqual([[1, 'q']]);
});

test('sets are numbered by position, and preset teams have names', () => {
  const [one] = cup({ matches: [match({ scores: [set(), set({ id: 's2' })] })] }).matches;
  expect(one!.scores.map(({ defaultLabel }) => defaultLabel)).toEqual(['Set 1', 'Set 2']);
  // The default label follows the position and not the id: s2 was "Set 2" and becomes "Set 1" when
  // the set before it goes.
  one!.parseJson({ scores: [set({ id: 's2' }), set({ id: 's3' })] });
  expect(one!.scores.map(({ id, defaultLabel }) => `${id} ${defaultLabel}`)).toEqual([
    's2 Set 1',
    's3 Set 2',
  ]);
  expect(['white_team', null].map(namifyTeam)).toEqual(['White', 'Team']);
  expect(cup({ draw_format: 7 }).drawFormatData).toMatchObject({
    value: 3,
    typeValue: 2,
    icon: 'ico-pool-play',
  });
  expect(cup({ draw_format: null }).drawFormatData).toEqual({});
});
