/*
 * Defines the numbers and strings that describe competitions, from their status and draw format to
 * teams, matches and standings. Each `as const` object is paired with a type of the same name,
 * which is the union of its values. Values that must agree with those of meets are taken from
 * `meets.ts` instead of being written again. They are read while this module loads, so `meets.ts`
 * must not import it in turn: in such a cycle, a constant could be read before it is set.
 */
import { MeetParticipantStatus, MeetParticipantType, MeetPrivacy, MeetStatus } from './meets.ts';
import { CoachMediaStatus } from './people.ts';

/**
 * Draft to Ended rise from 1 to 4, but Cancelled is -1. A check such as `status <
 * CompetitionStatus.Started` therefore also matches cancelled competitions.
 */
export const CompetitionStatus = {
  Draft: 1,
  Open: 2,
  Started: 3,
  Ended: 4,
  Cancelled: MeetStatus.Cancelled,
} as const;
export type CompetitionStatus = (typeof CompetitionStatus)[keyof typeof CompetitionStatus];

// The editor checks the next three enums for truthiness, so none may contain 0.
export const CompetitionParticipantType = { SinglePlayer: 1, Team: 2 } as const;
export type CompetitionParticipantType =
  (typeof CompetitionParticipantType)[keyof typeof CompetitionParticipantType];

/**
 * There is no counterpart to `MeetFeeType.None`, which is 0. Here a falsy fee type can only mean
 * that none has been chosen.
 */
export const CompetitionFeeType = { Free: 1, PerParticipant: 2 } as const;
export type CompetitionFeeType = (typeof CompetitionFeeType)[keyof typeof CompetitionFeeType];

export const CompetitionPointCalculationType = {
  WinLoss: 1,
  WinPct: 2,
  SetsWinPct: 3,
  SetsWon: 4,
  TotalScores: 5,
} as const;
export type CompetitionPointCalculationType =
  (typeof CompetitionPointCalculationType)[keyof typeof CompetitionPointCalculationType];

/**
 * The same object as `MeetPrivacy`, not a copy, so a value added for meets becomes valid for
 * competitions too. The type needs its own alias below, because a `const` carries over only the
 * value.
 */
export const CompetitionPrivacy = MeetPrivacy;
export type CompetitionPrivacy = MeetPrivacy;

/** Computed from the format family and its number of passes, so the order within a family matters. */
export const CompetitionDrawFormatType = {
  SingleRoundRobin: 1,
  DoubleRoundRobin: 2,
  TripleRoundRobin: 3,
  SingleElimination: 4,
  DoubleElimination: 5,
  SinglePoolPlay: 6,
  DoublePoolPlay: 7,
  TriplePoolPlay: 8,
} as const;
/**
 * Within a family, the value is that of its first format plus the passes minus one. Triple pool
 * play is 6 + 3 - 1 = 8, and double elimination is 4 + 2 - 1 = 5. A third pass of elimination
 * would give 6, which is already SinglePoolPlay, so a new format can't simply be inserted.
 */
export type CompetitionDrawFormatType =
  (typeof CompetitionDrawFormatType)[keyof typeof CompetitionDrawFormatType];

/** The values are used in text keys and route segments. */
export const CompetitionStage = { Regular: 1, Playoff: 2, Consolation: 3 } as const;
export type CompetitionStage = (typeof CompetitionStage)[keyof typeof CompetitionStage];

/** Also the field names of standings. */
export const CompetitionTiebreaker = {
  H2HWINS: 'h2h_wins',
  SCOREDIFF: 'score_diff',
  H2HDIFF: 'h2h_diff',
  WINPCT: 'win_pct',
  SETSWON: 'sets_won',
  SETWINPCT: 'sets_win_pct',
  TOTALSCORE: 'total_score',
} as const;
/**
 * A tiebreaker can index a row of standings directly, so a value may only be renamed together with
 * its field. Use the values for this, not the member names: `H2HWINS` stands for `h2h_wins`.
 */
