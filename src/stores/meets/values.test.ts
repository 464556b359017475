/*
 * Checks the values that a meet derives from its record: the current user's status and its colour,
 * level labels, the share link, entry requirements, kudos, local start time, distance and payment
 * collector. Each test feeds a record to a real `Meet` or `MeetSummary` inside a freshly opened
 * app, and reads the derived properties back. Most go through `open`, which decides whether the
 * current user has an entry among the participants.
 */
import type { MeetParticipantRecord, MeetRecord } from 'contract';
import { host, meet, participant } from '../../../test/records/meets';
import { type App, ME, openApp } from '../../../test/openApp';
import { Group } from '../groups';
import { Player } from '../players/Player';
import { Meet, MeetSummary } from '.';

const now = () => Math.floor(Date.now() / 1000);
/**
 * Started 7300 seconds ago and lasted 7200, so it ended 100 seconds before this file was loaded.
 */
const over = { start_datetime: now() - 7300, duration: 7200 };

let app: App;
// The user belongs to group 9, which the rows with `groupId: 9` rely on for `group_rsvp` and for a
// member's link.
beforeEach(() => {
  app = openApp();
  app.states.groups.groups = [new Group(app.states, { id: 9, user: { user_id: ME, status: 2 } })];
  app.states.app.variables = { WWW_ROOT: 'https://a.test' };
});

/**
 * Without `entry` the user is not among the participants at all, while `{}` adds them with the
 * fixture's defaults. The list is set after `meet(own)`, so `participants` passed in `own` would
 * be lost.
 */
const open = (own: Partial<MeetRecord> = {}, entry?: Partial<MeetParticipantRecord>) =>
  new Meet(app.states, {
    ...meet(own),
    participants: [host, ...(entry ? [participant({ id: 101, reference_id: ME, ...entry })] : [])],
  });

// The first two rows share status -1 and differ only in time: once the meet is over, `ended` wins
// over `cancelled`. The two `group_rsvp` rows differ in colour, because one user has an entry with
// status 0 and the other has none.
test.each<[string, Partial<MeetRecord>, Partial<MeetParticipantRecord> | undefined, string]>([
  ['ended', { ...over, status: -1 }, {}, '#F5D7CE'],
  ['cancelled', { status: -1 }, {}, '#F5D7CE'],
  ['listing', { type: 2 }, {}, '#36D97A'],
  ['hosting', { type: 2 }, { is_host: true, status: 0 }, '#36D97A'],
  ['coaching', {}, { is_coach: true, status: 0 }, '#36D97A'],
  ['referee', {}, { is_referee: true, status: 0 }, '#D1D1D2'],
  ['hold', {}, { status: -2 }, '#FEBC17'],
  ['maybe', {}, { status: 5 }, '#FEBC17'],
  ['confirmed', {}, {}, '#36D97A'],
  ['waitlisted', {}, { status: 2 }, '#FEBC17'],
  ['requested', {}, { status: 4 }, '#FEBC17'],
  ['invited', {}, { status: 3 }, '#FEBC17'],
  ['cant_go', {}, { status: -1 }, '#D1D1D2'],
  ['group_rsvp', { groups: [{ groupId: 9, groupTagIds: [] }] }, { status: 0 }, '#D1D1D2'],
  ['group_rsvp', { groups: [{ groupId: 9, groupTagIds: [] }] }, undefined, '#FEBC17'],
  ['guest', {}, { status: 0 }, '#D1D1D2'],
])('the user is %s', (status, record, entry, color) => {
  const one = open(record, entry);
  expect([one.userStatus, one.userColor]).toEqual([status, color]);
});

// Sport 36 shows a number with at least one decimal, so 4 reads 4.0 and 3.25 stays whole. Sport 2
// shows words instead, and no label for 0.
test.each([
  [36, 3.5, '3.5'],
  [36, 4, '4.0'],
  [36, 3.25, '3.25'],
  [2, 2.5, 'Beginner'],
  [2, 5.9, 'Expert'],
  [2, 0, undefined],
])('a bound in sport %i of %d reads %s', (sport_id, min_sport_level_value, label) => {
  expect(open({ sport_id, min_sport_level_value }).minSportLevelLabel).toBe(label);
});

