import type { Place } from '~/common/device/Geolocation';
import i18n from '~/common/i18n';
import { Setting } from '~/components/forms';
import stores from '~/stores';
import { Location } from '~/stores/meets';
import { offerCommunity } from './offerCommunity';

export const TO_BE_DETERMINED = 'to_be_determined';

/** What the location search passes to its route callback. */
export type PlaceChoice = Place | typeof TO_BE_DETERMINED;

export function toLocation(choice: PlaceChoice): Location | null {
  if (choice === TO_BE_DETERMINED) return null;
  const { name, place_id, formatted_address: address, latitude, longitude } = choice;
  return new Location(stores.states, { name, place_id, address, latitude, longitude });
}

/**
 * Opens the location search around `location`. `onChange` gets null for "to be determined". With `onCommunity`, a
 * place in another community offers to change it.
 */
export function searchPlace(
  communityId: number,
  location: Location | null,
  onChange: (location: Location | null) => void,
  onCommunity?: (id: number) => void,
): void {
  const centre = location?.latitude == null ? '' : `/${location.latitude}/${location.longitude}`;
  const onChoice = (choice: PlaceChoice) => {
    const place = toLocation(choice);
    onChange(place);
    if (place && onCommunity) offerCommunity(place, communityId, onCommunity);
  };
  void stores.services.navigation.post(`/overlays/find-location/${communityId}${centre}`, null, onChoice);
}

interface Props {
  communityId: number;
  location: Location | null;
  /** Distinguishes "to be determined" from "not chosen yet", since neither has a location. */
  isToBeDetermined: boolean;
  hasError?: boolean;
  /** Gets null for "to be determined". */
  onChange: (location: Location | null) => void;
  onCommunity?: (id: number) => void;
}

/** Shows the place and opens the location search. */
export function PlaceRow({
  communityId,
  location,
  isToBeDetermined,
  hasError,
  onChange,
  onCommunity,
}: Props) {
  return (
    <Setting
      icon="ico-map-pin"
      placeholder={i18n.s('UpsertMeetOverlay:select_location')}
      name={location?.name ?? (isToBeDetermined ? i18n.s('common:to_be_determined') : null)}
      detail={location?.address}
      isValidError={hasError}
      action={() => searchPlace(communityId, location, onChange, onCommunity)}
    />
  );
}
