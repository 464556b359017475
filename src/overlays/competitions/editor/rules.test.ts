/*
 * Checks the rules of the competition editor on real draft models instead of rendered components.
 * The pane tests take one path: `opened` builds a draft and opens a pane on it, the test changes
 * values of the pane, and `confirm` carries them to the draft. The other tests call
 * `CompetitionEditor`, `fillNewDraft` or the functions of `times` directly. Drafts are built from
 * snake_case record fields, while the assertions read the camelCase properties of the model.
 */
import {
  CompetitionDrawFormatType,
  CompetitionFeeType,
  CompetitionParticipantType,
  CompetitionPrivacy,
  GroupVisibility,
  PICKLEBALL_SPORT_ID,
  SportsCatalogue,
} from 'contract';
import { Competition } from '~/stores/competitions';
import { Group } from '~/stores/groups';
import { openApp } from '../../../../test/openApp';
import { CompetitionEditor, fillNewDraft } from './CompetitionEditor';
import { PaneValues, UpsertCompetitionModalType as Pane } from './panes/PaneValues';
import { DatetimePickerType as Time, pickerRange, setTime } from './times';

/**
 * A day in seconds, the unit of the stored times, and a community id. The date tests below count
 * on that community being at UTC-7 in October.
 */
const [DAY, LOS_ANGELES] = [86_400, 4];
const draftOf = (fields: object = {}) =>
  new Competition(openApp().states, { community_id: LOS_ANGELES, sport_id: PICKLEBALL_SPORT_ID, ...fields });

function opened(pane: Pane, fields?: object) {
  const panes = new PaneValues(draftOf(fields));
  panes.open(pane);
  return panes;
}

test('a new competition is in the first sport of the user that has competitions', () => {
  const { states, services } = openApp();
  const levelOf = (name: string) => SportsCatalogue.sports.find(({ key }) => key === name)!.levels[0]!.id;
  // Cycling comes first on purpose, so that simply taking the user's first sport would fail the
  // last assertion.
  states.user.sportsLevelsIds = [levelOf('cycling'), levelOf('pickleball')];
  // Guards the premise: if pickleball were sorted to the front, the test would pass without
  // proving anything.
  expect(states.user.sports[0]!.key).toBe('cycling');
  expect(services.competitions.generateNewCompetition().sportId).toBe(PICKLEBALL_SPORT_ID);
});

test('the sport decides who takes part until somebody changes that', () => {
  const { states, services } = openApp();
  const [football, tennis, chess, volleyball] = ['football', 'tennis', 'chess', 'volleyball'].map(
    (name) => SportsCatalogue.sports.find(({ key }) => key === name)!.id,
  ) as [number, number, number, number];
  const draft = services.competitions.generateNewCompetition();
  draft.sportId = football;
  const editor = new CompetitionEditor(states, fillNewDraft(states, draft));
  // Sums up who takes part in one string, either "players" or the smallest and largest team size.
  const entries = () =>
    draft.isSinglePlayer ? 'players' : `${draft.participantMinSize}-${draft.participantMaxSize}`;
  // Football is already set when `fillNewDraft` runs, so this first entry covers the initial fill
  // and the loop covers later switches.
  const offered = [entries()];
  for (const sport of [tennis, chess, volleyball]) {
    editor.selectSport(sport);
    offered.push(entries());
  }
  expect(offered).toEqual(['2-22', '2-5', 'players', '2-12']);
  editor.panes.open(Pane.ParticipantType);
  // Volleyball left the sizes at 2-12. Confirming 8 makes them a choice of the user, so chess,
  // which gave "players" in the loop, now leaves 2-8 alone.
  editor.panes.maxPlayerSize = 8;
  editor.panes.confirm();
  editor.selectSport(chess);
  expect(entries()).toBe('2-8');
});

test("a private club's new competition is private", () => {
  const { states, services } = openApp();
  // Fills a fresh draft for each visibility, so the first result cannot carry over into the
  // second.
  const privacyIn = (visibility: GroupVisibility) => {
    const club = new Group(states, { id: 5, visibility });
    return fillNewDraft(states, services.competitions.generateNewCompetition(), club).privacy;
  };
  expect([privacyIn(GroupVisibility.Private), privacyIn(GroupVisibility.Public)]).toEqual([
    CompetitionPrivacy.Private,
    CompetitionPrivacy.Public,
  ]);
});

