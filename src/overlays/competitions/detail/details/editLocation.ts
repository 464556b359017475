import i18n from '~/common/i18n';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';
import type { Competition } from '~/stores/competitions';
import { Location } from '~/stores/meets';

interface FoundPlace {
  name: string;
  place_id: string | null;
  formatted_address: string | null;
  latitude: number;
  longitude: number;
}

/** Saves a copy, so that the page keeps the old location unless the server accepts the new one. */
async function saveLocation(competition: Competition, place: FoundPlace | 'to_be_determined'): Promise<void> {
  const { app, competitions } = stores.services;
  const location =
    place === 'to_be_determined'
      ? null
      : new Location(stores.states, {
          name: place.name,
          place_id: place.place_id,
          address: place.formatted_address,
          latitude: place.latitude,
          longitude: place.longitude,
        });
  const copy = Object.assign(editableCopy(competition), { location });
  const { isSuccess } = await competitions.competition.saveCompetition(copy);
  if (isSuccess) app.ui.indicate(i18n.s('UpsertCompetitionOverlay:competition_updated'));
}

export function editLocation(competition: Competition): void {
  const { communityId, location } = competition;
  const near = location?.latitude == null ? '' : `/${location.latitude}/${location.longitude}`;
  void stores.services.navigation.post(
    `/overlays/find-location/${communityId}${near}`,
    {},
    (place: FoundPlace | 'to_be_determined') => saveLocation(competition, place),
  );
}
