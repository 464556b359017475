/** Who is told what when something happens. Whoever others count on must be missed, and nobody told twice. */
import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionStatus,
  CompetitionTeamStatus,
  MeetFeeType,
  MeetParticipantStatus,
  MeetParticipantType,
  ScheduleStatus,
  UserRelationsType,
  type MeetRecord,
} from '../contract/index.ts';
import { load, newCompetition } from './competitions/testing.ts';
import { clock } from './core/clock.ts';
import { answer, newMeet } from './meets/testing.ts';
import { ok, people } from './permissionTable.ts';
import { newClub, startServer, type Client } from './testing.ts';
import { FRIDAY, pass, told, toldTable, type Row } from './toldTable.ts';

type TestServer = Parameters<typeof people>[0];

const HOUR = 3600;
const DAY = 24 * HOUR;
const { Approved, Declined, Invited, Maybe, Spectator, Waitlist } = MeetParticipantStatus;
const FEE = { fee_type: MeetFeeType.PerPax, fee_amount: 50_000 };

const entry = ({ id }: Client, more: object = {}) => ({ reference_id: id, status: Spectator, ...more });

/** A lesson that one player has joined. Nobody in charge of it plays. */
async function lesson(server: TestServer) {
  const [host, cohost, coach, referee, collector, player, invited] = people(
    server,
    'Host',
    'Cohost',
    'Coach',
    'Referee',
    'Collector',
    'Player',
    'Invited',
  );
  const club = await newClub(host, [cohost, coach, referee, collector, player]);
  const meet = await newMeet(host, {
    ...FEE,
    name: 'Lesson',
    groups: [{ groupId: club.id }],
    participants: [
      entry(host, { is_host: true }),
      entry(cohost, { is_host: true }),
      entry(coach, { is_coach: true }),
      entry(referee, { is_referee: true }),
      entry(collector, { is_payment_collector: true }),
      entry(player, { status: Approved }),
      entry(invited, { status: Invited }),
    ],
  });
  return { people: { host, cohost, coach, referee, collector, player, invited }, club, meet, server };
}
type Lesson = Awaited<ReturnType<typeof lesson>>;
type Part = keyof Lesson['people'];

const block = (who: Client, target: Client) =>
  ok(who.post(`/users/${who.id}/relations`, { type: UserRelationsType.Block, target_user_id: target.id }));
const entryPath = ({ id, participants }: MeetRecord, person: Client) =>
  `/meets/${id}/participants/${participants.find(({ reference_id }) => reference_id === person.id)!.id}`;
const answers =
  (part: Part, status: MeetParticipantStatus) =>
  ({ people: all, meet }: Lesson) =>
    answer(all[part], meet.id, status);
/** The host, or the person themselves, changes an entry. */
const changes =
  (part: Part, change: object, by: Part = 'host') =>
  ({ people: all, meet }: Lesson) =>
    ok(all[by].put(entryPath(meet, all[part]), change));
const leavesClub =
  (part: Part) =>
  ({ people: all, club }: Lesson) =>
    ok(all[part].del(`/groups/${club.id}/users/${all[part].id}`));
const lets =
  (auto_approval: boolean) =>
  ({ people: { host }, meet }: Lesson) =>
    ok(host.put(`/meets/${meet.id}`, { auto_approval }));
const anotherJoins = ({ server, meet }: Pick<Lesson, 'server' | 'meet'>) =>
  answer(server.newPerson('Another'), meet.id, Approved);
const fills = async (scene: Lesson) => {
  await anotherJoins(scene);
  await anotherJoins(scene);
};
const moves = ({ people: { host }, meet }: Lesson) =>
  ok(host.put(`/meets/${meet.id}`, { start_datetime: meet.start_datetime + HOUR }));

const toHosts = (title: string) => ({ host: title, cohost: title });
const toAll = (title: string) => ({
  ...toHosts(title),
  coach: title,
  referee: title,
  collector: title,
  player: title,
  invited: title,
});

/** The host plays one of the two, or has only organized it. */
async function singles(server: TestServer, hostPlays: boolean) {
  const [host, player, opponent] = people(server, 'Host', 'Player', 'Opponent');
  const meet = await newMeet(host, {
    num_players: 2,
    participants: [entry(host, { is_host: true, status: hostPlays ? Approved : Spectator })],
  });
  for (const guest of hostPlays ? [opponent] : [opponent, player]) await answer(guest, meet.id, Approved);
  return { people: { host, player, opponent }, meet: await ok(host.get(`/meets/${meet.id}`)), server };
}
type Singles = Awaited<ReturnType<typeof singles>>;
const opponentCancels = ({ people: { opponent }, meet }: Singles) => answer(opponent, meet.id, Declined);

toldTable('singles tell a host who plays that nobody else comes', (server) => singles(server, true), [
  ["the opponent can't come", opponentCancels, { host: "Opponent can't make it" }],
  [
    "the opponent, who has blocked the host, can't come",
    opponentCancels,
    { host: "Opponent can't make it" },
    ({ people: { opponent, host } }) => block(opponent, host),
  ],
  [
    "the opponent can't come, and the waitlist fills the spot",
    opponentCancels,
    { host: "Another is playing + Opponent can't make it" },
    ({ server, meet }) => answer(server.newPerson('Another'), meet.id, Waitlist),
  ],
  [
    'somebody joins the waitlist, but a spot has become free',
    ({ server, meet }) => answer(server.newPerson('Another'), meet.id, Waitlist),
    { host: 'Another is playing' },
    opponentCancels,
  ],
]);

test('in singles, who plays instead is listed above who cannot come', async () => {
  clock.set(FRIDAY);
  const server = await startServer();
  const scene = await singles(server, true);
  await answer(server.newPerson('Another'), scene.meet.id, Waitlist);
  await opponentCancels(scene);
  const [first, second] = await ok(scene.people.host.get('/notifications'));
  await server.close();
  clock.reset();
  expect([first.title, second.title]).toEqual(['Another is playing', "Opponent can't make it"]);
});

toldTable(
  'singles also tell the other player if the host only organizes',
  (server) => singles(server, false),
  [
    [
      "the opponent can't come",
      opponentCancels,
      { host: "Opponent can't make it", player: "Opponent can't make it" },
    ],
    [
      'somebody else comes instead',
      anotherJoins,
      { host: 'Another is playing', player: 'Another is playing' },
      opponentCancels,
    ],
    [
      "the host enters that the opponent can't come",
      ({ people: { host, opponent }, meet }) => ok(host.put(entryPath(meet, opponent), { status: Declined })),
      { opponent: 'No spot this time', player: "Opponent can't make it" },
    ],
    [
      'somebody else comes after a host has removed the opponent',
      anotherJoins,
      { host: 'Another is playing', player: 'Another is playing' },
      ({ people: { host, opponent }, meet }) =>
        ok(host.put(entryPath(meet, opponent), { status: Spectator })),
    ],
  ],
);

