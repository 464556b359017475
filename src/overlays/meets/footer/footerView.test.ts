import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { type FooterView, footerView, type FooterFacts } from './footerView';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const { Reserved, User } = MeetParticipantType;

const OPEN: FooterFacts = {
  isInClub: false,
  isCancelled: false,
  isPast: false,
  mayGiveKudos: false,
  hasMatches: true,
  isSeenByPrivilege: false,
  isExcluded: false,
};

const COLUMNS = {
  player: {},
  host: { isHost: true },
  coach: { isCoach: true },
  referee: { isReferee: true },
  reserved: { referenceType: Reserved },
};

type Row = [status: MeetParticipantStatus, ...views: FooterView[]];

/** Each RSVP status, for a player, a host, a coach, a referee and the holder of a reserved spot. */
const AHEAD: Row[] = [
  [Approved, 'playing', 'playing', 'role', 'role', 'reserved'],
  [Waitlist, 'playing', 'playing', 'role', 'role', 'reserved'],
  [Hold, 'hold', 'hold', 'hold', 'hold', 'reserved'],
  [Invited, 'invited', 'hosting', 'role', 'role', 'reserved'],
  [Requested, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Maybe, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Spectator, 'join', 'hosting', 'role', 'role', 'reserved'],
  [Declined, 'join', 'hosting', 'role', 'role', 'reserved'],
];

const OVER: Row[] = [
  [Approved, 'see_kudos', 'see_kudos', 'see_kudos', 'see_kudos', 'see_kudos'],
  ...[Waitlist, Hold, Invited, Requested, Maybe, Spectator, Declined].map((status): Row => [
    status,
    'see_matches',
    'see_kudos',
    'see_kudos',
    'see_kudos',
    'see_matches',
  ]),
];

const grid = (circumstances: Partial<FooterFacts>) =>
  AHEAD.map(([status]) => [
    status,
    ...Object.values(COLUMNS).map((role) => {
      const nobody = { referenceType: User, isHost: false, isCoach: false, isReferee: false };
      return footerView({ ...OPEN, ...circumstances, own: { ...nobody, status, ...role } });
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

function rowsOf(view: FooterView): Row[] {
  return AHEAD.map(([status]) => [status, view, view, view, view, view]);
}
