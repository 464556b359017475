/*
 * Fails when a sport lacks an icon or an icon lacks a sport.
 */
import { SportsCatalogue } from 'contract/catalogue';
import { SPORT_ICON_MAP } from './icons';

test('every sport has an icon, and every icon its sport', () => {
  const keys = SportsCatalogue.sports.map(({ key }) => key);
  expect(Object.keys(SPORT_ICON_MAP).sort()).toEqual(keys.sort());
});
