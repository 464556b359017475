/*
 * Exercises the meet editor together with the functions that fill its drafts, the host picker and
 * the sending of a draft. Most tests build a draft through one of two helpers, one for an edit of
 * a saved meet and one for a new meet, then change it through the editor and check the draft or
 * the changes that would be sent. Clock and time zone cases compare exact instants, so the results
 * don't depend on the zone of the machine.
 */
import {
  GroupUserStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
  MeetSportLevelBasis,
  MeetType,
  PICKLEBALL_SPORT_ID,
  UserRelationsType,
} from 'contract';
import { host, meet, participant } from '../../../../test/records/meets';
import { ME, openApp } from '../../../../test/openApp';
import { APIResponse } from '~/common/http';
import { Storage } from '~/common/storage';
import { sendDraft } from '~/components/activityForm';
import { editableCopy } from '~/stores/base';
import { Group } from '~/stores/groups';
import { Meet, MeetGroup, MeetParticipant } from '~/stores/meets';
import type { StoresStates } from '~/stores/StoresStates';
import { participantChanges } from '~/stores/meets/participantChanges';
import { RoleSelection } from '../hosts/RoleSelection';
import { fillDuplicate, fillNewDraft } from './drafts';
import { MeetEditor } from './MeetEditor';

const { Approved, Declined, Invited, Spectator, Waitlist } = MeetParticipantStatus;
const [TENNIS, GOLF, LOS_ANGELES, HO_CHI_MINH_CITY] = [2, 43, 4, 1];
/**
 * In seconds, like the start, the durations and the tee times of a draft. Date.parse gives
 * milliseconds, hence the divisions by 1000 below.
 */
const HOUR = 3600;
const sport = (id: number) => Storage.sports.getSportById(id)!;
/**
 * The record id is the user id plus 100, so 112 in a list of removed records means user 12.
 */
const person = (id: number, own: Parameters<typeof participant>[0] = {}) =>
  participant({ id: 100 + id, reference_id: id, ...own });
const peopleOf = (draft: Meet) => draft.participants.map(({ referenceId }) => referenceId);

/**
 * The editor works on an editable copy of the saved meet, so `saved` remains available as the
 * source.
 */
function editing(record: Partial<MeetRecord> = {}) {
  const { states } = openApp();
  const saved = new Meet(states, meet({ participants: [host], ...record }));
  const editor = new MeetEditor(states, editableCopy(saved), 'edit');
  return { states, saved, editor, draft: editor.meet };
}

/**
 * The community is set before the draft is filled, because a start derived from a chosen day is in
 * that community's time.
 */
function creating(options = {}) {
  const { states, services } = openApp();
  const draft = services.meets.generateNewMeet();
  draft.communityId = LOS_ANGELES;
  fillNewDraft(states, draft, options);
  return { states, draft, editor: new MeetEditor(states, draft, 'new') };
}

/**
 * Only Date.now is replaced. Dates built from a string keep their own instant.
 */
const setNow = (instant: string) => jest.spyOn(Date, 'now').mockReturnValue(Date.parse(instant));
afterEach(() => jest.restoreAllMocks());

/**
 * Returns a function that makes a new MeetGroup for this club with the given tags. 'kept' is the
 * club's one tag, so an id such as 'deleted' refers to nothing.
 */
function addClub(states: StoresStates, id: number, members: readonly number[]) {
  const users = members.map((user_id) => ({ user_id, status: GroupUserStatus.Admin }));
  const tags = [{ id: 'kept', tag: 'Kept', visibility: 1 }];
  const club = new Group(states, { id, users, tags, hashes: { TAGS: 't' } });
  states.groups.groups = [...states.groups.groups, club];
  return (groupTagIds: string[] = []) => new MeetGroup(states, { groupId: id, groupTagIds });
}

