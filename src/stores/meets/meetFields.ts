import {
  type MeetFlag,
  type MeetMatchConfigRecord,
  MeetParticipantStatus,
  MeetStatus,
  type ScheduleFrequencyType,
} from 'contract';
import { flag, local, many, nullable, number, oneOf, plain, resets, text } from '../base';
import type { Kudo } from '../kudos/Kudo';
import { PaymentTransaction } from '../payments/PaymentTransaction';
import type { MeetMatch } from './matches/MeetMatch';
import { meetMedia } from './media/MeetMedia';
import { MeetParticipant } from './participants/MeetParticipant';
import { meetOnlySettings, settings } from './settings';
import { statLine } from './statLine';

/** The settings of the last match generation. The next round of a ladder reuses them. */
export type MeetMatchConfig = MeetMatchConfigRecord;

export const participants = many('participants', () => MeetParticipant);
export const meetFields = {
  /** 0 while the meet has not been saved. */
  id: number('id'),
  referenceCode: text('reference_code'),
  ...settings,
  ...meetOnlySettings,
  status: oneOf('status', MeetStatus.Active as MeetStatus),
  /** The organiser's own participant status in a new meet. */
  hostStatus: nullable(oneOf('host_status', MeetParticipantStatus.Spectator as MeetParticipantStatus)),
  repeatInterval: nullable(oneOf('repeat_interval', 1 as ScheduleFrequencyType)),
  repeatCount: nullable(number('repeat_count')),
  /** The user has no access, so the server sent only the public fields. */
  notAuthorized: resets(flag('not_authorized')),
  /** Grants access to a private meet through its link. */
  accessToken: text('access_token'),
  hasGivenKudos: flag('has_given_kudos'),
  canGiveKudos: flag('show_give_kudos'),
  kudos: local<readonly Kudo[]>('kudos', []),
  participants,
  matches: local<readonly MeetMatch[]>('matches', []),
  media: meetMedia,
  /** The weekly schedule that created the meet. */
  scheduleId: nullable(text('schedule_id')),
  /** The week that it was created for, also if it was moved since. */
  scheduleWeek: nullable(text('schedule_week')),
  statLine,
  /** The audiences that the meet was promoted to. */
  flags: resets(plain('flags', {} as Partial<Record<MeetFlag, boolean>>)),
  paymentTransactions: many('payment_transactions', () => PaymentTransaction),
  matchConfig: nullable(plain('match_config', null as MeetMatchConfig | null)),
  /** The event in the calendar of this device. */
  calendarEventId: nullable(text('calendar_event_id')),
  /** Equals the server's hash while the cached data is up to date. */
  hash: text('hash'),
};