toldTable('a meet tells everybody once of what concerns them', lesson, [
  ['a player joins', anotherJoins, toHosts('Another is playing')],
  ['a player cancels', answers('player', Declined), toHosts("Player can't make it"), anotherJoins],
  [
    'the only player cancels',
    answers('player', Declined),
    { ...toHosts("Player can't make it"), coach: "Player can't make it", referee: "Player can't make it" },
  ],
  [
    'the only player can come after all',
    answers('player', Approved),
    { ...toHosts('Player is playing'), coach: 'Player is playing', referee: 'Player is playing' },
    answers('player', Declined),
  ],
  [
    'a host lets the only player in, who has asked again',
    changes('player', { status: Approved }),
    { coach: 'Player is playing', referee: 'Player is playing', player: "You're in!" },
    async (scene) => {
      await lets(false)(scene);
      await answers('player', Declined)(scene);
      await answers('player', Approved)(scene);
    },
  ],
  [
    'a co-host who has coached plays instead, and nobody else does',
    changes('cohost', { is_coach: false }, 'cohost'),
    { coach: 'Cohost is playing', referee: 'Cohost is playing' },
    async (scene) => {
      await changes('cohost', { is_coach: true, status: Approved })(scene);
      await answers('player', Declined)(scene);
    },
  ],
  [
    "a host enters that the only player can't come",
    changes('player', { status: Declined }),
    { player: 'No spot this time', coach: "Player can't make it", referee: "Player can't make it" },
  ],
  [
    'a host puts the only player on the waitlist',
    changes('player', { status: Waitlist }),
    { player: "You're on the waitlist", coach: "Player can't make it", referee: "Player can't make it" },
  ],
  [
    'somebody else joins after a host has removed the only player',
    anotherJoins,
    { ...toHosts('Another is playing'), coach: 'Another is playing', referee: 'Another is playing' },
    changes('player', { status: Spectator }),
  ],
  [
    'a host reserves a spot for somebody without the app, and nobody else plays',
    ({ people: { host }, meet }) =>
      ok(
        host.post(`/meets/${meet.id}/participants`, {
          ref_type: MeetParticipantType.Reserved,
          status: Approved,
          external_reference: { name: 'Tom' },
        }),
      ),
    { coach: "Tom (Host's +1) is playing", referee: "Tom (Host's +1) is playing" },
    answers('player', Declined),
  ],
  [
    'a host enters the only player once it is over',
    changes('player', { status: Approved }),
    {},
    async (scene) => {
      await answers('player', Declined)(scene);
      pass(2 * DAY);
    },
  ],
  [
    'a host lets the only player in again, and the other host is the coach',
    changes('player', { status: Approved }),
    {
      cohost: 'Player is playing',
      coach: 'Player is playing',
      referee: 'Player is playing',
      player: "You're in!",
    },
    async (scene) => {
      await changes('cohost', { is_coach: true })(scene);
      await answers('player', Declined)(scene);
    },
  ],
  ['an invited player declines', answers('invited', Declined), {}],
  [
    'an invited player is to be the coach',
    ({ people: { host, invited }, meet }) =>
      ok(
        host.put(`/meets/${meet.id}`, {
          participants: [entry(invited, { status: Invited, is_coach: true })],
        }),
      ),
    { invited: 'Host invited you to coach' },
  ],
  [
    'an invited coach accepts',
    answers('invited', Spectator),
    toHosts('Invited is coming'),
    changes('invited', { is_coach: true }),
  ],
  [
    "a player's answer arrives when the last spot is gone",
    answers('invited', Approved),
    { invited: "You're on the waitlist" },
    fills,
  ],
  ['a player joins the waitlist', answers('invited', Waitlist), {}, fills],
  ["a coach can't come", answers('coach', Declined), toHosts("Coach can't make it")],
  ["a referee can't come", answers('referee', Declined), toHosts("Referee can't make it")],
  ["a co-host can't come", answers('cohost', Declined), { host: "Cohost can't make it" }],
  ['a co-host steps back', changes('cohost', { is_host: false }, 'cohost'), { host: "Cohost can't make it" }],
  ['a co-host only stops playing', answers('cohost', Spectator), {}, answers('cohost', Approved)],
  [
    'it lets people in, and two had asked',
    lets(true),
    { player: "You're in!", coach: 'Player is playing', referee: 'Player is playing' },
    async (scene) => {
      await lets(false)(scene);
      await answers('player', Declined)(scene);
      await answers('player', Approved)(scene);
      await anotherJoins(scene);
    },
  ],
  [
    "the collector can't come",
    answers('collector', Declined),
    { host: 'You collect the fees for Lesson', cohost: "Collector can't make it" },
  ],
  [
    "the host can't come, who collected the fees without that role",
    answers('host', Declined),
    { cohost: 'You collect the fees for Lesson' },
    changes('collector', { is_payment_collector: false }),
  ],
  [
    'a host takes off a coach who also hosts',
    changes('coach', { status: Spectator, is_host: false, is_coach: false }),
    { coach: 'No spot this time' },
    changes('coach', { is_host: true }),
  ],
  ...(['coach', 'collector'] as const).map((part): Row<Lesson> => [
    `a host removes the ${part}`,
    ({ people: all, meet }) => ok(all.host.del(entryPath(meet, all[part]))),
    { [part]: 'No spot this time' },
  ]),
  [
    'a host removes a collector who might come',
    ({ people: all, meet }) => ok(all.host.del(entryPath(meet, all.collector))),
    { collector: 'No spot this time' },
    answers('collector', Maybe),
  ],
  ['a coach leaves the club', leavesClub('coach'), toHosts("Coach can't make it")],
  [
    'the collector leaves the club',
    leavesClub('collector'),
    { host: 'You collect the fees for Lesson', cohost: "Collector can't make it" },
  ],
  [
    'the last host leaves the club, and nobody else plays',
    leavesClub('cohost'),
    { host: "You're hosting Lesson", coach: "Cohost can't make it", referee: "Cohost can't make it" },
    async (scene) => {
      await answers('cohost', Approved)(scene);
      await answers('player', Declined)(scene);
      await changes('host', { is_host: false })(scene);
    },
  ],
  [
    'somebody becomes host and collector',
    changes('player', { is_host: true, is_payment_collector: true }),
    { player: "You're hosting Lesson" },
  ],
  ['it gets another time', moves, { ...toAll('Lesson has a new time'), host: undefined }],
  [
    'it gets another time after a host has taken a player off, and another has chosen to watch',
    moves,
    { ...toAll('Lesson has a new time'), host: undefined, player: undefined },
    async (scene) => {
      await changes('player', { status: Spectator })(scene);
      await answers('invited', Spectator)(scene);
    },
  ],
  [
    "it is canceled, and a coach who couldn't come has been asked again",
    ({ people: { host }, meet }) => ok(host.put(`/meets/${meet.id}/cancellation`)),
    { ...toAll('Lesson was canceled'), host: undefined },
    async (scene) => {
      await answers('coach', Declined)(scene);
      await changes('coach', { is_coach: true })(scene);
    },
  ],
]);

/** A weekly class, with the meet of next Tuesday. An admin of the club looks after it. */
async function weeklyClass(server: TestServer) {
  const [admin, host, cohost, coach, collector, player] = people(
    server,
    'Admin',
    'Host',
    'Cohost',
    'Coach',
    'Collector',
    'Player',
  );
  const club = await newClub(admin, [host, cohost, coach, collector, player]);
  const { id } = await ok(
    admin.post('/schedules', {
      ...FEE,
      id: randomUUID(),
      context: 'group',
      context_id: club.id,
      name: 'Tuesdays',
      frequency_unit: 2,
      start_time: 18 * HOUR,
      publish_lead_time: 5 * DAY,
      duration: 2 * HOUR,
      num_players: 8,
      auto_approval: true,
      notifications: false,
      participants: [
        entry(host, { is_host: true }),
        entry(cohost, { is_host: true }),
        entry(coach, { is_coach: true }),
        entry(collector, { is_payment_collector: true }),
        entry(player, { status: Approved }),
      ],
    }),
  );
  return { people: { admin, host, cohost, coach, collector, player }, club, path: `/schedules/${id}` };
}
type WeeklyClass = Awaited<ReturnType<typeof weeklyClass>>;

const nextWeek = async () => pass(7 * DAY);
const setStatus =
  (status: ScheduleStatus) =>
  ({ people: { admin }, path }: WeeklyClass) =>
    ok(admin.put(`${path}/status`, { status }));
const pause = setStatus(ScheduleStatus.Suspended);
const resume = setStatus(ScheduleStatus.Active);
const deletes = ({ people: { admin }, path }: WeeklyClass) => ok(admin.del(path));
/** For new meets only. */
const save =
  (change: object) =>
  ({ people: { admin }, path }: WeeklyClass) =>
    ok(admin.put(path, { update_existing_meets: false, ...change }));
const leaves =
  (part: keyof WeeklyClass['people']) =>
  ({ people: all, path }: WeeklyClass) =>
    ok(all[part].del(`${path}/participants/1/${all[part].id}`));

const takesPlayerOff = (scene: WeeklyClass, more = {}) =>
  save({ participants: [], removed_participants: [scene.people.player.id], ...more })(scene);

/** In the open meet too. */
const becomes =
  (part: 'cohost' | 'player', role: object) =>
  (scene: WeeklyClass): Promise<unknown> => {
    const participants = [entry(scene.people[part], role)];
    return save({ participants, removed_participants: [], update_existing_meets: true })(scene);
  };
const playsAgain = becomes('player', { status: Approved });

async function answersNext(
  who: 'cohost' | 'player',
  { people, path }: WeeklyClass,
  status: MeetParticipantStatus,
): Promise<void> {
  const [{ id }] = await ok(people.admin.get(`${path}/meets`));
  await answer(people[who], id, status);
}

/** The player is taken off the open meet too, and somebody asks for a spot there. */
async function asksInstead(who: 'cohost' | 'player', scene: WeeklyClass, more: object): Promise<void> {
  await takesPlayerOff(scene, { ...more, update_existing_meets: true });
  await answersNext(who, scene, Approved);
}

/** A host cancels and deletes the only coming meet, which an admin then wants to have again. */
async function deletesMeet({ people: { host, admin }, path }: WeeklyClass) {
  const [{ id }] = await ok(admin.get(`${path}/meets`));
  await ok(host.put(`/meets/${id}/cancellation`));
  await ok(host.del(`/meets/${id}`));
}
const createsNow = ({ people: { admin }, path }: WeeklyClass) =>
  ok(admin.post(`${path}/meets`, { start_datetime: clock.now() + 4 * DAY }));

/** To the only coming meet. */
async function coachAndPlayerDecline({ people: { admin, coach, player }, path }: WeeklyClass) {
  const [{ id }] = await ok(admin.get(`${path}/meets`));
  for (const person of [coach, player]) await answer(person, id, Declined);
}
const movesForGood = save({ start_time: 19 * HOUR, location: { name: 'Park' }, update_existing_meets: true });
async function movesWithoutThem(scene: WeeklyClass) {
  await coachAndPlayerDecline(scene);
  await movesForGood(scene);
}

const inCharge = (title: string) => ({ ...toHosts(title), coach: title, collector: title });
const inClass = (title: string) => ({ ...inCharge(title), player: title });
const BACK = {
  ...toHosts("You're hosting Tuesdays"),
  coach: "You're coaching Tuesdays",
  collector: 'You collect the fees for Tuesdays',
  player: "You're in!",
};

