import {
  CompetitionDrawFormatType,
  CompetitionStatus,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
} from 'contract';
import { Competition } from '~/stores/competitions';
import { Meet } from '~/stores/meets';
import { meet, participant } from '../../../../test/records/meets';
import { ME, openApp } from '../../../../test/openApp';
import { isMatchListed, isMeetListed, ownMatches } from './activities';
import { sortIntoDays } from './days';

const { states } = openApp();
const { Approved, Declined, Invited, Maybe, Spectator } = MeetParticipantStatus;
/** A Wednesday evening in Saigon, where it is still morning in New York. */
const NOW = Date.parse('2026-12-23T12:00:00Z');
const HOUR = 3600;
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

const PAUSED_CLUB = 9;
states.groups.merge([{ id: PAUSED_CLUB, user: { user_id: ME, status: 2, is_active: false } }]);
const ofPausedClub = { groups: [{ groupId: PAUSED_CLUB, groupTagIds: [] }] };

let ids = 0;
const one = (hours: number, record: object = {}) =>
  new Meet(states, meet({ id: ++ids, start_datetime: NOW / 1000 + hours * HOUR, ...record }));

test.each([
  ['of a club, not answered', null, {}, ['rsvp']],
  ['invited', { status: Invited }, {}, ['rsvp']],
  ['playing', { status: Approved }, {}, ['rsvp', 'active']],
  ['perhaps', { status: Maybe }, {}, ['rsvp', 'active']],
  ['hosting without playing', { status: Spectator, is_host: true }, {}, ['rsvp', 'active']],
  ['playing what was called off', { status: Approved }, { status: MeetStatus.Cancelled }, ['rsvp']],
  ['out', { status: Declined }, {}, ['hidden']],
  ['taken off the list by a host', { status: Spectator }, {}, []],
  ['a listing that the user has added', { status: Spectator }, { type: MeetType.Listing }, ['rsvp']],
  ['of a paused club, not answered', null, ofPausedClub, []],
  ['playing with a paused club', { status: Approved }, ofPausedClub, ['rsvp', 'active']],
])('%s: where a meet is listed', (_, own, record, tabs) => {
  const participants = own ? [participant({ reference_id: ME, ...own })] : [];
  const listed = one(5, { ...record, participants });
  expect((['rsvp', 'active', 'hidden'] as const).filter((tab) => isMeetListed(listed, tab))).toEqual(tabs);
});

test("days get relative names, in the activity's time zone", () => {
  const NEW_YORK = 7;
  const meets = [
    one(-44),
    one(-20),
    one(1),
    one(1),
    one(3),
    one(26),
    one(150),
    one(3, { community_id: NEW_YORK }),
  ];
  const days = sortIntoDays([], meets);
  expect(days.map(({ label, items }) => [label, items.map(({ showsTime }) => showsTime)])).toEqual([
    ['Last Monday', [true]],
    ['Yesterday', [true]],
    ['Today', [true, true, false, true]],
    ['Thursday', [true]],
    ['Wednesday, 30 December', [true]],
  ]);
});

test('meets in far-apart towns are in one order, under one clear heading a day', () => {
  jest.setSystemTime(Date.parse('2026-12-24T02:00:00Z'));
  const at = (iso: string, community_id: number) =>
    new Meet(states, meet({ id: ++ids, name: iso, start_datetime: Date.parse(iso) / 1000, community_id }));
  const [SAIGON, LOS_ANGELES] = [1, 4];
  const meets = [
    at('2026-12-26T08:00+07:00', SAIGON),
    at('2026-12-25T20:00-08:00', LOS_ANGELES),
    at('2026-12-24T10:00+07:00', SAIGON),
    at('2026-12-23T19:00-08:00', LOS_ANGELES),
  ];
  expect(sortIntoDays([], meets).map(({ label, items }) => [label, items.length])).toEqual([
    ['Wednesday, 23 December', 1],
    ['Thursday, 24 December', 1],
    ['Friday', 1],
    ['Saturday', 1],
  ]);
});

test('bracket matches are hidden during pool play, and matches without a time come first', () => {
  const match = (id: string, record: object = {}) => ({
    id,
    competition_id: 'cup',
    team1_id: 'ours',
    team2_id: 'theirs',
    stage: 1,
    status: 1,
    ...record,
  });
  const cup = (...matches: object[]) =>
    new Competition(states, {
      id: 'cup',
      status: 3,
      draw_format: CompetitionDrawFormatType.SinglePoolPlay,
      community_id: 1,
      start_datetime: NOW / 1000 + 24 * HOUR,
      participants: [{ id: 'me', reference_type: 1, reference_id: ME, status: 1 }],
      teams: [{ id: 'ours' }, { id: 'theirs' }],
      team_members: [{ id: 'm', competition_participant_id: 'me', team_id: 'ours', status: 1 }],
      matches,
    });
  const semifinal = match('semifinal', { stage: 2 });
  const idsOf = (competition: Competition) => ownMatches(competition).map(({ id }) => id);
  expect(idsOf(cup(match('pool'), semifinal, match('others', { team1_id: 'x' })))).toEqual(['pool']);
  expect(idsOf(cup(match('pool', { status: 3 }), semifinal))).toEqual(['pool', 'semifinal']);
  expect(idsOf(cup(match('removed', { is_removed: true }), semifinal))).toEqual(['semifinal']);
  expect(idsOf(cup(match('walkover', { team2_status: -2 }), semifinal))).toEqual(['walkover', 'semifinal']);

  const [open] = ownMatches(cup(match('open')));
  // The draw stayed hidden while it was arranged.
  expect(isMatchListed(open!, 'rsvp')).toBe(true);
  const [hidden] = ownMatches(cup(match('open')).parseJson({ status: CompetitionStatus.Open }));
  expect(isMatchListed(hidden!, 'rsvp')).toBe(false);
  expect(sortIntoDays([open!], [one(1)]).map(({ label }) => label)).toEqual(['Not scheduled', 'Today']);
});
