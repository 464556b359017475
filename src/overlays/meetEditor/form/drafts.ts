import {
  GroupType,
  GroupVisibility,
  instantAt,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
  MeetType,
  type Sport,
} from 'contract';
import { getMoment } from '~/common/time';
import { sportName } from '~/components/sports/sportNames';
import { Location, Meet, MeetGroup, MeetParticipant } from '~/stores/meets';
import type { StoresStates } from '~/stores/StoresStates';

const { Approved, Declined, Invited, Spectator } = MeetParticipantStatus;
const { User, PlusOne, Reserved } = MeetParticipantType;

export interface NewMeetOptions {
  context?: string;
  contextId?: string;
  privacy?: string;
  groupTagIds?: readonly string[];
  /** "YYYY-MM-DD" */
  day?: string;
}

const invitee = (states: StoresStates, userId: number | null) =>
  new MeetParticipant(states, {
    reference_type: User,
    reference_id: userId,
    status: Invited,
    is_draft: true,
  });

/** The server always makes the creator a host, so a new draft shows them as one from the start. */
export const ownHostEntry = (states: StoresStates) =>
  new MeetParticipant(states, {
    reference_type: User,
    reference_id: states.user.userId,
    status: Approved,
    is_host: true,
  });

/** By name, with the club's sport first. */
export function orderSports(sports: readonly Sport[], clubSportId?: number | null): Sport[] {
  const rank = ({ id }: Sport) => (id === clubSportId ? 0 : 1);
  return sports.toSorted((a, b) => rank(a) - rank(b) || sportName(a).localeCompare(sportName(b)));
}

/** Fills a blank draft from the route data. */
export function fillNewDraft(states: StoresStates, draft: Meet, options: NewMeetOptions): void {
  const { context, privacy, groupTagIds = [], day } = options;
  const contextId = Number(options.contextId);
  const club = context === 'group' ? states.groups.getByGroupId(contextId) : undefined;
  if (club) {
    draft.communityId = club.communityId;
    draft.groups = [new MeetGroup(states, { groupId: club.id, groupTagIds })];
    if (club.visibility === GroupVisibility.Private) draft.privacy = MeetPrivacy.Private;
    if (club.type === GroupType.External) draft.type = MeetType.Listing;
  }
  if (privacy) draft.privacy = Number(privacy) as MeetPrivacy;

  const [sport] = orderSports(states.user.sports, club?.sportId);
  draft.sportId = sport?.id ?? 0;
  draft.sportFormatId = sport?.formats[0]?.id ?? 0;
  draft.hostStatus = Approved;
  draft.participants = [ownHostEntry(states), ...(context === 'player' ? [invitee(states, contextId)] : [])];
  if (day) draft.startDateTime = comingHourOn(day, draft.community?.timezone ?? 'UTC');
}

/** That day, at the next hour in the community's time zone. */
function comingHourOn(date: string, zone: string): number {
  const [year, month, day] = date.split('-').map(Number) as [number, number, number];
  const hour = Math.floor(getMoment(Date.now(), zone).add(1, 'hour').timeOfDay() / 3600);
  return instantAt({ year, month, day }, hour * 3600, zone);
}

const COPIED_FIELDS = [
  'duration',
  'communityId',
  'sportId',
  'sportFormatId',
  'sportLevelBasis',
  'sportLevelGateType',
  'minSportLevelValue',
  'maxSportLevelValue',
  'numPlayers',
  'privacy',
  'name',
  'notes',
  'gender',
  'ageGroup',
  'allowPlusOne',
  'autoApproval',
  'feeType',
  'feeAmount',
  'cancellationThreshold',
] as const;

/** Fills a blank draft with another meet's settings, and invites its people again without their roles. */
export function fillDuplicate(states: StoresStates, draft: Meet, original: Meet): void {
  Object.assign(draft, Object.fromEntries(COPIED_FIELDS.map((field) => [field, original[field]])));
  draft.location = original.location && new Location(states, original.location.toJSON());
  draft.groups = original.groups.map(
    ({ groupId, groupTagIds }) => new MeetGroup(states, { groupId, groupTagIds }),
  );
  draft.hostStatus = original.userParticipant?.status === Approved ? Approved : Spectator;

  const { userId, blockedUserIds, blockedByUserIds } = states.user;
  const leftOut = new Set([userId, ...blockedUserIds, ...blockedByUserIds]);
  const invitedAgain = original.participants.filter(
    ({ referenceType, referenceId, status, isHost, isCoach }) => {
      if (referenceType === Reserved || referenceType === PlusOne || leftOut.has(referenceId)) return false;
      return isHost || isCoach || (status !== Spectator && status !== Invited && status !== Declined);
    },
  );
  draft.participants = [
    ownHostEntry(states),
    ...invitedAgain.map(({ referenceId }) => invitee(states, referenceId)),
  ];
}
