export const UserRole = { Admin: 1, Member: 2 } as const;
export type UserRole = (typeof UserRole)[keyof typeof UserRole];

export const UserStatus = { Active: 1, Blocked: 2, Deleting: 3, Deleted: 4 } as const;
export type UserStatus = (typeof UserStatus)[keyof typeof UserStatus];

export const UserProvider = { Facebook: 1, AppleId: 2 } as const;
export type UserProvider = (typeof UserProvider)[keyof typeof UserProvider];

/** Stored comma-separated. Staff see the raw values, in this order. */
export const UserPermissions = {
  AddFromCommunity: 'ADD_FROM_COMMUNITY',
  AssumeAdmin: 'ASSUME_ADMIN',
  BDRep: 'BD_REP',
  BDSupport: 'BD_SUPPORT',
  DUPRSubmit: 'DUPR_SUBMIT',
  DUPRSubmitAll: 'DUPR_SUBMIT_ALL',
  DUPRSync: 'DUPR_SYNC',
  Developer: 'DEVELOPER',
  ManageContent: 'MANAGE_CONTENT',
  ManageExternalClub: 'MANAGE_EXTERNAL_CLUB',
  ManageListings: 'MANAGE_LISTINGS',
  ManageProductFeedback: 'MANAGE_PRODUCT_FEEDBACK',
  ManageUsers: 'MANAGE_USERS',
  PrivilegedAccess: 'PRIVILEGED_ACCESS',
} as const;
export type UserPermissions = (typeof UserPermissions)[keyof typeof UserPermissions];

export const FeatureFlags = {
  AdsEEA: 'ADS_EEA',
  AdsInterstitial: 'ADS_INTERSTITIAL',
  AdsTopBanner: 'ADS_TOP_BANNER',
  AdsTransitionMRECT: 'ADS_TRANSITION_MRECT',
} as const;
export type FeatureFlags = (typeof FeatureFlags)[keyof typeof FeatureFlags];

/**
 * Used as path segments, so letters only. Essential covers changes to and cancellations of the user's
 * activities, and decisions on the user's requests. Activities covers invitations and promoted meets. Kudos
 * also covers awards and reviews.
 */
export const UserNotificationKey = {
  Essential: 'essential',
  Activities: 'activities',
  Clubs: 'clubs',
  Competitions: 'competitions',
  Chat: 'chat',
  Feed: 'feed',
  Kudos: 'kudos',
} as const;
export type UserNotificationKey = (typeof UserNotificationKey)[keyof typeof UserNotificationKey];

/** The order of the six comma-separated timestamps in a request for badge counts. */
export const BADGE_TIMESTAMPS = ['groups', 'chat', 'notifications', 'feedback', 'stats', 'feed'] as const;
export type BadgeKind = (typeof BADGE_TIMESTAMPS)[number];

export const UserRelationsType = { Block: -1, Favorite: 1 } as const;
export type UserRelationsType = (typeof UserRelationsType)[keyof typeof UserRelationsType];

export const UserActivityTypes = { Meets: 'MEETS', Competitions: 'COMPETITIONS' } as const;
export type UserActivityTypes = (typeof UserActivityTypes)[keyof typeof UserActivityTypes];

/** A filter sends its upper-cased key. */
export const GET_ACTIVITIES_BY_GROUP_TYPES = { Meets: 'MEETS', Competitions: 'COMPETITIONS' } as const;
export type GET_ACTIVITIES_BY_GROUP_TYPES =
  (typeof GET_ACTIVITIES_BY_GROUP_TYPES)[keyof typeof GET_ACTIVITIES_BY_GROUP_TYPES];

export const UserActivityScopes = {
  REFERENCES: 'REFERENCES',
  USER_PARTICIPANT: 'USER_PARTICIPANT',
  PARTICIPANTS: 'PARTICIPANTS',
  TOTAL_COUNT: 'TOTAL_COUNT',
  HAS_GIVEN_KUDOS: 'HAS_GIVEN_KUDOS',
  USER_TEAM: 'USER_TEAM',
  STAT_LINE: 'STAT_LINE',
} as const;
export type UserActivityScopes = (typeof UserActivityScopes)[keyof typeof UserActivityScopes];

export const PlayerGender = { Male: 'M', Female: 'F', NonBinary: 'N' } as const;
export type PlayerGender = (typeof PlayerGender)[keyof typeof PlayerGender];

export const PlayerAgeGroup = { Junior: 'J', Adult: 'A', Senior: 'S' } as const;
export type PlayerAgeGroup = (typeof PlayerAgeGroup)[keyof typeof PlayerAgeGroup];

export const GetPlayerScopes = {
  BASIC_PROFILE: 'BASIC_PROFILE',
  DETAILED_PROFILE: 'DETAILED_PROFILE',
  SPORT_PROFILES: 'SPORT_PROFILES',
  LAST_SEEN: 'LAST_SEEN',
  COUNTS: 'COUNTS',
} as const;
export type GetPlayerScopes = (typeof GetPlayerScopes)[keyof typeof GetPlayerScopes];

export const BASIC_SCOPE: readonly GetPlayerScopes[] = [
  GetPlayerScopes.BASIC_PROFILE,
  GetPlayerScopes.LAST_SEEN,
];
export const FULL_SCOPE: readonly GetPlayerScopes[] = Object.values(GetPlayerScopes);