export type CompetitionTiebreaker = (typeof CompetitionTiebreaker)[keyof typeof CompetitionTiebreaker];

/** Standard must sort first. A set without a type is Standard. */
export const CompetitionScoreType = { Standard: 1, Tiebreaker: 2 } as const;
/**
 * Replace a missing type with Standard before sorting by subtraction, because `undefined - 1` is
 * NaN and leaves the order undefined.
 */
export type CompetitionScoreType = (typeof CompetitionScoreType)[keyof typeof CompetitionScoreType];

/** An empty or missing list of scopes means all of them. */
export const DenormalizedCompetitionScope = {
  Matches: 'MATCHES',
  Results: 'RESULTS',
  Teams: 'TEAMS',
  TeamMembers: 'TEAM_MEMBERS',
} as const;
export type DenormalizedCompetitionScope =
  (typeof DenormalizedCompetitionScope)[keyof typeof DenormalizedCompetitionScope];
/**
 * Built from the object, so a new scope is included without a change here.
 * `FULL_DENORMALIZED_GROUP_SCOPE`, in contrast, is listed by hand and leaves some scopes out.
 */
export const FULL_DENORMALIZED_COMPETITION_SCOPE: readonly DenormalizedCompetitionScope[] = Object.values(
  DenormalizedCompetitionScope,
);

export const CompetitionReferenceType = { Group: 1 } as const;
export type CompetitionReferenceType =
  (typeof CompetitionReferenceType)[keyof typeof CompetitionReferenceType];

export const CompetitionResultType = { Standings: 1, Bracket: 2 } as const;
export type CompetitionResultType = (typeof CompetitionResultType)[keyof typeof CompetitionResultType];

/** Shared avatars compare these across meets and competitions. */
export const CompetitionParticipantReferenceType = {
  User: MeetParticipantType.User,
  Reserved: MeetParticipantType.Reserved,
} as const;
/**
 * Only 1 and 2 exist here. `MeetParticipantType.PlusOne`, which is 3, has no counterpart in
 * competitions.
 */
export type CompetitionParticipantReferenceType =
  (typeof CompetitionParticipantReferenceType)[keyof typeof CompetitionParticipantReferenceType];

export const CompetitionParticipantRole = { Player: 1, FreeAgent: 2, Spectator: 3 } as const;
export type CompetitionParticipantRole =
  (typeof CompetitionParticipantRole)[keyof typeof CompetitionParticipantRole];

/**
 * The values are -1, 1, 3 and 4. The gaps belong to statuses that only meets have, such as
 * Spectator (0) and Waitlist (2), so don't fill them with something else.
 */
export const CompetitionParticipantStatus = {
  Declined: MeetParticipantStatus.Declined,
  Approved: MeetParticipantStatus.Approved,
  Invited: MeetParticipantStatus.Invited,
  Requested: MeetParticipantStatus.Requested,
} as const;
export type CompetitionParticipantStatus =
  (typeof CompetitionParticipantStatus)[keyof typeof CompetitionParticipantStatus];

export const CompetitionTeamMemberStatus = CompetitionParticipantStatus;
export type CompetitionTeamMemberStatus = CompetitionParticipantStatus;

/**
 * Both negative values mean that the team is out, and Pending is falsy. Only a comparison with
 * Confirmed tells whether a team takes part: a truthiness check would also accept -2 and -1.
 */
export const CompetitionTeamStatus = { Forfeit: -2, Withdrawn: -1, Pending: 0, Confirmed: 1 } as const;
export type CompetitionTeamStatus = (typeof CompetitionTeamStatus)[keyof typeof CompetitionTeamStatus];

/**
 * Unpaid is -1 and thus truthy, while NA is 0. Compare with Paid, because `if (isPaid)` would also
 * hold for a team that still owes its fee.
 */
