/**
 * Holds the values that label stats, activities in a player's index, and pairings. Each object
 * comes with a type of the same name that is the union of its values, so the two can't drift
 * apart.
 */
export const CompetitionStatContextType = { CompetitionParticipant: 1, MeetParticipant: 2 } as const;
export type CompetitionStatContextType =
  (typeof CompetitionStatContextType)[keyof typeof CompetitionStatContextType];

export const CompetitionStatsSummaryFormat = { JPG: 'jpg', JSON: 'json' } as const;
export type CompetitionStatsSummaryFormat =
  (typeof CompetitionStatsSummaryFormat)[keyof typeof CompetitionStatsSummaryFormat];

/** Stands for every `CompetitionStage` in `competition_stage`. */
export const ALL_STAGES = 'all_stages';

/**
 * The numbers mean something else than in `CompetitionStatContextType`: 1 is a meet here but a
 * competition participant there. The compiler accepts either 1 for the other, so don't mix them.
 */
export const IndexPlayerActivityContextType = { Meet: 1, CompetitionDivision: 2, CompetitionV1: 99 } as const;
export type IndexPlayerActivityContextType =
  (typeof IndexPlayerActivityContextType)[keyof typeof IndexPlayerActivityContextType];

/**
 * Keys and values differ: compare data with `1TPHY`, not with `GoldTrophy`.
 */
export const IndexPlayerActivitySpecialTag = {
  DUPR: 'DUPR',
  GoldTrophy: '1TPHY',
  SilverTrophy: '2TPHY',
  BronzeTrophy: '3TPHY',
} as const;
export type IndexPlayerActivitySpecialTag =
  (typeof IndexPlayerActivitySpecialTag)[keyof typeof IndexPlayerActivitySpecialTag];

export const PairingType = {
  Teammates: 'teammates',
  Opponents: 'opponents',
  BestFriends: 'best_friends',
  Easy: 'easy',
  Rivals: 'rivals',
  Challengers: 'challengers',
} as const;
export type PairingType = (typeof PairingType)[keyof typeof PairingType];

/**
 * With a single entry the type is just the literal `all_time`.
 */
export const TeamRankingTimeframe = { AllTime: 'all_time' } as const;
export type TeamRankingTimeframe = (typeof TeamRankingTimeframe)[keyof typeof TeamRankingTimeframe];
