/** Who changed what, and who is told what. Whoever planned to come must not stand before a closed court. */
import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionFeeType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantType,
  CompetitionStatus,
  CompetitionTeamStatus,
  GroupUserStatus,
  MeetFeeType,
  MeetParticipantStatus,
  ScheduleFrequencyType,
  sportsById,
  UserPermissions,
  UserRelationsType,
  type CompetitionMatchRecord,
  type MeetRecord,
} from '../contract/index.ts';
import { load, newCompetition, type Whole } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { notices } from './core/live/notify.ts';
import { jobs } from './core/jobs.ts';
import { answer, newMeet } from './meets/testing.ts';
import { newClub, startServer, type Client } from './testing.ts';
import { FRIDAY, pass, told } from './toldTable.ts';

const HOUR = 3600;
const MINUTE = 60;
const { Approved, Declined, Invited } = MeetParticipantStatus;
const GOLF = [...sportsById.values()].find(({ key }) => key === 'golf')!.id;
const START = FRIDAY / 1000 + 24 * HOUR;

let server: Awaited<ReturnType<typeof startServer>>;
let host: Client;
let ana: Client;
let bo: Client;
beforeEach(async () => {
  clock.set(FRIDAY);
  server = await startServer();
  [host, ana, bo] = ['Host', 'Ana', 'Bo'].map((name) => server.newPerson(name)) as [Client, Client, Client];
});
afterEach(async () => {
  await server.close();
  clock.reset();
});

const CLUB_NIGHT = { name: 'Club night', start_datetime: START };
const change =
  (meet: MeetRecord, ...changes: object[]) =>
  async () => {
    for (const each of changes) expect((await host.put(`/meets/${meet.id}`, each)).status).toBe(200);
  };

test.each<[string, object[], string | null]>([
  [
    'another time',
    [{ start_datetime: START + HOUR }],
    'Club night has a new time: New time: Sat, 6 Mar, 1:00 PM.',
  ],
  [
    'another place',
    [{ location: { name: 'Pier courts' } }],
    'Club night has moved: Sat, 6 Mar, 12:00 PM. New location: Pier courts.',
  ],
  [
    'another fee',
    [{ fee_type: MeetFeeType.PerPax, fee_amount: 80_000 }],
    'Club night has a new fee: Sat, 6 Mar, 12:00 PM. New fee: 80.000 ₫ per player.',
  ],
  [
    'all of them, one after the other',
    [
      { start_datetime: START + HOUR },
      { start_datetime: START + 2 * HOUR, location: { name: 'Pier courts' } },
      { fee_type: MeetFeeType.Free },
    ],
    'Club night has changed: New time: Sat, 6 Mar, 2:00 PM. New location: Pier courts. New fee: free.',
  ],
  ['a time that is put right at once', [{ start_datetime: START + HOUR }, { start_datetime: START }], null],
  ['another time, without telling anybody', [{ start_datetime: START + HOUR, silent: true }], null],
  ['another name', [{ name: 'Late night' }], null],
])('a host gives a meet %s', async (_, changes, expected) => {
  const meet = await newMeet(host, CLUB_NIGHT);
  await answer(ana, meet.id, Approved);
  await answer(bo, meet.id, Approved);
  await answer(bo, meet.id, Declined);
  // Whoever has blocked the host still needs to know.
  await ana.post(`/users/${ana.id}/relations`, { type: UserRelationsType.Block, target_user_id: host.id });
  const news = await told(change(meet, ...changes), ana, bo, host);
  expect(news).toEqual([expected ? [expected] : [], [], []]);
});

test('whoever joins between two changes is told what differs from the plans they have read', async () => {
  const meet = await newMeet(host, CLUB_NIGHT);
  const cy = server.newPerson('Cy');
  await answer(ana, meet.id, Approved);
  const move = (start_datetime: number) => change(meet, { start_datetime })();
  const joinBetween = (last: number) => async () => {
    await move(START + HOUR);
    await answer(bo, meet.id, Approved);
    await move(last);
    await answer(cy, meet.id, Approved);
  };
  const news = (time: string) => [`Club night has a new time: New time: Sat, 6 Mar, ${time}.`];
  expect(await told(joinBetween(START + 2 * HOUR), ana, bo, cy)).toEqual([
    news('2:00 PM'),
    news('2:00 PM'),
    [],
  ]);
  await answer(bo, meet.id, Declined);
  expect(await told(joinBetween(START + 2 * HOUR), ana, bo)).toEqual([[], news('2:00 PM')]);
});

