/*
 * Onboarding pages for noah, each opened directly by its own address, with no find or taps between
 * them. The join-club page expects Cầu lông Sao Mai, the club that the join table looks up by
 * name.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/onboard/welcome', user: 'noah', text: 'Welcome to Zumaro!' },
  { route: '/overlays/onboard/club-code', user: 'noah', text: 'Enter a club code' },
  { route: '/overlays/onboard/gender', user: 'noah', text: 'your gender?' },
  { route: '/overlays/onboard/age-group', user: 'noah', text: 'How old are you?' },
  { route: '/overlays/onboard/completed', user: 'noah', text: 'all set!' },
  { route: '/overlays/onboard/join-club', user: 'noah', text: 'Cầu lông Sao Mai' },
  { route: '/overlays/onboard/accept-terms', user: 'noah', text: 'Before we play' },
  { route: '/overlays/onboard/basic-info', user: 'noah', text: 'Introduce yourself' },
] satisfies Row[];
