// oxlint-disable-next-line import/no-unassigned-import -- the map's layout depends on this stylesheet
import 'leaflet/dist/leaflet.css';
import { control, map as createMap, tileLayer } from 'leaflet';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import i18n from '~/common/i18n';
import { type MapProps, SPAN } from './MapProps';

const TILE_URL = process.env.EXPO_PUBLIC_MAP_TILE_URL || 'https://tile.openstreetmap.org/{z}/{x}/{y}.png';
const ATTRIBUTION =
  process.env.EXPO_PUBLIC_MAP_ATTRIBUTION ||
  '© <a href="https://www.openstreetmap.org/copyright" target="_blank" rel="noopener">OpenStreetMap</a> contributors';

/** At this zoom level a phone's screen, about three tiles high, covers the span. */
const ZOOM = Math.round(Math.log2((3 * 360) / SPAN));

/** A map that fills its parent. It pans and reports its centre even when no tile loads. */
export default function PannableMap({ label, initialCentre, onMove }: MapProps) {
  const element = useRef<HTMLDivElement>(null);
  const [start] = useState(initialCentre);
  const report = useEffectEvent(onMove);

  useEffect(() => {
    // Zooming keeps the centre, so the pin stays on its spot.
    const map = createMap(element.current!, {
      scrollWheelZoom: 'center',
      doubleClickZoom: 'center',
      touchZoom: 'center',
      zoomControl: false,
    });
    control
      .zoom({ zoomInTitle: i18n.s('common:zoom_in'), zoomOutTitle: i18n.s('common:zoom_out') })
      .addTo(map);
    map.setView([start.latitude, start.longitude], ZOOM);
    map.attributionControl.setPrefix(false);
    tileLayer(TILE_URL, { attribution: ATTRIBUTION, maxZoom: 19 }).addTo(map);
    map.on('move', () => {
      const { lat, lng } = map.getCenter().wrap();
      report({ latitude: lat, longitude: lng });
    });
    return () => void map.remove();
  }, [start]);

  return (
    <div
      ref={element}
      role="application"
      aria-label={label}
      style={{ position: 'absolute', inset: 0, zIndex: 0 }}
    />
  );
}
