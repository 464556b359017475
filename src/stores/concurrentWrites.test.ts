/*
 * Checks that a request which arrives late doesn't undo what somebody else changed in the
 * meantime. Each entry of `writes` prepares a situation on the server and returns a late request,
 * a change made beside it, and what the devices should show in the end. The test at the bottom
 * runs them all in the same way: it holds the sender's writes, lets the other change through,
 * releases the writes and compares the devices. The helpers before the table set up meets, cups,
 * clubs and matches. Server and devices are shared, so every case creates its own records, apart
 * from the one about the user's own profile.
 */
import {
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Entry,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  DenormalizedGroupScope,
  GroupTagVisibility,
  GroupType,
  GroupUserStatus,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  sportsById,
} from 'contract';
import { isDeepStrictEqual } from 'node:util';
import { generateUUID } from '~/common/utilities';
import { eventually } from '../../test/app';
import { enterTeams, held, organise } from '../../test/deviceCompetitions';
import { type Device, openDevice } from '../../test/devices';
import { type BackEnd, startBackEnd } from '../../test/server';
import { type CompetitionParticipant, CompetitionScore, type CompetitionTeamMember } from './competitions';
import { type Meet, MeetGroup } from './meets';

let server: BackEnd;
let ana: Device;
/** Ana's second device. */
let laptop: Device;
let bo: Device;
/** Whom the others decide about. */
let chi: Device;

beforeAll(async () => {
  server = await startBackEnd();
  const player = await server.newPlayer();
  // The first two devices sign in as the same player; the other two get players of their own.
  [ana, laptop, bo, chi] = [
    await openDevice(server, player),
    await openDevice(server, player),
    await openDevice(server),
    await openDevice(server),
  ];
});
afterAll(async () => {
  for (const device of [ana, laptop, bo, chi]) await device.close();
  await server.stop();
});

interface ConcurrentWrite {
  /** Ana's request, which is sent first and arrives last. */
  late: () => Promise<unknown>;
  /** In place of Ana. */
  sender?: Device;
  /** What Bo, or Ana on her laptop, changes beside it. */
  meanwhile: () => Promise<unknown>;
  /** What all devices show in the end, and how to read it from one. */
  shown: (device: Device) => unknown;
  /**
   * Compared strictly, including the order of lists. Where the order carries no meaning, `shown`
   * has to sort.
   */
  result: unknown;
  /** What Ana reads, such as that her change was refused. */
  messages?: string[];
  /** By default all but Chi's. */
  devices?: readonly Device[];
}

/**
 * Shown for points that were refused, while `CHANGED` is for answers, entries and statuses.
 */
const OVERTAKEN = "The last change to the score wasn't accepted.";
const CHANGED = 'This has just changed. Check it and try again.';

/** A meet of Bo, who alone has joined so far. */
async function hostedByBo() {
  const { meets } = bo.services;
  const draft = meets.generateNewMeet();
  // Two days ahead, so the meet can still be answered.
  const startDateTime = Math.floor(Date.now() / 1000) + 48 * 3600;
  Object.assign(draft, { startDateTime, autoApproval: true, name: 'Doubles' });
  const { id } = (await meets.meet.saveMeet(draft)).body;
  for (const { services } of [ana, laptop]) await services.meets.loadMeetById(id);
  // Gives undefined as long as Ana has no entry, and otherwise just the two values that an answer
  // and a role can change.
  const answerOfAna = ({ states }: Device) => {
    const { participants } = states.meets.getByMeetId(id)!;
    const entry = participants.find(({ referenceId }) => referenceId === ana.userId);
    return entry && { status: entry.status, isHost: entry.isHost };
  };
  return { id, answerOfAna };
}

