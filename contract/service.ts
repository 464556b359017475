export const SearchReferenceType = {
  Community: 1,
  Player: 2,
  Group: 3,
  Meet: 4,
  Competition: 5,
  Coach: 6,
} as const;
export type SearchReferenceType = (typeof SearchReferenceType)[keyof typeof SearchReferenceType];

export const NotificationReferenceType = {
  Player: SearchReferenceType.Player,
  Group: SearchReferenceType.Group,
  Meet: SearchReferenceType.Meet,
  Competition: SearchReferenceType.Competition,
  Content: 7,
} as const;
export type NotificationReferenceType =
  (typeof NotificationReferenceType)[keyof typeof NotificationReferenceType];

export const AnnouncementType = { KudoReceived: 'kudos_received', OpenUri: 'open_uri' } as const;
export type AnnouncementType = (typeof AnnouncementType)[keyof typeof AnnouncementType];

/** The types that open the announcement carousel. Currently none. */
export const DISPLAYED_ANNOUNCEMENTS: readonly AnnouncementType[] = [];

/** Starting at 5:00, 12:00 and 17:00 in the community's time zone. Evenings last until 5:00. */
export const Times = { Mornings: 'mornings', Afternoons: 'afternoons', Evenings: 'evenings' } as const;
export type Times = (typeof Times)[keyof typeof Times];

export const Language = { English: 'en', Vietnamese: 'vi' } as const;
export type Language = (typeof Language)[keyof typeof Language];

/** `context` of an activity in lists that mix meets and competitions. */
export const ActivityContext = { Meet: 'meet', Competition: 'competition' } as const;
export type ActivityContext = (typeof ActivityContext)[keyof typeof ActivityContext];

/** Upper case: the app upper-cases what it receives before it compares. */
export const VersionNotify = { Block: 'BLOCK', Alert: 'ALERT' } as const;
export type VersionNotify = (typeof VersionNotify)[keyof typeof VersionNotify];

/** The server variables that the app fetches together at launch and on returning to the foreground. */
export const InitVariables = [
  'VERSION',
  'VERSION_NOTIFY',
  'MEDIA_ROOT',
  'ASSETS_ROOT',
  'WWW_ROOT',
  'DUPR_LOGIN_ENDPOINT',
  'DUPR_CLUB_ID',
  'GIPHY_API_KEY',
  'MQTT_URI',
  'MQTT_CLIENT_USER',
  'MQTT_CLIENT_PWD',
  'ENVIRONMENT',
  'MAINTENANCE_END_AT',
  'CUSTOMER_SUPPORT_TIME',
] as const;

/** Whose identity tokens the server accepts at a sign-in; `IDENTITY_ISSUERS` lists them, separated by commas. */
export const IdentityIssuer = {
  Apple: 'apple',
  Facebook: 'facebook',
  /** The server itself, in place of both. For development in the browser. */
  StandIn: 'stand-in',
} as const;
export type IdentityIssuer = (typeof IdentityIssuer)[keyof typeof IdentityIssuer];

/** Fetched only when needed. */
export const OnDemandVariables = [
  'VERSION_NOTES',
  'IDENTITY_ISSUERS',
  'ADMOB_ANDROID_BANNER_ID',
  'ADMOB_ANDROID_FULL_MRECT_ID',
  'ADMOB_ANDROID_INTERSTITIAL_ID',
  'ADMOB_IOS_BANNER_ID',
  'ADMOB_IOS_FULL_MRECT_ID',
  'ADMOB_IOS_INTERSTITIAL_ID',
] as const;

/** All values are strings. */
export type ServerVariable = (typeof InitVariables)[number] | (typeof OnDemandVariables)[number];

export const Environment = { Local: 'local', Staging: 'staging', Production: 'production' } as const;
export type Environment = (typeof Environment)[keyof typeof Environment];

/** `error_code` of a refused request. */
export const ErrorCode = {
  AccountExists: 'account_exists',
  FailedValidation: 'failed_validation',
  InvalidCredentials: 'invalid_credentials',
  MissingParameters: 'missing_parameters',
  EmailAlreadyExists: 'email_already_exists',
  NotAuthorized: 'not_authorized',
  BodyRequired: 'body_required',
  StartDatetimeInPast: 'start_datetime_in_past',
  DrawTooLarge: 'draw_too_large',
  ExistingMatches: 'existing_matches',
  ExistingPayments: 'existing_payments',
  UserNotPartOfGroup: 'user_not_part_of_group',
} as const;
export type ErrorCode = (typeof ErrorCode)[keyof typeof ErrorCode];

/** `code` in the `errors` of a saved schedule. */
export const ScheduleErrorCode = { MeetBecomesPast: 'meet_becomes_past' } as const;
export type ScheduleErrorCode = (typeof ScheduleErrorCode)[keyof typeof ScheduleErrorCode];

/** `status` in the 403 response when a blocked account signs in. */
export const ACCOUNT_BLOCKED = 'account_blocked';

/** The maximum number of ids or hashes per request. Installed apps rely on it, so never lower it. */
export const MOST_IDS = 50;
/** The same limit for user ids. */
export const MOST_USER_IDS = 100;
export const MOST_LAST_SEEN = 200;
/** The maximum number of rows in one page of a list. */
export const MOST_ROWS = 200;
/** The response header of a list that goes on beyond the rows sent: the `skip` of the next request. */
export const NEXT_PART_HEADER = 'x-next-part';

/** The largest draw, excluding playoffs: 45 teams in one round robin. Every viewer downloads all of it. */
export const MOST_DRAWN_MATCHES = 1000;
/** Two teams play only a final, and of three nobody plays for third place. */
export const FEWEST_FOR_THIRD_PLACE = 4;
