import {
  type MeetAgeGroup,
  type MeetGender,
  type MeetParticipantRecord,
  MeetPrivacy,
  MeetStatus,
  type MeetSummaryRecord,
  MeetType,
} from 'contract';
import { getMoment } from '~/common/time';
import { calculateDistance } from '~/common/utilities';
import { type Field, model, nullable, number, oneOf, one, plain, resets, text } from '../base';
import { isForUser } from './MeetGroup';
import { MeetParticipant } from './participants/MeetParticipant';
import { userStatusOf } from './userStatus';
import { ownStartOf } from './ownStart';

/** The participant fields that a row of avatars needs. */
interface LightParticipant {
  referenceType: MeetParticipantRecord['reference_type'];
  referenceId: MeetParticipantRecord['reference_id'];
  status: MeetParticipantRecord['status'];
  isHost: boolean;
  isCoach: boolean;
}

const participants: Field<readonly LightParticipant[], 'participants'> = {
  name: 'participants',
  empty: [],
  onReply: 'resets',
  build: (wire: MeetSummaryRecord['participants']) =>
    wire.map((record) => ({
      referenceType: record.reference_type,
      referenceId: record.reference_id,
      status: record.status,
      isHost: record.is_host,
      isCoach: record.is_coach,
    })),
};

/**
 * A lightweight meet for lists and cards. Never cached. The fields that cards read are named as in `Meet`.
 */
export class MeetSummary extends model<MeetSummaryRecord>()({
  id: number('id'),
  type: oneOf('type', MeetType.Managed as MeetType),
  startDateTime: number('start_datetime'),
  endDateTime: number('end_datetime'),
  communityId: number('community_id'),
  sportId: number('sport_id'),
  sportFormatId: number('sport_format_id'),
  minSportLevelValue: nullable(number('min_sport_level_value')),
  maxSportLevelValue: nullable(number('max_sport_level_value')),
  numPlayers: number('num_players'),
  privacy: oneOf('privacy', MeetPrivacy.Public as MeetPrivacy),
  name: text('name'),
  status: oneOf('status', MeetStatus.Active as MeetStatus),
  gender: nullable(oneOf('gender', 'C' as MeetGender)),
  ageGroup: nullable(oneOf('age_group', 'A' as MeetAgeGroup)),
  location: resets(plain('location', null as MeetSummaryRecord['location'])),
  userParticipant: resets(one('user_participant', () => MeetParticipant)),
  participants,
  groupId: resets(nullable(number('group_id'))),
  groupName: resets(nullable(text('group_name'))),
  groupTagIds: resets(plain('group_tag_ids', [] as readonly string[])),
  counts: plain('counts', {} as Partial<MeetSummaryRecord['counts']>),
}) {
  get community() {
    return this.storage.communities.getById(this.communityId);
  }

  get sport() {
    return this.storage.sports.getSportById(this.sportId);
  }

  get sportFormat() {
    return this.sport?.formats.find(({ id }) => id === this.sportFormatId);
  }

  get group() {
    return this.groupId === null ? undefined : this.states.groups.getByGroupId(this.groupId);
  }

  get isInClub(): boolean {
    return this.group?.isUserInGroup ?? false;
  }

  get startDateTimeLocalMoment() {
    return getMoment(this.startDateTime * 1000, this.community?.timezone);
  }

  get ownStartDateTime(): number {
    return ownStartOf(this);
  }

  get ownStartLocalMoment() {
    return getMoment(this.ownStartDateTime * 1000, this.community?.timezone);
  }

  get distance(): number | null {
    const { coords } = this.states.app.ui;
    const { distanceUnit } = this.states.filters;
    const { latitude, longitude } = this.location ?? {};
    return calculateDistance(distanceUnit, coords.latitude, coords.longitude, latitude, longitude);
  }

  get userStatus() {
    return userStatusOf(this);
  }

  get hasAccess(): boolean {
    return (
      this.privacy === MeetPrivacy.Public ||
      this.userParticipant !== null ||
      isForUser(this.states, this.group, this.groupTagIds)
    );
  }
}