/** New profiles start inactive. */
export const CoachStatus = { Active: 1, Inactive: 2 } as const;
export type CoachStatus = (typeof CoachStatus)[keyof typeof CoachStatus];

export const CoachMediaStatus = { Normal: 1, Editing: 2, Adding: 3 } as const;
export type CoachMediaStatus = (typeof CoachMediaStatus)[keyof typeof CoachMediaStatus];

/** The app renders a loading placeholder unless the status is Success, so responses always include it. */
export const MediaStatus = { Pending: 1, Success: 2, Failed: -1 } as const;
export type MediaStatus = (typeof MediaStatus)[keyof typeof MediaStatus];

export const MediaContext = {
  Group: 'group',
  Meet: 'meet',
  Competition: 'competition',
  Channel: 'channel',
  ContentChannel: 'content_channel',
  Coach: 'coach',
} as const;
export type MediaContext = (typeof MediaContext)[keyof typeof MediaContext];

/** Also a route segment. */
export const KudoReferenceType = { Meet: 1, Competition: 2 } as const;
export type KudoReferenceType = (typeof KudoReferenceType)[keyof typeof KudoReferenceType];

export const KudoSourceType = { System: 1, User: 2 } as const;
export type KudoSourceType = (typeof KudoSourceType)[keyof typeof KudoSourceType];

export const CredLeaderboardState = { Stale: -1, Pending: 0, Latest: 1 } as const;
export type CredLeaderboardState = (typeof CredLeaderboardState)[keyof typeof CredLeaderboardState];

/** Numeric, because the type is passed as a route segment and parsed back into a number. */
export const AwardType = {
  CompetitionFirstPlace: 1,
  CompetitionSecondPlace: 2,
  CompetitionThirdPlace: 3,
  CompetitionCoThirdPlace: 4,
  CompetitionGeneric: 5,
  ComnunityMonthlyStreetCred: 6,
} as const;
export type AwardType = (typeof AwardType)[keyof typeof AwardType];

export const AwardStatus = { Enabled: 1, Disabled: 2 } as const;
export type AwardStatus = (typeof AwardStatus)[keyof typeof AwardStatus];

export const AwardSourceType = { System: 1, User: 2 } as const;
export type AwardSourceType = (typeof AwardSourceType)[keyof typeof AwardSourceType];

export const AwardRecipientType = { CompetitionParticipant: 1, CompetitionTeam: 2, User: 3 } as const;
export type AwardRecipientType = (typeof AwardRecipientType)[keyof typeof AwardRecipientType];

export const PlayerAwardContextType = {
  Group: 'group',
  Competition: 'competition',
  Community: 'community',
} as const;
export type PlayerAwardContextType = (typeof PlayerAwardContextType)[keyof typeof PlayerAwardContextType];

/** A route segment; a missing type means Endorsement. */
export const ReviewType = { Endorsement: 1, Feedback: 2, Warning: 3 } as const;
export type ReviewType = (typeof ReviewType)[keyof typeof ReviewType];
export const ALL_REVIEW_TYPES: readonly ReviewType[] = Object.values(ReviewType);

/** In the order in which the review form offers them. */
export const UserReviewTags = {
  Friendly: 'friendly',
  Punctual: 'punctual',
  Competitive: 'competitive',
  Organized: 'organized',
  Fair: 'fair',
  Inspiring: 'inspiring',
  Enthusiastic: 'enthusiastic',
  Funny: 'funny',
  Smart: 'smart',
  Focused: 'focused',
  Generous: 'generous',
  Helpful: 'helpful',
} as const;
export type UserReviewTags = (typeof UserReviewTags)[keyof typeof UserReviewTags];
export const AllUserReviewTags: readonly UserReviewTags[] = Object.values(UserReviewTags);

export const DenormalizedReviewScope = { Content: 'CONTENT', Reciprocal: 'RECIPROCAL' } as const;
export type DenormalizedReviewScope = (typeof DenormalizedReviewScope)[keyof typeof DenormalizedReviewScope];

/** Others see a player's warnings when there are more than this. */
export const PUBLIC_WARNING_THRESHOLD = 3;

export const FeedbackCategory = {
  AccountDeletion: 'account_deletion',
  AccountReactivation: 'account_reactivation',
  RequestSport: 'request_sport',
  RequestCommunity: 'request_community',
  Objectionable: 'report_objectionable',
  RequestFeature: 'request_feature',
  PromoteBrand: 'promote_brand',
  Bug: 'report_bug',
  Crash: 'crash',
  ReportListingIssue: 'report_listing_issue',
  ConvertListing: 'convert_listing',
  Performance: 'performance',
  RequestDemo: 'request_demo',
  Other: 'other',
} as const;
export type FeedbackCategory = (typeof FeedbackCategory)[keyof typeof FeedbackCategory];

export const FeedbackAttachmentType = {
  Meet: 'Meet',
  Club: 'Club',
  Listing: 'Listing',
  Competition: 'Competition',
  Player: 'Player',
  Content: 'Content',
} as const;
export type FeedbackAttachmentType = (typeof FeedbackAttachmentType)[keyof typeof FeedbackAttachmentType];