export const CompetitionTeamIsPaid = { Unpaid: -1, NA: 0, Paid: 1 } as const;
export type CompetitionTeamIsPaid = (typeof CompetitionTeamIsPaid)[keyof typeof CompetitionTeamIsPaid];

export const CompetitionTeamContextType = { Competition: 1, MeetTeam: 2, MeetCustom: 3 } as const;
export type CompetitionTeamContextType =
  (typeof CompetitionTeamContextType)[keyof typeof CompetitionTeamContextType];

/**
 * Pending is 1 here but 0 in `CompetitionTeamStatus`, where 1 means Confirmed. The compiler
 * accepts a shared number such as 1 for either type, so a mix-up goes unnoticed.
 */
export const CompetitionMatchStatus = { Cancelled: -1, Pending: 1, InProgress: 2, Completed: 3 } as const;
export type CompetitionMatchStatus = (typeof CompetitionMatchStatus)[keyof typeof CompetitionMatchStatus];

/** Match cards compare a side's status with `CompetitionTeamStatus`, so the values must match. */
export const CompetitionMatchTeamStatus = {
  Forfeit: CompetitionTeamStatus.Forfeit,
  Pending: CompetitionTeamStatus.Pending,
  Confirmed: CompetitionTeamStatus.Confirmed,
  Bye: 2,
} as const;
/**
 * Bye has no counterpart among the team statuses, so its number must stay unused there. Otherwise,
 * a card would show a bye as that status.
 */
export type CompetitionMatchTeamStatus =
  (typeof CompetitionMatchTeamStatus)[keyof typeof CompetitionMatchTeamStatus];

/** Generated must sort first, so that the third-place match comes before manually added matches. */
export const CompetitionMatchSourceType = { Generated: 1, User: 2 } as const;
export type CompetitionMatchSourceType =
  (typeof CompetitionMatchSourceType)[keyof typeof CompetitionMatchSourceType];

/**
 * Ascending order runs from Unavailable to Available. Unknown is falsy, just like a missing
 * answer, but Unavailable is truthy.
 */
export const CompetitionMatchParticipantStatus = {
  Unavailable: -1,
  Unknown: 0,
  Maybe: 1,
  Available: 2,
} as const;
export type CompetitionMatchParticipantStatus =
  (typeof CompetitionMatchParticipantStatus)[keyof typeof CompetitionMatchParticipantStatus];

/**
 * `MeetMediaStatus` is an alias of the same object, so pictures of meets, competitions and coaches
 * share one set of statuses.
 */
export const CompetitionMediaStatus = CoachMediaStatus;
export type CompetitionMediaStatus = CoachMediaStatus;

/** The `sort_order` of cover pictures. */
export const COVER_SLOTS: readonly number[] = [1, 2, 3, 4, 5];

export const CompetitionMediaType = { PrimaryCover: 1, Cover: 2, Media: 3 } as const;
export type CompetitionMediaType = (typeof CompetitionMediaType)[keyof typeof CompetitionMediaType];

export const ADD_COMPETITION_TEAM_MEMBERS_OPERATION = { Insert: 'INSERT', Replace: 'REPLACE' } as const;
export type ADD_COMPETITION_TEAM_MEMBERS_OPERATION =
  (typeof ADD_COMPETITION_TEAM_MEMBERS_OPERATION)[keyof typeof ADD_COMPETITION_TEAM_MEMBERS_OPERATION];

/** `stage_round` of a match summary; null for the matches of a meet. */
export const MatchStageRound = {
  Pool: 'pool_stage',
  Playoffs: 'playoffs_stage',
  Consolation: 'consolation_stage',
  Round: 'round',
} as const;
/**
 * These are strings, while `CompetitionStage` holds the numbers 1 to 3, so the two can't be
 * compared without a mapping. `round` also lacks the `_stage` ending of the others.
 */
export type MatchStageRound = (typeof MatchStageRound)[keyof typeof MatchStageRound];
