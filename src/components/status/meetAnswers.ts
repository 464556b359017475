/**
 * The word and colour for a player's answer to a meet, in each place that shows it. Null shows nothing.
 * Outlined pills use darker colours than filled ones.
 */
import { MeetParticipantStatus } from 'contract';
import { Colors } from '~/common/colors';
import type { PlayerStatus } from '../players/StatusText';
import { type PillLook, pillLook } from './pillLook';

type Answers<Look = PillLook> = Readonly<Record<MeetParticipantStatus, Look | null>>;

const { Approved, Declined, Hold, Invited, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const { BLUE, DARKGRAY, GREEN, MEDIUMGREEN, ORANGE, RED, YELLOW } = Colors;

/** The signed-in user's answer in a schedule, outlined. */
export const scheduleAnswers: Answers = {
  [Approved]: pillLook('common:joining', MEDIUMGREEN),
  [Declined]: pillLook('common:cantGo', RED),
  [Hold]: pillLook('common:hold', DARKGRAY),
  [Invited]: pillLook('common:invited', ORANGE),
  [Maybe]: pillLook('common:maybe', ORANGE),
  [Requested]: pillLook('common:requested', BLUE),
  [Spectator]: null,
  [Waitlist]: pillLook('common:waitlisted', ORANGE),
};

/** … on a meet's large card, where the colour also tints the header. */
export const cardAnswers: Answers = {
  [Approved]: pillLook('meets:going', GREEN),
  [Declined]: null,
  [Hold]: pillLook('meets:hold', YELLOW),
  [Invited]: pillLook('meets:invited', YELLOW),
  [Maybe]: pillLook('common:maybe', YELLOW),
  [Requested]: pillLook('meets:requested', YELLOW),
  [Spectator]: null,
  [Waitlist]: pillLook('meets:waitlist', YELLOW),
};

/** … among a club's next activities. */
export const nextAnswers: Answers = {
  [Approved]: pillLook('common:joining', GREEN),
  [Declined]: pillLook('common:cantGo', RED),
  [Hold]: pillLook('common:hold', DARKGRAY),
  [Invited]: pillLook('common:invited', YELLOW),
  [Maybe]: pillLook('common:maybe', YELLOW),
  [Requested]: pillLook('common:requested', BLUE),
  [Spectator]: null,
  [Waitlist]: pillLook('common:waitlisted', YELLOW),
};

/** … in a list of activities by day. */
export const listAnswers: Answers = {
  [Approved]: pillLook('common:joining', GREEN),
  [Declined]: null,
  [Hold]: pillLook('meets:hold', YELLOW),
  [Invited]: pillLook('common:invited', YELLOW),
  [Maybe]: pillLook('common:maybe.short', YELLOW),
  [Requested]: pillLook('common:requested', YELLOW),
  [Spectator]: null,
  [Waitlist]: pillLook('meets:waitlisted', YELLOW),
};

/** Somebody else's answer, as staff see it in that person's activities, outlined. */
export const managedAnswers: Answers = {
  [Approved]: pillLook('common:joining', MEDIUMGREEN),
  [Declined]: pillLook('meets:declined', DARKGRAY),
  [Hold]: pillLook('common:hold', DARKGRAY),
  [Invited]: pillLook('common:invited', DARKGRAY),
  [Maybe]: pillLook('common:maybe', DARKGRAY),
  [Requested]: pillLook('common:requested', DARKGRAY),
  [Spectator]: pillLook('common:spectator', DARKGRAY),
  [Waitlist]: pillLook('common:waitlisted', DARKGRAY),
};

/** Somebody else's answer, below their face. */
export const playerAnswers: Answers<PlayerStatus> = {
  [Approved]: { textKey: 'meets:confirmed', tone: 'green' },
  [Declined]: { textKey: 'meets:declined', tone: 'red' },
  [Hold]: { textKey: 'meets:hold', tone: 'orange' },
  [Invited]: null,
  [Maybe]: { textKey: 'common:maybe', tone: 'orange' },
  [Requested]: { textKey: 'meets:requested', tone: 'orange' },
  [Spectator]: null,
  [Waitlist]: { textKey: 'meets:waitlist', tone: 'orange' },
};

/** A club member's answer, for a host who adds members to the meet. */
export const memberAnswers: Answers = {
  [Approved]: pillLook('meets:joined', GREEN),
  [Declined]: pillLook('common:cantGo', RED),
  [Hold]: pillLook('meets:hold', YELLOW),
  [Invited]: null,
  [Maybe]: pillLook('common:maybe', YELLOW),
  [Requested]: pillLook('meets:requested', YELLOW),
  [Spectator]: null,
  [Waitlist]: pillLook('meets:waitlist', YELLOW),
};

/** Somebody else's answer, for those who invite players to the meet. */
export const inviteeAnswers: Answers<PlayerStatus> = {
  [Approved]: { textKey: 'MeetDetailParticipantsComponent:going', tone: 'green' },
  [Declined]: { textKey: 'MeetDetailParticipantsComponent:cant_go', tone: 'red' },
  [Hold]: { textKey: 'MeetDetailParticipantsComponent:hold', tone: 'gray' },
  [Invited]: { textKey: 'MeetDetailParticipantsComponent:invited', tone: 'orange' },
  [Maybe]: { textKey: 'MeetDetailParticipantsComponent:maybe', tone: 'orange' },
  [Requested]: { textKey: 'MeetDetailParticipantsComponent:requested', tone: 'blue' },
  [Spectator]: null,
  [Waitlist]: { textKey: 'MeetDetailParticipantsComponent:waitlisted', tone: 'orange' },
};
