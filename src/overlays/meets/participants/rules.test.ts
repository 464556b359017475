import {
  type MeetParticipantRecord,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
  type MeetRecord,
  MeetStatus,
  PICKLEBALL_SPORT_ID,
  SportFormatMeetType,
} from 'contract';
import { Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import {
  isCancellationFrozen,
  isDropInTime,
  isWithinDayOfStart,
  noShowPhase,
} from '~/components/participants';
import stores from '~/stores';
import { Meet } from '~/stores/meets';
import { meet as meetRecord, participant } from '../../../../test/records/meets';
import { ME, openApp } from '../../../../test/openApp';
import type { MeetPage } from '../page/MeetPage';
import { averageLevel } from './blocks';
import { filterTypes, initialSort } from './confirmedList';
import { SORT_TYPE, type SortType } from './displayTypes';
import { bulkTags } from './hostOptions/BulkSelection';
import { participantListText } from './hostOptions/participantListText';
import { duprText, shownTags } from './list/cardText';
import { ParticipantsTab } from './ParticipantsTab';
import { participantSections } from './sections';
import { givesSpotAway, isGolfFullSlot, sheetContents, statusAfterPress } from './sheet/sheetRules';

type Entry = Partial<MeetParticipantRecord>;

const { Approved, Declined, Hold, Invited, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const HOUR = 3600;
const GOLF = 43;
const now = getCurrentTimestamp();

const viewer = (entry: Entry): Entry => ({ reference_id: ME, status: Spectator, ...entry });
const spot = (name: string, entry: Entry = {}): Entry => ({
  reference_type: MeetParticipantType.Reserved,
  reference_id: null,
  external_reference: { name },
  ...entry,
});
const many = (count: number, entry: Entry = {}): Entry[] => Array.from({ length: count }, () => entry);

function meetWith(entries: Entry[], record: Partial<MeetRecord> = {}): Meet {
  const participants = entries.map((entry, i) => participant({ id: i + 1, reference_id: 100 + i, ...entry }));
  return new Meet(openApp().states, meetRecord({ participants, ...record }));
}

const golf = (slots: number[]) => ({
  sport_id: GOLF,
  slots,
  sport_format_id: Storage.sports
    .getSportById(GOLF)!
    .formats.find((format) => format.meet_type === SportFormatMeetType.GolfTeeTime)!.id,
});

function confirmedRows(meet: Meet, sort: SortType) {
  const rows = participantSections(meet, sort, []).find(({ key }) => key === 'confirmed')!.data;
  return {
    empty: rows.flatMap((row) => (row.kind === 'cards' ? row.cells : [])).filter((cell) => !cell).length,
    more: rows.find((row) => row.kind === 'more')?.moreSlots ?? 0,
    headings: rows.flatMap((row) =>
      row.kind === 'block' ? `${row.block.title} ${row.block.participants.length}` : [],
    ),
  };
}

describe('the confirmed list', () => {
  test.each([
    [16, 5, 7, 4],
    [16, 8, 4, 4],
    [16, 0, 8, 8],
    [16, 14, 2, 0],
    [6, 0, 6, 0],
    [4, 5, 0, 0],
  ])(
    '%i places with %i confirmed show %i empty cells and a count of %i more',
    (num_players, count, empty, more) => {
      expect(confirmedRows(meetWith(many(count), { num_players }), SORT_TYPE.LastConfirmed)).toMatchObject({
        empty,
        more,
      });
    },
  );

  test.each([
    ['past', { start_datetime: 1, end_datetime: 2 }],
    ['canceled', { status: MeetStatus.Cancelled }],
  ])('a %s meet has no open places', (_, record) => {
    const meet = meetWith(many(3), { num_players: 16, ...record });
    for (const sort of [SORT_TYPE.LastConfirmed, SORT_TYPE.Teams])
      expect(confirmedRows(meet, sort)).toMatchObject({ empty: 0, more: 0 });
  });

  test('teams are in bib order, and the last block has every open place', () => {
    const entries = [...many(7, { team_id: 'blue_team' }), ...many(6, { team_id: 'red_team' }), ...many(3)];
    expect(confirmedRows(meetWith(entries, { num_players: 20 }), SORT_TYPE.Teams)).toEqual({
      headings: ['Red 6', 'Blue 7', 'No team 3'],
      empty: 1,
      more: 3,
    });
  });

  test.each<[SortType, Entry[], string[]]>([
    [SORT_TYPE.Courts, [{ sublocation: 10 }, { sublocation: 2 }], ['Court 2 1', 'Court 10 1']],
    [SORT_TYPE.Payment, [{ tags: [MeetParticipantTag.Paid] }, {}], ['Paid 1', 'Not tagged 1']],
    [SORT_TYPE.Attendance, many(2, { tags: [MeetParticipantTag.Late] }), ['Late 2']],
  ])('grouping by %s', (sort, entries, headings) => {
    expect(confirmedRows(meetWith(entries), sort).headings).toEqual(headings);
  });

  test('a golfer whose tee time was moved is listed without one, in the tab and in the shared text', () => {
    const entries = [spot('Ann', { slot: 8 * HOUR, jersey: '12' }), spot('Bob', { slot: 7 * HOUR })];
    const meet = meetWith(entries, golf([8 * HOUR, 8 * HOUR + 600]));
    expect(confirmedRows(meet, SORT_TYPE.TeeTime).headings).toEqual([
      '8:00 AM 1',
      '8:10 AM 0',
      'No tee time 1',
    ]);
    expect(participantListText(meet).split('\n------------\n').slice(1)).toEqual([
      'Tee time: 8:00 AM',
      '1. Ann - Caddie: 12\n',
      'Tee time: 8:10 AM',
      'None',
      'No tee time',
      '1. Bob - Caddie: ?\n',
    ]);
  });

  test('a team average counts unrated players as 3 and rounds halves up', () => {
    const sport = meetWith([]).sport!;
    const level = sport.levels.find(({ value }) => value === 4)!;
    const meet = meetWith([spot('', { external_reference: { level: level.id } }), spot('Bob')]);
    expect(averageLevel(sport, meet.participants)).toBe(level);
  });

  test.each<[string, Entry, number, boolean]>([
    ['a player before the reveal', {}, 3 * HOUR, false],
    ['a player after the reveal', {}, HOUR, true],
    ['a referee before the reveal', { is_referee: true }, 3 * HOUR, true],
  ])('blind teams for %s', (_, own, startsIn, isShown) => {
    const meet = meetWith([viewer(own), { team_id: 'red_team' }], {
      blind_teams: 2 * HOUR,
      start_datetime: now + startsIn,
    });
    expect(filterTypes(meet, now).includes(SORT_TYPE.Teams)).toBe(isShown);
    expect(initialSort(meet, now) === SORT_TYPE.Teams).toBe(isShown);
  });
});

test.each([
  [
    'hosts see at once who has paid',
    viewer({ is_host: true }),
    [MeetParticipantTag.Paid],
    ['show_participant_tags'],
  ],
  ['hosts see no choice of tags where nobody has one', viewer({ is_host: true }), [], []],
  ['players choose what they see', viewer({ status: Approved }), [MeetParticipantTag.Paid], []],
])('%s', (_, own, tags, visibility) => {
  const meet = meetWith([own, spot('Kim', { tags })]);
  const tab = new ParticipantsTab({} as MeetPage, meet);
  expect(tab.display.visibility).toEqual(visibility);
  expect(shownTags(tab, meet.participants[1]!)).toEqual(visibility.length ? tags : []);
});

test('a rating shows once the player has loaded', () => {
  const meet = meetWith([{}], { sport_id: PICKLEBALL_SPORT_ID });
  const [entry] = meet.participants;
  const tab = new ParticipantsTab({} as MeetPage, meet);
  const rated = (dupr: object | null) => {
    const sports = [{ sport_id: PICKLEBALL_SPORT_ID, ratings: { sport_level_id: null, dupr } }];
    meet.states.players.merge([{ user_id: entry!.referenceId, sports } as never]);
    return duprText(tab, entry!);
  };
  expect([duprText(tab, entry!), rated(null), rated({ doubles: 4.273 })]).toEqual([
    '',
    'DUPR NR',
    'DUPR 4.27',
  ]);
});

test.each<[string, Entry, string[]]>([
  ['a player', {}, ['confirmed', 'requested']],
  ['a coach', { is_coach: true }, ['organizers', 'confirmed', 'requested', 'invited']],
  ['a host', { is_host: true }, ['organizers', 'confirmed', 'requested', 'invited', 'cantGo']],
])('the sections that %s sees', (_, own, keys) => {
  const meet = meetWith([viewer(own), { status: Declined }, { status: Invited }, { status: Requested }]);
  expect(participantSections(meet, SORT_TYPE.LastConfirmed, []).map(({ key }) => key)).toEqual(keys);
});

test('the shared list names a playing host in both groups', () => {
  const meet = meetWith([spot('Ann', { is_host: true }), spot(''), spot('Cy', { status: Declined })]);
  expect(participantListText(meet).split('\n').slice(2)).toEqual([
    '',
    'Hosts (1) ',
    ' 1. Ann',
    '',
    'Participants (2) ',
    ' 1. Ann',
    '2. Reserved',
    '',
  ]);
});

describe('the sheet on one participant', () => {
  const host = { is_host: true };
  const guest = { reference_type: MeetParticipantType.PlusOne, reference_id: ME };

  test.each<[string, Entry, Entry, Partial<MeetRecord>, string]>([
    ['a host on a player', host, {}, {}, 'remove roles status team court tagsAndReceipt'],
    [
      'a host on a waiting spot',
      host,
      spot('', { status: Waitlist }),
      {},
      'edit remove status court tagsAndReceipt',
    ],
    ['a host on a golfer', host, {}, golf([HOUR]), 'remove roles status golf court tagsAndReceipt'],
    ['a host on an invitation', host, { status: Invited }, {}, 'remove'],
    ['a host of a cancelled meet', host, {}, { status: MeetStatus.Cancelled }, 'tagsAndReceipt'],
    ['a host two days later', host, {}, { start_datetime: now - 50 * HOUR }, 'tagsAndReceipt'],
    ['the collector', { is_payment_collector: true }, {}, {}, 'tagsAndReceipt'],
    ['a coach', { is_coach: true }, {}, {}, ''],
    ['a player on the own guest', { status: Approved }, guest, {}, 'edit remove'],
    ['a player on an own guest who has left', { status: Approved }, { ...guest, status: Declined }, {}, ''],
  ])('%s', (_, own, entry, record, expected) => {
    const meet = meetWith([entry, viewer(own)], record);
    const contents = Object.entries(sheetContents(meet, meet.participants[0]!, now));
    expect(contents.flatMap(([name, isShown]) => (isShown ? name : [])).join(' ')).toBe(expected);
  });

  test('the only host cannot be removed', () => {
    const meet = meetWith([viewer(host)]);
    expect(sheetContents(meet, meet.participants[0]!, now).remove).toBe(false);
  });

  test.each<[Entry, (MeetParticipantStatus | null)[]]>([
    [{ status: Approved }, [Hold, Waitlist, null]],
    [{ status: Approved, is_coach: true }, [null, Waitlist, Spectator]],
    [{ status: Waitlist, is_payment_collector: true }, [null, Spectator, Approved]],
    [{ status: Hold, is_referee: true }, [Spectator, Waitlist, Approved]],
  ])('the status tiles of %j', (entry, expected) => {
    const [held] = meetWith([entry]).participants;
    expect([Hold, Waitlist, Approved].map((tile) => statusAfterPress(held!, tile))).toEqual(expected);
  });

  test.each<[string, Entry, boolean]>([
    ['on the waitlist', { status: Waitlist }, true],
    ['on hold for the same tee time', { status: Hold, slot: HOUR }, true],
    ['on hold for another tee time', { status: Hold, slot: 2 * HOUR }, false],
    ['on hold without a tee time', { status: Hold }, false],
  ])('whoever is %s may get the spot of a player at once', (_, waiting, expected) => {
    const record = { ...golf([HOUR, 2 * HOUR]), auto_approval: true, start_datetime: now + 72 * HOUR };
    const mayGet = (players: number, status: MeetParticipantStatus, num_players = 8) => {
      const meet = meetWith([...many(players, { slot: HOUR }), waiting], { ...record, num_players });
      return givesSpotAway(meet, meet.participants[0]!, status, now);
    };
    expect([mayGet(4, Hold), mayGet(1, Spectator)]).toEqual([expected, expected]);
    // Where there is room, a host has made them wait, as the player now.
    expect(mayGet(1, Hold)).toBe(false);
    // The host has let in more players than there are spots.
    expect(mayGet(4, Hold, 3)).toBe(false);
  });

  test('a tee time with four players is full only for those who wait for it', () => {
    const meet = meetWith(
      [{ slot: HOUR, status: Hold }, { status: Hold }, ...many(4, { slot: HOUR })],
      golf([HOUR]),
    );
    expect(meet.participants.slice(0, 3).map((entry) => isGolfFullSlot(meet, entry))).toEqual([
      true,
      false,
      false,
    ]);
  });
});

test.each([true, false])(
  "whether one may take off a guest of one's own after the start, as host: %s",
  (is_host) => {
    const { services, states } = stores;
    states.user.userId = ME;
    const confirm = jest.spyOn(services.app.ui, 'confirm').mockImplementation();
    jest.spyOn(services.app.ui, 'prompt').mockImplementation();
    const guest = participant({ id: 2, reference_id: ME, reference_type: MeetParticipantType.PlusOne });
    const participants = [participant({ id: 1, reference_id: ME, is_host }), guest];
    const meet = new Meet(states, meetRecord({ participants, start_datetime: now - HOUR }));
    const { actions } = new ParticipantsTab({} as MeetPage, meet);
    actions.onOpenDeleteUserAlert(meet.participants[1]!);
    expect(confirm).toHaveBeenCalledTimes(is_host ? 1 : 0);
    confirm.mockRestore();
  },
);

test.each([
  ['closes once the server has answered', null],
  ['stays open with a form that was opened meanwhile', 'details' as const],
])('after a change of status, the sheet %s', async (_, form) => {
  jest.useFakeTimers();
  let respond!: (response: object) => void;
  jest
    .spyOn(stores.services.meets.participant, 'updateParticipant')
    .mockReturnValue(new Promise((resolve) => (respond = resolve as never)));
  const meet = meetWith([spot('Kim', { status: Approved })]);
  const { sheet } = new ParticipantsTab({} as MeetPage, meet);
  const [kim] = meet.participants;
  sheet.open(kim!);
  const change = sheet.onChangeParticipantStatus(kim!, Waitlist, Waitlist);
  if (form) sheet.onOpenSubOptions(form);
  respond({ isSuccess: true });
  await change;
  jest.runAllTimers();
  jest.useRealTimers();
  expect(sheet.visible).toBe(form !== null);
});

test.each([
  ['closes', false],
  ['stays open with the next form, if that was opened meanwhile', true],
])('once a form is saved, the sheet %s', async (_, goesOn) => {
  let respond!: (response: object) => void;
  jest
    .spyOn(stores.services.meets.participant, 'updateParticipant')
    .mockReturnValue(new Promise((resolve) => (respond = resolve as never)));
  const meet = meetWith([spot('Kim', { status: Approved })]);
  const { sheet } = new ParticipantsTab({} as MeetPage, meet);
  sheet.open(meet.participants[0]!);
  sheet.onOpenSubOptions('details');
  const saving = sheet.onSave();
  if (goesOn) {
    sheet.onCloseSubOptions();
    sheet.onOpenSubOptions('tee_time_and_caddy');
  }
  respond({ isSuccess: true });
  await saving;
  expect(sheet.visible).toBe(goesOn);
});

test('time windows count whole minutes toward zero', () => {
  const meet = meetWith([], { start_datetime: now, cancellation_threshold: HOUR });
  const at = <T>(rule: (meet: Meet, now: number) => T, ...offsets: number[]) =>
    offsets.map((offset) => rule(meet, now + offset));
  expect(at(isDropInTime, -1800, -1799)).toEqual([false, true]);
  expect(at(isWithinDayOfStart, 1441 * 60 - 1, 1441 * 60)).toEqual([true, false]);
  expect(at(isCancellationFrozen, -HOUR, -HOUR + 1, 0)).toEqual([false, true, false]);
  expect(at(noShowPhase, -60, 0, 3 * HOUR, 25 * HOUR)).toEqual([null, 'started', 'ended', null]);
  expect(at(bulkTags, -2 * HOUR, -60, 60, 96 * HOUR).map((tags) => tags.slice(10))).toEqual([
    [],
    ['excused'],
    ['no_show', 'late', 'excused'],
    ['late', 'excused'],
  ]);
});
