import type { Community } from 'contract';
import { action, observable, observableRef, runInAction } from 'mobx';
import { Geolocation, type Place } from '~/common/device/Geolocation';
import { Logger } from '~/common/logging';
import { Debouncer, generateUUID } from '~/common/utilities';
import { TO_BE_DETERMINED } from '~/components/activityForm';
import type { Meet } from '~/stores/meets';

const MAX_RECENT = 6;

/** The places of the user's meets in a community, one per address; those the user hosted come first. */
export function recentPlaces(
  meets: readonly Pick<Meet, 'communityId' | 'location' | 'userParticipant'>[],
  wantedCommunity: number,
): Place[] {
  const byAddress = new Map<string, { place: Place; priority: number }>();
  for (const { communityId, location, userParticipant } of meets) {
    if (communityId !== wantedCommunity || !location?.name || location.name === TO_BE_DETERMINED) continue;
    const address = location.address ?? '';
    const key = address || location.name;
    if (byAddress.has(key)) continue;
    const place = {
      place_id: location.placeId ?? '',
      name: location.name,
      formatted_address: address,
      latitude: location.latitude ?? undefined,
      longitude: location.longitude ?? undefined,
    };
    byAddress.set(key, { place, priority: userParticipant?.isHost ? 1 : 0 });
  }
  const sorted = [...byAddress.values()].toSorted((a, b) => b.priority - a.priority);
  return sorted.slice(0, MAX_RECENT).map(({ place }) => place);
}

/** Place suggestions for a typed text, biased to a community's centre. */
export class PlaceSearch {
  @observable accessor keyword = '';
  @observableRef accessor results: readonly Place[] = [];
  @observable accessor hasFailed = false;
  /** The last search succeeded and found nothing. */
  @observable accessor isEmpty = false;
  /** Ties the suggestion requests to the details request that ends them. */
  private readonly sessionToken = generateUUID();
  private readonly debouncer = new Debouncer(() => this.search(), 200, Infinity);
  private readonly centre: Pick<Community, 'latitude' | 'longitude'>;

  constructor(centre: Pick<Community, 'latitude' | 'longitude'>) {
    this.centre = centre;
  }

  readonly onSearch = action((text: string) => {
    this.keyword = text;
    this.hasFailed = this.isEmpty = false;
    if (text) return this.debouncer.call();
    this.debouncer.cancel();
    this.results = [];
  });

  readonly search = async (): Promise<void> => {
    const { keyword, centre, sessionToken } = this;
    const places = await Geolocation.search(keyword, centre.latitude, centre.longitude, sessionToken).catch(
      logFailure,
    );
    if (keyword !== this.keyword) return;
    runInAction(() => {
      this.hasFailed = !places;
      if (places) this.results = places.filter(({ name }) => name);
      this.isEmpty = places?.length === 0;
    });
  };

  /** Suggestions carry no coordinates. Null when the request fails. */
  details(suggestion: Place): Promise<Place | null> {
    return Geolocation.getPlacesDetail(suggestion.place_id, this.sessionToken).catch(logFailure);
  }

  dispose(): void {
    this.debouncer.cancel();
  }
}

function logFailure(error: unknown): null {
  Logger.warn('GEOLOCATION', error);
  return null;
}
