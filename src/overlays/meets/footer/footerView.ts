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

export interface Standing {
  own?: Pick<MeetParticipant, 'status' | 'referenceType' | 'isHost' | 'isCoach' | 'isReferee'>;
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

const has = ({ own }: Standing, ...statuses: MeetParticipantStatus[]) =>
  own !== undefined && statuses.includes(own.status);
const hasRole = ({ own }: Standing) => own?.isHost || own?.isCoach || own?.isReferee || false;

/** The first matching rule wins. */
const RULES: readonly (readonly [FooterView, (standing: Standing) => boolean])[] = [
  ['staff', (standing) => standing.isSeenByPrivilege],
  ['excluded', (standing) => standing.isExcluded],
  ['nothing', (standing) => standing.isCancelled],
  ['give_kudos', (standing) => standing.isPast && standing.mayGiveKudos],
  ['see_kudos', (standing) => standing.isPast && (has(standing, Approved) || hasRole(standing))],
  ['see_matches', (standing) => standing.isPast && standing.hasMatches],
  ['nothing', (standing) => standing.isPast],
  ['reserved', ({ own }) => own?.referenceType === MeetParticipantType.Reserved],
  ['hold', (standing) => has(standing, Hold)],
  ['role', ({ own }) => own?.isReferee || own?.isCoach || false],
  ['playing', (standing) => has(standing, Approved, Waitlist)],
  ['hosting', ({ own }) => own?.isHost ?? false],
  ['invited', (standing) => has(standing, Invited) || (!standing.own && standing.isInClub)],
];

export const footerView = (standing: Standing): FooterView =>
  RULES.find(([, fits]) => fits(standing))?.[0] ?? 'join';