test('golfers are told their own tee time, and to choose another when it is removed', async () => {
  const [early, late, later] = [8 * HOUR, 8 * HOUR + 40 * MINUTE, 9 * HOUR];
  const golf = { sport_id: GOLF, num_players: 12, slots: [early, late, later] };
  const meet = await newMeet(host, { ...CLUB_NIGHT, ...golf, name: 'Golf', start_datetime: START });
  const join = (who: Client, slot: number) => answer(who, meet.id, Approved, { slot });
  const { id } = await join(ana, late);
  await join(bo, early);
  const tomorrow = START + 24 * HOUR;
  expect(await told(change(meet, { start_datetime: tomorrow }), ana, bo)).toEqual([
    ['Golf has a new time: New time: Sun, 7 Mar, 8:40 AM instead of Sat, 6 Mar.'],
    ['Golf has a new time: New time: Sun, 7 Mar, 8:00 AM instead of Sat, 6 Mar.'],
  ]);
  const moveAna = () => host.put(`/meets/${meet.id}/participants/${id}`, { slot: later });
  expect(await told(moveAna, ana, bo)).toEqual([['Golf has a new time: New time: Sun, 7 Mar, 9:00 AM.'], []]);
  expect(await told(() => join(ana, late), ana)).toEqual([[]]);
  const at = 'Golf, Sun, 7 Mar, 8:40 AM';
  expect(await told(() => answer(ana, meet.id, Declined), host)).toEqual([[`Ana can't make it: ${at}`]]);
  await join(ana, late);
  const takeOff = () => host.put(`/meets/${meet.id}/participants/${id}`, { status: Declined });
  expect(await told(takeOff, ana)).toEqual([[`No spot this time: ${at}. The host took you off the list.`]]);
  await host.put(`/meets/${meet.id}/participants/${id}`, { status: Approved, slot: late });
  const moved = early + 5 * MINUTE;
  expect(await told(change(meet, { slots: [moved, late, later] }), ana, bo)).toEqual([
    [],
    ['Golf has a new time: New time: Sun, 7 Mar, 8:05 AM.'],
  ]);
  expect(await told(change(meet, { slots: [late, later] }), ana, bo)).toEqual([
    [],
    ['Choose another tee time: Golf: Sun, 7 Mar, 8:05 AM is no longer possible.'],
  ]);
  const cancel = async () => {
    await change(meet, { fee_type: MeetFeeType.Free })();
    await host.put(`/meets/${meet.id}/cancellation`);
  };
  expect(await told(cancel, ana)).toEqual([
    ['Golf was canceled: Canceled: it was planned for Sun, 7 Mar, 8:40 AM.'],
  ]);
});

test('golfers on hold are told once of a spot at another tee time, and get it by choosing it', async () => {
  const [early, late] = [8 * HOUR, 8 * HOUR + 10 * MINUTE];
  const golf = { sport_id: GOLF, slots: [early, late], name: 'Golf', start_datetime: START };
  const meet = await newMeet(host, golf);
  const join = (who: Client, slot: number) => answer(who, meet.id, Approved, { slot });
  for (let n = 0; n < 4; n++) await join(server.newPerson('Early'), early);
  const [tim, tom, ty, ted] = ['Tim', 'Tom', 'Ty', 'Ted'].map((name) => server.newPerson(name)) as Client[];
  for (const golfer of [tim, tom, ty, ted]) await join(golfer!, late);
  const [vy, ex] = [server.newPerson('Vy', { locale: 'vi' }), server.newPerson('Ex')];
  const { id } = await join(ana, early);
  for (const golfer of [vy, ex]) await join(golfer, early);
  await join(bo, late);
  await host.post(`/users/${host.id}/relations`, { type: UserRelationsType.Block, target_user_id: ex.id });
  const leave = (who?: Client) => told(() => answer(who!, meet.id, Declined), ana, vy, bo, ex);

  // Whoever waits for that tee time comes first.
  const moved = ["You're in!: You have a spot at Golf, Sat, 6 Mar, 8:10 AM."];
  expect(await leave(tim)).toEqual([[], [], moved, []]);
  const news = ['A spot opened at another time: Golf, Sat, 6 Mar, 8:10 AM. Want to play then?'];
  const tin = ['Có chỗ trống ở giờ khác: Golf, 08:10 T7, 6/3. Bạn chơi giờ này nhé?'];
  expect(await leave(tom)).toEqual([news, tin, [], []]);
  const uri = `/overlays/meet-detail/${meet.id}?popup=tee-time`;
  expect(notices.where({ user_id: ana.id })).toMatchObject([{ uri }]);
  const choice = await ana.put(`/meets/${meet.id}/participants/${id}`, { slot: late });
  expect(choice.body).toMatchObject({ status: Approved, slot: late });

  expect(await leave(ty)).toEqual([[], tin, [], []]);
  expect(await leave(ted)).toEqual([[], [], [], []]);
  for (const golfer of [ty, ted]) await join(golfer!, late);
  pass(meet.start_datetime - clock.now());
  expect(await leave(ted)).toEqual([[], [], [], []]);
});

