import { links } from '../links/index.web';
import { type MapPlace, webMapAddress } from './Place';

export type { MapPlace } from './Place';

export const hasTwoMaps = false;

/** Shows a place in the web map, the only one that every browser has. */
export const openInMaps = (place: MapPlace, _provider?: 'google_map'): Promise<void> =>
  links.open(webMapAddress(place));
