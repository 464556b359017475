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
 * A record may name its place by the id alone: then the held place stays. With neither, the place is yet to be
 * determined. Requests write the id as `locationId`.
 */
export function settlePlace(wire: Wire): Wire {
  const location_id = wire.location_id === undefined ? wire.locationId : wire.location_id;
  const isKnown = wire.location && Object.keys(wire.location).length > 0;
  const location = isKnown ? wire.location : location_id ? undefined : null;
  const isSettled = location === wire.location && location_id === wire.location_id;
  return isSettled ? wire : { ...wire, location_id, location };
}