const entry = ({ id }: Client, more: object = {}) => ({
  reference_type: 1,
  reference_id: id,
  status: 1,
  ...more,
});

test('whoever is entered in a meet by somebody else is told as what, and for how many weeks', async () => {
  const cy = server.newPerson('Cy');
  const club = await newClub(host, [ana, bo, cy]);
  const groups = [{ groupId: club.id, groupTagIds: [] }];
  const series = { repeat_interval: ScheduleFrequencyType.Weekly, repeat_count: 5 };
  const dan = server.newPerson('Dan');
  const participants = [entry(ana, { is_coach: true }), entry(bo), entry(dan, { status: Invited })];
  let meet!: MeetRecord;
  const create = async () => {
    meet = await newMeet(host, { ...CLUB_NIGHT, ...series, groups, participants, num_players: 9 });
  };
  const at = 'Sat, 6 Mar, 12:00 PM and 5 more weeks';
  expect(await told(create, host, ana, bo, cy, dan)).toEqual([
    [],
    [`You're coaching Club night: It starts ${at}.`],
    [`You're in!: You have a spot at Club night, ${at}.`],
    [`New in Smash: Club night, ${at}. Save your spot for each week.`],
    [`Host invited you to play: Club night, ${at}. Answer for each week.`],
  ]);
  const own = meet.participants.find(({ reference_id }) => reference_id === bo.id)!;
  const set = (change: object) => () => host.put(`/meets/${meet.id}/participants/${own.id}`, change);
  const when = 'Sat, 6 Mar, 12:00 PM';
  expect(await told(set({ is_host: true }), bo)).toEqual([[`You're hosting Club night: It starts ${when}.`]]);
  expect(await told(set({ is_host: false }), bo)).toEqual([[`You're no longer hosting Club night: ${when}`]]);
  expect(await told(set({ status: Declined }), bo)).toEqual([
    [`No spot this time: Club night, ${when}. The host took you off the list.`],
  ]);
  // Also hosts who don't play.
  await set({ is_host: true, status: MeetParticipantStatus.Spectator })();
  expect(await told(set({ is_host: false }), bo)).toEqual([[`You're no longer hosting Club night: ${when}`]]);
});

test('a weekly schedule tells its players of each new meet and time, and others only if set to', async () => {
  const club = await newClub(host, [ana, bo]);
  const cy = server.newPerson('Cy');
  const schedule = {
    id: randomUUID(),
    context: 'group',
    context_id: club.id,
    name: 'Tuesdays',
    frequency_unit: 2,
    start_time: 18 * HOUR,
    publish_lead_time: 5 * 24 * HOUR,
    duration: 2 * HOUR,
    num_players: 8,
    auto_approval: true,
    notifications: false,
    participants: [entry(host, { is_host: true }), entry(ana)],
  };
  // The host is at the form, and needs to be told only of the meets that follow.
  const create = () => host.post('/schedules', schedule);
  const spot = (day: string) => `You're in!: You have a spot at Tuesdays, Tue, ${day}, 6:00 PM.`;
  expect(await told(create, host, ana, bo, cy)).toEqual([[], [spot('9 Mar')], [], []]);
  const nextWeek = async () => pass(7 * 24 * HOUR);
  expect(await told(nextWeek, host, ana, bo)).toEqual([[], [spot('16 Mar')], []]);
  const later = { ...schedule, start_time: 19 * HOUR, update_existing_meets: true };
  expect(await told(() => host.put(`/schedules/${schedule.id}`, later), ana, bo)).toEqual([
    ['Tuesdays has a new time: New time: Tue, 16 Mar, 7:00 PM and every week after.'],
    [],
  ]);
  const loud = async (more: object) => {
    await host.put(`/schedules/${schedule.id}`, { ...later, notifications: true, ...more });
    pass(7 * 24 * HOUR);
  };
  expect(await told(() => loud({}), bo)).toEqual([
    ['New in Smash: Tuesdays, Tue, 23 Mar, 7:00 PM. Save your spot.'],
  ]);
  expect(await told(() => loud({ num_players: 1, update_existing_meets: false }), bo)).toEqual([
    ["New in Smash: Tuesdays, Tue, 30 Mar, 7:00 PM. It's full right now, but a spot may open up."],
  ]);
});