toldTable('a weekly schedule tells everybody once of what concerns them', weeklyClass, [
  ['the next meet opens', nextWeek, { player: "You're in!" }],
  [
    'new meets begin at another hour',
    nextWeek,
    inClass('Tuesdays has a new time'),
    save({ start_time: 19 * HOUR }),
  ],
  [
    'new meets are in another hall',
    nextWeek,
    inClass('Tuesdays has moved'),
    save({ location: { name: 'Park' } }),
  ],
  [
    'the next meet opens on another day, which had passed in the week of the change',
    async () => pass(3 * DAY),
    inClass('Tuesdays has a new time'),
    async (scene) => {
      pass(3 * DAY);
      await save({ frequency_unit: 1, start_time: 9 * HOUR, update_existing_meets: true })(scene);
    },
  ],
  [
    "it moves for good, also for those who can't come to the next meet",
    movesForGood,
    inClass('Tuesdays has changed'),
    coachAndPlayerDecline,
  ],
  ['the next meet opens after that', nextWeek, { player: "You're in!" }, movesWithoutThem],
  [
    'it moves for good, and a host has taken the player off the next meet',
    movesForGood,
    inCharge('Tuesdays has changed'),
    async ({ people: { admin, host, player }, path }) => {
      const [{ id }] = await ok(admin.get(`${path}/meets`));
      await ok(host.put(entryPath(await ok(host.get(`/meets/${id}`)), player), { status: Spectator }));
    },
  ],
  [
    'the next meet opens with a new host, who only plays in this one',
    nextWeek,
    { admin: "You're hosting Tuesdays", player: "You're in!" },
    async (scene) => {
      const { admin, coach, host } = scene.people;
      const [{ id }] = await ok(admin.get(`${scene.path}/meets`));
      const standIn = entryPath(await ok(host.get(`/meets/${id}`)), coach);
      await ok(host.put(standIn, { is_host: true }));
      const participants = [entry(admin, { is_host: true, status: Approved })];
      await save({ participants, removed_participants: [], update_existing_meets: true })(scene);
    },
  ],
  [
    'the next meet opens with a new collector, who only plays in this one',
    nextWeek,
    { admin: "You collect the fees for Tuesdays + You're in!", player: "You're in!" },
    async (scene) => {
      const { admin, cohost, host } = scene.people;
      const [{ id }] = await ok(admin.get(`${scene.path}/meets`));
      const standIn = entryPath(await ok(host.get(`/meets/${id}`)), cohost);
      await ok(host.put(standIn, { is_payment_collector: true }));
      const participants = [entry(admin, { is_payment_collector: true, status: Approved })];
      await save({ participants, removed_participants: [], update_existing_meets: true })(scene);
    },
  ],
  [
    'it moves without a player who is taken off',
    (scene) => takesPlayerOff(scene, { start_time: 19 * HOUR, update_existing_meets: true }),
    {
      ...inCharge('Tuesdays has a new time'),
      coach: "Player can't make it + Tuesdays has a new time",
      player: 'No spot this time',
    },
  ],
  ['it is paused after that', pause, inClass('Tuesdays: no later meets planned'), movesWithoutThem],
  [
    'that coach is replaced',
    async (scene) => {
      const { admin, coach } = scene.people;
      const participants = [entry(admin, { is_coach: true })];
      await save({ participants, removed_participants: [coach.id], update_existing_meets: true })(scene);
      await nextWeek();
    },
    { coach: "You're no longer coaching Tuesdays", player: "You're in!" },
    movesWithoutThem,
  ],
  [
    'a coach who has left the club after a change of later weeks is replaced',
    becomes('cohost', { is_host: true, is_coach: true }),
    { cohost: "You're coaching Tuesdays" },
    async (scene) => {
      const { coach } = scene.people;
      await save({ participants: [], removed_participants: [coach.id] })(scene);
      await ok(coach.del(`/groups/${scene.club.id}/users/${coach.id}`));
    },
  ],
  [
    'the fees go to somebody else, after a change of the collector of later weeks',
    becomes('cohost', { is_host: true, is_payment_collector: true }),
    { cohost: 'You collect the fees for Tuesdays' },
    (scene) => {
      const participants = [entry(scene.people.player, { status: Approved, is_payment_collector: true })];
      return save({ participants, removed_participants: [] })(scene);
    },
  ],
  [
    'whoever has asked for a spot in the next meet gets one in each',
    playsAgain,
    { coach: 'Player is playing', player: "You're in!" },
    (scene) => asksInstead('player', scene, { auto_approval: false }),
  ],
  [
    'a player is taken off who waits for a spot in the next meet',
    (scene) => takesPlayerOff(scene, { update_existing_meets: true }),
    { player: 'No spot this time' },
    async (scene) => {
      await asksInstead('cohost', scene, { num_players: 1 });
      await playsAgain(scene);
    },
  ],
  [
    'a player who waits for a spot in the next meet becomes a host, and somebody cancels',
    async (scene) => {
      await becomes('player', { is_host: true })(scene);
      await answersNext('cohost', scene, Declined);
    },
    {
      host: "Cohost can't make it",
      coach: "Cohost can't make it + Player is playing",
      player: "Cohost can't make it + You're hosting Tuesdays + You're in!",
    },
    async (scene) => {
      await asksInstead('cohost', scene, { num_players: 1 });
      await answersNext('player', scene, Approved);
    },
  ],
  [
    'it is paused by mistake',
    async (scene) => {
      await pause(scene);
      await resume(scene);
    },
    {},
  ],
  ['it is paused', pause, inClass('Tuesdays: no later meets planned')],
  [
    'it is paused after a player has left it',
    pause,
    inCharge('Tuesdays: no later meets planned'),
    leaves('player'),
  ],
  ['it is deleted', deletes, inClass('Tuesdays: no later meets planned')],
  ['it is deleted after a pause', deletes, {}, pause],
  ['nothing happens while it is paused', nextWeek, {}, pause],
  [
    'it goes on elsewhere after a pause',
    nextWeek,
    { ...BACK, player: 'Tuesdays has moved' },
    async (scene) => {
      await pause(scene);
      pass(HOUR);
      await save({ location: { name: 'Park' } })(scene);
      await resume(scene);
    },
  ],
  [
    'it goes on after a pause',
    nextWeek,
    BACK,
    async (scene) => {
      await pause(scene);
      pass(HOUR);
      await save({ notes: 'Bring water.', update_existing_meets: true })(scene);
      await resume(scene);
    },
  ],
  ['a meet that was canceled and deleted is created again', createsNow, BACK, deletesMeet],
  [
    'the next one opens after that',
    nextWeek,
    { player: "You're in!" },
    async (scene) => {
      await deletesMeet(scene);
      await createsNow(scene);
    },
  ],
  [
    'it is created again without the coach and a player, who were taken off meanwhile',
    createsNow,
    { ...BACK, coach: "You're no longer coaching Tuesdays", player: 'No spot from now on' },
    async (scene) => {
      const { coach, player } = scene.people;
      await deletesMeet(scene);
      await save({ participants: [], removed_participants: [coach.id, player.id] })(scene);
    },
  ],
  [
    'the next meet opens after a player was taken off',
    nextWeek,
    { player: 'No spot from now on' },
    takesPlayerOff,
  ],
  [
    'it opens after a player was taken off the open meets too',
    nextWeek,
    { player: 'No spot from now on' },
    (scene) => takesPlayerOff(scene, { update_existing_meets: true }),
  ],
  [
    'the next meet opens after a player has blocked the host',
    nextWeek,
    {},
    ({ people: { player, host } }) => block(player, host),
  ],
  [
    'it goes on after a pause, in which a player was taken off',
    nextWeek,
    { ...BACK, player: 'No spot from now on' },
    async (scene) => {
      await pause(scene);
      pass(HOUR);
      await takesPlayerOff(scene);
      await resume(scene);
    },
  ],
  ['a coach leaves it', leaves('coach'), toHosts("Coach can't make it")],
  [
    'the collector leaves it',
    leaves('collector'),
    { host: 'You collect the fees for Tuesdays', cohost: "Collector can't make it" },
  ],
  [
    'the host leaves it, who collected the fees without that role',
    leaves('host'),
    { cohost: 'You collect the fees for Tuesdays' },
    (scene) => {
      const { host, cohost } = scene.people;
      return save({ participants: [host, cohost].map((each) => entry(each, { is_host: true })) })(scene);
    },
  ],
  ['a player leaves it', leaves('player'), {}],
  [
    'a coach leaves the club',
    ({ people: { coach }, club }) => ok(coach.del(`/groups/${club.id}/users/${coach.id}`)),
    toHosts("Coach can't make it"),
  ],
  [
    'a coach leaves the club between two meets',
    ({ people: { coach }, club }) => ok(coach.del(`/groups/${club.id}/users/${coach.id}`)),
    toHosts("Coach can't make it"),
    async () => pass(5 * DAY),
  ],
  [
    'the collector leaves the club between two meets',
    async ({ people: { collector }, club }) => {
      await ok(collector.del(`/groups/${club.id}/users/${collector.id}`));
      pass(2 * DAY);
    },
    {
      host: 'You collect the fees for Tuesdays',
      cohost: "Collector can't make it",
      player: "You're in!",
    },
    async () => pass(5 * DAY),
  ],
]);

const { FreeAgent, Spectator: Watcher } = CompetitionParticipantRole;
const { Confirmed, Pending, Withdrawn } = CompetitionTeamStatus;
const { Reserved } = CompetitionParticipantReferenceType;
const ROUND_ROBIN = { draw_format: CompetitionDrawFormatType.SingleRoundRobin };