describe('the club of a new meet', () => {
  // Runs once for a move to another club and once for no club at all. User 20 becomes host as a
  // member of the first club and has to go when that club does; the creator then hosts again, and
  // the invitation of user 11 stays.
  test('hosts of another club go with it, and the creator hosts when nobody else does', () => {
    const { states, draft, editor } = creating({ context: 'player', contextId: '11' });
    const [first, second] = [addClub(states, 8, [ME, 20]), addClub(states, 9, [ME])];
    const hosts = () =>
      draft.participants.filter(({ isHost }) => isHost).map(({ referenceId }) => referenceId);
    for (const next of [second(), null]) {
      editor.setClub(first());
      const selection = new RoleSelection(states, draft);
      // User 20 is added first, because the creator can step down only when another member of the
      // club hosts.
      selection.toggleHost(20);
      selection.toggleHost(ME);
      selection.apply();
      // The same club with other tags is no change of club, so its host stays.
      editor.setClub(first(['kept']));
      expect(hosts()).toEqual([20]);
      editor.setClub(next);
      expect([hosts(), editor.inviteeIds]).toEqual([[ME], [11]]);
    }
  });

  // A list made up of deleted tags counts as missing, but one existing tag beside them is enough.
  test('a deleted tag has to be replaced', () => {
    const { states, editor } = creating();
    const club = addClub(states, 9, [ME]);
    editor.setClub(club(['deleted']));
    expect(editor.missing).toContain('tags');
    editor.setClub(club(['deleted', 'kept']));
    expect(editor.missing).not.toContain('tags');
  });
});

describe('validation', () => {
  test('a new meet needs a start and a decision on the place, but no name', () => {
    const { editor } = creating();
    expect(editor.missing).toEqual(['start', 'place']);
    editor.proposeStart();
    // Null is a decision against naming a place. It differs from not having chosen, which the
    // first check still lists as missing.
    editor.setPlace(null);
    expect(editor.prepareToSave()).toBe(true);
  });

  // Each row spoils one thing in a valid edit, and the exact comparison proves that no other field
  // is reported with it.
  test.each<[string, Partial<Meet>]>([
    ['name', { name: '' }],
    ['duration', { duration: 1 }],
    ['players', { numPlayers: 1 }],
    ['host', { participants: [] }],
    ['teeTimes', { sportId: GOLF, sportFormatId: sport(GOLF).formats[0]!.id }],
  ])('an edit is rejected without %s', (field, change) => {
    // The edit begins without a location and is still complete, unlike a new meet with the place
    // undecided.
    const { editor, draft } = editing({ location: null, location_id: null });
    expect(editor.missing).toEqual([]);
    Object.assign(draft, change);
    expect(editor.missing).toEqual([field]);
    expect(editor.prepareToSave()).toBe(false);
  });
});