/** A meet of both hosts, which every device has open, with a reserved spot. */
async function hostMeet(settings: Partial<Meet> = {}) {
  const { meets } = ana.services;
  const draft = meets.generateNewMeet();
  Object.assign(draft, { startDateTime: Math.floor(Date.now() / 1000) + 48 * 3600, ...settings });
  const { id } = (await meets.meet.saveMeet(draft)).body;
  // Bo hosts without playing, so the reserved spot is the only approved entry added here.
  const status = MeetParticipantStatus.Spectator;
  const host = { refType: MeetParticipantType.User, refId: bo.userId, status, isHost: true };
  await meets.participant.addParticipant({ meetId: id, ...host });
  await meets.participant.addParticipant({
    meetId: id,
    refType: MeetParticipantType.Reserved,
    status: MeetParticipantStatus.Approved,
    externalRef: { name: 'Chi' },
  });
  for (const { services } of [laptop, bo]) await services.meets.loadMeetById(id);
  // The reserved spot is the one entry with an external reference, and is looked up anew at each
  // call so that a device's latest state is read.
  const spotIn = ({ states }: Device) =>
    states.meets.getByMeetId(id)!.participants.find(({ externalReference }) => externalReference)!;
  return { id, spotIn };
}

const { Approved, Declined, Invited, Requested } = Entry;

/** A cup that Ana and Bo organise, with the teams "Rackets" and "Strings". Chi has entered as asked. */
async function organiseCup(role: Role, status: Entry = Approved) {
  const id = await organise(ana, {
    drawFormat: CompetitionDrawFormatType.SingleRoundRobin,
    autoApproveSpectators: false,
  });
  await enterTeams(ana, id, ['Rackets', 'Strings']);
  const load = (device: Device) => device.services.competitions.competition.loadCompetitionById(id);
  const enter = async (device: Device, as: Role, asked: Entry) => {
    await load(device);
    const { User } = CompetitionParticipantReferenceType;
    await device.services.competitions.participant.addParticipant(id, User, device.userId, asked, as);
  };
  // The order matters. Ana can edit Bo's entry only after loading it, and the other devices load
  // last so that they know Bo is an admin.
  await enter(bo, Role.FreeAgent, Approved);
  await enter(chi, role, status);
  await load(ana);
  const entryOf = (device: Device, { userId }: Device) => held(device, id).getParticipantOfUser(userId);
  await change(ana, bo, { isAdmin: true });
  for (const device of [laptop, bo, chi]) await load(device);

  // Being a declaration, this is hoisted and can be called above. It needs `id` and `entryOf`,
  // which are set by then.
  function change(by: Device, whose: Device, values: Partial<CompetitionParticipant>) {
    const entry = by.edit(entryOf(by, whose), values);
    return by.services.competitions.participant.onUpdateParticipant(id, entry);
  }
  const teamIn = (device: Device) => held(device, id).teams[0]!;
  // Chi is the first to join a team in the cases that use this, so the first member is Chi's.
  // Before that it is undefined.
  const memberIn = (device: Device) => held(device, id).teamMembers[0];
  // Reloads on all four devices, so they start from the same membership. One case calls this while
  // Chi's writes are held, which works because loading is never held.
  const addToTeam = async (by: Device, asked: Entry) => {
    const member = { player_id: chi.userId, status: asked };
    await by.services.competitions.teamMember.addTeamMembers(id, teamIn(by).id, [member]);
    for (const device of [ana, laptop, bo, chi]) await load(device);
  };
  const changeMember = (by: Device, values: Partial<CompetitionTeamMember>) =>
    by.services.competitions.teamMember.updateTeamMember(id, teamIn(by).id, by.edit(memberIn(by), values));
  const setStatus = (by: Device, status: CompetitionTeamStatus) =>
    by.services.competitions.team.updateCompetitionTeam(teamIn(by).id, id, undefined, status);
  return { id, entryOf, change, teamIn, memberIn, addToTeam, changeMember, setStatus };
}

/** A club that Ana and Bo run, and that Chi has asked to join. */
async function foundClub() {
  const { groups } = ana.services;
  const club = groups.resetNewGroup(GroupType.Standard);
  // Without automatic approval, Chi's wish to join remains a request that Ana and Bo can decide
  // about.
  Object.assign(club, { name: 'Net Gains', communityId: 4, sportId: 2, enableAutoApproval: false });
  await groups.group.saveGroup(club.id);
  const { id } = club;
  const load = (device: Device) =>
    device.services.groups.group.loadGroupById(id, [DenormalizedGroupScope.Users]);
  for (const device of [bo, chi]) {
    await load(device);
    await device.services.groups.join({ id }, {}, () => {});
  }
  // Ana needs the new members on her device before she can change their status.
  await load(ana);
  const setStatus = (by: Device, { userId }: Device, status: GroupUserStatus) =>
    by.services.groups.groupUser.changeGroupUserStatus(id, userId, status);
  await setStatus(ana, bo, GroupUserStatus.Admin);
  for (const device of [laptop, bo]) await load(device);
  const memberIn = ({ states }: Device) => states.groups.getByGroupId(id)!.getMembership(chi.userId);
  return { id, setStatus, memberIn };
}