/** A running league. Aces play Bears at noon; a referee and Cats look after that match. */
async function league(server: TestServer) {
  const [admin, organizer, captain, player, opponent, referee, onDuty] = people(
    server,
    'Admin',
    'Organizer',
    'Captain',
    'Player',
    'Opponent',
    'Referee',
    'On duty',
  );
  const sizes = { participant_min_size: 1, participant_max_size: 3 };
  const { id } = await newCompetition(admin, ROUND_ROBIN, sizes);
  const path = `/competitions/${id}`;
  const put = (part: string, body: object) => ok(admin.put(`${path}${part}`, body));

  const enter = async (person: Client, role: CompetitionParticipantRole): Promise<string> =>
    (await ok(person.post(`${path}/participants`, { role }))).id;
  await put(`/participants/${await enter(organizer, Watcher)}`, { status: Approved, is_admin: true });
  await put(`/participants/${await enter(referee, Watcher)}`, { status: Approved, is_referee: true });
  const teams: Record<string, string> = {};
  for (const [person, name] of [
    [captain, 'Aces'],
    [opponent, 'Bears'],
    [onDuty, 'Cats'],
  ] as const) {
    teams[name] = (await ok(person.post(`${path}/teams`, { name, members: [] }))).id;
    await put(`/teams/${teams[name]}`, { status: Confirmed });
  }
  await enter(player, FreeAgent);
  const member = { user_id: player.id, team_id: teams.Aces, team_member_status: Approved };
  await put('/participants/resolve', member);
  await put('/status', { status: CompetitionStatus.Started });

  const { matches, participants, start_datetime } = await load(admin, id);
  const match = matches.find(({ team1_id, team2_id }) => ![team1_id, team2_id].includes(teams.Cats!))!;
  const matchPath = `/matches/${match.id}`;
  const entryOf = ({ id: userId }: Client) =>
    participants.find(({ reference_id }) => reference_id === userId)!.id;
  const rows = { referee: randomUUID(), onDuty: randomUUID() };
  await put(matchPath, { start_datetime });
  await put(`${matchPath}/participants/${rows.referee}`, {
    competition_participant_id: entryOf(referee),
    is_referee: true,
  });
  await put(`${matchPath}/participants/${rows.onDuty}`, {
    competition_team_id: teams.Cats,
    is_referee: true,
  });
  return {
    people: { organizer, captain, player, opponent, referee, onDuty },
    admin,
    id,
    path,
    teams,
    put,
    entryOf,
    matchPath,
    rows,
    start: start_datetime,
  };
}
type League = Awaited<ReturnType<typeof league>>;

const setTeam =
  (status: CompetitionTeamStatus, name = 'Aces') =>
  ({ people: { captain }, path, teams }: League) =>
    ok(captain.put(`${path}/teams/${teams[name]}`, { status }));
/** By an organizer. */
const putInto =
  (team: string, person: keyof League['people']) =>
  ({ people, put, teams }: League) =>
    put('/participants/resolve', {
      user_id: people[person].id,
      team_id: teams[team],
      team_member_status: Approved,
    });
const changesPlayer =
  (change: object) =>
  ({ people: { player }, put, entryOf }: League) =>
    put(`/participants/${entryOf(player)}`, change);
const cannotCome = { status: CompetitionMatchParticipantStatus.Unavailable };
const answersMatch =
  (
    status: CompetitionMatchParticipantStatus = cannotCome.status,
    by: 'player' | 'captain' | 'opponent' = 'player',
  ) =>
  ({ people, path, matchPath, entryOf }: League) =>
    ok(
      people[by].put(`${path}${matchPath}/participants/${randomUUID()}`, {
        competition_participant_id: entryOf(people[by]),
        status,
      }),
    );

const nobodyOfAcesCanCome = async (scene: League): Promise<void> => {
  for (const by of ['captain', 'player'] as const) await answersMatch(cannotCome.status, by)(scene);
  pass(60);
};

const bearsHaveGuests =
  (...names: string[]) =>
  async ({ admin, path, teams }: League) => {
    const members = [];
    for (const name of names) {
      const guest = { reference_type: Reserved, status: Approved, external_reference: { name } };
      const { id } = await ok(admin.post(`${path}/participants`, guest));
      members.push({ competitionParticipantId: id, status: Approved });
    }
    await ok(admin.post(`${path}/teams/${teams.Bears}/members`, { members }));
  };

async function playsPairsToday({ put, matchPath }: League): Promise<void> {
  await put('', { participant_min_size: 2 });
  await put(matchPath, { start_datetime: clock.now() + HOUR });
  pass(60);
}

/** An extra match of Aces and Bears. */
async function planRematch(scene: League): Promise<League> {
  const { admin, id, put, teams, start } = scene;
  const sides = { team1: teams.Aces, team2: teams.Bears };
  const extra = await ok(
    admin.post('/competitions/matches', { competition_id: id, name: 'Rematch', ...sides }),
  );
  const matchPath = `/matches/${extra.id}`;
  await put(matchPath, { start_datetime: start + HOUR });
  return { ...scene, matchPath };
}
const setOpponent =
  (name: string | null) =>
  async ({ admin, id, put, teams }: League) => {
    const extra = (await load(admin, id)).matches.find((match) => match.name === 'Rematch')!;
    await put(`/matches/${extra.id}`, { team2_id: name && teams[name] });
  };
const reopens = ({ put }: League) => put('/restart', {});
async function reopensWithAnswer(scene: League): Promise<void> {
  await reopens(scene);
  await answersMatch(CompetitionMatchParticipantStatus.Available)(scene);
}
/** The player looks for a team, and Aces invite them. */
async function reopensWithInvitation(scene: League): Promise<void> {
  const { people: all, path, teams } = scene;
  await reopens(scene);
  await changesPlayer({ role: FreeAgent })(scene);
  const members = [{ player_id: all.player.id, status: CompetitionParticipantStatus.Invited }];
  await ok(all.captain.post(`${path}/teams/${teams.Aces}/members`, { members }));
}
const setRevealed = ({ put }: League, reveal_draw: boolean) => put('/matches/reveal-draw', { reveal_draw });
const setFinalized = ({ put, matchPath }: League, is_finalized: boolean) =>
  put(`${matchPath}/finalization`, { is_finalized });
async function enterResult(scene: League): Promise<void> {
  const match = (await load(scene.admin, scene.id)).matches.find(({ id }) => scene.matchPath.endsWith(id))!;
  await ok(
    scene.admin.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score: 2, team2_score: 1 }),
  );
  await setFinalized(scene, true);
}

const playing = (title: string) => ({ captain: title, player: title, opponent: title });
const refereeing = (title: string) => ({ referee: title, onDuty: title });
const counting = (title: string) => ({
  organizer: title,
  player: title,
  opponent: title,
  ...refereeing(title),
});

