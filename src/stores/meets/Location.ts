import type { LocationRecord } from 'contract';
import { model, nullable, number, text, type Wire } from '../base';

/** Where a meet, a schedule or a competition takes place. */
export class Location extends model<LocationRecord>()({
  name: text('name'),
  placeId: nullable(text('place_id')),
  address: nullable(text('address')),
  latitude: nullable(number('latitude')),
  longitude: nullable(number('longitude')),
}) {}

/**
 * Normalises a record's location. With only an id, the cached location is kept; with neither id nor location,
 * it is cleared (to be determined). Requests name the id `locationId`.
 */
export function settlePlace(wire: Wire): Wire {
  const location_id = wire.location_id === undefined ? wire.locationId : wire.location_id;
  const isKnown = wire.location && Object.keys(wire.location).length > 0;
  const location = isKnown ? wire.location : location_id ? undefined : null;
  const isSettled = location === wire.location && location_id === wire.location_id;
  return isSettled ? wire : { ...wire, location_id, location };
}