/** The only match of a cup that Ana and Bo organise, between Chi and Bo. Every device has it open. */
async function cupMatch() {
  const { id } = await organiseCup(Role.FreeAgent);
  const { competition, teamMember } = ana.services.competitions;
  // Chi goes into the first team and Bo into the second. Two teams in a round robin give exactly
  // one match.
  for (const [index, { userId }] of [chi, bo].entries()) {
    const member = { player_id: userId, status: CompetitionTeamMemberStatus.Approved };
    await teamMember.addTeamMembers(id, held(ana, id).teams[index]!.id, [member]);
  }
  await competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  for (const { services } of [ana, laptop, bo])
    await services.competitions.competition.loadCompetitionById(id);
  const matchIn = (device: Device) => held(device, id).matches[0]!;
  const count = async (device: Device, ...points: [number, number]) => {
    const { score } = device.services.competitions;
    const [set] = matchIn(device).scores;
    // Loads the set first, so the device counts on from what the server has. The points then go on
    // the device's own object, and the promise of `deliver` lets the caller wait until they have
    // been sent.
    await score.loadCompetitionScoreById(set!.id, matchIn(device).id, null, id);
    [set!.team1Score, set!.team2Score] = points;
    score.updateScore(set!.id, set!);
    return score.deliver([set!]);
  };
  return { id, matchIn, count };
}

/** A match of a meet that both host. Every device has it open. */
async function meetMatch() {
  const { id } = await hostMeet();
  // The ids are made here, so the same match and its one empty set can be addressed on every
  // device.
  const match = { id: generateUUID(), meet_id: id, scores: [{ id: generateUUID(), created_at: 1 }] };
  await ana.services.meets.matches.persistMatches(id, [match]);
  for (const { services } of [ana, laptop, bo]) await services.meets.matches.loadMeetMatches(id);
  const matchIn = (device: Device) => device.states.meets.getByMeetId(id)!.matches[0]!;
  /** Presses "Done" on the card of the match. */
  const enter = (device: Device, ...[team1Score, team2Score]: [number, number]) => {
    const { id: setId, createdAt } = matchIn(device).scores[0]!;
    // `seen` is what the user had before them: an empty set. Both hosts claim that, which is how
    // the second result to arrive can be recognised as late.
    const [points, seen] = [
      { team1Score, team2Score },
      { team1Score: null, team2Score: null },
    ];
    return device.services.meets.matches.scores.save(match.id, {
      meetId: id,
      place: {},
      sets: [{ id: setId, createdAt, isRemoved: false, points, seen }],
      seenSets: [setId],
      hasResult: true,
    });
  };
  // The order is round, court, status, points. Results in the table below have to follow it.
  const shown = (device: Device) => {
    const { round, sublocationIdx, status, scores } = matchIn(device);
    return [round, sublocationIdx, status, scores.map((set) => [set.team1Score, set.team2Score])];
  };
  return { id, matchId: match.id, enter, shown };
}

/**
 * Entries are functions so that a situation is set up only when its own test runs. The key becomes
 * the title of the test.
 */
