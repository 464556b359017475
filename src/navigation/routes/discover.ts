/*
 * Lists the routes for choosing what to discover: community, sport, and filters by gender, date
 * and distance.
 */
import { overlay } from './rows';

/**
 * No pattern here has a parameter, so the rows cannot shadow one another and their order is free.
 * A filter's current value cannot come in the path.
 */
export default [
  overlay('/overlays/select-community', () => import('~/overlays/discover/SelectCommunityOverlay')),
  overlay('/overlays/filter-sports', () => import('~/overlays/discover/FilterSportsOverlay')),
  overlay('/overlays/filter-gender', () => import('~/overlays/discover/FilterGenderOverlay')),
  overlay('/overlays/filter-dates', () => import('~/overlays/discover/FilterDatesOverlay')),
  overlay('/overlays/filter-distance', () => import('~/overlays/discover/FilterDistanceOverlay')),
  overlay('/overlays/home-menu', () => import('~/overlays/discover/HomeMenuOverlay')),
  overlay('/overlays/active-community/switch', () => import('~/overlays/discover/SwitchCommunity')),
  overlay('/overlays/active-sport/switch', () => import('~/overlays/discover/SwitchSport')),
];