toldTable('a competition tells everybody once of what concerns them', league, [
  [
    'a match gets another time',
    ({ put, matchPath, start }) => put(matchPath, { start_datetime: start + HOUR }),
    { ...playing('Aces vs Bears has a new time'), ...refereeing('Aces vs Bears has a new time') },
  ],
  [
    'it gets another court',
    ({ put, matchPath }) => put(matchPath, { sublocation_idx: 1 }),
    { ...playing('Aces vs Bears has a new court'), ...refereeing('Aces vs Bears has a new court') },
  ],
  [
    'it loses its time',
    ({ put, matchPath }) => put(matchPath, { start_datetime: null }),
    { ...playing('Aces vs Bears is postponed'), ...refereeing('Aces vs Bears is postponed') },
  ],
  [
    'its referees are taken off',
    async ({ put, matchPath, rows }) => {
      for (const row of Object.values(rows))
        await put(`${matchPath}/participants/${row}`, { is_referee: false });
    },
    refereeing('You no longer referee Aces vs Bears'),
  ],
  [
    'somebody no longer referees in the competition',
    ({ people: { referee }, put, entryOf }) =>
      put(`/participants/${entryOf(referee)}`, { is_referee: false }),
    { referee: "You no longer referee Aces vs Bears + You're no longer helping run Spring cup" },
    ({ people: { referee }, put, entryOf }) => put(`/participants/${entryOf(referee)}`, { is_referee: true }),
  ],
  [
    'it gets another referee',
    ({ people: { player }, put, matchPath, entryOf }) =>
      put(`${matchPath}/participants/${randomUUID()}`, {
        competition_participant_id: entryOf(player),
        is_referee: true,
      }),
    { player: 'You referee Aces vs Bears' },
  ],
  [
    'an extra match gets another team',
    setOpponent('Cats'),
    { opponent: 'Aces vs Bears is off', onDuty: 'Aces vs Cats' },
    planRematch,
  ],
  [
    'it loses a team before another is found',
    setOpponent(null),
    { opponent: 'Aces vs Bears is off' },
    planRematch,
  ],
  [
    'another is found',
    setOpponent('Cats'),
    { onDuty: 'Aces vs Cats' },
    async (scene) => {
      await planRematch(scene);
      pass(60);
      await setOpponent(null)(scene);
    },
  ],
  [
    'it is removed',
    ({ put, matchPath }) => put(`${matchPath}/removal`, {}),
    { ...playing('Aces vs Bears is off'), ...refereeing('Aces vs Bears is off') },
  ],
  [
    'a result is corrected after the competition had ended',
    (scene) => setFinalized(scene, false),
    {},
    async (scene) => {
      await enterResult(scene);
      for (const status of [CompetitionStatus.Ended, CompetitionStatus.Started])
        await scene.put('/status', { status });
    },
  ],
  [
    'it is played days before its time without a player, and its result is corrected later',
    async (scene) => {
      await enterResult(scene);
      pass(60);
      await setFinalized(scene, false);
    },
    {},
    async (scene) => {
      await scene.put(scene.matchPath, { start_datetime: scene.start + 3 * DAY });
      await answersMatch()(scene);
    },
  ],
  [
    "it goes on after its end, and a player can't go to a match",
    ({ put }) => put('/status', { status: CompetitionStatus.Started }),
    {},
    async (scene) => {
      await answersMatch()(scene);
      pass(60);
      await scene.put('/status', { status: CompetitionStatus.Ended });
    },
  ],
  [
    "a referee can't go to it",
    ({ people: { referee }, path, matchPath, rows }) =>
      ok(referee.put(`${path}${matchPath}/participants/${rows.referee}`, cannotCome)),
    { organizer: "Referee can't referee Aces vs Bears" },
  ],
  [
    'the referee can go after all',
    ({ people: { referee }, path, matchPath, rows }) =>
      ok(
        referee.put(`${path}${matchPath}/participants/${rows.referee}`, {
          status: CompetitionMatchParticipantStatus.Available,
        }),
      ),
    { organizer: 'Referee can referee Aces vs Bears after all' },
    async ({ people: { referee }, path, matchPath, rows }) => {
      await ok(referee.put(`${path}${matchPath}/participants/${rows.referee}`, cannotCome));
      pass(60);
    },
  ],
  [
    "a team on duty can't go to it",
    ({ people: { onDuty }, path, matchPath, rows }) =>
      ok(onDuty.put(`${path}${matchPath}/participants/${rows.onDuty}`, cannotCome)),
    { organizer: "Cats can't referee Aces vs Bears" },
  ],
  [
    "a referee can't go to it, and the competition hasn't started",
    ({ people: { referee }, path, matchPath, rows }) =>
      ok(referee.put(`${path}${matchPath}/participants/${rows.referee}`, cannotCome)),
    { organizer: "Referee can't referee Aces vs Bears" },
    reopens,
  ],
  ["a player can't go to it", answersMatch(), { captain: "Player can't make it" }],
  [
    "a player can't go to it, and the competition hasn't started",
    answersMatch(),
    { captain: "Player can't make it" },
    reopens,
  ],
  [
    "a player can't go to it today, and nobody else can play for the team",
    answersMatch(),
    { captain: "Player can't make it", organizer: "Player can't make it" },
    playsPairsToday,
  ],
  [
    "both players of a pair can't go to it today",
    async (scene) => {
      await answersMatch()(scene);
      await answersMatch(cannotCome.status, 'captain')(scene);
    },
    {
      captain: "Player can't make it",
      player: "Captain can't make it",
      organizer: "Aces can't make it",
    },
    playsPairsToday,
  ],
  [
    'the player changes their mind at once',
    async (scene) => {
      await answersMatch()(scene);
      await answersMatch(CompetitionMatchParticipantStatus.Available)(scene);
    },
    {},
  ],
  [
    'the player can go after all',
    answersMatch(CompetitionMatchParticipantStatus.Available),
    { captain: 'Player can make it after all' },
    async (scene) => {
      await answersMatch()(scene);
      pass(60);
      await answersMatch(CompetitionMatchParticipantStatus.Maybe)(scene);
    },
  ],
  ...([cannotCome.status, CompetitionMatchParticipantStatus.Available] as const).map(
    (status): Row<League> => [
      `the match got another day, and the player answers ${status} again`,
      answersMatch(status),
      { captain: status === cannotCome.status ? "Player can't make it" : 'Player can make it after all' },
      async (scene) => {
        await answersMatch()(scene);
        pass(60);
        await scene.put(scene.matchPath, { start_datetime: null });
        pass(60);
        await scene.put(scene.matchPath, { start_datetime: scene.start + HOUR });
      },
    ],
  ),
  [
    "a player can't go to a match without a time",
    answersMatch(),
    {},
    ({ put, matchPath }) => put(matchPath, { start_datetime: null }),
  ],
  [
    "a captain can't go to it",
    answersMatch(cannotCome.status, 'captain'),
    { player: "Captain can't make it" },
  ],
  [
    'nobody else of the team can come, and organizers may still find somebody',
    answersMatch(),
    { captain: "Player can't make it", organizer: "Aces can't make it" },
    async (scene) => {
      await answersMatch(cannotCome.status, 'captain')(scene);
      pass(60);
    },
  ],
  [
    'one of them can come after all',
    answersMatch(CompetitionMatchParticipantStatus.Available),
    { captain: 'Player can make it after all', organizer: 'Aces can make it after all' },
    nobodyOfAcesCanCome,
  ],
  ['one of them may come', answersMatch(CompetitionMatchParticipantStatus.Maybe), {}, nobodyOfAcesCanCome],
  [
    'nobody of a team can come, and it gets another opponent',
    setOpponent('Cats'),
    { opponent: 'Aces vs Bears is off', onDuty: 'Aces vs Cats' },
    (scene) => planRematch(scene).then(nobodyOfAcesCanCome),
  ],
  [
    "a captain can't come, but two players without the app can",
    answersMatch(cannotCome.status, 'opponent'),
    {},
    bearsHaveGuests('Eve', 'Fay'),
  ],
  [
    "a captain can't come, and the only partner doesn't have the app",
    answersMatch(cannotCome.status, 'opponent'),
    { organizer: "Opponent can't make it" },
    async (scene) => {
      await bearsHaveGuests('Eve')(scene);
      await scene.put('', { participant_min_size: 2 });
    },
  ],
  [
    'a referee leaves',
    ({ people: { referee }, path, entryOf }) => ok(referee.del(`${path}/participants/${entryOf(referee)}`)),
    { organizer: "Referee can't referee" },
  ],
  ['a team gives up', setTeam(Withdrawn), counting('Aces withdrew')],
  [
    'a team gives up, and its match was postponed',
    setTeam(Withdrawn),
    counting('Aces withdrew'),
    ({ put, matchPath }) => {
      pass(60);
      return put(matchPath, { start_datetime: null });
    },
  ],
  [
    'it comes back',
    setTeam(Confirmed),
    {
      organizer: 'Aces is confirmed',
      player: 'Aces is confirmed',
      opponent: 'Aces vs Bears',
      ...refereeing('You referee Aces vs Bears'),
    },
    async (scene) => {
      // They have read when they play.
      pass(60);
      await setTeam(Withdrawn)(scene);
    },
  ],
  [
    "it comes back, and its player can't go to the match",
    setTeam(Confirmed),
    {
      captain: "Player can't make it",
      organizer: 'Aces is confirmed',
      player: 'Aces is confirmed',
      opponent: 'Aces vs Bears',
      ...refereeing('You referee Aces vs Bears'),
    },
    async (scene) => {
      await answersMatch()(scene);
      pass(60);
      await setTeam(Withdrawn)(scene);
    },
  ],
  [
    'a team enters again before the start',
    setTeam(Pending),
    { organizer: 'Aces wants to play' },
    async (scene) => {
      await reopens(scene);
      await setTeam(Withdrawn)(scene);
    },
  ],
  [
    'a match that somebody has answered gets another time before the start',
    ({ put, matchPath, start }) => put(matchPath, { start_datetime: start + DAY }),
    playing('Aces vs Bears has a new time'),
    reopensWithAnswer,
  ],
  [
    'it loses its time',
    ({ put, matchPath }) => put(matchPath, { start_datetime: null }),
    playing('Aces vs Bears is postponed'),
    reopensWithAnswer,
  ],
  [
    'it is removed',
    ({ put, matchPath }) => put(`${matchPath}/removal`, {}),
    playing('Spring cup has a new draw'),
    reopensWithAnswer,
  ],
  [
    'it gets another time while organizers look for other players of a team',
    ({ put, matchPath, start }) => put(matchPath, { start_datetime: start + DAY }),
    { captain: 'Aces vs Bears has a new time', player: 'Aces vs Bears has a new time' },
    async (scene) => {
      await reopensWithAnswer(scene);
      pass(60);
      await scene.put(`/participants/${scene.entryOf(scene.people.opponent)}`, { role: Watcher });
    },
  ],
  [
    "organizers take out a team that can't come, and look for other players",
    ({ people: { opponent }, admin, path, entryOf }) =>
      ok(admin.del(`${path}/participants/${entryOf(opponent)}`)),
    { opponent: 'No spot this time' },
    async (scene) => {
      await reopens(scene);
      await answersMatch(cannotCome.status, 'opponent')(scene);
      pass(60);
    },
  ],
  [
    'it gets another time while the draw is hidden',
    ({ put, matchPath, start }) => put(matchPath, { start_datetime: start + DAY }),
    {},
    async (scene) => {
      await reopensWithAnswer(scene);
      await setRevealed(scene, false);
    },
  ],
  [
    'the draw is shown again, in which it has another time',
    (scene) => setRevealed(scene, true),
    playing('Aces vs Bears has a new time'),
    async (scene) => {
      await reopensWithAnswer(scene);
      pass(HOUR);
      await setRevealed(scene, false);
      await scene.put(scene.matchPath, { start_datetime: scene.start + DAY });
    },
  ],
  [
    'a match that nobody has answered gets another time before the start',
    ({ put, matchPath, start }) => put(matchPath, { start_datetime: start + DAY }),
    {},
    reopens,
  ],
  [
    'a late team changes the draw',
    async ({ admin, path, put }) => {
      const { id } = await ok(admin.post(`${path}/teams`, { name: 'Ducks', members: [] }));
      await put(`/teams/${id}`, { status: Confirmed });
    },
    { ...playing('Spring cup has a new draw'), onDuty: 'Spring cup has a new draw' },
  ],
  [
    'an organizer puts somebody into a team that still waits',
    async ({ people: { referee }, admin, path, put }) => {
      const { id } = await ok(admin.post(`${path}/teams`, { name: 'Ducks', members: [] }));
      await put('/participants/resolve', { user_id: referee.id, team_id: id, team_member_status: Approved });
    },
    { referee: "You're playing for Ducks" },
  ],
  [
    'an organizer puts a player of a team that has withdrawn into another',
    putInto('Bears', 'player'),
    { player: "You're playing for Bears", opponent: 'Player is playing for Bears' },
    async (scene) => {
      await reopens(scene);
      await setTeam(Withdrawn)(scene);
      await scene.put('/status', { status: CompetitionStatus.Started });
    },
  ],
  [
    'an organizer enters somebody in singles, and confirms them',
    async ({ people: { player }, admin }) => {
      const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
      const cup = await newCompetition(admin, ROUND_ROBIN, singles);
      const path = `/competitions/${cup.id}`;
      await ok(player.post(`${path}/participants`, { role: Watcher }));
      const entered = { user_id: player.id, team_member_status: Approved };
      await ok(admin.put(`${path}/participants/resolve`, entered));
      const [team] = (await load(admin, cup.id)).teams;
      await ok(admin.put(`${path}/teams/${team!.id}`, { status: Confirmed }));
    },
    { player: "You're in!" },
  ],
  [
    'an organizer takes a team off the list',
    ({ put, teams }) => put(`/teams/${teams.Aces}`, { status: Withdrawn }),
    {
      captain: 'Aces is out of Spring cup',
      player: 'Aces is out of Spring cup',
      opponent: 'Aces withdrew',
      ...refereeing('Aces withdrew'),
    },
  ],
  [
    'an organizer forfeits a match for a team',
    async ({ admin, id, put, matchPath, teams }) => {
      const { matches } = await load(admin, id);
      const { team1_id } = matches.find((match) => matchPath.endsWith(match.id))!;
      const side = team1_id === teams.Aces ? 'team1_status' : 'team2_status';
      await put(`${matchPath}/forfeit`, { [side]: CompetitionMatchTeamStatus.Forfeit });
    },
    { ...playing('Aces vs Bears is off'), ...refereeing('Aces vs Bears is off') },
  ],
  [
    'a late team enters, and a match moves',
    async ({ admin, path, put, matchPath, start }) => {
      const { id } = await ok(admin.post(`${path}/teams`, { name: 'Ducks', members: [] }));
      await put(`/teams/${id}`, { status: Confirmed });
      await put(matchPath, { start_datetime: start - HOUR });
    },
    {
      ...playing('Spring cup has a new draw'),
      referee: 'Aces vs Bears has a new time',
      onDuty: 'Aces vs Bears has a new time + Spring cup has a new draw',
    },
  ],
  [
    'it starts again, with the same referees, and without the player',
    ({ put }) => put('/status', { status: CompetitionStatus.Started }),
    {
      ...playing('Spring cup has started'),
      organizer: 'Spring cup has started',
      referee: 'Spring cup has started + You referee Aces vs Bears',
      onDuty: 'Spring cup has started + You referee Aces vs Bears',
    },
    async (scene) => {
      await reopens(scene);
      await answersMatch()(scene);
      pass(60);
    },
  ],
  [
    'it starts, and a team has invited a free agent',
    ({ put }) => put('/status', { status: CompetitionStatus.Started }),
    {
      captain: 'Spring cup has started',
      opponent: 'Spring cup has started',
      organizer: 'Spring cup has started',
      ...refereeing('Spring cup has started + You referee Aces vs Bears'),
    },
    reopensWithInvitation,
  ],
  [
    'it starts without a team that has invited a free agent',
    ({ put }) => put('/status', { status: CompetitionStatus.Started }),
    {
      captain: 'No spot this time',
      player: 'No spot this time',
      opponent: 'Spring cup has started',
      organizer: 'Spring cup has started',
      ...refereeing('Spring cup has started'),
    },
    async (scene) => {
      await reopensWithInvitation(scene);
      await scene.put(`/teams/${scene.teams.Aces}`, { status: CompetitionTeamStatus.Pending });
    },
  ],
  [
    'a captain takes a player out of the team',
    ({ people: { captain, player }, path, teams, entryOf }) =>
      ok(captain.del(`${path}/teams/${teams.Aces}/members/${entryOf(player)}`)),
    { player: 'No spot this time', organizer: "Player can't play for Aces" },
  ],
  [
    'a player leaves the team on the day before the start',
    ({ people: { player }, path, teams, entryOf }) =>
      ok(player.del(`${path}/teams/${teams.Aces}/members/${entryOf(player)}`)),
    { captain: "Player can't play for Aces", organizer: "Player can't play for Aces" },
    async (scene) => {
      await reopens(scene);
      await scene.put('', { start_datetime: clock.now() + 20 * HOUR });
    },
  ],
  [
    'a captain takes an organizer out of the team',
    ({ people: { captain, player }, path, teams, entryOf }) =>
      ok(captain.del(`${path}/teams/${teams.Aces}/members/${entryOf(player)}`)),
    { player: 'No spot this time', organizer: "Player can't play for Aces" },
    ({ people: { player }, put, entryOf }) => put(`/participants/${entryOf(player)}`, { is_admin: true }),
  ],
  [
    'an organizer takes a player off the list',
    changesPlayer({ status: Declined }),
    { player: 'No spot this time', captain: "Player can't play for Aces" },
  ],
  [
    'an organizer finds somebody else for a player who is out',
    putInto('Aces', 'referee'),
    { referee: "You're playing for Aces", captain: 'Referee is playing for Aces' },
    changesPlayer({ status: Declined }),
  ],
  [
    'somebody else joins a confirmed team before the start',
    putInto('Aces', 'referee'),
    { referee: "You're playing for Aces", captain: 'Referee is playing for Aces' },
    async (scene) => {
      await reopens(scene);
      await changesPlayer({ status: Declined })(scene);
    },
  ],
  [
    'somebody else joins a team that has forfeited',
    putInto('Aces', 'referee'),
    { referee: "You're playing for Aces" },
    setTeam(CompetitionTeamStatus.Forfeit),
  ],
  [
    'an organizer replaces everybody on a team',
    async (scene) => {
      const { people, put, entryOf } = scene;
      for (const each of [people.captain, people.player])
        await put(`/participants/${entryOf(each)}`, { role: Watcher });
      await putInto('Aces', 'referee')(scene);
    },
    {
      captain: 'No spot this time',
      player: "Captain can't play for Aces + No spot this time",
      referee: "You're playing for Aces",
    },
  ],
  [
    'an organizer takes everybody off a team',
    async ({ people: { captain, player }, put, entryOf }) => {
      for (const each of [player, captain]) await put(`/participants/${entryOf(each)}`, { role: Watcher });
    },
    {
      captain: "No spot this time + Player can't play for Aces",
      player: 'No spot this time',
      opponent: 'Aces withdrew',
      ...refereeing('Aces withdrew'),
    },
  ],
  [
    'an organizer makes a player free agent',
    changesPlayer({ role: FreeAgent }),
    { player: 'No spot this time', captain: "Player can't play for Aces" },
  ],
  [
    'an organizer makes a player spectator',
    changesPlayer({ role: Watcher }),
    { player: 'No spot this time', captain: "Player can't play for Aces" },
  ],
]);

