/*
 * Answers place suggestions, place details and reverse geocoding from the in-memory places. The
 * first and last read a "latitude,longitude" text through one helper and list the nearest places
 * first. The ids they return are what the details route looks up.
 */
import type { Input } from '../core/http/input.ts';
import type { Routes } from '../core/http/routes.ts';
import { byDistance, kilometres, placeOf, placesNamed } from './places.ts';

const SUGGESTIONS = 5;
/** Reverse geocoding finds no address beyond this many kilometres from a known place. */
const MAX_DISTANCE_KM = 12;

function position(input: Input, key: string): [latitude: number, longitude: number] {
  // A missing parameter or a missing second number becomes 0, so "10.5" gives latitude 10.5 and
  // longitude 0.
  const [latitude = 0, longitude = 0] = (input.text(key) ?? '').split(',').map(Number);
  // Text that isn't a number parses to NaN, which would make every distance NaN and the sorting
  // meaningless.
  return [latitude || 0, longitude || 0];
}

/** A stand-in for the maps web services, with the same paths and the fields that the app reads. */
export function mapsRoutes({ web }: Routes): void {
  web.get('/maps/api/place/autocomplete/json', ({ input }) => ({
    predictions: placesNamed(input.text('input') ?? '', ...position(input, 'location'))
      .slice(0, SUGGESTIONS)
      .map(({ place_id, name, address }) => ({
        place_id,
        description: `${name}, ${address}`,
        structured_formatting: { main_text: name },
      })),
  }));

  web.get('/maps/api/place/details/json', ({ input }) => {
    const place = placeOf(input.text('placeid') ?? input.text('place_id') ?? '');
    if (!place) return { status: 'NOT_FOUND' };
    const { place_id, name, address, latitude, longitude } = place;
    const geometry = { location: { lat: latitude, lng: longitude } };
    return { result: { place_id, name, formatted_address: address, geometry } };
  });

  web.get('/maps/api/geocode/json', ({ input }) => {
    const [latitude, longitude] = position(input, 'latlng');
    // A point with no place within the limit gives an empty `results`, not an error.
    const near = byDistance(latitude, longitude)
      .filter((place) => kilometres(place, latitude, longitude) < MAX_DISTANCE_KM)
      .slice(0, SUGGESTIONS);
    return { results: near.map(({ place_id, address }) => ({ place_id, formatted_address: address })) };
  });
}
