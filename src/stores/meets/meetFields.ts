import {
  type MeetFlag,
  type MeetMatchConfigRecord,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
  type ScheduleFrequencyType,
} from 'contract';
import { clearable, flag, local, many, nullable, number, oneOf, plain, resets, text } from '../base';
import type { Kudo } from '../kudos/Kudo';
import { PaymentTransaction } from '../payments/PaymentTransaction';
import type { MeetMatch } from './matches/MeetMatch';
import { meetMedia } from './media/MeetMedia';
import { MeetGroup } from './MeetGroup';
import { MeetParticipant } from './participants/MeetParticipant';
import { settings } from './settings';
import { statLine } from './statLine';

/** The settings with which matches were generated last; the next round of a ladder takes them again. */
export type MeetMatchConfig = MeetMatchConfigRecord;

export const participants = many('participants', () => MeetParticipant);
export const meetFields = {
  /** 0 while the meet has not been saved. */
  id: number('id'),
  type: oneOf('type', MeetType.Managed as MeetType),
  referenceCode: text('reference_code'),
  startDateTime: number('start_datetime'),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  ...settings,
  status: oneOf('status', MeetStatus.Active as MeetStatus),
  /** What the organiser of a new meet does in it. */
  hostStatus: nullable(oneOf('host_status', MeetParticipantStatus.Spectator as MeetParticipantStatus)),
  repeatInterval: nullable(oneOf('repeat_interval', 1 as ScheduleFrequencyType)),
  repeatCount: nullable(number('repeat_count')),
  /** The server shows no more than that the meet exists. */
  notAuthorized: resets(flag('not_authorized')),
  /** Seconds before the start from which players see the teams; 0 for always. */
  blindTeams: clearable(number('blind_teams')),
  allowPlayerScoring: flag('allow_player_scoring'),
  /** Opens a private meet to whoever has the link. */
  accessToken: text('access_token'),
  hasGivenKudos: flag('has_given_kudos'),
  canGiveKudos: flag('show_give_kudos'),
  kudos: local<readonly Kudo[]>('kudos', []),
  participants,
  matches: local<readonly MeetMatch[]>('matches', []),
  media: meetMedia,
  /** The clubs that the meet belongs to; the first one is its host. */
  groups: many('groups', () => MeetGroup, 'groupId'),
  /** The weekly schedule that made the meet. */
  scheduleId: nullable(text('schedule_id')),
  statLine,
  /** To whom the meet was promoted. */
  flags: resets(plain('flags', {} as Partial<Record<MeetFlag, boolean>>)),
  paymentTransactions: many('payment_transactions', () => PaymentTransaction),
  matchConfig: nullable(plain('match_config', null as MeetMatchConfig | null)),
  /** The event in the calendar of this device. */
  calendarEventId: nullable(text('calendar_event_id')),
  /** As long as it equals the server's, so does what is held here. */
  hash: text('hash'),
};