/** The draft of a club's cup, which the organizer already helps to run. */
async function draft(server: TestServer) {
  const [admin, organizer, invited, member] = people(server, 'Admin', 'Organizer', 'Invited', 'Member');
  const { id: reference_id } = await newClub(admin, [organizer, invited, member]);
  const { id } = await ok(
    admin.post('/competitions', {
      name: 'Spring cup',
      community_id: 1,
      sport_id: 2,
      start_datetime: clock.now() + 7 * DAY,
      duration: DAY,
      references: [{ reference_id }],
    }),
  );
  const path = `/competitions/${id}`;
  await ok(admin.put(`${path}/matches/format`, ROUND_ROBIN));
  const own = await ok(admin.post(`${path}/participants`, { reference_id: organizer.id, role: Watcher }));
  await ok(admin.put(`${path}/participants/${own.id}`, { status: Approved, is_admin: true }));
  await ok(
    admin.post(`${path}/participants`, {
      reference_id: invited.id,
      status: CompetitionParticipantStatus.Invited,
    }),
  );
  return { people: { organizer, invited, member }, admin, path };
}

toldTable('a club hears of its cup, but not who is in it already', draft, [
  [
    'it is published',
    ({ admin, path }) => ok(admin.put(`${path}/status`, { status: CompetitionStatus.Open })),
    { invited: 'Admin invited you to compete', member: 'Smash has a new competition' },
  ],
]);

