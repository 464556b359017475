import type { Community, Id } from 'contract';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { calculateDistance } from '~/common/utilities';
import stores from '~/stores';
import type { Location } from '~/stores/meets';

/** Within this many kilometres a place belongs to a community: to the chosen one, even if another is nearer. */
const SURROUNDINGS = 100;

/** The community around a place that is far from the chosen one. */
export function communityAround(place: Location, chosenId: Id): Community | null {
  const distanceOf = (community: Community) =>
    calculateDistance('km', place.latitude, place.longitude, community.latitude, community.longitude) ??
    Infinity;
  const chosen = Storage.communities.getById(chosenId);
  if (!chosen || !place.latitude || distanceOf(chosen) <= SURROUNDINGS) return null;
  const nearest = Storage.communities
    .getAll()
    .reduce((best, each) => (distanceOf(each) < distanceOf(best) ? each : best), chosen);
  return distanceOf(nearest) <= SURROUNDINGS ? nearest : null;
}

/** An activity runs in its community's time zone, and is listed there: a place elsewhere needs another one. */
export function offerCommunity(place: Location, chosenId: Id, onChange: (communityId: Id) => void): void {
  const community = communityAround(place, chosenId);
  if (!community) return;
  stores.services.app.ui.confirm({
    title: i18n.s('UpsertMeetOverlay:other_community', { community: community.name }),
    body: i18n.s('UpsertMeetOverlay:other_community.note'),
    yes: i18n.s('common:change'),
    no: i18n.s('common:no'),
    onConfirm: () => onChange(community.id),
  });
}
