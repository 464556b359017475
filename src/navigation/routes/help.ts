/*
 * Lists the routes of the help pages: reference texts, the feedback steps, explanatory popups, a
 * tutorial and a few single pages such as announcements and the app rating. Most of them sit under
 * `/overlays/help`, yet that row matches only the bare path, so it can stand first without
 * catching the longer ones.
 */
import { overlay } from './rows';

/**
 * Feedback takes three rows. `/overlays/help/send-feedback` opens the choice of category, and one
 * more segment, the `category_key`, opens the form, with an optional `contextId` after it. The
 * success page has a path of its own, because under `send-feedback/` a segment such as "success"
 * would be read as a category. The meet tutorial and the match stats also have an optional last
 * id, so their pages must cope without it.
 */
export default [
  overlay('/overlays/help', () => import('~/overlays/help/HelpOverlay'), { addressable: true }),
  overlay('/overlays/help/FAQ', () => import('~/overlays/help/FAQsOverlay'), { addressable: true }),
  overlay('/overlays/help/community-partners', () => import('~/overlays/help/CommunityPartnersOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/help/community-standards', () => import('~/overlays/help/CommunityStandardsOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/help/terms-of-service', () => import('~/overlays/help/TermsOfServiceOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/help/privacy-policy', () => import('~/overlays/help/PrivacyPolicyOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/help/send-feedback', () => import('~/overlays/help/FeedbackCategoryOverlay')),
  overlay(
    '/overlays/help/send-feedback/:category_key(/:contextId)',
    () => import('~/overlays/help/FeedbackFormOverlay'),
  ),
  overlay(
    '/overlays/send-feedback-success/:category_key',
    () => import('~/overlays/help/SentFeedbackSuccessOverlay'),
  ),
  overlay('/overlays/announcements', () => import('~/overlays/help/AnnouncementsOverlay')),
  overlay(
    '/overlays/help/popups/subscriber-role',
    () => import('~/overlays/help/popups/SubscriberRoleOverlay'),
  ),
  overlay(
    '/overlays/help/popups/meet-listings',
    () => import('~/overlays/help/popups/MeetListingsPopupOverlay'),
  ),
  overlay(
    '/overlays/help/popups/club-insights',
    () => import('~/overlays/help/popups/ClubInsightsPopupOverlay'),
  ),
  overlay(
    '/overlays/help/tutorials/manage-meet(/:meetId)',
    () => import('~/overlays/help/meetTutorial/TutorialManageMeetOverlay'),
  ),
  overlay(
    '/overlays/help/popups/about-match-stats/:sportId(/:statId)',
    () => import('~/overlays/help/popups/AboutMatchStatsOverlay'),
  ),
  overlay(
    '/overlays/help/popups/about-match-format-score-values',
    () => import('~/overlays/help/popups/AboutMatchFormatScoreValuesOverlay'),
  ),
  overlay(
    '/overlays/help/popups/add-sport-warning/:context',
    () => import('~/overlays/help/popups/MeetsAddSportWarningPopupOverlay'),
  ),
  overlay(
    '/overlays/help/popups/account-marked-deletion',
    () => import('~/overlays/help/popups/AccountMarkedDeletionOverlay'),
  ),
  overlay('/overlays/rate-app', () => import('~/overlays/help/RateAppOverlay')),
  overlay('/overlays/zumaro-www', () => import('~/overlays/help/WWWBrowserOverlay')),
  overlay('/overlays/cms-content/:key', () => import('~/overlays/help/CMSContentOverlay'), {
    addressable: true,
  }),
];
