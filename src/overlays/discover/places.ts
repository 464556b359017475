/*
 * Turns communities into one list of selectable places, towns first and then their regions, and
 * builds the fuzzy search over it. The search relies on `names`, while the display uses `name`.
 */
import { type Community, namesOfCommunity, VIETNAMESE_REGIONS } from 'contract';
import Fuse from 'fuse.js';
import { Storage } from '~/common/storage';
import { calculateDistance } from '~/common/utilities';

/** A community or a whole region. */
export interface Place {
  /**
   * The prefix keeps communities and regions apart, and the id separates towns of one name.
   */
  key: string;
  name: string;
  subname?: string;
  /** Everything it can be found by. */
  names: string[];
  /**
   * A place has either this or `region`, and callers tell the kinds apart by that.
   */
  communityId?: number;
  region?: string;
  distance: number | null;
}

interface Point {
  latitude?: number | null;
  longitude?: number | null;
}

/** Nearest first, and those without a distance last. A region is as far away as its nearest community. */
export function placesByDistance(
  communities: readonly Community[],
  from: Point | undefined,
  unit: string,
): Place[] {
  const towns = communities
    .map((community) => ({
      community,
      distance: calculateDistance(
        unit,
        from?.latitude,
        from?.longitude,
        community.latitude,
        community.longitude,
      ),
    }))
    .sort((a, b) => (a.distance ?? Number.MAX_VALUE) - (b.distance ?? Number.MAX_VALUE));
  // A set keeps insertion order, so regions inherit the order of the sorted towns: towns in
  // Singapore, Midwest, Midwest give Singapore, then Midwest.
  const regions = new Set(towns.map(({ community }) => community.region));
  return [
    ...towns.map(({ community, distance }) => ({
      key: `community ${community.id}`,
      name: community.name,
      subname: community.subname,
      names: namesOfCommunity(community),
      communityId: community.id,
      distance,
    })),
    ...[...regions].map((region) => ({
      key: `region ${region}`,
      name: Storage.communities.regionName(region),
      names: [region, VIETNAMESE_REGIONS[region] ?? ''],
      region,
      distance: null,
    })),
  ];
}

/**
 * Matches may sit anywhere in a name and need not be exact.
 */
export const indexPlaces = (places: readonly Place[]) =>
  new Fuse(places, {
    keys: ['names'],
    threshold: 0.3,
    ignoreLocation: true,
    ignoreDiacritics: true,
  });