// Every row has an access token, but the link carries it only for a host or group member of a
// private meet. A plain player gets the bare link and may not share it.
test.each<[string, Partial<MeetRecord>, Partial<MeetParticipantRecord> | undefined, string, boolean]>([
  ['a public one', {}, undefined, '', true],
  ['a private one, for a player', { privacy: 2 }, {}, '', false],
  ['a private one, for a host', { privacy: 2 }, { is_host: true }, '?at=key', true],
  [
    'a private one, for a member',
    { privacy: 2, groups: [{ groupId: 9, groupTagIds: [] }] },
    undefined,
    '?at=key',
    true,
  ],
])('the link of %s', (_, record, entry, end, allowShare) => {
  const one = open({ ...record, access_token: 'key' }, entry);
  expect([one.uri, one.allowShare]).toEqual([`https://a.test/m/BCD234${end}`, allowShare]);
});

// The player has 2.9 in singles and 3.9 in doubles. A minimum of 3 lies between them, so it passes
// on basis 1 and fails on basis 2; a maximum of 4 admits both.
test.each([
  [{ sport_level_gate_type: 3, min_sport_level_value: 3, sport_level_basis: 1 }, 0, 0, true],
  [{ sport_level_gate_type: 3, min_sport_level_value: 3, sport_level_basis: 2 }, 2, 0, false],
  [{ sport_level_gate_type: 3, max_sport_level_value: 4, sport_level_basis: 3 }, 0, 0, true],
  [{ sport_config: { dupr_submit: true, dupr_account: 3 } }, 0, 0, true],
] as [Partial<MeetRecord>, number, number, boolean][])(
  'the requirements %j check level and ratings',
  (record, level, account, isIn) => {
    const dupr = { dupr_id: 'D', singles: 2.9, doubles: 3.9 };
    const self = new Player(app.states, { user_id: ME, sports: [{ sport_id: 36, ratings: { dupr } }] });
    // Returns this player whatever id is asked for, so the ratings above are the ones compared.
    jest.spyOn(app.states.players, 'getByUserId').mockReturnValue(self);
    const one = open(record);
    expect([one.levelRequirementStatus, one.duprRequirementStatus, one.isAutoApprovedUser]).toEqual([
      level,
      account,
      isIn,
    ]);
  },
);

// Status 0 alone gives no right to kudos, but a referee with that status has it. A `no_show` tag
// takes it away from a confirmed player.
test.each<[Partial<MeetParticipantRecord> | undefined, boolean]>([
  [{}, true],
  [{ tags: ['no_show'] }, false],
  [{ status: 0 }, false],
  [{ status: 0, is_referee: true }, true],
  [undefined, false],
])('kudos by %j: %s', (entry, mayGive) => {
  expect(open({}, entry).isShowGiveKudos).toBe(mayGive);
});

test("a meet's card has the hour of its town", () => {
  // The record names no time zone, only a community. Noon UTC must read 19:00 there, wherever the
  // test runs.
  const record = { community_id: 1, start_datetime: Date.parse('2026-06-13T12:00Z') / 1000 };
  expect(new MeetSummary(app.states, record).ownStartLocalMoment.format('HH:mm')).toBe('19:00');
});

test('a record with only a location id keeps the location, and one with neither clears it', () => {
  const location = { name: 'Tao Đàn', place_id: null, address: null, latitude: 10.7769, longitude: 106.6955 };
  const one = open({ location, location_id: 8 });
  app.states.app.ui.coords = { latitude: 10.7, longitude: 106.6955 };
  // The longitudes are equal, so only 0.0769 degrees of latitude count: at about 111 km each,
  // roughly 8.5 km.
  expect(one.distance).toBe(8.5);
  one.parseJson({ location: null, location_id: 8 });
  expect(one.location?.name).toBe('Tao Đàn');
  expect(new Meet(app.states, { locationId: 8 }).locationId).toBe(8);
  // Even a partial update clears the location when it has neither key, and the distance goes with
  // it.
  one.parseJson({ name: 'B' });
  expect([one.location, one.distance]).toEqual([null, null]);
});

test('the payment collector is the assigned one, or else the first host', () => {
  const collector = participant({ id: 102, reference_id: 12, is_payment_collector: true });
  expect(open().userPaymentCollector?.id).toBe(100);
  // Built without `open`, which would replace this list. The host comes first here, yet the
  // assigned collector wins.
  expect(new Meet(app.states, meet({ participants: [host, collector] })).userPaymentCollector?.id).toBe(102);
});
