import {
  DUPRAccountGateType,
  MeetGender,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetSportLevelBasis,
  MeetSportLevelGateType,
} from '../meets.ts';
import type { MeetAgeGroup } from '../meets.ts';
import type { PlayerAgeGroup, PlayerGender } from '../people.ts';
import type { Sport } from '../catalogue/sport.ts';
import type { Id } from '../wire/units.ts';

type Maybe<T> = T | null | undefined;

const { Approved, RequestOnly, Denied } = MeetParticipantRequirementStatus;

/** What counts where a meet or schedule has no basis stored. */
export const DEFAULT_LEVEL_BASIS: MeetSportLevelBasis = MeetSportLevelBasis.SelfRating;

export interface LevelGate {
  sportLevelBasis: Maybe<MeetSportLevelBasis>;
  sportLevelGateType: Maybe<MeetSportLevelGateType>;
  autoApproval: Maybe<boolean>;
  minSportLevelValue: Maybe<number>;
  maxSportLevelValue: Maybe<number>;
}

export interface LevelRatings {
  selfRatingValue: Maybe<number>;
  duprSingles: Maybe<number>;
  duprDoubles: Maybe<number>;
}

/** Both bounds are inclusive. A bound or rating of 0 means "not set". */
export function getParticipantLevelRequirementStatus(
  gate: LevelGate,
  ratings: LevelRatings,
): MeetParticipantRequirementStatus {
  const { minSportLevelValue: min, maxSportLevelValue: max, sportLevelGateType: type } = gate;
  const byHost = gate.autoApproval ? Approved : RequestOnly;
  if (!min && !max) return byHost;

  const rating = ratingFor(gate.sportLevelBasis, ratings);
  const isWithin = !!rating && !(min && rating < min) && !(max && rating > max);
  if (type === MeetSportLevelGateType.Strict) return isWithin ? byHost : Denied;
  if (type === MeetSportLevelGateType.AutoApprove) return isWithin ? Approved : RequestOnly;
  return byHost;
}

function ratingFor(basis: LevelGate['sportLevelBasis'], ratings: LevelRatings): Maybe<number> {
  const { SelfRating, DUPRSingles, DUPRDoubles } = MeetSportLevelBasis;
  const values = {
    [SelfRating]: ratings.selfRatingValue,
    [DUPRSingles]: ratings.duprSingles,
    [DUPRDoubles]: ratings.duprDoubles,
  };
  return values[basis ?? DEFAULT_LEVEL_BASIS];
}

/** The value of the user's self-rated level in this sport. `levelIds` covers all their sports. */
export function getSelfRatingValue(sport: Maybe<Sport>, levelIds: readonly Id[]): number | null {
  return sport?.levels.find((level) => levelIds.includes(level.id))?.value ?? null;
}

/** Checks the requirement for a linked DUPR account, which applies when the meet submits its results. */
export function getDUPRRequirementStatus(
  sportConfig: Maybe<{ duprSubmit: Maybe<boolean>; duprAccount: Maybe<DUPRAccountGateType> }>,
  autoApproval: Maybe<boolean>,
  hasDuprId: boolean,
): MeetParticipantRequirementStatus {
  const byHost = autoApproval ? Approved : RequestOnly;
  if (!sportConfig?.duprSubmit || hasDuprId) return byHost;
  return sportConfig.duprAccount === DUPRAccountGateType.Strict ? Denied : RequestOnly;
}

/** A player outside the meet's gender or age group is not refused, but needs a host's approval. */
export function getPlayerRestrictionStatus(
  meet: { gender?: Maybe<MeetGender>; ageGroup?: Maybe<MeetAgeGroup> },
  player: { gender?: Maybe<PlayerGender>; ageGroup?: Maybe<PlayerAgeGroup> },
): MeetParticipantRequirementStatus {
  const isOtherGender =
    !!meet.gender && meet.gender !== MeetGender.Coed && !!player.gender && player.gender !== meet.gender;
  const isOtherAge = !!meet.ageGroup && !!player.ageGroup && player.ageGroup !== meet.ageGroup;
  return isOtherGender || isOtherAge ? RequestOnly : Approved;
}

const { Hold, Invited, Waitlist } = MeetParticipantStatus;
const LET_IN: readonly MeetParticipantStatus[] = [MeetParticipantStatus.Approved, Hold, Invited, Waitlist];

/** Whoever was invited or approved before, or has a reserved spot, bypasses the requirements. */
export const isLetIn = (status: MeetParticipantStatus, type: MeetParticipantType): boolean =>
  type === MeetParticipantType.Reserved || LET_IN.includes(status);

/** What several gates come to. */
export function strictest(...statuses: MeetParticipantRequirementStatus[]): MeetParticipantRequirementStatus {
  return Math.max(Approved, ...statuses) as MeetParticipantRequirementStatus;
}
