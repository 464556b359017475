import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/help', () => import('~/overlays/help/HelpOverlay')),
  overlay('/overlays/help/debug', () => import('~/overlays/settings/DebugOverlay')),
  overlay('/overlays/help/FAQ', () => import('~/overlays/help/FAQsOverlay')),
  overlay('/overlays/help/community-partners', () => import('~/overlays/help/CommunityPartnersOverlay')),
  overlay('/overlays/help/community-standards', () => import('~/overlays/help/CommunityStandardsOverlay')),
  overlay('/overlays/help/terms-of-service', () => import('~/overlays/help/TermsOfServiceOverlay')),
  overlay('/overlays/help/privacy-policy', () => import('~/overlays/help/PrivacyPolicyOverlay')),
  overlay('/overlays/help/send-feedback', () => import('~/overlays/help/FeedbackCategoryOverlay')),
  overlay(
    '/overlays/help/send-feedback/:category_key(/:contextId)',
    () => import('~/overlays/help/FeedbackFormOverlay'),
  ),
  overlay(
    '/overlays/send-feedback-success/:category_key',
    () => import('~/overlays/help/SentFeedbackSuccessOverlay'),
  ),
  overlay('/overlays/settings', () => import('~/overlays/settings/SettingsOverlay')),
  overlay('/overlays/settings/change-locale', () => import('~/overlays/settings/ChangeLocaleOverlay')),
  overlay(
    '/overlays/settings/notifications',
    () => import('~/overlays/settings/NotificationsSettingsOverlay'),
  ),
  overlay('/overlays/settings/developer', () => import('~/overlays/settings/DeveloperOverlay')),
  overlay('/overlays/settings/blocked-players', () => import('~/overlays/settings/BlockedPlayersOverlay')),
  overlay(
    '/overlays/settings/manage-calendars-overlay',
    () => import('~/overlays/settings/CalendarSettingsOverlay'),
  ),
  overlay('/overlays/announcements', notBuiltYet('AnnouncementsOverlay')),
  overlay('/overlays/help/popups/subscriber-role', notBuiltYet('SubscriberRoleOverlay')),
  overlay('/overlays/help/popups/meet-listings', notBuiltYet('MeetListingsPopupOverlay')),
  overlay('/overlays/help/popups/club-insights', notBuiltYet('ClubInsightsPopupOverlay')),
  overlay('/overlays/help/tutorials/manage-meet(/:meetId)', notBuiltYet('TutorialManageMeetOverlay')),
  overlay(
    '/overlays/help/popups/about-match-stats/:sportId(/:statId)',
    notBuiltYet('AboutMatchStatsOverlay'),
  ),
  overlay('/overlays/help/tutorials/manage-club', notBuiltYet('TutorialManageClubOverlay')),
  overlay(
    '/overlays/help/popups/about-match-format-score-values',
    notBuiltYet('AboutMatchFormatScoreValuesOverlay'),
  ),
  overlay(
    '/overlays/help/popups/add-sport-warning/:context',
    notBuiltYet('MeetsAddSportWarningPopupOverlay'),
  ),
  overlay(
    '/overlays/help/popups/account-marked-deletion',
    () => import('~/overlays/help/AccountMarkedDeletionOverlay'),
  ),
  overlay('/overlays/notifications', () => import('~/overlays/notifications/NotificationsOverlay')),
  overlay('/overlays/rate-app', notBuiltYet('RateAppOverlay')),
  overlay('/overlays/media-light-box', () => import('~/components/sharing/MediaLightBoxOverlay')),
  overlay('/overlays/zumaro-www', () => import('~/overlays/help/WWWBrowserOverlay')),
  overlay('/overlays/cms-content/:key', notBuiltYet('CMSContentOverlay')),
];
