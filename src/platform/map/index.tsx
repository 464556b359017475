import { StyleSheet } from 'react-native';
import MapView from 'react-native-maps';
import { type MapProps, SPAN } from './MapProps';

/** A map that fills its parent. Import it lazily: only choosing a spot needs it. */
export default function PannableMap({ label, initialCentre, onMove }: MapProps) {
  return (
    <MapView
      aria-label={label}
      initialRegion={{ ...initialCentre, latitudeDelta: SPAN, longitudeDelta: SPAN / 2 }}
      onRegionChange={({ latitude, longitude }) => onMove({ latitude, longitude })}
      rotateEnabled={false}
      pitchEnabled={false}
      style={StyleSheet.absoluteFill}
    />
  );
}
