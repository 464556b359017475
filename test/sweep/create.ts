/*
 * Two rows open creation pages as marcus, the second with a fixed address that fills :context with
 * meet.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/create', user: 'marcus', text: 'Create a competition' },
  {
    route: '/overlays/upsert-club-activity/:context(/:contextId)',
    user: 'marcus',
    find: () => '/overlays/upsert-club-activity/meet',
    callback: true,
    text: 'Venice Dink Club',
  },
] satisfies Row[];
