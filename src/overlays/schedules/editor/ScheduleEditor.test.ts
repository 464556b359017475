import {
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  MeetType,
  ScheduleParticipantStatus,
  SchedulePrivacy,
  type SportFormat,
} from 'contract';
import { ME, openApp } from '../../../../test/openApp';
import { Group } from '~/stores/groups';
import type { Schedule } from '~/stores/schedules';
import { ParticipantSelection } from '../participants/ParticipantSelection';
import { remainingPeople } from '../saveDraft';
import { futureScheduledMeets } from './futureMeets';
import { ScheduleEditor } from './ScheduleEditor';

const { Approved, Spectator } = ScheduleParticipantStatus;
const [TENNIS, GOLF] = [2, 43];
const [HOUR, DAY] = [3600, 86400];

function creating(clubFields = {}) {
  const { states, services } = openApp();
  const club = new Group(states, { id: 9, sport_id: TENNIS, community_id: 4, ...clubFields });
  states.groups.groups = [club];
  const editor = ScheduleEditor.forNew(states, club, services.schedules.generateNewSchedule(9)!);
  return { states, club, editor, draft: editor.schedule };
}

function editing() {
  const { states, club, draft: template } = creating();
  const [stored] = states.schedules.merge([
    {
      ...template.toJSON(),
      start_time: 18 * HOUR,
      publish_lead_time: DAY,
      location_id: 8,
      location: { name: 'Echo Hill' },
      participants: [
        { reference_type: 1, reference_id: ME, status: Approved, is_host: true },
        { reference_type: 1, reference_id: 20, status: Approved, is_coach: true },
        { reference_type: 1, reference_id: 21, status: Approved, tags: 'paid' },
      ],
    },
  ]);
  const editor = ScheduleEditor.forEdit(club, stored!);
  return { states, stored: stored!, editor, draft: editor.schedule };
}

const peopleOf = ({ participants }: Pick<Schedule, 'participants'>) =>
  participants.map(({ referenceId, status }) => [referenceId, status]);

afterEach(() => jest.restoreAllMocks());

describe('the draft', () => {
  test("a new one takes the club's privacy and currency, with its creator as host", () => {
    const { editor, draft } = creating({ visibility: GroupVisibility.Private });
    expect(draft).toMatchObject({ privacy: SchedulePrivacy.Private, feeCurrency: 'USD' });
    expect(draft.userParticipant).toMatchObject({ isHost: true, status: Approved });
    expect(editor.missing).toEqual(['start', 'leadTime']);
  });

  test('an outside club gets a listing, which needs no host', () => {
    const { editor, draft } = creating({ type: GroupType.External });
    expect([draft.meetType, draft.participants, editor.missing]).toEqual([
      MeetType.Listing,
      [],
      ['start', 'leadTime'],
    ]);
  });

  test('an edit is valid only while it differs from the stored schedule, which stays untouched', () => {
    const { editor, draft, stored } = editing();
    expect(editor.prepareToSave()).toBe(false);
    draft.name = 'Evenings';
    expect([editor.isValid, stored.name]).toEqual([true, '']);
    draft.name = '';
    draft.updateExistingMeets = true;
    expect(editor.isValid).toBe(false);
  });

  test('a change that was sent can be set back, since the server may have saved it without a response', () => {
    const { editor, draft } = editing();
    draft.startTime = 19 * HOUR;
    editor.prepareToSave();
    draft.startTime = 18 * HOUR;
    expect(editor.prepareToSave()).toBe(true);
  });

  test('one that becomes a listing loses its players only with the save', () => {
    const { editor, draft } = editing();
    draft.meetType = MeetType.Listing;
    expect(peopleOf({ participants: remainingPeople(draft) })).toEqual([
      [ME, Spectator],
      [20, Spectator],
    ]);
    draft.meetType = MeetType.Managed;
    expect(remainingPeople(draft)).toHaveLength(3);
    expect(editor.isValid).toBe(false);
  });

  test.each<[string, Partial<Schedule>]>([
    ['start', { startTime: 0 }],
    ['duration', { duration: 1 }],
    ['players', { numPlayers: 1 }],
    ['leadTime', { publishLeadTime: 0 }],
    ['host', { participants: [] }],
  ])('it is rejected without %s', (field, change) => {
    const { editor, draft } = editing();
    Object.assign(draft, change);
    expect([editor.missing, editor.prepareToSave()]).toEqual([[field], false]);
  });

  test('another format keeps a changed duration and resets the number of players', () => {
    const { editor, draft, club } = creating();
    const [current, format] = club.sport!.formats as [SportFormat, SportFormat];
    Object.assign(draft, { duration: 5 * HOUR, numPlayers: 30 });
    editor.selectFormat(current);
    expect(draft.numPlayers).toBe(30);
    editor.selectFormat(format);
    expect(draft).toMatchObject({ duration: 5 * HOUR, numPlayers: format.default_player_count });
  });

  test('golf starts at the earliest tee time, with four players for each', () => {
    const { editor, draft } = creating({ sport_id: GOLF });
    draft.publishLeadTime = DAY;
    expect(editor.missing).toEqual(['teeTimes']);
    draft.slots = [10 * HOUR, 2 * HOUR];
    expect(editor.prepareToSave()).toBe(true);
    expect(draft).toMatchObject({ startTime: 2 * HOUR, numPlayers: 8 });
  });

  test("the picker writes to it only on apply, and keeps a participant's place and tags", () => {
    const { states, draft } = editing();
    const selection = new ParticipantSelection(states, draft);
    const roles = { isHost: false, isCoach: false, isPaymentCollector: false, status: Approved };
    selection.setRoles(21, { ...roles, isCoach: true });
    selection.setRoles(21, roles);
    expect(selection.isChanged).toBe(false);

    selection.setRoles(30, roles);
    selection.setRoles(21, { ...roles, isPaymentCollector: true });
    selection.remove(20);
    expect(draft.participants).toHaveLength(3);
    expect(draft.participants[2]!.isPaymentCollector).toBe(false);
    selection.apply();
    expect(draft.toJSON().participants).toMatchObject([
      { reference_id: ME, is_host: true },
      { reference_id: 21, is_payment_collector: true, tags: 'paid' },
      { reference_id: 30, status: Approved },
    ]);
  });
});

