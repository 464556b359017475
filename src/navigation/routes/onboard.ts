/*
 * Binds the onboarding paths to their steps. Rows made with `page` replace the whole stack, while
 * those made with `overlay` are pushed and can be closed again.
 */
import { overlay, page } from './rows';

/**
 * Opening `welcome`, `accept-terms` or `basic-info` discards the pages that were open. Made with
 * `overlay`, they would keep those pages beneath them.
 */
export default [
  page('/overlays/onboard/welcome', () => import('~/overlays/onboard/OnboardWelcomeOverlay')),
  overlay('/overlays/onboard/club-code', () => import('~/overlays/onboard/OnboardClubCodeOverlay')),
  overlay('/overlays/onboard/gender', () => import('~/overlays/onboard/GenderOverlay')),
  overlay('/overlays/onboard/age-group', () => import('~/overlays/onboard/AgeGroupOverlay')),
  overlay('/overlays/onboard/completed', () => import('~/overlays/onboard/OnboardCompletedOverlay')),
  overlay('/overlays/onboard/join-club', () => import('~/overlays/onboard/OnboardJoinClubOverlay')),
  page('/overlays/onboard/accept-terms', () => import('~/overlays/onboard/AcceptTermsOverlay')),
  page('/overlays/onboard/basic-info', () => import('~/overlays/onboard/BasicInfoOverlay')),
];
