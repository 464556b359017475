import { observer } from 'mobx-react-lite';
import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { AsyncAction } from '~/components/forms';
import { Button, Colors, Footer, LoadingMark, OverlayHeader, SvgIcon } from '~/components/ui';
import type { MapPin } from './MapPin';

const PannableMap = lazy(() => import('~/platform/map'));

interface Props {
  pin: MapPin;
  choose: AsyncAction;
  onBack: () => void;
}

/** A map that moves under a fixed pin. */
export const MapPane = observer(({ pin, choose, onBack }: Props) => {
  const label = i18n.s('common:select_map_location');
  const title = pin.place === null ? i18n.s('UpsertMeetOverlay:no_address') : (pin.place?.name ?? label);
  return (
    <View style={styles.page}>
      <OverlayHeader title={title} showBackButton onBack={onBack} />
      <View style={styles.map}>
        <Suspense fallback={<LoadingMark size={32} />}>
          <PannableMap label={label} initialCentre={pin.start} onMove={pin.onMove} />
          <View style={styles.pin}>
            <SvgIcon name="ico-map-pin-fill" size={48} color={Colors.RED} />
          </View>
        </Suspense>
      </View>
      <Footer>
        <Button fullWidth label={i18n.s('common:choose')} {...choose.button()} />
      </Footer>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  map: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.WHITEGRAY },
  // The pin's tip, not its middle, marks the centre.
  pin: { position: 'absolute', bottom: '50%', pointerEvents: 'none' },
});
