/*
 * Checks that creating something twice, because the browser repeats a request or the user tries
 * again after a lost response, leaves one object on the server. Two devices talk to a test server,
 * and `networkFaults` on Hana's device decides what becomes of her requests. The retry tests run
 * the same creations twice, first with the responses to writes lost and then with a working
 * network, under different names. They then reload from the server: a single entry shows that
 * nothing was doubled, and its name shows that the second try was taken over.
 */
import {
  AwardType,
  CompetitionParticipantRole,
  CompetitionStage,
  GroupType,
  MeetMatchGeneratorScheme,
  MeetParticipantStatus,
  MeetParticipantType,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
} from 'contract';
import { type Device, type NetworkFaults, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';

const DAY = 86_400;
const TENNIS = 2;
const USER = 1;
const { Approved, Invited, Spectator } = MeetParticipantStatus;
const { Reserved } = MeetParticipantType;

let server: BackEnd;
let hana: Device;
let kim: Device;
beforeEach(async () => {
  // The server has to run before a device can open. It is new for each test, so that the exact
  // counts of meets and notices are not raised by an earlier test.
  server = await startBackEnd();
  [hana, kim] = [await openDevice(server), await openDevice(server)];
});
afterEach(async () => {
  for (const device of [hana, kim]) await device.close();
  await server.stop();
});

/**
 * Start times are whole seconds since the epoch, hence the division of the milliseconds and the
 * rounding down.
 */
const tomorrow = () => Math.floor(Date.now() / 1000) + DAY;
const SINGLES = {
  scheme: MeetMatchGeneratorScheme.Singles,
  teamIds: [],
  sublocations: [0],
  limitRounds: null,
  rankingCriteria: null,
  prioritizeLeastMatches: false,
};
const competition = { name: 'Cup', communityId: 4, sportId: TENNIS, duration: DAY };

/** Carries out what is sent, but loses the response to every write. */
const loseAnswers: NetworkFaults = async (send, { method }) => {
  // The request is awaited before the throw, so the server has already done the write when the
  // device sees a failure. A `TypeError` is what `fetch` rejects with when the network fails. GET
  // requests pass, so a test can still read while this is in place.
  const response = await send();
  if (method !== 'GET') throw new TypeError('Failed to fetch');
  return response;
};

/** Hana only hosts it, and Kim is invited. */
function draftMeet() {
  const own = { reference_type: USER, reference_id: hana.userId, status: Approved, is_host: true };
  const invited = { reference_type: USER, reference_id: kim.userId, status: Invited, is_draft: true };
  // One generated meet only serves to turn the records into participant models, which are then
  // assigned to the meet that is returned.
  const { participants } = hana.services.meets.generateNewMeet().parseJson({ participants: [own, invited] });
  const values = { startDateTime: tomorrow(), hostStatus: Spectator, participants };
  return Object.assign(hana.services.meets.generateNewMeet(), values);
}

/** What the server holds: the names of the meets, and the number of notices about them. */
async function seenBy({ services, states }: Device) {
  // Both lists are loaded from the server first, so the result does not depend on live updates
  // having arrived.
  await services.meets.loadUserMeets();
  await services.notifications.getNotifications();
  return [states.meets.meets.map(({ name }) => name), states.notifications.notifications.length];
}

test('a request that the browser repeats creates one meet, and invites once', async () => {
  hana.networkFaults = async (send, { method }) => {
    // A POST goes out twice and only the second response is returned, so the device cannot know of
    // the first. Without protection on the way, Kim would see two meets and two notices.
    if (method === 'POST') await send();
    return send();
  };
  await hana.services.meets.meet.saveMeet(Object.assign(draftMeet(), { name: 'Doubles' }));
  expect(await seenBy(kim)).toEqual([['Doubles'], 1]);
});

test('trying again after a lost response creates nothing twice, and keeps what was changed meanwhile', async () => {
  const { competitions, groups, meets } = hana.services;
  const [meet, cup] = [draftMeet(), competitions.generateNewCompetition()];
  Object.assign(cup, { ...competition, startDateTime: tomorrow() });
  const club = groups.resetNewGroup(GroupType.Standard);
  Object.assign(club, { communityId: 4, sportId: TENNIS });
  const createAll = async (name: string) => {
    // Both calls rename and save the same three drafts, as when a user corrects an open form and
    // submits it again. New drafts in here would be separate creations, which may rightly exist
    // side by side.
    for (const draft of [meet, cup, club]) draft.name = name;
    return [
      await meets.meet.saveMeet(meet),
      await competitions.competition.saveCompetition(cup),
      await groups.group.saveGroup(club.id),
    ].map(({ isSuccess }) => isSuccess);
  };

  hana.networkFaults = loseAnswers;
  // The server has carried out these saves although the device counts them as failed, so the
  // second try meets objects named 'First try'.
  expect(await createAll('First try')).toEqual([false, false, false]);
  hana.networkFaults = (send) => send();
  expect(await createAll('Second try')).toEqual([true, true, true]);

  // One notice means that the retry did not invite Kim again.
  expect(await seenBy(kim)).toEqual([['Second try'], 1]);
  await competitions.loadUserCompetitions();
  await groups.loadUserGroups();
  const { states } = hana;
  // The draft lists Hana as approved but sets `hostStatus` to spectator. A single entry with the
  // latter shows that she was not added a second time either.
  expect(states.meets.userMeets.map((each) => each.userParticipant?.status)).toEqual([Spectator]);
  expect(states.competitions.competitions.map(({ name }) => name)).toEqual(['Second try']);
  expect(states.groups.joinedGroups.map(({ name }) => name)).toEqual(['Second try']);
});

test('rounds of matches and receipts are not doubled either', async () => {
  const { meets, payments } = hana.services;
  const draft = draftMeet();
  const players = ['Chi', 'Minh', 'Lan'].map((name) => ({
    reference_type: Reserved,
    external_reference: { name },
    status: Approved,
    is_draft: true,
  }));
  // Three reserved players, known only by a name, take the place of the participants that
  // `draftMeet` put in.
  draft.parseJson({ ...draft.toJSON(), name: 'Singles', participants: players });
  const meetId = (await meets.meet.saveMeet(draft)).body.id;
  // Matches and receipts refer to participants by id, so the saved meet is loaded to get the ids
  // that the server holds.
  await meets.loadMeetById(meetId);
  const meet = hana.states.meets.getByMeetId(meetId)!;
  const participantIds = meet.participants.map(({ id }) => id);
  const singles = { ...SINGLES, participantIds };
  const payment = {
    contextType: PaymentTransactionContextType.Meet,
    referenceType: PaymentTransactionReferenceType.MeetParticipant,
    contextId: meetId,
    referenceId: participantIds[0]!,
  };
  // Created outside `addAll`, so that both tries pass the same objects as `draft`. Literals inside
  // it would give each try a new one, and nothing would mark the second as a repetition.
  const [rounds, receipt] = [{}, {}];
  const addAll = async (externalId: string) => [
    (await meets.matches.generateMatches(meetId, singles, true, { draft: rounds })).isSuccess,
    (await payments.transactions.upsertTransaction({ ...payment, externalId }, { draft: receipt })).isSuccess,
  ];
  hana.networkFaults = loseAnswers;
  expect(await addAll('first')).toEqual([false, false]);
  const created = (await meets.matches.loadMeetMatches(meetId)).models!.length;
  // Proves that the unanswered request did create matches. Otherwise a generator that makes none
  // would pass the comparison of lengths below, with zero on both sides.
  expect(created).toBeGreaterThan(0);
  hana.networkFaults = (send) => send();
  expect(await addAll('second')).toEqual([true, true]);
  expect((await meets.matches.loadMeetMatches(meetId)).models).toHaveLength(created);
  const { models } = await meets.meet.loadPaymentTransactions(meetId);
  // The retry carried another `externalId`, so the one receipt must have been updated: two entries
  // would mean a double, and 'first' a change that was lost.
  expect(models!.map(({ externalId }) => externalId)).toEqual(['second']);
});

test('what is added to an activity or a club is not doubled either', async () => {
  const { awards, coaches, competitions, groups, meets, schedules } = hana.services;
  const { Award } = require('~/stores/awards') as typeof import('~/stores/awards');
  const meet = Object.assign(draftMeet(), { name: 'Doubles', participants: [] });
  const cup = Object.assign(competitions.generateNewCompetition(), competition, {
    startDateTime: tomorrow(),
  });
  const club = groups.resetNewGroup(GroupType.Standard);
  Object.assign(club, { name: 'Aces', communityId: 4, sportId: TENNIS });
  const meetId = (await meets.meet.saveMeet(meet)).body.id;
  await competitions.competition.saveCompetition(cup);
  await groups.group.saveGroup(club.id);
  const schedule = schedules.generateNewSchedule(club.id)!;
  const host = { reference_type: USER, reference_id: hana.userId, status: Approved, is_host: true };
  schedule.parseJson({ ...schedule.toJSON(), start_time: DAY / 2, participants: [host] });

  // Five markers for six creations: the schedule needs none, because both tries send the same
  // `schedule` object, whereas the award and the coach are built anew each time.
  const [award, match, player, spot, coach] = [{}, {}, {}, {}, {}];
  const addAll = async (name: string) => {
    const newAward = new Award(hana.states, {
      competition_id: cup.id,
      type: AwardType.CompetitionGeneric,
      name,
    });
    const newCoach = Object.assign(coaches.generateNewCoach(), { sportId: TENNIS, notes: name });
    const reserved = { meetId, refType: Reserved, refId: null, status: Approved, externalRef: { name } };
    schedule.name = name;
    // `as const` makes these tuples of known length, without which TypeScript would not accept
    // them spread into positional parameters.
    const matchup = [cup.id, null, null, CompetitionStage.Playoff] as const;
    const person = [null, Approved, CompetitionParticipantRole.Player, { name }, null] as const;
    return [
      await awards.addAward(newAward, { draft: award }),
      await competitions.match.createCompetitionMatch(name, null, ...matchup, { draft: match }),
      await competitions.participant.addParticipant(cup.id, Reserved, ...person, player),
      await meets.participant.addParticipant(reserved, { draft: spot }),
      await schedules.schedule.createSchedule(schedule),
      await coaches.coach.saveCoach(newCoach, { draft: coach }),
    ].map(({ isSuccess }) => isSuccess);
  };
  hana.networkFaults = loseAnswers;
  expect(await addAll('First try')).toEqual(Array(6).fill(false));
  hana.networkFaults = (send) => send();
  expect(await addAll('Second try')).toEqual(Array(6).fill(true));

  // Reloading replaces what the device assumed after its own writes with what the server holds.
  await competitions.competition.loadCompetitionById(cup.id);
  await meets.loadMeetById(meetId);
  await schedules.loadScheduleById(schedule.id);
  await hana.services.user.loadUser();
  const { states } = hana;
  const held = states.competitions.getCompetitionById(cup.id)!;
  // Participants without an external name yield an empty array, which `flatMap` drops. So a host
  // with an account does not appear among the names compared below.
  const nameOf = ({ externalReference }: { externalReference: { name?: string | null } | null }) =>
    externalReference?.name ?? [];
  expect([
    held.awards.map(({ name }) => name),
    held.matches.map(({ name }) => name),
    held.participants.flatMap(nameOf),
    states.meets.getByMeetId(meetId)!.participants.flatMap(nameOf),
    states.schedules.schedules.map(({ name }) => name),
    states.user.coaches.map(({ notes }) => notes),
  ]).toEqual(Array(6).fill(['Second try']));
});
