import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay('/overlays/select-community', notBuiltYet('SelectCommunityOverlay')),
  overlay('/overlays/filter-sports', notBuiltYet('FilterSportsOverlay')),
  overlay('/overlays/filter-gender', notBuiltYet('FilterGenderOverlay')),
  overlay('/overlays/filter-dates', notBuiltYet('FilterDatesOverlay')),
  overlay('/overlays/filter-distance', notBuiltYet('FilterDistanceOverlay')),
  overlay('/overlays/home-menu', notBuiltYet('HomeMenuOverlay')),
  overlay('/overlays/active-community/switch', notBuiltYet('SwitchCommunity')),
  overlay('/overlays/active-sport/switch', notBuiltYet('SwitchSport')),
];