describe('times', () => {
  // 20 October 2031, 03:00:30 UTC, as months count from 0. In Los Angeles it is still 20:00 on the
  // 19th, which separates the community's day from the UTC day.
  const NOW = Date.UTC(2031, 9, 20, 3, 0, 30) / 1000;
  // Drops the 30 seconds, because stored times are whole minutes.
  const inDays = (days: number) => NOW - 30 + days * DAY;
  beforeEach(() => void jest.spyOn(Date, 'now').mockReturnValue(NOW * 1000));
  afterEach(() => jest.restoreAllMocks());

  test('a new start moves the deadline and any later opening with it; a past start is rejected', () => {
    const draft = draftOf({ registration_start: inDays(5), registration_early_bird_deadline: inDays(6) });
    // 03:00:30 is cut to 03:00:00, which is before now, so even the current minute counts as past.
    expect(setTime(draft, Time.StartingTime, new Date(NOW * 1000))).toBe(false);
    expect(draft.startDateTime).toBe(0);
    // The extra 45 seconds must be cut off. The unset deadline takes the new start, the opening on
    // day 5 is pulled back to day 3, and the early-bird deadline stays on day 6.
    setTime(draft, Time.StartingTime, new Date((inDays(3) + 45) * 1000));
    expect(draft).toMatchObject({
      startDateTime: inDays(3),
      registrationDeadline: inDays(3),
      registrationStart: inDays(3),
      registrationEarlyBirdDeadline: inDays(6),
    });
    // The early-bird deadline on day 6 would be the earliest choice, but the start on day 3 caps
    // it, leaving a single possible moment.
    expect(pickerRange(draft, Time.RegistrationDeadline)).toEqual({
      initial: inDays(3),
      earliest: inDays(3),
      latest: inDays(3),
    });
  });

  // The columns are the old deadline, the new start and the expected deadline, in days. The old
  // start is day 5 in each row.
  test.each([
    ['stays before a start that moves', 4, 6, 4],
    ['moves with the start if it was the start', 5, 6, 6],
    ['is never after the start', 4, 3, 3],
  ])('a deadline %s', (_, deadline, start, expected) => {
    const draft = draftOf({ start_datetime: inDays(5), registration_deadline: inDays(deadline) });
    setTime(draft, Time.StartingTime, new Date(inDays(start) * 1000));
    expect(draft.registrationDeadline).toBe(inDays(expected));
  });

  test("registration opens between the community's midnight and the first deadline", () => {
    // With both deadlines set, the earlier one on day 2 is the limit, not the one on day 4.
    const draft = draftOf({ registration_early_bird_deadline: inDays(2), registration_deadline: inDays(4) });
    expect(pickerRange(draft, Time.RegistrationOpen)).toMatchObject({
      earliest: Date.UTC(2031, 9, 19, 7) / 1000,
      latest: inDays(2),
    });
  });
});

// Whole weeks open as weeks, so 14 days show as 2, while 10 days stay 10. 25 hours are no whole
// number of days and open as about 1.04, yet confirming must give back exactly 90,000 seconds.
test.each([
  [14 * DAY, 2],
  [10 * DAY, 10],
  [25 * 3600, 25 / 24],
])('a duration of %i s opens as %d and is confirmed unchanged', (duration, count) => {
  const panes = opened(Pane.DurationPicker, { duration });
  panes.confirm();
  expect([panes.duration, panes.draft.duration]).toEqual([count, duration]);
});

test('a minimum level raises a lower maximum, and only a confirm reaches the draft', () => {
  const panes = opened(Pane.LevelRestrictions);
  const [low, , high] = panes.draft.sport!.levels;
  panes.onChangeMaxLevel(low!);
  panes.onChangeMinLevel(high!);
  // Choosing the same minimum again clears it. The maximum it had raised stays, which is why the
  // draft ends with no minimum and a high maximum.
  panes.onChangeMinLevel(high!);
  expect(panes.draft.participantMaxLevel).toBeNull();
  panes.confirm();
  expect(panes.draft).toMatchObject({ participantMinLevel: null, participantMaxLevel: high!.id });
});

// A draft without a draw format gets the same limit as an elimination, and a single round robin
// lowers it to 45.
test.each([
  [null, 1000],
  [CompetitionDrawFormatType.SingleRoundRobin, 45],
  [CompetitionDrawFormatType.SingleElimination, 1000],
])('a competition of format %s offers %i places', (draw_format, most) => {
  expect(opened(Pane.ParticipantType, { draw_format }).mostEntries).toBe(most);
});