describe('sport and type', () => {
  // The club plays golf, and the draft takes duration and player count from the first format of
  // that sport. The sport also has to lead the options that the editor offers.
  test("a club's sport comes first, with its own defaults, even if the user doesn't play it", () => {
    const { states, services } = openApp();
    const draft = services.meets.generateNewMeet();
    states.groups.groups = [new Group(states, { id: 8, sport_id: GOLF })];
    fillNewDraft(states, draft, { context: 'group', contextId: '8' });
    const [format] = sport(GOLF).formats;
    expect(draft).toMatchObject({
      sportId: GOLF,
      duration: format!.default_duration,
      numPlayers: format!.default_player_count,
    });
    expect(new MeetEditor(states, draft, 'new').sportOptions[0]!.id).toBe(GOLF);
  });

  // Choosing pickleball again keeps the level of 3.5. Only the move to tennis resets the level and
  // its basis, which wouldn't fit the new sport.
  test('another sport clears the level gate, the same sport changes nothing', () => {
    const { editor, draft } = creating();
    editor.selectSport(sport(PICKLEBALL_SPORT_ID));
    Object.assign(draft, { minSportLevelValue: 3.5, sportLevelBasis: MeetSportLevelBasis.DUPRDoubles });
    editor.selectSport(sport(PICKLEBALL_SPORT_ID));
    expect(draft.minSportLevelValue).toBe(3.5);
    editor.selectSport(sport(TENNIS));
    expect([draft.minSportLevelValue, draft.sportLevelBasis]).toEqual([null, MeetSportLevelBasis.SelfRating]);
  });

  // The host and five others make six people, so the new format ends up with six places. Selecting
  // the current format leaves the nine places as they were.
  test('another format has room for those who are confirmed, and the current one changes nothing', () => {
    const { editor, draft } = editing({
      num_players: 9,
      participants: [host, ...[11, 12, 13, 14, 15].map((id) => person(id))],
    });
    const [current, other] = sport(TENNIS).formats;
    draft.sportFormatId = current!.id;
    editor.selectFormat(current!);
    expect([draft.numPlayers, draft.duration]).toEqual([9, 2 * HOUR]);
    editor.selectFormat(other!);
    expect([draft.numPlayers, draft.duration]).toEqual([6, other!.default_duration]);
  });

  // A listing hides the invited user 12 from the editor's list. The removal is sent with the save,
  // and since that save is refused, changing the type back restores the privacy and all three
  // people with nothing left to send.
  test('another type removes people only with the save, and can be taken back', async () => {
    const invited = person(12, { status: Invited });
    const { editor, draft } = editing({
      privacy: MeetPrivacy.Private,
      participants: [host, person(11), invited],
    });
    const people = peopleOf(draft);
    editor.changeType(MeetType.Listing);
    expect(draft.privacy).toBe(MeetPrivacy.Public);
    expect(editor.participants.map(({ referenceId }) => referenceId)).toEqual([3, 11]);
    const sent: unknown[] = [];
    // Records the removals during the request, because the draft gets its earlier values back once
    // the response is a failure.
    const refuse = async () => {
      sent.push(participantChanges(draft).removed);
      return new APIResponse({ method: 'PUT', url: '', headers: {} }, 500, null);
    };
    await sendDraft(draft, editor.savedValues, refuse);
    expect(sent).toEqual([[112]]);

    editor.changeType(MeetType.Managed);
    expect([draft.privacy, peopleOf(draft)]).toEqual([MeetPrivacy.Private, people]);
    expect(participantChanges(draft)).toEqual({ changed: [], removed: [] });
  });

  // The name is typed while the request runs, so it survives the refusal, while the participants
  // return to the very same array.
  test('a refused save puts back only what was not changed meanwhile', async () => {
    const { editor, draft } = creating();
    const people = draft.participants;
    editor.changeType(MeetType.Listing);
    await sendDraft(draft, editor.savedValues, async () => {
      draft.name = 'Early birds';
      return new APIResponse({ method: 'POST', url: '', headers: {} }, 500, null);
    });
    expect([draft.name, draft.participants]).toEqual(['Early birds', people]);
  });

  // The draft begins as a private meet with an invitation to user 11. The change of type makes it
  // public and leaves the creator alone in the list.
  test('a listing without a club is public and invites nobody', () => {
    const { editor, draft } = creating({
      context: 'player',
      contextId: '11',
      privacy: String(MeetPrivacy.Private),
    });
    expect([draft.privacy, editor.inviteeIds]).toEqual([MeetPrivacy.Private, [11]]);
    editor.changeType(MeetType.Listing);
    expect(draft.privacy).toBe(MeetPrivacy.Public);
    expect(editor.participants.map(({ referenceId }) => referenceId)).toEqual([ME]);
  });

  // The suggestion is made up from sport, format and the first word of the host's name, and
  // follows a change of host. A typed name takes precedence over it.
  test('a new meet gets the suggested name, with whoever hosts it', () => {
    const { editor, draft, states } = creating();
    states.user.name = 'Hạnh Lê';
    expect(editor.savedValues.name).toBe('Tennis doubles with Hạnh');
    states.players.merge([{ user_id: 11, name: 'Brooke Hall' } as never]);
    const [own] = draft.participants;
    own!.isHost = false;
    draft.participants = [own!, new MeetParticipant(states, person(11, { is_host: true }))];
    expect(editor.savedValues.name).toBe('Tennis doubles with Brooke');
    draft.name = 'Early birds';
    expect(editor.savedValues.name).toBe('Early birds');
  });
});

