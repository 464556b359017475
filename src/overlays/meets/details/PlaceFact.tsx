import { MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Text, Touchable } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import { hasTwoMaps } from '~/platform/open-in-maps';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import type { Meet } from '~/stores/meets';
import { Fact } from './Fact';

/** Hosts can change what lies ahead. */
const mayEdit = ({ isPast, status, userParticipant: own }: Meet) =>
  Boolean(own?.isHost) && !isPast && status !== MeetStatus.Cancelled;

const editMeet = ({ id }: Meet) => void stores.services.navigation.post(`/overlays/update-meet/${id}`);

function openMap({ location }: Meet, provider?: 'google_map') {
  if (!location || location.latitude === null || location.longitude === null) return;
  const { latitude, longitude, name, placeId } = location;
  stores.services.app.url.onOpenMap({ latitude, longitude, name, placeId: placeId ?? undefined }, provider);
}

async function copyAddress({ location }: Meet) {
  await copyText(location?.address ?? '');
  stores.services.app.ui.indicate(i18n.s('common:address_copied'));
}

function onOpenSelectLocation(meet: Meet) {
  if (!meet.location) return mayEdit(meet) ? editMeet(meet) : undefined;
  const options: ActionSheetOption[] = [
    { icon: 'ico-map-pin', text: i18n.s('common:open_map'), action: () => openMap(meet) },
    { icon: 'ico-copy', text: i18n.s('common:copy_address'), action: () => void copyAddress(meet) },
  ];
  if (hasTwoMaps)
    options.splice(1, 0, {
      icon: 'ico-globe',
      text: i18n.s('common:open_google_map'),
      action: () => openMap(meet, 'google_map'),
    });
  if (mayEdit(meet))
    options.push({
      icon: 'ico-pen',
      text: i18n.s('MeetDetailOverlay:edit_address'),
      action: () => editMeet(meet),
    });
  stores.services.app.ui.showActionSheet({ title: meet.location.name, options });
}

export const PlaceFact = observer(({ meet }: { meet: Meet }) => {
  const { location } = meet;
  const isOff = meet.status === MeetStatus.Cancelled;
  const hasMap = location?.latitude != null && location.longitude != null;
  return (
    <Fact
      icon="ico-map-pin-fill"
      text={location?.name ?? i18n.s('common:to_be_determined')}
      note={location?.address}
      isOff={isOff}
      onPress={location || mayEdit(meet) ? () => onOpenSelectLocation(meet) : undefined}
      action={
        hasMap &&
        !isOff && (
          <Touchable role="link" onPress={() => openMap(meet)} style={styles.map}>
            <Text size={13} weight={700} color={Colors.BLUE}>
              {i18n.s('MeetDetailOverlay:map')}
            </Text>
          </Touchable>
        )
      }
    />
  );
});

const styles = StyleSheet.create({ map: { minHeight: 44, justifyContent: 'center' } });
