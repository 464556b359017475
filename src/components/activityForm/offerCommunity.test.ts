/*
 * Checks which community `communityAround` suggests for a place, using the real catalogue and
 * locations built on the app's stores.
 */
import { CommunitiesCatalogue } from 'contract';
import { Location } from '~/stores/meets';
import { openApp } from '../../../test/openApp';
import { communityAround } from './offerCommunity';

const [HONOLULU, SYDNEY] = [10, 33];
const at = (latitude: number, longitude: number) =>
  new Location(openApp().states, { name: 'Courts', latitude, longitude });

test('only a place far from the chosen community belongs to another', () => {
  const honolulu = at(21.31, -157.86);
  expect(communityAround(honolulu, SYDNEY)?.id).toBe(HONOLULU);
  expect(communityAround(honolulu, HONOLULU)).toBeNull();
  // A place without coordinates has no distance to compare, so nothing is suggested.
  expect(communityAround(new Location(openApp().states, { name: 'By name only' }), SYDNEY)).toBeNull();
  // Reykjavík is far from them all.
  expect(communityAround(at(64.15, -21.94), SYDNEY)).toBeNull();
  // 0.3 degrees is at most about 33 km each way, roughly 47 km diagonally. That stays within the
  // 100 km limit, so the chosen community wins even where a neighbour is nearer.
  for (const { id, latitude, longitude } of CommunitiesCatalogue.communities)
    expect(communityAround(at(latitude + 0.3, longitude - 0.3), id)).toBeNull();
});