describe('a competition', () => {
  const roundRobin = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };
  let cup: Whole;
  let path: string;
  let cy: Client;

  /** Ana and Bo have a confirmed team each, Cy's team waits, and the host runs it all. */
  beforeEach(async () => {
    cy = server.newPerson('Cy');
    cup = await newCompetition(host, roundRobin, { participant_min_size: 1, participant_max_size: 2 });
    path = `/competitions/${cup.id}`;
    for (const [who, name] of [
      [ana, 'Aces'],
      [bo, 'Bears'],
      [cy, 'Cats'],
    ] as const) {
      const { id } = (await who.post(`${path}/teams`, { name, members: [] })).body;
      if (who !== cy) await host.put(`${path}/teams/${id}`, { status: CompetitionTeamStatus.Confirmed });
    }
    cup = await load(host, cup.id);
  });

  const put = (part: string, body: object) => async () => {
    const { status, body: reply } = await host.put(`${path}${part}`, body);
    if (status >= 300) throw new Error(`${part}: ${status} ${JSON.stringify(reply)}`);
  };
  const start = () => put('/status', { status: CompetitionStatus.Started })();
  const entryOf = ({ id }: Client) => cup.participants.find(({ reference_id }) => reference_id === id)!;
  const teamOf = (name: string) => cup.teams.find((team) => team.name === name)!;
  const when = 'Fri, 12 Mar, 12:00 PM';

  test('tells everybody of another time, place and fee at once, and of its end those who played', async () => {
    const move = async () => {
      await put('', { start_datetime: cup.start_datetime + HOUR })();
      await put('', { fee_type: CompetitionFeeType.PerParticipant, fee_amount: 500_000 })();
    };
    const news = 'Spring cup has changed: New time: Fri, 12 Mar, 1:00 PM. New fee: 500.000 ₫ per team.';
    expect(await told(move, ana, cy, host)).toEqual([[news], [news], []]);
    const dan = server.newPerson('Dan');
    await dan.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
    for (const [change, fee] of [
      [{ fee_amount: 600_000 }, '600.000 ₫ per team'],
      [{ fee_type: CompetitionFeeType.Free }, 'free'],
    ] as const)
      expect(await told(put('', change), ana, dan)).toEqual([
        [`Spring cup has a new fee: Fri, 12 Mar, 1:00 PM. New fee: ${fee}.`],
        [],
      ]);
    const asking = (await load(host, cup.id)).participants.find(
      ({ reference_id }) => reference_id === dan.id,
    )!;
    await put(`/participants/${asking.id}`, { status: Approved })();
    // Nobody has answered her request.
    const eve = server.newPerson('Eve');
    const members = [{ player_id: eve.id }];
    expect((await eve.post(`${path}/teams/${teamOf('Aces').id}/members`, { members })).status).toBe(200);
    const leftOut = "No spot this time: Spring cup has started, and you're not in the draw.";
    // An hour before the announced start. An extra match, two hours before it, has been removed.
    await put(`/matches/${cup.matches[0]!.id}`, { start_datetime: cup.start_datetime })();
    const sides = { team1: teamOf('Aces').id, team2: teamOf('Bears').id };
    const { body } = await host.post('/competitions/matches', { competition_id: cup.id, ...sides });
    await put(`/matches/${body.id}`, { start_datetime: cup.start_datetime - HOUR })();
    await put(`/matches/${body.id}/removal`, { is_removed: true })();
    expect(await told(start, ana, cy, dan, eve)).toEqual([
      ['Spring cup has started: The draw is out. First day: Fri, 12 Mar, 12:00 PM. See when you play.'],
      [leftOut],
      ['Spring cup has started: The draw is out. First day: Fri, 12 Mar, 12:00 PM. See who plays when.'],
      [leftOut],
    ]);
    expect(await told(put('/status', { status: CompetitionStatus.Ended }), ana, cy)).toEqual([
      ['Spring cup is over: See the results and thank the people you played with.'],
      [],
    ]);
  });

  test('tells a spectator who is put into a team, and its captain', async () => {
    const dan = server.newPerson('Dan');
    await dan.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
    const team = { team_id: teamOf('Aces').id, team_member_status: Approved };
    expect(await told(put('/participants/resolve', { user_id: dan.id, ...team }), dan, ana)).toEqual([
      [`You're playing for Aces: Spring cup, ${when}`],
      ['Dan is playing for Aces: Spring cup'],
    ]);
  });

  const waits = "You're playing for Cats: Spring cup. The organizers still have to confirm the team.";

  test('tells whoever joins a team when to come once it is confirmed', async () => {
    const dan = server.newPerson('Dan');
    await dan.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator });
    const { id: team_id } = teamOf('Cats');
    const join = put('/participants/resolve', { user_id: dan.id, team_id, team_member_status: Approved });
    expect(await told(join, dan)).toEqual([[waits]]);
    const confirm = put(`/teams/${team_id}`, { status: CompetitionTeamStatus.Confirmed });
    expect(await told(confirm, dan)).toEqual([[`Cats is confirmed: Spring cup, ${when}`]]);
  });

  test('tells a captain who has accepted their invitation', async () => {
    const dan = server.newPerson('Dan');
    const members = `${path}/teams/${teamOf('Cats').id}/members`;
    await cy.post(members, { members: [{ player_id: dan.id, status: Invited }] });
    const { participants } = await load(host, cup.id);
    const { id } = participants.find(({ reference_id }) => reference_id === dan.id)!;
    const accept = () => dan.put(`${members}/${id}`, { status: Approved });
    expect(await told(accept, cy)).toEqual([['Dan is playing for Cats: Spring cup']]);
  });

  test('tells whoever gets a reserved spot when to come only if the team is confirmed', async () => {
    const staff = server.newPerson('Staff', { permissions: [UserPermissions.AddFromCommunity] });
    const { id } = (await staff.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator }))
      .body;
    await put(`/participants/${id}`, { status: Approved, is_admin: true })();
    const heard: string[][][] = [];
    for (const name of ['Cats', 'Aces']) {
      const reference_type = CompetitionParticipantReferenceType.Reserved;
      const spot = (await host.post(`${path}/participants`, { reference_type })).body;
      const members = [{ competition_participant_id: spot.id, status: Approved }];
      await host.post(`${path}/teams/${teamOf(name).id}/members`, { members });
      const dan = server.newPerson('Dan');
      const swap = () => staff.put(`${path}/participants/${spot.id}/swap`, { user_id: dan.id });
      heard.push(await told(swap, dan));
    }
    expect(heard).toEqual([[[waits]], [[`You're playing for Aces: Spring cup, ${when}`]]]);
  });

  test('tells players nothing of its first day once it is under way', async () => {
    pass(cup.start_datetime - clock.now());
    expect(await told(start, ana)).toEqual([['Spring cup has started: The draw is out. See when you play.']]);
    const dan = server.newPerson('Dan');
    const { id } = (await dan.post(`${path}/participants`, { role: CompetitionParticipantRole.Spectator }))
      .body;
    const team = { team_id: teamOf('Aces').id, team_member_status: Approved };
    expect(await told(put('/participants/resolve', { user_id: dan.id, ...team }), dan)).toEqual([
      ["You're playing for Aces: Spring cup. See who plays when."],
    ]);
    const mark = (is_eligible: boolean) => told(put(`/participants/${id}`, { is_eligible }), dan);
    expect([await mark(false), await mark(true)]).toEqual([
      [["You're marked as not eligible: Spring cup. Is that wrong? Message the organizers."]],
      [["You're eligible after all: Spring cup"]],
    ]);
    expect(await told(put(`/participants/${id}`, { is_referee: true }), dan)).toEqual([
      ["You're helping run Spring cup: You're on the staff now."],
    ]);
  });

  test('tells whoever signs up between two changes of the second', async () => {
    const [dan, eli] = [server.newPerson('Dan'), server.newPerson('Eli')];
    const move = async () => {
      await put('', { start_datetime: cup.start_datetime + HOUR })();
      await dan.post(`${path}/teams`, { name: 'Ducks', members: [] });
      await put('', { start_datetime: cup.start_datetime + 2 * HOUR })();
      await eli.post(`${path}/teams`, { name: 'Eagles', members: [] });
    };
    expect(await told(move, dan, eli)).toEqual([
      ['Spring cup has a new time: New time: Fri, 12 Mar, 2:00 PM.'],
      [],
    ]);
  });

  test('tells nobody of a new time after it was canceled', async () => {
    const cancel = async () => {
      await put('', { start_datetime: cup.start_datetime + HOUR })();
      await put('/status', { status: CompetitionStatus.Cancelled })();
    };
    expect(await told(cancel, ana)).toEqual([[expect.stringMatching(/^Spring cup was canceled/)]]);
  });

  const out = `Spring cup, ${when}. The organizers took you off the list.`;

  test('tells a singles player who is taken off the list, without speaking of a team', async () => {
    const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
    const { id } = await newCompetition(host, roundRobin, singles);
    const entry = (await ana.post(`/competitions/${id}/teams`, { name: 'Ana', members: [] })).body;
    const { participants } = await load(host, id);
    const own = participants.find(({ reference_id }) => reference_id === ana.id)!;
    const remove = () => host.del(`/competitions/${id}/teams/${entry.id}/members/${own.id}`);
    expect(await told(remove, ana)).toEqual([[`No spot this time: ${out}`]]);
  });

  test.each<[string, () => Promise<unknown>, string[]]>([
    [
      'takes a player off the list',
      () => put(`/participants/${entryOf(ana).id}`, { status: Declined })(),
      [`No spot this time: ${out}`],
    ],
    [
      'removes a player',
      () => host.del(`${path}/participants/${entryOf(ana).id}`),
      [`No spot this time: ${out}`],
    ],
    [
      'finds a player not eligible',
      () => put(`/participants/${entryOf(ana).id}`, { is_eligible: false })(),
      [`You're marked as not eligible: Spring cup, ${when}. Is that wrong? Message the organizers.`],
    ],
    [
      'takes back the confirmation of a team',
      () => put(`/teams/${teamOf('Aces').id}`, { status: CompetitionTeamStatus.Pending })(),
      [`Your spot isn't confirmed anymore: Spring cup, ${when}. You're waiting for the organizers again.`],
    ],
    [
      'withdraws a team',
      () => put(`/teams/${teamOf('Aces').id}`, { status: CompetitionTeamStatus.Withdrawn })(),
      ['Aces is out of Spring cup: The organizers took your team off the list.'],
    ],
    [
      'deletes a team',
      () => host.del(`${path}/teams/${teamOf('Aces').id}`),
      ['Aces is out of Spring cup: The organizers took your team off the list.'],
    ],
    [
      'takes a player out of a team',
      () => host.del(`${path}/teams/${teamOf('Aces').id}/members/${entryOf(ana).id}`),
      ["No spot this time: Spring cup: you're not on Aces."],
    ],
    [
      'makes a player referee, and takes that back',
      async () => {
        await put(`/participants/${entryOf(ana).id}`, { is_referee: true })();
        await put(`/participants/${entryOf(ana).id}`, { is_referee: false })();
      },
      [
        `You're helping run Spring cup: You're on the staff now. It starts ${when}.`,
        "You're no longer helping run Spring cup: Thanks for all you did.",
      ],
    ],
  ])('whose organiser %s tells them', async (_, act, expected) => {
    expect(await told(act, ana, bo)).toEqual([expected, []]);
  });

  test('tells the players and referees of a match its time and court, and those of many only once', async () => {
    await start();
    const { matches } = await load(host, cup.id);
    const [match] = matches as [CompetitionMatchRecord];
    const at = cup.start_datetime + HOUR;
    const plan = async () => {
      for (const start_datetime of [at - HOUR, at]) await put(`/matches/${match.id}`, { start_datetime })();
      await put(`/matches/${match.id}`, { sublocation_idx: 1 })();
    };
    const names = [match.team1_id, match.team2_id].map(
      (id) => cup.teams.find((team) => team.id === id)!.name,
    );
    const news = `${names.join(' vs ')}: Fri, 12 Mar, 1:00 PM, Court 2. Spring cup`;
    expect(await told(plan, ana, bo, cy, host)).toEqual([[news], [news], [], []]);
    const row = { competition_participant_id: entryOf(cy).id, is_referee: true };
    const choose = put(`/matches/${match.id}/participants/${randomUUID()}`, row);
    expect(await told(choose, ana, cy)).toEqual([[], [`You referee ${news}`]]);

    const another = { competition_id: cup.id, team1: teamOf('Aces').id, team2: teamOf('Bears').id };
    const { id } = (await host.post('/competitions/matches', another)).body;
    await put(`/matches/${id}/participants/${randomUUID()}`, row)();
    const replan = async () => {
      for (const each of [match.id, id]) await put(`/matches/${each}`, { start_datetime: at + HOUR })();
    };
    expect(await told(replan, ana, cy)).toEqual([
      ['Your matches have new times: Spring cup. See when and where.'],
      [
        'Aces vs Bears has a new time: New time: Fri, 12 Mar, 2:00 PM, Court 2. Spring cup',
        'You referee Aces vs Bears: Fri, 12 Mar, 2:00 PM. Spring cup',
      ],
    ]);

    const both = async () => {
      await put(`/matches/${match.id}`, { start_datetime: at + 2 * HOUR })();
      await put(`/matches/${id}/participants/${randomUUID()}`, {
        competition_participant_id: entryOf(ana).id,
        is_referee: true,
      })();
    };
    expect(await told(both, ana)).toEqual([
      [
        'Aces vs Bears has a new time: New time: Fri, 12 Mar, 3:00 PM, Court 2. Spring cup',
        'You referee Aces vs Bears: Fri, 12 Mar, 2:00 PM. Spring cup',
      ],
    ]);
  });

  test('tells players at once of the court of a match that is about to begin', async () => {
    await start();
    const [match] = cup.matches as [CompetitionMatchRecord];
    const at = clock.now() + 40 * MINUTE;
    await told(put(`/matches/${match.id}`, { start_datetime: at }));
    const choose = async (sublocation_idx: number) => {
      await put(`/matches/${match.id}`, { sublocation_idx })();
      jobs.runDue();
      return notices.count({ user_id: ana.id });
    };
    for (const { id } of notices.where({})) notices.remove(id);
    clock.set((at - 35 * MINUTE) * 1000);
    expect(await choose(1)).toBe(0);
    clock.set((at - 5 * MINUTE) * 1000);
    expect(await choose(2)).toBe(1);
  });

  test('whose players leave tells those who have to act', async () => {
    const dan = server.newPerson('Dan');
    const members = `${path}/teams/${teamOf('Aces').id}/members`;
    const join = async () => {
      await ana.post(members, { members: [{ player_id: dan.id, status: Invited }] });
      const { participants } = await load(host, cup.id);
      const { id } = participants.find(({ reference_id }) => reference_id === dan.id)!;
      return `${members}/${id}`;
    };
    const decline = async () => void (await dan.put(await join(), { status: Declined }));
    expect(await told(decline, ana, bo, host)).toEqual([["Dan can't play for Aces: Spring cup"], [], []]);
    await dan.put(await join(), { status: Approved });
    const leave = async () => void (await dan.del(await join()));
    const left = ["Dan can't play for Aces: Spring cup"];
    expect(await told(leave, ana, bo, host)).toEqual([left, [], []]);
    await dan.put(await join(), { status: Approved });
    await put('/lock_registration', { lock_registration: true })();
    expect(await told(leave, ana, bo, host)).toEqual([left, [], left]);
    expect(await told(decline, ana, bo, host)).toEqual([left, [], []]);
    const invite = { members: [{ player_id: dan.id, status: Invited }] };
    const declineOrganizer = async () => {
      await host.post(members, invite);
      await decline();
    };
    expect(await told(declineOrganizer, ana, bo, host)).toEqual([left, [], left]);
    await put('/lock_registration', { lock_registration: false })();
    await dan.put(await join(), { status: Approved });
    await start();
    const withdraw = () =>
      ana.put(`${path}/teams/${teamOf('Aces').id}`, { status: CompetitionTeamStatus.Withdrawn });
    const out = 'Aces withdrew: Spring cup';
    expect(await told(withdraw, ana, bo, dan, host)).toEqual([[], [], [out], [out]]);
    expect(await told(leave, ana, bo, host)).toEqual([left, [], left]);
  });

  test('for single players tells its organiser once of each', async () => {
    const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
    const { id } = await newCompetition(host, roundRobin, singles);
    const enter = async () => {
      const own = (
        await ana.post(`/competitions/${id}/participants`, { role: CompetitionParticipantRole.Player })
      ).body;
      await ana.post(`/competitions/${id}/teams`, {
        name: 'Ana',
        members: [{ competitionParticipantId: own.id, status: Approved }],
      });
    };
    expect(await told(enter, host)).toEqual([['Ana wants to play: Spring cup. Confirm them?']]);

    const { participants, teams } = await load(host, id);
    await host.put(`/competitions/${id}/teams/${teams[0]!.id}`, { status: CompetitionTeamStatus.Confirmed });
    const own = participants.find(({ reference_id }) => reference_id === ana.id)!;
    const leave = () => ana.del(`/competitions/${id}/participants/${own.id}`);
    expect(await told(leave, host)).toEqual([['Ana withdrew: Spring cup']]);

    const dan = server.newPerson('Dan');
    const entry = await dan.post(`/competitions/${id}/teams`, { name: 'Dan', members: [] });
    await host.put(`/competitions/${id}/teams/${entry.body.id}`, { status: CompetitionTeamStatus.Confirmed });
    const closeAccount = () => dan.del(`/users/${dan.id}`);
    expect(await told(closeAccount, host)).toEqual([['Dan withdrew: Spring cup']]);
  });

  test('tells its organiser when nobody is left in a team', async () => {
    const { participants } = await load(host, cup.id);
    const own = participants.find(({ reference_id }) => reference_id === ana.id)!;
    const leave = () => ana.del(`${path}/participants/${own.id}`);
    expect(await told(leave, host)).toEqual([['Aces withdrew: Spring cup']]);
  });

  test('moves a match whose referees have left the competition', async () => {
    const match = cup.matches.find(({ team1_id, team2_id }) => team1_id != null && team2_id != null)!;
    const row = { competition_team_id: teamOf('Cats').id, is_referee: true };
    await put(`/matches/${match.id}/participants/${randomUUID()}`, row)();
    await cy.del(`${path}/teams/${teamOf('Cats').id}`);
    await start();
    const move = put(`/matches/${match.id}`, { start_datetime: cup.start_datetime + HOUR });
    expect(await told(move, ana, cy)).toEqual([[expect.stringContaining('1:00 PM')], []]);
  });

  test('tells everybody once that it is drawn again', async () => {
    await start();
    const enter = put(`/teams/${teamOf('Cats').id}`, { status: CompetitionTeamStatus.Confirmed });
    const draw = 'Spring cup has a new draw: See who plays when.';
    expect(await told(enter, ana, cy)).toEqual([
      [draw],
      [`Cats is confirmed: Spring cup, ${when}. See who plays when.`, draw],
    ]);
  });

  test('no longer names the first day once it is under way', async () => {
    await start();
    pass(cup.start_datetime + HOUR - clock.now());
    const newcomer = server.newPerson('Newcomer');
    const invite = () => host.post(`${path}/participants`, { reference_id: newcomer.id });
    expect(await told(invite, newcomer)).toEqual([['Host invited you to compete: Spring cup. Are you in?']]);
    const move = put('', { location: { name: 'Pier courts' } });
    expect(await told(move, ana)).toEqual([['Spring cup has moved: New location: Pier courts.']]);
  });

  test('invites people to a draft once it is published', async () => {
    const draft = await host.post('/competitions', { ...cup, name: 'Autumn cup', status: undefined });
    path = `/competitions/${draft.body.id}`;
    await put('/matches/format', roundRobin)();
    const invite = async () => {
      await host.post(`${path}/participants`, { reference_id: ana.id });
      await put('', { fee_type: CompetitionFeeType.Free })();
    };
    expect(await told(invite, ana)).toEqual([[]]);
    expect(await told(put('/status', { status: CompetitionStatus.Open }), ana, bo)).toEqual([
      [`Host invited you to compete: Autumn cup, ${when}. Are you in?`],
      [],
    ]);
  });
});

