import { urlEncoded } from '~/common/utilities';

export interface MapPlace {
  latitude: number;
  longitude: number;
  name?: string;
  /** The place's id in the web map. */
  placeId?: string;
}

/** The web map opens in its app where there is one, and in a browser everywhere else. */
export function webMapAddress({ latitude, longitude, placeId }: MapPlace): string {
  const place = placeId ? `&query_place_id=${urlEncoded(placeId)}` : '';
  return `https://www.google.com/maps/search/?api=1&query=${latitude},${longitude}${place}`;
}
