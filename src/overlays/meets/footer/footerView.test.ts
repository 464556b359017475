/*
 * Pins down which footer footerView picks, as tables of expected views. The first set crosses each
 * listed RSVP status with five kinds of participant under several circumstances; the second covers
 * users without an RSVP. Participants are real MeetParticipant objects built from records, so
 * their getters are tested together with the rules.
 */
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { MeetParticipant } from '~/stores/meets';
import { type App, openApp } from '../../../../test/openApp';
import { participant } from '../../../../test/records/meets';
import { type FooterView, footerView, type FooterFacts } from './footerView';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;

/**
 * The baseline is a meet ahead, seen by a user without an RSVP, which yields 'join'. Each case
 * overrides only the facts it is about.
 */
const OPEN: FooterFacts = {
  isInClub: false,
  isCancelled: false,
  isPast: false,
  mayGiveKudos: false,
  hasMatches: true,
  isSeenByPrivilege: false,
  isExcluded: false,
};

/**
 * The key order is the column order of the tables below, because grid walks the values in turn.
 * Reordering the keys would shift the expectations.
 */
const COLUMNS = {
  player: {},
  host: { is_host: true },
  coach: { is_coach: true },
  referee: { is_referee: true },
  reserved: { reference_type: MeetParticipantType.Reserved },
};

type Row = [status: MeetParticipantStatus, ...views: FooterView[]];

/** Each RSVP status, for a player, a host, a coach, a referee and the holder of a reserved spot. */
const AHEAD: Row[] = [
  [Approved, 'playing', 'playing', 'role', 'role', 'reserved'],
  [Waitlist, 'playing', 'playing', 'role', 'role', 'reserved'],
  [Hold, 'hold', 'hold', 'hold', 'hold', 'reserved'],
  [Invited, 'invited', 'invited', 'invited', 'invited', 'reserved'],
  [Requested, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Maybe, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Spectator, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Declined, 'join', 'hosting', 'role', 'role', 'reserved'],
];

/** Whoever is merely invited to a role has not taken part. */
const OVER = AHEAD.map(([status]): Row => {
  // Approved participants took part in any column. For the rest a role decides: a coach who said
  // maybe sees kudos, while an invited coach sees matches, like a player who was not approved.
  if (status === Approved) return [status, 'see_kudos', 'see_kudos', 'see_kudos', 'see_kudos', 'see_kudos'];
  const isAway = status === Invited || status === Declined;
  const role = isAway ? 'see_matches' : 'see_kudos';
  return [status, 'see_matches', role, role, role, 'see_matches'];
});

/**
 * Filled in only before the tests run, so participants cannot be built in the tables, which are
 * evaluated earlier. The rows carry statuses, and grid makes the participants inside the test.
 */
let states: App['states'];
beforeAll(() => void ({ states } = openApp()));

const grid = (circumstances: Partial<FooterFacts>) =>
  AHEAD.map(([status]) => [
    status,
    ...Object.values(COLUMNS).map((role) => {
      // The role's columns are spread over the status, giving one record per cell.
      const own = new MeetParticipant(states, participant({ status, ...role }));
      return footerView({ ...OPEN, ...circumstances, own });
    }),
  ]);

test.each<[string, Partial<FooterFacts>, Row[]]>([
  ['ahead', {}, AHEAD],
  // The user's own RSVP takes precedence over club membership.
  ['ahead, for members', { isInClub: true }, AHEAD],
  ['over', { isPast: true }, OVER],
  ['over, with players to thank', { isPast: true, mayGiveKudos: true }, rowsOf('give_kudos')],
  ['cancelled', { isCancelled: true }, rowsOf('nothing')],
  ['cancelled and over', { isCancelled: true, isPast: true, mayGiveKudos: true }, rowsOf('nothing')],
])('the footer for each RSVP status in a meet that is %s', (_, circumstances, rows) =>
  expect(grid(circumstances)).toEqual(rows),
);

// These cases also fix the precedence: staff wins over exclusion and a past meet, and exclusion
// wins over cancellation.
test.each<[FooterView, Partial<FooterFacts>]>([
  ['join', {}],
  ['invited', { isInClub: true }],
  ['see_matches', { isPast: true }],
  ['nothing', { isPast: true, hasMatches: false }],
  ['nothing', { isCancelled: true, isInClub: true }],
  ['staff', { isSeenByPrivilege: true }],
  ['staff', { isSeenByPrivilege: true, isInClub: true, isExcluded: true, isPast: true }],
  ['excluded', { isInClub: true, isExcluded: true }],
  ['excluded', { isInClub: true, isExcluded: true, isCancelled: true }],
])('a user without an RSVP sees "%s" when %o', (view, circumstances) =>
  expect(footerView({ ...OPEN, ...circumstances })).toBe(view),
);

/**
 * Expects the same view in all five columns, for circumstances that outrank the RSVP. It is a
 * function declaration so that the table above can call it.
 */
function rowsOf(view: FooterView): Row[] {
  return AHEAD.map(([status]) => [status, view, view, view, view, view]);
}