test('a single-player competition keeps its team sizes', () => {
  const panes = opened(Pane.ParticipantType, { participant_min_size: 2, participant_max_size: 5 });
  // A minimum of 6 lifts the maximum of 5 in the pane. The confirm below is for single players, so
  // neither number reaches the draft, which keeps 2 and 5.
  panes.onChangeMinPlayerSize(6);
  expect(panes.maxPlayerSize).toBe(6);
  Object.assign(panes, { participantType: CompetitionParticipantType.SinglePlayer, maxSinglePlayerSize: 12 });
  panes.confirm();
  expect(panes.draft).toMatchObject({
    participantMaxCount: 12,
    participantMinSize: 2,
    participantMaxSize: 5,
  });
});

describe('another community', () => {
  const HO_CHI_MINH_CITY = 1;
  const fields = {
    start_datetime: Date.parse('2031-10-25T09:00-07:00') / 1000,
    registration_start: Date.parse('2031-10-01T00:00-07:00') / 1000,
    registration_deadline: Date.parse('2031-10-24T18:00-07:00') / 1000,
    fee_type: CompetitionFeeType.PerParticipant,
    fee_amount: 40,
  };

  test('keeps the dates and times of day', () => {
    const editor = new CompetitionEditor(openApp().states, draftOf(fields));
    // 09:00 at UTC-7 becomes 09:00 at UTC+7, an instant 14 hours earlier. The early-bird deadline
    // that was never set must stay null rather than be shifted.
    editor.selectCommunity(HO_CHI_MINH_CITY);
    expect(editor.draft).toMatchObject({
      startDateTime: Date.parse('2031-10-25T09:00+07:00') / 1000,
      registrationStart: Date.parse('2031-10-01T00:00+07:00') / 1000,
      registrationDeadline: Date.parse('2031-10-24T18:00+07:00') / 1000,
      registrationEarlyBirdDeadline: null,
    });
  });

  test('drops fees in another currency, which return with it', () => {
    // `selectCommunity` is taken off the editor and called alone, so it has to stay bound to it.
    const { draft, panes, selectCommunity } = new CompetitionEditor(openApp().states, draftOf(fields));
    selectCommunity(HO_CHI_MINH_CITY);
    expect([draft.feeType, draft.feeAmount, panes.fees.isDropped]).toEqual([null, null, true]);
    // Opening the pane while the fees are dropped must show no old amount, and must not lose the
    // 40 that comes back below.
    panes.open(Pane.RegistrationFee);
    expect(panes.fees.amounts.get('feeAmount')).toBeUndefined();
    selectCommunity(LOS_ANGELES);
    expect([draft.feeAmount, panes.fees.isDropped]).toEqual([40, false]);
  });
});

describe('fees', () => {
  const FEES = {
    fee_type: CompetitionFeeType.PerParticipant,
    fee_amount: 40,
    fee_early_bird_amount: 30,
    fee_free_agent_amount: 25,
  };

  // An emptied free-agent fee is stored as 0 and leaves the other amounts alone. An empty or zero
  // regular fee lifts the fee as a whole: the type becomes null and the old amount of 40 stays
  // stored.
  test.each([
    ['feeFreeAgentAmount', null, { feeFreeAgentAmount: 0, feeEarlyBirdAmount: 30 }],
    ['feeAmount', null, { feeType: null, feeAmount: 40 }],
    ['feeAmount', 0, { feeType: null, feeAmount: 40 }],
  ] as const)('%s set to %s stores %o', (field, amount, expected) => {
    const panes = opened(Pane.RegistrationFee, FEES);
    panes.fees.amounts.set(field, amount);
    panes.confirm();
    expect(panes.draft).toMatchObject(expected);
  });

  test('an invalid amount keeps the pane open and does not lift the fee', () => {
    const panes = opened(Pane.RegistrationFee, FEES);
    panes.fees.amounts.set('feeAmount', null);
    // The same null amount would lift the fee if it were valid. The entry in `invalid` is what
    // stops the confirm.
    panes.fees.invalid.add('feeAmount');
    panes.confirm();
    expect([panes.visible, panes.draft.feeType]).toEqual([true, CompetitionFeeType.PerParticipant]);
  });
});
