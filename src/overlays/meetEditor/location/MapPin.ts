import { observableRef } from 'mobx';
import { Geolocation, type Place } from '~/common/device/Geolocation';
import { Debouncer } from '~/common/utilities';
import type { Coordinate } from '~/platform/map/MapProps';

/** The spot under the pin at the map's centre. */
export class MapPin {
  readonly start: Coordinate;
  /** Undefined until the first lookup ends; null where there is no address. */
  @observableRef accessor place: Place | null | undefined = undefined;
  private centre: Coordinate;
  private readonly debouncer = new Debouncer(() => this.lookUp(), 300, Infinity);

  constructor(start: Coordinate) {
    this.start = this.centre = start;
  }

  readonly onMove = (centre: Coordinate): void => {
    this.centre = centre;
    this.debouncer.call();
  };

  /** Reverse-geocodes the centre as it is now. */
  async lookUp(): Promise<Place | null> {
    const { centre } = this;
    const [found] = await Geolocation.geocodePosition({ latlng: `${centre.latitude}, ${centre.longitude}` });
    const place = found
      ? {
          place_id: found.place_id,
          name: found.formatted_address.split(',')[0]!,
          formatted_address: found.formatted_address,
          ...centre,
        }
      : null;
    if (centre === this.centre) this.place = place;
    return place;
  }

  /** The spot as a place of its own, where there is no address. */
  named(name: string): Place {
    return { place_id: '', name, formatted_address: '', ...this.centre };
  }

  dispose(): void {
    this.debouncer.cancel();
  }
}
