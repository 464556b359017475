/*
 * Reads the device's position and queries a map service for places and addresses. `getPosition`
 * stores its outcome in `currentCoords`, which MobX observers can follow; the lookups only return
 * their results. They all go through `ask`, which takes the address and key from
 * `Configuration.settings` on each call, so the configuration must be initialised first.
 */
import { observableRef, runInAction } from 'mobx';
import { readPosition, requestPositionPermission } from '~/platform/position';
import { Configuration } from '../configuration';
import { queryOf } from '../http/query';
import { Logger } from '../logging';

/**
 * The code here sets both fields or leaves both null.
 */
export interface Coords {
  latitude: number | null;
  longitude: number | null;
}

export interface Place {
  place_id: string;
  name: string;
  formatted_address: string;
  latitude?: number;
  longitude?: number;
}

export interface GeocodedPlace {
  place_id: string;
  formatted_address: string;
}

interface Prediction {
  place_id: string;
  description: string;
  structured_formatting?: { main_text?: string };
}

interface PlaceDetail extends GeocodedPlace {
  name: string;
  geometry: { location: { lat: number; lng: number } };
}

/**
 * One shared object, so it must not be modified.
 */
const UNKNOWN: Coords = { latitude: null, longitude: null };
const SEARCH_RADIUS = 50_000;

/** The device's position, geocoding and place search. */
export class DeviceGeolocation {
  /**
   * Tracked by reference: observers react when the object is replaced, not when one of its fields
   * is changed.
   */
  @observableRef accessor currentCoords: Coords = UNKNOWN;

  requestAuthorization(): Promise<void> {
    return requestPositionPermission();
  }

  /** Rejects with a `PositionError`, whose code identifies a denied permission. */
  async getPosition(): Promise<Coords> {
    try {
      // Waits up to 20 seconds, and accepts a position that is up to a minute old.
      const { latitude, longitude } = await readPosition({ timeout: 20_000, maximumAge: 60_000 });
      return this.hold({ latitude, longitude });
    } catch (error) {
      // Clears the old position before rethrowing, so that a stale one isn't taken for current.
      this.hold(UNKNOWN);
      throw error;
    }
  }

  private hold(coords: Coords): Coords {
    // The callers get here after an `await`, where an enclosing action would no longer apply, so
    // the change needs its own.
    return runInAction(() => (this.currentCoords = coords));
  }

  async search(input: string, latitude: number, longitude: number, sessiontoken: string): Promise<Place[]> {
    const { predictions } = await ask<{ predictions: Prediction[] }>('place/autocomplete', {
      language: 'en',
      input,
      radius: SEARCH_RADIUS,
      location: `${latitude},${longitude}`,
      sessiontoken,
    });
    // Without a main text, the part of the description before the first comma is the name: 'Court
    // 5, District 1, City' gives 'Court 5'. Predictions carry no coordinates; `getPlacesDetail`
    // gets them.
    return predictions.map(({ place_id, description, structured_formatting }) => ({
      place_id,
      name: structured_formatting?.main_text || description.split(',')[0]!.trim(),
      formatted_address: description,
    }));
  }

  async getPlacesDetail(placeid: string, sessiontoken: string): Promise<Place> {
    const { result } = await ask<{ result: PlaceDetail }>('place/details', {
      placeid,
      sessiontoken,
      fields: 'formatted_address,geometry,name,place_id',
    });
    // Throws if the reply has no `result`, which is how an unknown place becomes a rejection.
    const { place_id, name, formatted_address, geometry } = result;
    const { lat: latitude, lng: longitude } = geometry.location;
    return { place_id, name, formatted_address, latitude, longitude };
  }

  /** Reverse geocoding: the addresses at `latlng`. Empty if the request fails. */
  async geocodePosition(parameters: { latlng: string }): Promise<GeocodedPlace[]> {
    try {
      const { results } = await ask<{ results?: GeocodedPlace[] }>('geocode', parameters);
      if (results) return results;
      Logger.warn('GEOLOCATION', 'The map service sent no results');
    } catch (error) {
      Logger.warn('GEOLOCATION', error);
    }
    return [];
  }
}

/**
 * Rejects if the request fails or the body isn't JSON. The type `Reply` is only asserted, so
 * callers must allow for missing properties.
 */
async function ask<Reply>(service: string, parameters: object): Promise<Reply> {
  const { MAPS_BASE_URL, MAPS_API_KEY } = Configuration.settings;
  const query = queryOf({ key: MAPS_API_KEY, ...parameters });
  const reply = await fetch(`${MAPS_BASE_URL}/maps/api/${service}/json?${query}`);
  return (await reply.json()) as Reply;
}

export const Geolocation = new DeviceGeolocation();
