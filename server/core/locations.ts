import { MAX_LENGTH, type LocationRecord } from '../../contract/index.ts';
import { collection } from './data/db.ts';
import { Input, shortLine, small } from './http/input.ts';

interface Location extends LocationRecord {
  id: number;
  /** The deduplication key. */
  key: string;
}

/** Where meets, schedules and competitions take place. */
const locations = collection<Location>('locations', { numbered: true, indexes: ['key'] });

export function saveLocation(place: LocationRecord): number {
  const key = JSON.stringify(Object.values(place));
  return (locations.first({ key }) ?? locations.add({ ...place, key })).id;
}

function placeIn(sent: Record<string, unknown>): LocationRecord | null {
  const { name, place_id, address, latitude, longitude } = new Input(sent).fields({
    name: 'text',
    place_id: 'text',
    address: 'text',
    latitude: 'number',
    longitude: 'number',
  });
  const shownName = shortLine(name, MAX_LENGTH.place);
  if (!shownName) return null;
  return small({
    name: shownName,
    place_id: place_id ?? null,
    address: shortLine(address, MAX_LENGTH.place),
    latitude: latitude ?? null,
    longitude: longitude ?? null,
  });
}

/**
 * Reads the location from the `location` object. An id alone changes nothing, since another location's id
 * could reveal someone's home. Returns null for "to be determined", and undefined for no change.
 */
export function locationIn(input: Input): number | null | undefined {
  const sent = input.record('location');
  const place = sent && placeIn(sent);
  if (place) return saveLocation(place);
  const { locationId, location_id } = input.fields({ locationId: 'integer', location_id: 'integer' });
  const id = locationId === undefined ? location_id : locationId;
  if (id === undefined) return input.has('location') ? null : undefined;
  return id ? undefined : null;
}

export function locationRecord(id: number | null): LocationRecord | null {
  const place = id == null ? null : locations.get(id);
  if (!place) return null;
  const { name, place_id, address, latitude, longitude } = place;
  return { name, place_id, address, latitude, longitude };
}
