import {
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
  MeetSportLevelBasis,
  MeetType,
  PICKLEBALL_SPORT_ID,
  UserRelationsType,
} from 'contract';
import { host, meet, participant } from '../../../../test/meetRecords';
import { ME, openApp } from '../../../../test/openApp';
import { Storage } from '~/common/storage';
import { editableCopy } from '~/stores/base';
import { Meet } from '~/stores/meets';
import { participantChanges } from '~/stores/meets/participantChanges';
import { RoleSelection } from '../hosts/RoleSelection';
import { fillDuplicate, fillNewDraft } from './drafts';
import { MeetEditor } from './MeetEditor';

const { Approved, Declined, Invited, Spectator, Waitlist } = MeetParticipantStatus;
const [TENNIS, GOLF, LOS_ANGELES] = [2, 43, 4];
const HOUR = 3600;
const sport = (id: number) => Storage.sports.getSportById(id)!;
const person = (id: number, own: Parameters<typeof participant>[0] = {}) =>
  participant({ id: 100 + id, reference_id: id, ...own });
const peopleOf = (draft: Meet) => draft.participants.map(({ referenceId }) => referenceId);

function editing(record: Partial<MeetRecord> = {}) {
  const { states } = openApp();
  const saved = new Meet(states, meet({ participants: [host], ...record }));
  const editor = new MeetEditor(states, editableCopy(saved), 'edit');
  return { states, saved, editor, draft: editor.meet };
}

function creating(options = {}) {
  const { states, services } = openApp();
  const draft = services.meets.generateNewMeet();
  draft.communityId = LOS_ANGELES;
  fillNewDraft(states, draft, options);
  return { states, draft, editor: new MeetEditor(states, draft, 'new') };
}

const setNow = (instant: string) => jest.spyOn(Date, 'now').mockReturnValue(Date.parse(instant));
afterEach(() => jest.restoreAllMocks());

describe('validation', () => {
  test('a new meet needs a start and a decision on the place, but no name', () => {
    const { editor } = creating();
    expect(editor.missing).toEqual(['start', 'place']);
    editor.proposeStart();
    editor.setPlace(null);
    expect(editor.prepareToSave()).toBe(true);
  });

  test.each<[string, Partial<Meet>]>([
    ['name', { name: '' }],
    ['duration', { duration: 1 }],
    ['players', { numPlayers: 1 }],
    ['host', { participants: [] }],
    ['teeTimes', { sportId: GOLF, sportFormatId: sport(GOLF).formats[0]!.id }],
  ])('an edit is rejected without %s', (field, change) => {
    const { editor, draft } = editing({ location: null, location_id: null });
    expect(editor.missing).toEqual([]);
    Object.assign(draft, change);
    expect(editor.missing).toEqual([field]);
    expect(editor.prepareToSave()).toBe(false);
  });
});

describe('sport and type', () => {
  test('another sport clears the level gate, the same sport changes nothing', () => {
    const { editor, draft } = creating();
    editor.selectSport(sport(PICKLEBALL_SPORT_ID));
    Object.assign(draft, { minSportLevelValue: 3.5, sportLevelBasis: MeetSportLevelBasis.DUPRDoubles });
    editor.selectSport(sport(PICKLEBALL_SPORT_ID));
    expect(draft.minSportLevelValue).toBe(3.5);
    editor.selectSport(sport(TENNIS));
    expect([draft.minSportLevelValue, draft.sportLevelBasis]).toEqual([null, MeetSportLevelBasis.SelfRating]);
  });

  test('neither a format nor choosing the current type again loses confirmed players', () => {
    const { editor, draft } = editing({
      participants: [host, ...[11, 12, 13, 14, 15].map((id) => person(id))],
    });
    editor.changeType(MeetType.Managed);
    editor.selectFormat(sport(TENNIS).formats[0]!);
    expect([draft.numPlayers, draft.participants.length]).toEqual([6, 6]);
  });

  test('a listing without a club is public and invites nobody', () => {
    const { editor, draft } = creating({
      context: 'player',
      contextId: '11',
      privacy: String(MeetPrivacy.Private),
    });
    expect([draft.privacy, editor.inviteeIds]).toEqual([MeetPrivacy.Private, [11]]);
    editor.changeType(MeetType.Listing);
    expect([draft.privacy, peopleOf(draft)]).toEqual([MeetPrivacy.Public, [ME]]);
  });
});

describe("times are the community's", () => {
  test.each([
    ['2031-01-10T14:35-08:00', '2031-01-20T15:00-08:00'],
    ['2031-01-10T23:10-08:00', '2031-01-20T00:00-08:00'],
  ])('a day chosen at %s starts at %s', (now, start) => {
    setNow(now);
    expect(creating({ day: '2031-01-20' }).draft.startDateTime).toBe(Date.parse(start) / 1000);
  });

  test('a past start is rejected, but golf may move to today and loses only its past tee times', () => {
    // Clocks go forward on this day, so 9:00 is only eight hours after midnight.
    setNow('2031-03-09T09:30-07:00');
    const { editor, draft } = creating();
    expect(editor.setStart(new Date('2031-03-09T09:25-07:00'))).toBe(false);
    expect(draft.startDateTime).toBe(0);

    editor.selectSport(sport(GOLF));
    draft.slots = [9 * HOUR, 10 * HOUR];
    expect(editor.setStart(new Date('2031-03-09T09:25-07:00'))).toBe(true);
    expect([...draft.slots]).toEqual([10 * HOUR]);
    expect(draft.startDateTime).toBe(Date.parse('2031-03-09T00:00-08:00') / 1000);
  });
});

test('a duplicate keeps the settings, and sends plain invitations to those who took part', () => {
  const { states, saved } = editing({
    type: MeetType.Listing,
    cancellation_threshold: 2 * HOUR,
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
  expect(draft.cancellationThreshold).toBe(2 * HOUR);
  expect(participantChanges(draft).changed).toEqual([
    expect.objectContaining({ reference_id: ME, is_host: true }),
    ...[11, 12, 13].map((id) => ({ reference_id: id, reference_type: 1, status: Invited, is_draft: true })),
  ]);
});

describe('the host picker', () => {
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
