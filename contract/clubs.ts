export const GroupType = { Standard: 1, External: 2 } as const;
export type GroupType = (typeof GroupType)[keyof typeof GroupType];

export const GroupVisibility = { Public: 1, Private: 2 } as const;
export type GroupVisibility = (typeof GroupVisibility)[keyof typeof GroupVisibility];

export const GroupGateType = { AdminGated: 1, MemberGated: 2 } as const;
export type GroupGateType = (typeof GroupGateType)[keyof typeof GroupGateType];

export const GroupCreateMeetPermission = { Admin: 1, AdminMember: 2 } as const;
export type GroupCreateMeetPermission =
  (typeof GroupCreateMeetPermission)[keyof typeof GroupCreateMeetPermission];

/** Integers, never 0: a truthy status means "has a membership", and responses use the number as a key. */
export const GroupUserStatus = { Admin: 1, Member: 2, Invited: 3, Request: 4, Denied: 5 } as const;
export type GroupUserStatus = (typeof GroupUserStatus)[keyof typeof GroupUserStatus];

/** Any value other than All hides the tag from members who don't have it. */
export const GroupTagVisibility = { All: 1, Admins: 2 } as const;
export type GroupTagVisibility = (typeof GroupTagVisibility)[keyof typeof GroupTagVisibility];

export const GroupIntegrationType = { DUPR: 1 } as const;
export type GroupIntegrationType = (typeof GroupIntegrationType)[keyof typeof GroupIntegrationType];

export const GroupIntegrationStatus = { Failed: -1, Pending: 0, Connected: 1 } as const;
export type GroupIntegrationStatus = (typeof GroupIntegrationStatus)[keyof typeof GroupIntegrationStatus];

export const DenormalizedGroupScope = {
  User: 'USER',
  Users: 'USERS',
  Admins: 'ADMINS',
  Tags: 'TAGS',
  Counts: 'COUNTS',
  Media: 'MEDIA',
  Hash: 'HASH',
  ScheduleDays: 'SCHEDULE_DAYS',
  CoverMedia: 'COVER_MEDIA',
  NextActivity: 'NEXT_ACTIVITY',
  Integrations: 'INTEGRATIONS',
} as const;
export type DenormalizedGroupScope = (typeof DenormalizedGroupScope)[keyof typeof DenormalizedGroupScope];

export const FULL_DENORMALIZED_GROUP_SCOPE: readonly DenormalizedGroupScope[] = [
  DenormalizedGroupScope.Users,
  DenormalizedGroupScope.Media,
  DenormalizedGroupScope.Counts,
  DenormalizedGroupScope.Tags,
  DenormalizedGroupScope.Hash,
  DenormalizedGroupScope.Integrations,
];

/**
 * In the club's time zone: this month so far, the last calendar month, the past three months, since 1
 * January, the last calendar year, all time.
 */
export const GroupStatisticsTimeframe = {
  CurrentMonth: 'CURRENT_MONTH',
  LastMonth: 'LAST_MONTH',
  Last3Months: 'LAST_3_MONTHS',
  YTD: 'YTD',
  LastYear: 'LAST_YEAR',
  AllTime: 'ALL_TIME',
} as const;
export type GroupStatisticsTimeframe =
  (typeof GroupStatisticsTimeframe)[keyof typeof GroupStatisticsTimeframe];

export const GroupStatisticsDimensions = {
  FillRate: 'FILL_RATE',
  ActivitiesCount: 'ACTIVITIES_COUNT',
  ActiveMembersCount: 'ACTIVE_MEMBERS_COUNT',
  MostActiveRankings: 'MOST_ACTIVE_RANKINGS',
  KudoRankings: 'KUDO_RANKINGS',
  StatRankings: 'STAT_RANKINGS',
} as const;
export type GroupStatisticsDimensions =
  (typeof GroupStatisticsDimensions)[keyof typeof GroupStatisticsDimensions];
