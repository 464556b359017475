import {
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionParticipantStatus,
  CompetitionStatus,
  GroupUserStatus,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
} from 'contract';
import { clock, getMoment } from '~/common/time';
import type { Wire } from '~/stores/base';
import type { Competition, CompetitionMatch } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';

/** Activities that the user can still join, takes part in, or has declined. */
export type ScheduleTab = 'rsvp' | 'active' | 'hidden';

const { Approved, Declined, Hold, Maybe, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const TAKING_PART: ReadonlySet<MeetParticipantStatus> = new Set([Approved, Requested, Maybe, Waitlist, Hold]);

/** A host has refused the user or taken them off the list. Listings that they have added have the same status. */
const isTurnedAway = (meet: Meet, own: Meet['userParticipant']) =>
  own?.status === Spectator && !own.hasRole && !own.isPaymentCollector && meet.type !== MeetType.Listing;

export function isMeetListed(meet: Meet, tab: ScheduleTab): boolean {
  const { userParticipant: own } = meet;
  // Hide a paused club's meets, except those in which the user already has an entry.
  if (!own && meet.groupRef?.user?.isActive === false) return false;
  if (tab === 'hidden') return own?.status === Declined;
  if (tab === 'rsvp') return own?.status !== Declined && !isTurnedAway(meet, own);
  return meet.status !== MeetStatus.Cancelled && (own?.hasRole || TAKING_PART.has(own?.status as never));
}

const isDeclined = ({ userParticipant: own }: Competition) =>
  own?.status === CompetitionParticipantStatus.Declined;

export function isCompetitionListed(competition: Competition, tab: ScheduleTab): boolean {
  const { referenceGroup: club, status, userParticipant: own } = competition;
  const isOrganiser = own?.isAdmin || club?.userStatus === GroupUserStatus.Admin;
  if (status === CompetitionStatus.Draft && !isOrganiser) return false;
  if (tab === 'hidden') return isDeclined(competition);
  return !isDeclined(competition) && (tab === 'rsvp' || own !== undefined);
}

/** The matches that the user plays or referees, except those whose teams may still change. */
export function ownMatches(competition: Competition): CompetitionMatch[] {
  const participantId = competition.userParticipant?.id;
  if (competition.status === CompetitionStatus.Cancelled || participantId === undefined) return [];
  const teamId = competition.userTeam?.id;
  const isOwnEntry = (entry: Wire) => entry.competition_participant_id === participantId;
  const candidates = competition.candidates(
    'matches',
    (record) =>
      record.team1_id === teamId || record.team2_id === teamId || record.participants?.some(isOwnEntry),
  );
  return candidates.filter((match) => {
    const { team1Id, team2Id } = match;
    if (!team1Id || !team2Id || match.isRemoved || match.awaitsPools) return false;
    return team1Id === teamId || team2Id === teamId || match.userParticipant?.isReferee;
  });
}

export function isMatchListed(match: CompetitionMatch, tab: ScheduleTab): boolean {
  const { reference: competition, startsAt } = match;
  if (!competition?.isDrawOpen) return false;
  const today = () => getMoment(competition.community?.timezone).startOf('day').unix();
  if (startsAt && clock.follow(() => startsAt <= today())) return false;
  if (tab !== 'active') return isDeclined(competition) === (tab === 'hidden');
  const { Available, Maybe: Perhaps } = CompetitionMatchParticipantStatus;
  const answer = match.userParticipant?.status;
  return match.status === CompetitionMatchStatus.Pending && (answer === Available || answer === Perhaps);
}