/** A running singles league, in which the player meets the opponent at noon. */
async function singlesLeague(server: TestServer) {
  const [admin, organizer, player, opponent] = people(server, 'Admin', 'Organizer', 'Player', 'Opponent');
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
  const { id } = await newCompetition(admin, ROUND_ROBIN, singles);
  const path = `/competitions/${id}`;
  const put = (part: string, body: object) => ok(admin.put(`${path}${part}`, body));
  for (const person of [organizer, player, opponent]) await ok(person.post(`${path}/participants`, {}));
  const { participants } = await load(admin, id);
  const entryOf = ({ id: userId }: Client): string =>
    participants.find(({ reference_id }) => reference_id === userId)!.id;
  await put(`/participants/${entryOf(organizer)}`, { role: Watcher, is_admin: true });
  const teams: string[] = [];
  for (const [name, person] of Object.entries({ Player: player, Opponent: opponent })) {
    const members = [{ competitionParticipantId: entryOf(person), status: Approved }];
    const { id: teamId } = await ok(person.post(`${path}/teams`, { name, members }));
    await put(`/teams/${teamId}`, { status: Confirmed });
    teams.push(teamId);
  }
  await put('/status', { status: CompetitionStatus.Started });
  const { matches, start_datetime } = await load(admin, id);
  await put(`/matches/${matches[0]!.id}`, { start_datetime });
  return {
    people: { organizer, player, opponent },
    admin,
    id,
    path,
    put,
    entryOf,
    entry: entryOf(player),
    team: teams[0]!,
    matchPath: `${path}/matches/${matches[0]!.id}`,
  };
}

const TAKEN_OFF = { player: 'No spot this time', opponent: 'Player withdrew' };

toldTable('a singles league tells opponents that somebody no longer plays', singlesLeague, [
  [
    "a player can't go to a match",
    ({ people: { player }, matchPath, entry }) =>
      ok(
        player.put(`${matchPath}/participants/${randomUUID()}`, {
          competition_participant_id: entry,
          ...cannotCome,
        }),
      ),
    { organizer: "Player can't make it", opponent: "Player can't make it" },
    // Without reading it, they would come in vain.
    ({ people: { player, opponent } }) => block(opponent, player),
  ],
  [
    "an organizer finds another hour for a match that a player can't go to",
    async ({ admin, id, matchPath }) => {
      const { start_datetime } = await load(admin, id);
      await ok(admin.put(matchPath, { start_datetime: start_datetime + 3600 }));
    },
    { player: 'Player vs Opponent has a new time', opponent: 'Player vs Opponent' },
    ({ people: { player }, matchPath, entry }) =>
      ok(
        player.put(`${matchPath}/participants/${randomUUID()}`, {
          competition_participant_id: entry,
          ...cannotCome,
        }),
      ),
  ],
  [
    "a player can't go to a match, and a late one changes the draw",
    async ({ people: { player }, admin, path, put, matchPath, entry }) => {
      const answer = { competition_participant_id: entry, ...cannotCome };
      await ok(player.put(`${matchPath}/participants/${randomUUID()}`, answer));
      const { id } = await ok(admin.post(`${path}/teams`, { name: 'Late', members: [] }));
      await put(`/teams/${id}`, { status: Confirmed });
    },
    {
      organizer: "Player can't make it",
      player: 'Spring cup has a new draw',
      opponent: "Player can't make it + Spring cup has a new draw",
    },
  ],
  [
    "a player who also keeps the score can't go to a match, and both players organize",
    ({ people: { player }, matchPath, entry }) =>
      ok(
        player.put(`${matchPath}/participants/${randomUUID()}`, {
          competition_participant_id: entry,
          ...cannotCome,
        }),
      ),
    { organizer: "Player can't make it", opponent: "Player can't make it" },
    async ({ people: { player, opponent }, admin, matchPath, put, entry, entryOf }) => {
      for (const person of [player, opponent])
        await put(`/participants/${entryOf(person)}`, { is_admin: true });
      const duty = { competition_participant_id: entry, is_referee: true };
      await ok(admin.put(`${matchPath}/participants/${randomUUID()}`, duty));
    },
  ],
  [
    "an organizer finds somebody else for a guest who can't go to a match",
    async ({ people: { organizer }, admin, id, put }) => {
      const { teams } = await load(admin, id);
      const place = { team_id: teams.find(({ name }) => name === 'Guest')!.id, team_member_status: Approved };
      await put('/participants/resolve', { user_id: organizer.id, ...place });
    },
    { organizer: "You're in!", opponent: 'Opponent vs Organizer' },
    async ({ admin, id, path, put, entry }) => {
      await put(`/participants/${entry}`, { role: Watcher });
      const guest = { reference_type: Reserved, status: Approved, external_reference: { name: 'Guest' } };
      const own = await ok(admin.post(`${path}/participants`, guest));
      const members = [{ competitionParticipantId: own.id, status: Approved }];
      const team = await ok(admin.post(`${path}/teams`, { name: 'Guest', members }));
      await put(`/teams/${team.id}`, { status: Confirmed });
      const { matches, start_datetime } = await load(admin, id);
      const match = `/matches/${matches[0]!.id}`;
      await put(match, { start_datetime });
      const answer = { competition_participant_id: own.id, ...cannotCome };
      await put(`${match}/participants/${randomUUID()}`, answer);
    },
  ],
  [
    'a player gives up',
    ({ people: { player }, path, team }) => ok(player.put(`${path}/teams/${team}`, { status: Withdrawn })),
    { organizer: 'Player withdrew', opponent: 'Player withdrew' },
  ],
  [
    'a player leaves before the start',
    ({ people: { player }, path, team, entry }) =>
      ok(player.put(`${path}/teams/${team}/members/${entry}`, { status: Declined })),
    { organizer: 'Player withdrew' },
    ({ put }) => put('/restart', {}),
  ],
  [
    'an organizer makes them spectator',
    ({ put, entry }) => put(`/participants/${entry}`, { role: Watcher }),
    TAKEN_OFF,
  ],
  [
    'an organizer takes them off the players, but not off the staff',
    ({ admin, path, team, entry }) => ok(admin.del(`${path}/teams/${team}/members/${entry}`)),
    TAKEN_OFF,
    ({ put, entry }) => put(`/participants/${entry}`, { is_referee: true }),
  ],
]);

/** A running knockout of a season, whose players arrange their own dates. Alan and Colin are better than the others. */
async function knockout(server: TestServer, draw: object = {}) {
  const [admin, ...players] = people(server, 'Admin', 'Alan', 'Ben', 'Colin', 'Dan');
  const [alan, ben, colin, dan] = players as [Client, Client, Client, Client];
  const format = {
    draw_format: CompetitionDrawFormatType.SingleElimination,
    set_configurations: [{ label: '' }],
    ...draw,
  };
  const singles = { participant_type: CompetitionParticipantType.SinglePlayer };
  const { id } = await newCompetition(admin, format, singles);
  const path = `/competitions/${id}`;
  for (const [index, person] of players.entries()) {
    const own = await ok(person.post(`${path}/participants`, {}));
    const members = [{ competitionParticipantId: own.id, status: Approved }];
    const team = await ok(
      person.post(`${path}/teams`, { name: ['Alan', 'Ben', 'Colin', 'Dan'][index], members }),
    );
    await ok(admin.put(`${path}/teams/${team.id}`, { status: Confirmed, group: 'ABBA'[index] }));
  }
  await ok(admin.put(`${path}/status`, { status: CompetitionStatus.Started }));
  const { matches, teams } = await load(admin, id);
  const beats = async (winner: string, loser: string) => {
    const idOf = (name: string) => teams.find((team) => team.name === name)!.id;
    const match = matches.find(({ team1_id, team2_id }) =>
      [idOf(winner), idOf(loser)].every((each) => [team1_id, team2_id].includes(each)),
    )!;
    const [team1_score, team2_score] = match.team1_id === idOf(winner) ? [2, 1] : [1, 2];
    await ok(admin.put(`/competitions/scores/${match.scores[0]!.id}`, { team1_score, team2_score }));
    await ok(admin.put(`${path}/matches/${match.id}/finalization`, { is_finalized: true }));
  };
  const [last] = matches.toSorted(
    (a, b) => b.stage - a.stage || b.round! - a.round! || a.number! - b.number!,
  );
  const final = `${path}/matches/${last!.id}`;
  return { people: { admin, alan, ben, colin, dan }, admin, path, final, beats };
}

toldTable('players who arrange their own dates learn whom they meet next', knockout, [
  ['one finalist is known', ({ beats }) => beats('Alan', 'Dan'), {}],
  [
    'both are known',
    ({ beats }) => beats('Colin', 'Ben'),
    { alan: 'Alan vs Colin', colin: 'Alan vs Colin' },
    ({ beats }) => beats('Alan', 'Dan'),
  ],
  [
    "one of them couldn't referee the final",
    ({ beats }) => beats('Alan', 'Dan'),
    { alan: 'Alan vs Colin' },
    async (scene) => {
      await scene.beats('Colin', 'Ben');
      await planFinal(scene);
      await answersFinal(CompetitionMatchParticipantStatus.Unknown)(scene);
      const [row] = (await loadCup(scene)).matches.flatMap(({ participants }) => participants);
      await ok(scene.admin.put(`${scene.final}/participants/${row!.id}`, { is_referee: true }));
      await answersFinal()(scene);
    },
  ],
]);

