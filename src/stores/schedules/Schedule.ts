import {
  MeetType,
  ScheduleContext,
  ScheduleFrequencyType,
  ScheduleParticipantType,
  type ScheduleRecord,
  ScheduleStatus,
  SportFormatMeetType,
} from 'contract';
import {
  clearable,
  type Field,
  type FieldsOf,
  flag,
  joined,
  local,
  many,
  model,
  number,
  oneOf,
  one,
  plain,
  resets,
  text,
  type Wire,
} from '../base';
import { levelLabel } from '../meets/levelLabel';
import { settlePlace } from '../meets/Location';
import { settings } from '../meets/settings';
import { SportConfig } from '../meets/SportConfig';
import type { StoresStates } from '../StoresStates';
import { ScheduleParticipant } from './ScheduleParticipant';

/** A club's weekly recurring meet. The server creates each meet ahead of time. */
export class Schedule extends model<ScheduleRecord>()({
  id: text('id'),
  meetType: oneOf('meet_type', MeetType.Managed as MeetType),
  context: oneOf('context', ScheduleContext.Group as ScheduleContext),
  /** The club. */
  contextId: number('context_id'),
  /** The tags whose members are invited; empty for every member. */
  contextData: clearable(joined('context_data')),
  frequencyType: oneOf('frequency_type', ScheduleFrequencyType.Weekly as ScheduleFrequencyType),
  /** The weekday, Monday 1 to Sunday 7. */
  frequencyUnit: number('frequency_unit'),
  /** Seconds after midnight, in the time zone of the club's community. */
  startTime: number('start_time'),
  /** How many seconds ahead the server creates a meet. */
  publishLeadTime: number('publish_lead_time'),
  ...settings,
  /** Never null. */
  sportConfig: one('sport_config', () => SportConfig) as Field<unknown, 'sport_config'> as Field<
    SportConfig,
    'sport_config'
  >,
  status: oneOf('status', ScheduleStatus.Active as ScheduleStatus),
  /** Whether an edit also applies to the meets already created. */
  updateExistingMeets: local('update_existing_meets', false),
  /** The upcoming meets that have already been created. */
  meetIds: plain('meet_ids', [] as readonly number[]),
  participants: many('participants', () => ScheduleParticipant, 'reference_id'),
  notifications: resets(flag('notifications', true)),
  hash: text('hash'),
} satisfies FieldsOf<ScheduleRecord>) {
  constructor(states: StoresStates, wire?: Wire | null) {
    super(states, { ...wire, sport_config: wire?.sport_config ?? {} });
  }

  override parseJson(wire?: Wire | null): this {
    return super.parseJson(wire && settlePlace(wire));
  }

  get group() {
    return this.context === ScheduleContext.Group
      ? this.states.groups.getByGroupId(this.contextId)
      : undefined;
  }

  get userParticipant(): ScheduleParticipant | undefined {
    const { userId } = this.states.user;
    return this.participants.find(
      ({ referenceType, referenceId }) =>
        referenceType === ScheduleParticipantType.User && referenceId === userId,
    );
  }

  get community() {
    return this.group && this.storage.communities.getById(this.group.communityId);
  }

  get isGolfTeeTime(): boolean {
    const format = this.sport?.formats.find(({ id }) => id === this.sportFormatId);
    return format?.meet_type === SportFormatMeetType.GolfTeeTime;
  }

  get minSportLevelLabel(): string | undefined {
    return levelLabel(this.sport, this.minSportLevelValue);
  }

  get maxSportLevelLabel(): string | undefined {
    return levelLabel(this.sport, this.maxSportLevelValue);
  }

  private get sport() {
    return this.group && this.storage.sports.getSportById(this.group.sportId);
  }
}
