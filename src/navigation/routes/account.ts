import { notBuiltYet } from '../NotBuiltYet';
import { overlay, page } from './rows';

export default [
  page('/overlays/auth/welcome', () => import('~/overlays/auth/AuthWelcomeOverlay')),
  overlay('/overlays/auth/login', () => import('~/overlays/auth/AuthOverlays')),
  overlay('/overlays/auth/signup', notBuiltYet('SignupOverlay')),
  overlay('/overlays/auth/forgot-password', notBuiltYet('ForgotPasswordOverlay')),
  overlay('/overlays/manage-sports/:context', notBuiltYet('ManageSportsOverlay')),
  overlay('/overlays/manage-sport-levels/:sportId/:context', notBuiltYet('ManageSportLevel')),
  overlay('/overlays/communities/:communityId', notBuiltYet('CommunityCenterDetailOverlay')),
  overlay('/overlays/community-center/select/:actionType', notBuiltYet('SelectCommunityCenterOverlay')),
  overlay('/overlays/account/profile', notBuiltYet('AccountScreen')),
  overlay('/screens/account', notBuiltYet('AccountScreen')),
  overlay('/overlays/account/update-profile', notBuiltYet('UpdateProfileOverlay')),
  overlay('/overlays/account/update-account', notBuiltYet('UpdateAccountOverlay')),
  overlay('/overlays/account/delete-account/', notBuiltYet('DeleteAccountOverlay')),
  page('/overlays/onboard/welcome', notBuiltYet('OnboardWelcomeOverlay')),
  overlay('/overlays/onboard/club-code', notBuiltYet('OnboardClubCodeOverlay')),
  overlay('/overlays/onboard/gender', notBuiltYet('GenderOverlay')),
  overlay('/overlays/onboard/age-group', notBuiltYet('AgeGroupOverlay')),
  page('/overlays/onboard/completed', notBuiltYet('OnboardCompletedOverlay')),
  overlay('/overlays/onboard/join-club', notBuiltYet('OnboardJoinClubOverlay')),
  page('/overlays/onboard/accept-terms', notBuiltYet('AcceptTermsOverlay')),
  page('/overlays/onboard/basic-info', notBuiltYet('BasicInfoOverlay')),
];