/** Registration has closed. Alan has answered that he can come to his first match, against Dan. */
async function plannedKnockout(server: TestServer) {
  const scene = await knockout(server);
  const {
    admin,
    path,
    people: { alan },
  } = scene;
  await ok(admin.put(`${path}/restart`, {}));
  const { matches, teams, participants, start_datetime } = await loadCup(scene);
  const idOf = (name: string) => teams.find((team) => team.name === name)!.id;
  const first = matches.find(({ team1_id, team2_id }) => [team1_id, team2_id].includes(idOf('Alan')))!;
  const moves = (start: number) => ok(admin.put(`${path}/matches/${first.id}`, { start_datetime: start }));
  await moves(start_datetime);
  const own = participants.find(({ reference_id }) => reference_id === alan.id)!;
  const answer = { competition_participant_id: own.id, status: CompetitionMatchParticipantStatus.Available };
  await ok(alan.put(`${path}/matches/${first.id}/participants/${randomUUID()}`, answer));
  await ok(admin.put(`${path}/lock_registration`, { lock_registration: true }));
  return {
    ...scene,
    comesEarlier: () => moves(start_datetime - HOUR),
    showsDraw: (reveal_draw: boolean) => ok(admin.put(`${path}/matches/reveal-draw`, { reveal_draw })),
    withdraws: (name: string) => ok(admin.put(`${path}/teams/${idOf(name)}`, { status: Withdrawn })),
    seeds: (...names: string[]) =>
      ok(
        admin.put(
          `${path}/teams/seeds`,
          names.map((name, index) => ({ team_id: idOf(name), seed: index + 1 })),
        ),
      ),
  };
}

const NEW_DRAW = 'Spring cup has a new draw';
toldTable('players who have planned for their first match learn that it is another', plannedKnockout, [
  [
    'the opponent is taken off',
    ({ withdraws }) => withdraws('Dan'),
    { dan: 'No spot this time', alan: NEW_DRAW },
  ],
  [
    'the match gets another time',
    ({ comesEarlier }) => comesEarlier(),
    { alan: 'Alan vs Dan has a new time', dan: 'Alan vs Dan has a new time' },
  ],
  [
    'the organizer sorts the seeds for some time',
    async ({ seeds }) => {
      await seeds('Ben', 'Alan', 'Colin', 'Dan');
      pass(60);
      await seeds('Dan', 'Colin', 'Ben', 'Alan');
      pass(60);
      await seeds('Colin', 'Alan', 'Dan', 'Ben');
    },
    { alan: NEW_DRAW, dan: NEW_DRAW },
  ],
  [
    'the organizer hides the draw and sorts the seeds',
    async ({ showsDraw, seeds }) => {
      await showsDraw(false);
      await seeds('Ben', 'Alan', 'Colin', 'Dan');
    },
    {},
    async () => pass(60),
  ],
  [
    'the organizer shows it again',
    ({ showsDraw }) => showsDraw(true),
    { alan: NEW_DRAW },
    async ({ showsDraw, seeds }) => {
      pass(60);
      await showsDraw(false);
      await seeds('Ben', 'Alan', 'Colin', 'Dan');
      pass(60);
    },
  ],
  [
    'the organizer shows it again after moving the whole cup',
    ({ showsDraw }) => showsDraw(true),
    { alan: 'Alan vs Dan has a new time', dan: 'Alan vs Dan has a new time' },
    async (scene) => {
      pass(60);
      await scene.showsDraw(false);
      const { start_datetime } = await loadCup(scene);
      await ok(scene.admin.put(scene.path, { start_datetime: start_datetime + HOUR }));
      pass(60);
    },
  ],
  [
    'the organizer shows it again after starting over',
    ({ showsDraw }) => showsDraw(true),
    { alan: 'Alan vs Dan has a new time', dan: 'Alan vs Dan has a new time' },
    async ({ admin, path, showsDraw, comesEarlier }) => {
      await showsDraw(false);
      await ok(admin.put(`${path}/status`, { status: CompetitionStatus.Started }));
      await ok(admin.put(`${path}/restart`, {}));
      await comesEarlier();
      pass(60);
    },
  ],
  [
    'the knockout starts, and some have a bye in the first round',
    ({ admin, path }) => ok(admin.put(`${path}/status`, { status: CompetitionStatus.Started })),
    {
      alan: 'Alan vs To be decided + Spring cup has started',
      ben: 'Colin vs Ben + Spring cup has started',
      colin: 'Colin vs Ben + Spring cup has started',
      dan: 'Spring cup has started',
    },
    async (scene) => {
      const { admin, path } = scene;
      const late = await ok(admin.post(`${path}/teams`, { name: 'Eve', members: [] }));
      await ok(admin.put(`${path}/teams/${late.id}`, { status: Confirmed }));
      const { matches, start_datetime } = await loadCup(scene);
      for (const { id, round } of matches)
        await ok(admin.put(`${path}/matches/${id}`, { start_datetime: start_datetime + round! * HOUR }));
      pass(60);
    },
  ],
]);

type Knockout = Awaited<ReturnType<typeof knockout>>;

const loadCup = ({ admin, path }: Knockout) => load(admin, path.split('/').at(-1)!);
const planFinal = async (scene: Knockout, days = 0) =>
  ok(scene.admin.put(scene.final, { start_datetime: (await loadCup(scene)).start_datetime + days * DAY }));
/** Alan plays in the final. */
const answersFinal =
  (status: CompetitionMatchParticipantStatus = cannotCome.status) =>
  async (scene: Knockout) => {
    const { alan } = scene.people;
    const own = (await loadCup(scene)).participants.find(({ reference_id }) => reference_id === alan.id)!;
    const answer = { competition_participant_id: own.id, status };
    await ok(alan.put(`${scene.final}/participants/${randomUUID()}`, answer));
  };
async function missesFinal(scene: Knockout): Promise<void> {
  await planFinal(scene);
  await answersFinal()(scene);
}
const setAlansTeam = async (scene: Knockout, status: CompetitionTeamStatus) => {
  const { id } = (await loadCup(scene)).teams.find(({ name }) => name === 'Alan')!;
  await ok(scene.people.alan.put(`${scene.path}/teams/${id}`, { status }));
};

/** Alan and Dan have played a semifinal. Colin still wins the other one. */
async function correct(scene: Knockout, winner: string, loser: string): Promise<void> {
  for (const { id, status } of (await loadCup(scene)).matches)
    if (status === CompetitionMatchStatus.Completed)
      await ok(scene.admin.put(`${scene.path}/matches/${id}/finalization`, { is_finalized: false }));
  await scene.beats(winner, loser);
  await scene.beats('Colin', 'Ben');
}

const POOLS = { draw_format: CompetitionDrawFormatType.SinglePoolPlay, num_groups: 2, num_continue: 1 };

for (const [name, draw] of Object.entries({ knockout: {}, 'cup with pools': POOLS }))
  toldTable(
    `in a ${name}, finalists and organizers learn who can't come to the final`,
    (server) => knockout(server, draw),
    [
      [
        'the other finalist is not known yet',
        missesFinal,
        { admin: "Alan can't make it", ...(name === 'knockout' && { alan: 'Alan vs To be decided' }) },
        ({ beats }) => beats('Alan', 'Dan'),
      ],
      [
        'the other finalist is known',
        ({ beats }) => beats('Colin', 'Ben'),
        {
          colin: "Alan can't make it",
          ...(name !== 'knockout' && { alan: 'Alan vs Colin' }),
        },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await missesFinal(scene);
        },
      ],
      [
        'a corrected result puts somebody else in their place',
        (scene) => correct(scene, 'Dan', 'Alan'),
        { alan: 'Alan vs Colin is off', dan: 'Dan vs Colin', colin: 'Dan vs Colin' },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await scene.beats('Colin', 'Ben');
          await missesFinal(scene);
        },
      ],
      [
        'who was absent is in it again, and can come after all',
        answersFinal(CompetitionMatchParticipantStatus.Available),
        { admin: 'Alan can make it after all' },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await scene.beats('Colin', 'Ben');
          await missesFinal(scene);
          pass(60);
          await correct(scene, 'Dan', 'Alan');
          pass(60);
          await correct(scene, 'Alan', 'Dan');
        },
      ],
      [
        'the final gets a time after the answer',
        planFinal,
        {
          admin: "Alan can't make it",
          alan: 'Alan vs Colin',
          colin: "Alan can't make it",
        },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await scene.beats('Colin', 'Ben');
          pass(60);
          await answersFinal()(scene);
        },
      ],
      [
        'who was absent has given up, and comes back',
        (scene) => setAlansTeam(scene, Confirmed),
        {
          admin: 'Alan is confirmed',
          // The second of the pool had taken his place.
          ...(name === 'knockout' ? { colin: 'Alan vs Colin' } : { dan: 'Dan vs Colin is off' }),
        },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await scene.beats('Colin', 'Ben');
          await missesFinal(scene);
          pass(60);
          await setAlansTeam(scene, CompetitionTeamStatus.Forfeit);
        },
      ],
      [
        'who was absent can come on another day, and the other has become known',
        answersFinal(CompetitionMatchParticipantStatus.Available),
        { admin: 'Alan can make it after all' },
        async (scene) => {
          await scene.beats('Alan', 'Dan');
          await missesFinal(scene);
          pass(60);
          await planFinal(scene, 1);
          await scene.beats('Colin', 'Ben');
        },
      ],
    ],
  );

test('until the pools are over, an absent player has no opponent in the playoffs yet', async () => {
  clock.set(FRIDAY);
  const server = await startServer();
  const scene = await knockout(server, POOLS);
  const { admin, beats } = scene;
  await beats('Alan', 'Dan');
  const [news] = await told(() => missesFinal(scene), admin);
  expect(news).toEqual([
    expect.stringMatching(/^Alan can't make it: (Alan vs To be decided|To be decided vs Alan): /),
  ]);
  await server.close();
  clock.reset();
});
