import {
  MeetParticipantType,
  PICKLEBALL_SPORT_ID,
  type Id,
  type MatchIntegrationRecord,
  type Seconds,
  type Uuid,
} from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import type { Frozen } from '../core/data/db.ts';
import type { User } from '../core/data/users.ts';
import { clubs, isClubAdmin } from '../groups/index.ts';
import {
  isHostOf,
  matchChanged,
  maySeeSides,
  meetMatches,
  meets,
  publishMeet,
  teamMembersOf,
  type Match,
  type Meet,
} from '../meets/index.ts';

/** `user_id` is null for a guest or a reserved spot. */
interface Player {
  participant_id: Id | Uuid;
  user_id: Id | null;
}

/** The match data that the rating service needs. */
export interface RatedMatch {
  id: Uuid;
  sides: readonly [readonly Player[], readonly Player[]];
  hasScores: boolean;
  /** When its meet or competition begins. */
  starts: Seconds;
  integrations: readonly Frozen<MatchIntegrationRecord>[];
  /** Whether the viewer may know who plays in it. */
  isSeenBy(viewer: User): boolean;
  /** Runs the activity or its club. */
  isOrganisedBy(viewer: User): boolean;
  keep(integrations: readonly Frozen<MatchIntegrationRecord>[]): void;
}

/** Implemented by competitions. */
export const ratedMatchOfCompetition = hook<[id: Uuid], RatedMatch | null>(() => null);

function sideOf(meet: Meet, { context_id, members }: Match['team_1']): Player[] {
  const ids = members.map(({ meet_participant_id }) => meet_participant_id);
  const players =
    context_id == null
      ? meet.participants.filter(({ id }) => ids.includes(id))
      : teamMembersOf(meet, context_id);
  return players.map(({ id, reference_type, reference_id }) => ({
    participant_id: id,
    user_id: reference_type === MeetParticipantType.PlusOne ? null : reference_id,
  }));
}

function ofMeet(match: Match): RatedMatch | null {
  const meet = meets.get(match.meet_id)!;
  if (meet.sport_id !== PICKLEBALL_SPORT_ID) return null;
  const runsClub = (viewer: User) =>
    meet.groups.some(({ groupId }) => isClubAdmin(viewer, clubs.get(groupId)!));
  return {
    id: match.id,
    sides: [sideOf(meet, match.team_1), sideOf(meet, match.team_2)],
    hasScores: match.scores.some((set) => set.team1_score != null && set.team2_score != null),
    starts: meet.start_datetime,
    integrations: match.integrations,
    isSeenBy: (viewer) => maySeeSides(viewer, match, meet),
    isOrganisedBy: (viewer) => isHostOf(meet, viewer) || runsClub(viewer),
    keep(integrations) {
      meetMatches.patch(match.id, { integrations });
      matchChanged.emit(match.id, meet.id);
      publishMeet('load_meet_matches', meet);
    },
  };
}

/** Null if the match is deleted or its sport is not rated. */
export function ratedMatch(id: Uuid): RatedMatch | null {
  const match = meetMatches.get(id);
  return match ? ofMeet(match) : ratedMatchOfCompetition(id);
}
