import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import type { MeetParticipant } from '~/stores/meets';

/** The variants of a meet page's footer, which shows the user's status and available actions. */
export type FooterView =
  | 'staff'
  | 'excluded'
  | 'give_kudos'
  | 'see_kudos'
  | 'see_matches'
  | 'nothing'
  | 'reserved'
  | 'hold'
  | 'role'
  | 'playing'
  | 'hosting'
  | 'invited'
  | 'join';

export interface FooterFacts {
  own?: Pick<MeetParticipant, 'status' | 'referenceType' | 'isHost' | 'isCoach' | 'isReferee' | 'isIn'>;
  /** The user is a member of one of the meet's clubs. */
  isInClub: boolean;
  isCancelled: boolean;
  isPast: boolean;
  mayGiveKudos: boolean;
  hasMatches: boolean;
  isSeenByPrivilege: boolean;
  /** The meet is private, and for members with a tag that the user does not have. */
  isExcluded: boolean;
}

const { Approved, Hold, Invited, Waitlist } = MeetParticipantStatus;

const has = ({ own }: FooterFacts, ...statuses: MeetParticipantStatus[]) =>
  own !== undefined && statuses.includes(own.status);

/** The first matching rule wins. */
const RULES: readonly (readonly [FooterView, (facts: FooterFacts) => boolean])[] = [
  ['staff', (facts) => facts.isSeenByPrivilege],
  ['excluded', (facts) => facts.isExcluded],
  ['nothing', (facts) => facts.isCancelled],
  ['give_kudos', (facts) => facts.isPast && facts.mayGiveKudos],
  ['see_kudos', ({ isPast, own }) => isPast && (own?.isIn ?? false)],
  ['see_matches', (facts) => facts.isPast && facts.hasMatches],
  ['nothing', (facts) => facts.isPast],
  ['reserved', ({ own }) => own?.referenceType === MeetParticipantType.Reserved],
  ['hold', (facts) => has(facts, Hold)],
  ['invited', (facts) => has(facts, Invited) || (!facts.own && facts.isInClub)],
  ['role', ({ own }) => own?.isReferee || own?.isCoach || false],
  ['playing', (facts) => has(facts, Approved, Waitlist)],
  ['hosting', ({ own }) => own?.isHost ?? false],
];

export const footerView = (facts: FooterFacts): FooterView =>
  RULES.find(([, fits]) => fits(facts))?.[0] ?? 'join';