describe("times are the community's", () => {
  // The start is the next full hour on the chosen day: 14:35 gives 15:00. After 23:00 that hour is
  // midnight, which has to be 00:00 of the chosen day and not of the day after.
  test.each([
    ['2031-01-10T14:35-08:00', '2031-01-20T15:00-08:00'],
    ['2031-01-10T23:10-08:00', '2031-01-20T00:00-08:00'],
  ])('a day chosen at %s starts at %s', (now, start) => {
    setNow(now);
    expect(creating({ day: '2031-01-20' }).draft.startDateTime).toBe(Date.parse(start) / 1000);
  });

  // At 9:30 a start of 9:25 is refused, and the draft keeps its zero start. Golf accepts it,
  // because there the draft stores the midnight of that day and the tee times carry the hours.
  test('a past start is rejected, but golf may move to today and loses only its past tee times', () => {
    // Clocks go forward on this day, so 9:00 is only eight hours after midnight.
    setNow('2031-03-09T09:30-07:00');
    const { editor, draft } = creating();
    expect(editor.setStart(new Date('2031-03-09T09:25-07:00'))).toBe(false);
    expect(draft.startDateTime).toBe(0);

    editor.selectSport(sport(GOLF));
    // Tee times are clock times. Simply adding nine hours to this midnight would give 10:00 and
    // wrongly keep the 9:00 slot.
    draft.slots = [9 * HOUR, 10 * HOUR];
    expect(editor.setStart(new Date('2031-03-09T09:25-07:00'))).toBe(true);
    expect([...draft.slots]).toEqual([10 * HOUR]);
    expect(draft.startDateTime).toBe(Date.parse('2031-03-09T00:00-08:00') / 1000);
  });
});

// 18:00 stays 18:00, which moves the instant 15 hours earlier from -08:00 to +07:00.
test("a meet keeps its time of day in another community's time zone", () => {
  const { editor, draft } = creating();
  editor.setStart(new Date('2031-01-20T18:00-08:00'));
  editor.selectCommunity(HO_CHI_MINH_CITY);
  expect(draft.startDateTime).toBe(Date.parse('2031-01-20T18:00+07:00') / 1000);
});

// The slots are given out of order to show that the earliest one, 9:00, becomes the start and not
// the first in the list or the noon passed to setStart. Without slots there is nothing to derive a
// start from, so it is missing again.
test('golf that becomes another sport starts at its first tee time, or asks for the start', () => {
  const { editor, draft } = creating();
  editor.selectSport(sport(GOLF));
  editor.setStart(new Date('2031-01-20T12:00-08:00'));
  draft.slots = [10 * HOUR, 9 * HOUR];
  editor.selectSport(sport(TENNIS));
  expect(draft.startDateTime).toBe(Date.parse('2031-01-20T09:00-08:00') / 1000);

  editor.selectSport(sport(GOLF));
  editor.setStart(new Date('2031-01-20T12:00-08:00'));
  draft.slots = [];
  editor.selectSport(sport(TENNIS));
  expect(editor.missing).toContain('start');
});