test('a schedule whose tag was deleted asks for another choice', () => {
  const { states, draft: template } = creating();
  const club = new Group(states, {
    id: 9,
    users: [{ user_id: ME, status: GroupUserStatus.Admin }],
    tags: [{ id: 'kept', tag: 'Kept', visibility: 1 }],
    hashes: { TAGS: 't' },
  });
  const [stored] = states.schedules.merge([{ ...template.toJSON(), context_data: 'deleted' }]);
  const editor = ScheduleEditor.forEdit(club, stored!);
  expect(editor.missing).toContain('tags');
  const choices = [1, 2].map(() => {
    editor.toggleTag('kept');
    return [editor.missing.includes('tags'), editor.schedule.contextData.includes('kept')];
  });
  expect([choices, editor.schedule.contextData]).toEqual([
    [
      [false, true],
      [false, false],
    ],
    [],
  ]);
});

describe('the meets that are created at once', () => {
  const unix = (instant: string) => Date.parse(instant) / 1000;
  // Sundays at nine in New York, where the clocks go forward on 14 March 2027.
  const [first, second] = [unix('2027-03-07T09:00-05:00'), unix('2027-03-14T09:00-04:00')];
  const monday = unix('2027-03-01T12:00-05:00');

  test.each([
    ['none outside the lead time', monday, 1, { count: 0 }, []],
    ['the same wall time across a clock change', monday, 14, { count: 0 }, [first, second]],
    ['a start at this very second', first, 1, { count: 0 }, [first]],
    ['not a start that has just passed', first + 60, 7, { count: 0 }, [second]],
    ['not in a week that has a meet', monday, 14, { weeks: ['2027-W10'] }, [first]],
    ['not as many as exist, when their dates are unknown', monday, 14, { count: 1 }, [second]],
  ])('%s', (_, now, days, existing, starts) => {
    const schedule = { frequencyUnit: 7, startTime: 9 * HOUR, publishLeadTime: days * DAY };
    const meets = futureScheduledMeets(schedule, 'America/New_York', now, existing);
    expect(meets.map(({ refStartDateTime }) => refStartDateTime)).toEqual(starts);
  });
});
