import { overlay, page } from './rows';

export default [
  page('/overlays/auth/welcome', () => import('~/overlays/auth/AuthWelcomeOverlay')),
  overlay('/overlays/auth/login', () => import('~/overlays/auth/AuthOverlays')),
  overlay('/overlays/auth/signup', () => import('~/overlays/auth/SignupOverlay')),
  overlay('/overlays/auth/forgot-password', () => import('~/overlays/auth/ForgotPasswordOverlay')),
  overlay('/overlays/manage-sports/:context', () => import('~/overlays/account/ManageSportsOverlay')),
  overlay(
    '/overlays/manage-sport-levels/:sportId/:context',
    () => import('~/overlays/account/ManageSportLevel'),
  ),
  overlay(
    '/overlays/communities/:communityId',
    () => import('~/overlays/account/CommunityCenterDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/community-center/select/:actionType',
    () => import('~/overlays/account/SelectCommunityCenterOverlay'),
  ),
  overlay('/overlays/account/profile', () => import('~/overlays/account/AccountScreen'), {
    addressable: true,
  }),
  overlay('/screens/account', () => import('~/overlays/account/AccountScreen'), { addressable: true }),
  overlay('/overlays/account/update-profile', () => import('~/overlays/account/UpdateProfileOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/account/update-account', () => import('~/overlays/account/UpdateAccountOverlay'), {
    addressable: true,
  }),
  overlay('/overlays/account/delete-account/', () => import('~/overlays/account/DeleteAccountOverlay')),
  page('/overlays/onboard/welcome', () => import('~/overlays/onboard/OnboardWelcomeOverlay')),
  overlay('/overlays/onboard/club-code', () => import('~/overlays/onboard/OnboardClubCodeOverlay')),
  overlay('/overlays/onboard/gender', () => import('~/overlays/onboard/GenderOverlay')),
  overlay('/overlays/onboard/age-group', () => import('~/overlays/onboard/AgeGroupOverlay')),
  overlay('/overlays/onboard/completed', () => import('~/overlays/onboard/OnboardCompletedOverlay')),
  overlay('/overlays/onboard/join-club', () => import('~/overlays/onboard/OnboardJoinClubOverlay')),
  page('/overlays/onboard/accept-terms', () => import('~/overlays/onboard/AcceptTermsOverlay')),
  page('/overlays/onboard/basic-info', () => import('~/overlays/onboard/BasicInfoOverlay')),
];
