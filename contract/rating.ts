export const MatchIntegrationType = { DUPR: 1 } as const;
export type MatchIntegrationType = (typeof MatchIntegrationType)[keyof typeof MatchIntegrationType];

export const DUPRIntegrationStatus = { Failed: -2, NotEligible: -1, Pending: 0, Submitted: 1 } as const;
export type DUPRIntegrationStatus = (typeof DUPRIntegrationStatus)[keyof typeof DUPRIntegrationStatus];

export const DUPRMatchEligibilityErrorCode = {
  NoAccount: 'no_account',
  NoScores: 'no_scores',
  NotConnected: 'not_connected',
  NotSinglesNorDoubles: 'not_singles_doubles',
  UnevenTeams: 'uneven_teams',
} as const;
export type DUPRMatchEligibilityErrorCode =
  (typeof DUPRMatchEligibilityErrorCode)[keyof typeof DUPRMatchEligibilityErrorCode];

/** `match_type` of a submission. */
export const DUPRMatchType = { SideOut: 'SIDEOUT', Rally: 'RALLY' } as const;
export type DUPRMatchType = (typeof DUPRMatchType)[keyof typeof DUPRMatchType];