const writes: Record<string, () => Promise<ConcurrentWrite>> = {
  async 'marks of a participant'() {
    const { id, spotIn } = await hostMeet();
    const mark = (device: Device, tag: MeetParticipantTag) => {
      const { id: spot, tags } = spotIn(device);
      // The whole list of tags is sent, not just the new one. Ana reads hers before Bo's change,
      // so her list has "paid" but lacks "checked in", and yet both have to remain.
      return device.services.meets.participant.updateParticipant(id, { id: spot, tags: [...tags, tag] });
    };
    return {
      late: () => mark(ana, MeetParticipantTag.Paid),
      meanwhile: () => mark(bo, MeetParticipantTag.CheckedIn),
      shown: (device) => spotIn(device).tags.toSorted(),
      result: [MeetParticipantTag.CheckedIn, MeetParticipantTag.Paid],
    };
  },
  async 'a mark in a competition, while somebody gets a role'() {
    const { entryOf, change } = await organiseCup(Role.Spectator, Requested);
    return {
      // Ana's edit starts from an entry that is still a request. Neither that old status nor the
      // missing referee role may come back with her mark.
      late: () => change(ana, chi, { isPaid: true }),
      meanwhile: () => change(bo, chi, { isReferee: true, status: Approved }),
      shown: (device) => {
        const { isPaid, isReferee, status } = entryOf(device, chi)!;
        return { isPaid, isReferee, status };
      },
      result: { isPaid: true, isReferee: true, status: Approved },
    };
  },
  async 'the position of somebody who is let into a team'() {
    const { memberIn, addToTeam, changeMember } = await organiseCup(Role.FreeAgent);
    await addToTeam(chi, Requested);
    return {
      // Ana still sees a request when she sets the position. Only the position may change, or Chi
      // would be out of the team again.
      late: () => changeMember(ana, { positionId: 3 }),
      meanwhile: () => changeMember(bo, { status: Approved }),
      shown: (device) => [memberIn(device)?.positionId, memberIn(device)?.status],
      result: [3, Approved],
    };
  },
  async 'declining a team that one has joined since'() {
    const { memberIn, addToTeam, changeMember } = await organiseCup(Role.FreeAgent);
    await addToTeam(ana, Invited);
    return {
      sender: chi,
      // Chi declines an invitation that Bo has already turned into a membership. The two can't
      // both stand, so the later one is refused and Chi is told.
      late: () => changeMember(chi, { status: Declined }),
      meanwhile: () => changeMember(bo, { status: Approved }),
      shown: (device) => memberIn(device)?.status,
      result: Approved,
      messages: [CHANGED],
    };
  },
  async 'confirming a team that has withdrawn since'() {
    const { teamIn, setStatus } = await organiseCup(Role.FreeAgent);
    await setStatus(ana, CompetitionTeamStatus.Pending);
    return {
      // The case that `seen_status` in `TeamValues` describes: Ana saw a pending team, and by the
      // time her confirmation arrives it has withdrawn.
      late: () => setStatus(ana, CompetitionTeamStatus.Confirmed),
      meanwhile: () => setStatus(bo, CompetitionTeamStatus.Withdrawn),
      shown: (device) => teamIn(device).status,
      result: CompetitionTeamStatus.Withdrawn,
      messages: [CHANGED],
    };
  },
  async 'becoming a free agent, while one gets a team'() {
    const { id, entryOf, addToTeam, memberIn } = await organiseCup(Role.Spectator, Requested);
    const { User } = CompetitionParticipantReferenceType;
    const { participant } = chi.services.competitions;
    return {
      sender: chi,
      // Getting into a team makes Chi a player. The late wish to be a free agent would take that
      // role away while the membership remained, so it is refused.
      late: () => participant.addParticipant(id, User, chi.userId, Approved, Role.FreeAgent),
      meanwhile: () => addToTeam(bo, Approved),
      shown: (device) => [entryOf(device, chi)?.role, memberIn(device)?.status],
      result: [Role.Player, Approved],
      messages: [CHANGED],
    };
  },
  async 'accepting a request that somebody else has accepted'() {
    const { setStatus, memberIn } = await foundClub();
    return {
      // Ana accepts a request that is no longer one. Her "member" must not lower the admin that Bo
      // has made, and as Chi is in either way, she sees no message.
      late: () => setStatus(ana, chi, GroupUserStatus.Member),
      meanwhile: () => setStatus(bo, chi, GroupUserStatus.Admin),
      shown: (device) => memberIn(device)?.status,
      result: GroupUserStatus.Admin,
    };
  },
  async 'muting a member who becomes an admin'() {
    const { id, setStatus, memberIn } = await foundClub();
    await setStatus(ana, chi, GroupUserStatus.Member);
    return {
      // Chi was a plain member when Ana pressed mute. An admin ends up unmuted, and this too goes
      // without a message.
      late: () => ana.services.groups.groupUser.muteGroupUser(id, chi.userId, true),
      meanwhile: () => setStatus(bo, chi, GroupUserStatus.Admin),
      shown: (device) => [memberIn(device)?.status, memberIn(device)?.isMute],
      result: [GroupUserStatus.Admin, false],
    };
  },
  async "one's own sports and communities"() {
    // Takes the third level of three sports. Sorting without a comparator goes by text, which does
    // no harm because both sides are sorted alike.
    const [tennis, badminton, golf] = [2, 1, 3].map((id) => sportsById.get(id)!.levels[2]!.id);
    const add = async ({ services }: Device, level: number, community: number) => {
      await Promise.all([services.user.addUserSports(level), services.user.addCommunity(community)]);
    };
    return {
      // Two requests are held here, one for the sport and one for the community. Tennis and the
      // communities 1 and 4 aren't added by either device: the player has them from the beginning,
      // and they must survive too.
      late: () => add(ana, badminton!, 2),
      meanwhile: () => add(laptop, golf!, 3),
      shown: ({ states: { user } }) => [user.sportsLevelsIds.toSorted(), user.communityIds.toSorted()],
      result: [[tennis, badminton, golf].toSorted(), [1, 2, 3, 4]],
      devices: [ana, laptop],
    };
  },
  async 'an answer to a meet, and a role'() {
    const { id, answerOfAna } = await hostedByBo();
    const { User } = MeetParticipantType;
    const coHost = {
      refType: User,
      refId: ana.userId,
      status: MeetParticipantStatus.Spectator,
      isHost: true,
    };
    return {
      // Ana's answer knows nothing of her new role. The status has to come from her and the role
      // from Bo, although he entered her as a spectator.
      late: () => ana.services.meets.participant.status.onJoin({ id }, null, { silent: true }),
      meanwhile: () => bo.services.meets.participant.addParticipant({ meetId: id, ...coHost }),
      shown: answerOfAna,
      result: { status: MeetParticipantStatus.Approved, isHost: true },
    };
  },
  async 'two answers to a meet'() {
    const { id, answerOfAna } = await hostedByBo();
    return {
      // The same person answers twice, and what she did last on the laptop counts. The message
      // starts with the name that `hostedByBo` gives the meet.
      late: () => ana.services.meets.participant.status.onJoin({ id }),
      meanwhile: () => laptop.services.meets.participant.status.onDecline(id),
      shown: answerOfAna,
      result: { status: MeetParticipantStatus.Declined, isHost: false },
      messages: [`Doubles: ${CHANGED}`],
    };
  },
  async 'confirming a player who has withdrawn their request'() {
    const { id } = await hostMeet({ autoApproval: false });
    await chi.services.meets.loadMeetById(id);
    const request = {
      refType: MeetParticipantType.User,
      refId: chi.userId,
      status: MeetParticipantStatus.Requested,
    };
    await chi.services.meets.participant.addParticipant({ meetId: id, ...request });
    const entryIn = ({ states }: Device) =>
      states.meets.getByMeetId(id)!.participants.find(({ referenceId }) => referenceId === chi.userId);
    // Ana doesn't load the meet again; the request has to reach her device by itself.
    await eventually(() => entryIn(ana));
    // Fixed before Chi withdraws, since the entry may be gone from Ana's device afterwards. No
    // status at all is expected in the end, so her approval must not bring the entry back.
    const confirmation = { id: entryIn(ana)!.id, status: MeetParticipantStatus.Approved };
    return {
      late: () => ana.services.meets.participant.updateParticipant(id, confirmation),
      meanwhile: () => chi.services.meets.participant.status.onDecline(id),
      shown: (device) => entryIn(device)?.status,
      result: undefined,
      messages: [CHANGED],
    };
  },
  async "a meet's club tags"() {
    const { groups } = ana.services;
    const club = groups.resetNewGroup(GroupType.Standard);
    Object.assign(club, { name: 'Net Gains', communityId: 4, sportId: 2 });
    await groups.group.saveGroup(club.id);
    const tagIds = [generateUUID(), generateUUID(), generateUUID()] as const;
    for (const [order, id] of tagIds.entries())
      await groups.groupTag.createGroupTag(club.id, id, `Team ${order}`, GroupTagVisibility.All, order);
    const link = { groupId: club.id, groupTagIds: [tagIds[0]] };
    const { id } = await hostMeet({ groups: [new MeetGroup(ana.states, link)] });
    const tagsIn = (device: Device) => device.states.meets.getByMeetId(id)!.groupTagIds;
    const add = (device: Device, tag: string) => {
      const meet = device.states.meets.getByMeetId(id)!;
      // Like the marks above, this sends a full list: Ana's has the first and second tag, Bo's the
      // first and third. All three are expected, so neither list may simply replace the other.
      return device.services.meets.meet.saveClubTags(meet, club.id, [...tagsIn(device), tag]);
    };
    return {
      late: () => add(ana, tagIds[1]),
      meanwhile: () => add(bo, tagIds[2]),
      shown: (device) => tagsIn(device).toSorted(),
      result: tagIds.toSorted(),
    };
  },
  async 'points of a cup match'() {
    const { matchIn, count } = await cupMatch();
    // Ana has already counted 8-5, so her late 12-9 continues a score of her own.
    await count(ana, 8, 5);
    return {
      late: () => count(ana, 12, 9),
      async meanwhile() {
        // Bo gets to 9-14, 12-17 and 20-25. The second of these passes through Ana's 12 for side
        // one, so a late request can't be told by that number alone.
        for (const points of [9, 12, 20]) await count(bo, points, points + 5);
      },
      shown: (device) => [matchIn(device).scores[0]!.team1Score, matchIn(device).scores[0]!.team2Score],
      result: [20, 25],
      messages: [OVERTAKEN],
    };
  },
  async 'points of a cup match that others play by now'() {
    const { id } = await cupMatch();
    const { match } = ana.services.competitions;
    const [one, other] = held(ana, id).teams;
    await match.createCompetitionMatch('Extra', null, id, one, other, CompetitionStage.Regular);
    // The cup now has two matches, so this one is found by its name.
    const added = (device: Device) => held(device, id).matches.find(({ name }) => name === 'Extra')!;
    await eventually(() => added(bo));
    return {
      async late() {
        const { score } = ana.services.competitions;
        const [set] = added(ana).scores;
        await score.loadCompetitionScoreById(set!.id, added(ana).id, null, id);
        set!.team1Score = 3;
        score.updateScore(set!.id, set!);
        return score.deliver([set!]);
      },
      // Swaps the two sides while Ana's point is on its way. Her 3 was meant for the team that was
      // first, so it must not be credited to the other, and the score stays empty.
      meanwhile: () =>
        bo.services.competitions.match.api.updateCompetitionMatch(id, added(bo).id, {
          team1_id: other!.id,
          team2_id: one!.id,
        }),
      shown: (device) => [added(device).team1Id, added(device).scores[0]!.team1Score],
      result: [other!.id, null],
      messages: [OVERTAKEN],
    };
  },
  async 'the court of a cup match'() {
    const { id, matchIn } = await cupMatch();
    const startDateTime = Math.floor(Date.now() / 1000) + 8 * 86_400;
    const plan = (device: Device, values: object) =>
      device.services.competitions.match.scheduleMatch(id, matchIn(device), values);
    return {
      // Court 0 is a real place and must not be taken for "none". Each device sends just its own
      // value, and both have to be kept.
      late: () => plan(ana, { sublocationIdx: 0 }),
      meanwhile: () => plan(bo, { startDateTime }),
      shown: (device) => [matchIn(device).sublocationIdx, matchIn(device).startDateTime],
      result: [0, startDateTime],
    };
  },
  async 'the line-up of one side'() {
    const { id, matchIn } = await cupMatch();
    const lineUp = ({ states, services }: Device, side: 1 | 2) => {
      const match = held({ states }, id).matches[0]!;
      const teamId = side === 1 ? match.team1Id : match.team2Id;
      const player = held({ states }, id).teamMembers.find((member) => member.teamId === teamId)!;
      const entry = { competition_participant_id: player.competitionParticipantId, team_number: side };
      // Carries the player of one side only. The list `[side]` says which side the change covers,
      // so the missing other side doesn't mean that its player is to be removed.
      const change = new CompetitionScore(states, { participants: [entry] });
      return services.competitions.score.updateScoreParticipants(match.scores[0]!.id, change, [side]);
    };
    return {
      late: () => lineUp(ana, 1),
      meanwhile: () => lineUp(bo, 2),
      shown: (device) =>
        matchIn(device)
          .scores[0]!.participants.map(({ teamNumber }) => teamNumber)
          .toSorted(),
      result: [1, 2],
    };
  },
  async "a meet match's result"() {
    const { enter, shown } = await meetMatch();
    return {
      // Both enter a result for the same empty set. Bo's 11-9 arrives first and stands as a whole;
      // the scores are not mixed, and Ana reads that hers wasn't accepted.
      late: () => enter(ana, 11, 3),
      meanwhile: () => enter(bo, 11, 9),
      shown,
      result: [null, null, CompetitionMatchStatus.Completed, [[11, 9]]],
      messages: [OVERTAKEN],
    };
  },
  async "a meet match's court and round"() {
    const { id, matchId, enter, shown } = await meetMatch();
    const { matches } = ana.services.meets;
    return {
      // Court and round go out in two separate requests, and Bo's result finishes the match before
      // they arrive. Planning and result don't contradict each other, so everything is kept
      // without a message.
      late: () =>
        Promise.all([
          matches.updateMatch(id, matchId, undefined, 3),
          matches.persistMatches(id, [{ id: matchId, round: 2 }]),
        ]),
      meanwhile: () => enter(bo, 11, 9),
      shown,
      result: [2, 3, CompetitionMatchStatus.Completed, [[11, 9]]],
    };
  },
  async 'a message, while somebody else writes'() {
    const { channels } = ana.services;
    const channel = channels.generateTempChannel([ana.userId, bo.userId]);
    const write = async ({ services, states }: Device, content: string) => {
      const own = states.channels.getChannelById(channel.id);
      const message = services.channels.messaging.generateDraftMessage(own);
      message.content = content;
      await services.channels.messaging.postChannelMessage(own, message);
    };
    await write(ana, 'Tonight at eight?');
    for (const { services } of [laptop, bo]) await services.channels.loadChannelById(channel.id);
    // Bo has read the first message, so whatever is unread for him at the end comes from Ana's
    // late one.
    await bo.services.channels.user.updateChannelLastSeen(channel.id);
    return {
      late: () => write(ana, 'Running late'),
      meanwhile: () => write(bo, 'Court 5 is flooded, we play in Rivervale!'),
      // Ana has not seen what Bo wrote, nor he her answer.
      shown: ({ states }) => {
        const { hasUnread, messages } = states.channels.getChannelById(channel.id);
        // Newest first. Ana wrote before Bo, but her message reaches the server after his and
        // therefore stands on top.
        return [hasUnread, ...messages.map(({ content }) => content)];
      },
      result: [true, 'Running late', 'Court 5 is flooded, we play in Rivervale!', 'Tonight at eight?'],
    };
  },
};