test("a club's admin tells members and applicants what has been decided about them", async () => {
  const club = await newClub(host, [ana], { enable_auto_approval: false });
  const set = (who: Client, change: object) => () => host.put(`/groups/${club.id}/users/${who.id}`, change);
  const drop = (who: Client) => () => host.del(`/groups/${club.id}/users/${who.id}`);
  const { Admin, Invited, Member, Request } = GroupUserStatus;
  const muted = "You're muted in Smash: You can read everything, but can't write for now.";
  await host.put(`/groups/${club.id}/users/${ana.id}`, { status: Member });
  const changes: [() => Promise<unknown>, string][] = [
    [set(ana, { status: Admin }), "You're an admin of Smash: You can now look after its members and meets."],
    [set(ana, { status: Member }), "You're no longer an admin of Smash: You're still a member."],
    [set(ana, { is_mute: true }), muted],
    [set(ana, { is_mute: false }), 'You can write in Smash again: An admin has unmuted you.'],
    [set(ana, { is_mute: true }), muted],
    [drop(ana), "You're no longer in Smash: An admin took you off the list of members."],
    [
      set(ana, { status: Invited, is_mute: false }),
      'Host invited you to Smash: Take a look around and join if you like it.',
    ],
  ];
  for (const [act, expected] of changes) expect(await told(act, ana, host)).toEqual([[expected], []]);
  await bo.put(`/groups/${club.id}/users/${bo.id}`, { status: Request });
  expect(await told(drop(bo), bo)).toEqual([["No spot this time: Smash didn't accept your request."]]);
});
