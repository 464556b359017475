/*
 * Shows where an activity takes place and offers what can be done with that place. Pressing the
 * row opens an action sheet, while the link at its end skips the sheet and opens the map directly.
 * Both ways end in `openMap`. Cancelling the activity removes the link, but the row keeps its
 * menu.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { LinkButton } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import { hasTwoMaps } from '~/platform/open-in-maps';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import type { Location } from '~/stores/meets/Location';
import { Fact } from './Fact';

interface Props {
  location: Location | null | undefined;
  /** The activity is cancelled. */
  isOff?: boolean;
  /** Only for a user who may change the location. */
  onEdit?: () => void;
}

/**
 * Compares with null rather than testing for truthiness, because 0 is a valid latitude and
 * longitude. Without `provider`, the choice of map is left to `onOpenMap`.
 */
function openMap({ latitude, longitude, name, placeId }: Location, provider?: 'google_map') {
  if (latitude === null || longitude === null) return;
  stores.services.app.url.onOpenMap({ latitude, longitude, name, placeId: placeId ?? undefined }, provider);
}

/**
 * The message waits for the copy, so it does not appear if copying fails.
 */
async function copyAddress({ address }: Location) {
  await copyText(address ?? '');
  stores.services.app.ui.indicate(i18n.s('common:address_copied'));
}

export function showLocationMenu(location: Location, onEdit?: () => void) {
  const options: ActionSheetOption[] = [
    { icon: 'ico-map-pin', text: i18n.s('common:open_map'), action: () => openMap(location) },
    { icon: 'ico-copy', text: i18n.s('common:copy_address'), action: () => void copyAddress(location) },
  ];
  // Index 1 places this entry right after the first map entry and before the copy entry.
  if (hasTwoMaps)
    options.splice(1, 0, {
      icon: 'ico-globe',
      text: i18n.s('common:open_google_map'),
      action: () => openMap(location, 'google_map'),
    });
  // Comes last, after the splice, so it cannot shift the entries above.
  if (onEdit)
    options.push({ icon: 'ico-pen', text: i18n.s('MeetDetailOverlay:edit_address'), action: onEdit });
  stores.services.app.ui.showActionSheet({ title: location.name, options });
}

/** A location with its map link and its menu. Without a location, a press goes straight to the editor. */
export const PlaceFact = observer(({ location, isOff, onEdit }: Props) => (
  <Fact
    icon="ico-map-pin-fill"
    text={location?.name ?? i18n.s('common:to_be_determined')}
    note={location?.address}
    isOff={isOff}
    onPress={location ? () => showLocationMenu(location, onEdit) : onEdit}
    action={
      location?.latitude != null &&
      location.longitude != null &&
      !isOff && (
        <LinkButton label={i18n.s('MeetDetailOverlay:map')} role="link" onPress={() => openMap(location)} />
      )
    }
  />
));