test.each(Object.entries(writes))('%s: a late request keeps what others have changed', async (_, prepare) => {
  const { late, sender = ana, meanwhile, shown, result, messages = [], ...options } = await prepare();
  // The devices serve all cases, so messages left from an earlier one, or from the preparation,
  // have to go first.
  sender.shownMessages.length = 0;
  const hanging: (() => void)[] = [];
  sender.networkFaults = async (send, { method }) => {
    // Every write waits until its resolver in `hanging` is called. Reading passes, because
    // `meanwhile` may load on this very device, and waiting there would never end: the writes are
    // released only after it.
    if (method !== 'GET') await new Promise<void>((arrive) => hanging.push(arrive));
    return send();
  };
  // Not awaited, since it can't finish before its requests are released.
  const sent = late();
  // Makes sure that a request has left with the old state before the other change begins.
  // Otherwise the late side might already build on the new values.
  await eventually(() => hanging.length);
  await meanwhile();
  // Replaced before the release, so that requests which follow from the late ones go straight
  // through instead of being held with nobody to let them go.
  sender.networkFaults = (send) => send();
  for (const arrive of hanging) arrive();
  await sent;
  for (const device of options.devices ?? [ana, laptop, bo]) {
    // A timeout is swallowed on purpose: the comparison below then fails with the actual and the
    // expected value, which says more than a timeout.
    await eventually(() => isDeepStrictEqual(shown(device), result)).catch(() => {});
    expect(shown(device)).toEqual(result);
  }
  // Without expected messages the list must be empty, so a change that is merged has to go through
  // without bothering the sender.
  expect(sender.shownMessages).toEqual(messages);
});
