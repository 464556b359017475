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
import { compareNames } from '~/common/utilities';
import { getMoment } from '~/common/time';
import { sportName } from '~/components/sports/sportNames';
import type { Wire } from '~/stores/base';
import { type Meet, MeetGroup, meetOnlySettings, MeetParticipant, settings } from '~/stores/meets';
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

/** The club's sport, then the user's own by name. */
export function sportsToOffer(own: readonly Sport[], ofClub?: Sport): Sport[] {
  const others = own.filter(({ id }) => id !== ofClub?.id);
  const sorted = others.toSorted((a, b) => compareNames(sportName(a), sportName(b)));
  return ofClub ? [ofClub, ...sorted] : sorted;
}

/** With the usual length and number of players. */
export function setSport(meet: Meet, { id, formats }: Sport): void {
  const [format] = formats;
  meet.sportId = id;
  meet.sportFormatId = format!.id;
  meet.duration = format!.default_duration;
  meet.numPlayers = format!.default_player_count;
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

  const [sport] = sportsToOffer(states.user.sports, club?.sport);
  if (sport) setSport(draft, sport);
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

/** The settings that a copy of a meet starts without. It takes over all others. */
const NOT_COPIED: readonly (keyof Meet)[] = [
  'startDateTime',
  'type',
  'slots',
  'locationId',
  'sportConfig',
  'blindTeams',
  'allowPlayerScoring',
];

function copiedSettings(original: Meet): Wire {
  const record = original.toJSON();
  const copied = Object.entries({ ...settings, ...meetOnlySettings }).filter(
    ([key]) => !NOT_COPIED.includes(key as keyof Meet),
  );
  return Object.fromEntries(copied.map(([, { name }]) => [name, record[name]]));
}

/** Fills a blank draft with another meet's settings, and invites its people again without their roles. */
export function fillDuplicate(states: StoresStates, draft: Meet, original: Meet): void {
  draft.parseJson(copiedSettings(original));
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
