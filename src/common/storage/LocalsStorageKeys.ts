/** The keys of the data persisted on the device. */
export const LocalsStorageKeys = {
  AccessToken: 'ACCESS_TOKEN',
  AppleUser: 'APPLE_USER',
  UserState: 'USER_STATE',
  /** Stored separately, so that an unreadable user record does not end the session. */
  UserId: 'USER_ID',
  NoShowBannerMeetOverlay: 'NO_SHOW_BANNER_MEET_OVERLAY',
  SkipKudos: 'SKIP_KUDOS',
  SkipBanners: 'SKIP_BANNERS',
  HasGivenAppReview: 'HAS_GIVEN_APP_REVIEW',
  FiltersState: 'COMMUNITY_FILTERS_STATE',
  PlayersState: 'PLAYERS_STATE',
  AdsState: 'ADS_STATE',
  MeetsState: 'MEETS_STATE',
  CompetitionsState: 'COMPETITIONS_STATE',
  ChannelsState: 'CHANNELS_STATE',
  /** The leading space is intentional: devices already store badges under this key. */
  UserBadges: ' USER_BADGES_STATE',
  SchedulesState: 'SCHEDULES_STATE',
  GroupsState: 'GROUPS_STATE',
  AppState: 'APP_STATE',
  NavigationState: 'NAVIGATION_STATE',
  DevTimings: 'DEV_TIMINGS',
  CalendarId: 'DEFAULT_CALENDAR_STORAGE_KEY',
  ContentChannelsState: 'CONTENT_CHANNELS_STATE',
  UnsentState: 'UNSENT_STATE',
  WaitingLink: 'WAITING_LINK',
  Version: 'VERSION',
} as const;
export type LocalsStorageKeys = (typeof LocalsStorageKeys)[keyof typeof LocalsStorageKeys];
