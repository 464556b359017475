import { Platform } from 'react-native';
import { urlEncoded } from '~/common/utilities';
import { links } from '../links';
import { type MapPlace, webMapAddress } from './Place';

export type { MapPlace } from './Place';

/** The device has a maps app of its own, and people may prefer the web map. */
export const hasTwoMaps = Platform.OS === 'ios';

function phoneMapAddress({ latitude, longitude, name }: MapPlace): string {
  const point = `${latitude},${longitude}`;
  const label = urlEncoded(name || point);
  return Platform.OS === 'ios'
    ? `https://maps.apple.com/?ll=${point}&q=${label}&z=18`
    : `geo:${point}?q=${point}(${label})&z=18`;
}

/** Shows a place in the phone's maps app, or in the web map if `provider` asks for it. */
export const openInMaps = (place: MapPlace, provider?: 'google_map'): Promise<void> =>
  links.open(provider === 'google_map' ? webMapAddress(place) : phoneMapAddress(place));