test('a duplicate keeps the settings, and sends plain invitations to those who took part', () => {
  // These settings have to reach the duplicate unchanged. The ones added below, such as the
  // listing type and the blind teams, have to be reset.
  const kept = {
    cancellation_threshold: 2 * HOUR,
    fee_amount: 7.5,
    location: { name: 'Tao Đàn', place_id: null, address: null, latitude: 10.8, longitude: 106.7 },
    groups: [{ groupId: 9, groupTagIds: ['a'] }],
  };
  // One participant for each case: a host, a player, a coach who watches, someone waiting, one who
  // declined, one merely invited, a plus one and a blocked user.
  const { states, saved } = editing({
    ...kept,
    type: MeetType.Listing,
    blind_teams: HOUR,
    sport_config: { dupr_submit: true, dupr_account: null },
    participants: [
      person(ME, { is_host: true }),
      person(11, { sublocation: 2 }),
      person(12, { status: Spectator, is_coach: true }),
      person(13, { status: Waitlist }),
      person(14, { status: Declined }),
      person(15, { status: Invited }),
      person(16, { reference_type: MeetParticipantType.PlusOne }),
      person(17),
    ],
  });
  Object.assign(states.user, {
    relations: [{ type: UserRelationsType.Block, userId: 17, targetUserId: ME }],
  });
  const draft = new Meet(states, { participants: [] });
  fillDuplicate(states, draft, saved);

  expect([draft.type, draft.startDateTime, draft.hostStatus]).toEqual([MeetType.Managed, 0, Approved]);
  expect([draft.blindTeams, draft.sportConfig]).toEqual([0, null]);
  expect(draft.toJSON()).toMatchObject(kept);
  // The location is equal but a separate object, so editing the duplicate can't change the meet it
  // came from.
  expect(draft.location).not.toBe(saved.location);
  // Users 11 to 13 get bare invitations without their court, coach role or earlier status. Those
  // who declined, never answered, came as a plus one or are blocked aren't carried over.
  expect(participantChanges(draft).changed).toEqual([
    expect.objectContaining({ reference_id: ME, is_host: true }),
    ...[11, 12, 13].map((id) => ({ reference_id: id, reference_type: 1, status: Invited, is_draft: true })),
  ]);
});

describe('the host picker', () => {
  // User 11 plays, so only the coach flag is sent. User 12 was there as a coach and spectator and
  // is removed, and user 20 joins as a host who doesn't take a player's spot. User 13 keeps a role
  // nobody touched and doesn't appear.
  test('sends only the roles that changed, and a player who stops coaching keeps the spot', () => {
    const { states, draft } = editing({
      participants: [
        host,
        person(11, { is_coach: true, sublocation: 2 }),
        person(12, { is_coach: true, status: Spectator }),
        person(13, { is_payment_collector: true }),
      ],
    });
    const selection = new RoleSelection(states, draft);
    selection.toggleCoach(11);
    selection.toggleCoach(12);
    selection.toggleHost(20);
    // Toggling changes only the selection. The draft has nothing to send until apply.
    expect(participantChanges(draft)).toEqual({ changed: [], removed: [] });

    selection.apply();
    expect(participantChanges(draft)).toEqual({
      changed: [
        { id: 111, reference_type: MeetParticipantType.User, reference_id: 11, is_coach: false },
        expect.objectContaining({ reference_id: 20, is_host: true, status: Spectator }),
      ],
      removed: [112],
    });
  });

  // User 21 hosts too but isn't a member of the club, so the creator's step down is refused at
  // first. Once member 20 hosts, it goes through.
  test('lets the creator leave a meet to a member of its club', () => {
    const { states, draft } = creating();
    const club = new Group(states, {
      id: 9,
      users: [ME, 20].map((id) => ({ user_id: id, status: GroupUserStatus.Member })),
    });
    states.groups.groups = [club];
    draft.groups = [new MeetGroup(states, { groupId: 9, groupTagIds: [] })];
    const selection = new RoleSelection(states, draft);
    selection.toggleHost(21);
    selection.toggleHost(ME);
    expect(selection.roles.get(ME)?.isHost).toBe(true);
    selection.toggleHost(20);
    selection.toggleHost(ME);
    expect([...selection.roles.keys()]).toEqual([21, 20]);
  });

  // Removing the creator has no effect. User 11 counts as an invitee until the second apply, and
  // as a host is no longer among those whom clearing removes.
  test('keeps the creator, and an invitee who became a host survives "Clear all"', () => {
    const { states, draft, editor } = creating({ context: 'player', contextId: '11' });
    const selection = new RoleSelection(states, draft);
    selection.remove(ME);
    selection.toggleHost(20);
    selection.apply();
    expect(editor.inviteeIds).toEqual([11]);

    selection.toggleHost(11);
    selection.apply();
    editor.clearInvitees();
    expect(peopleOf(draft)).toEqual([ME, 11, 20]);
  });
});
