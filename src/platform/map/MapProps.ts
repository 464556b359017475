export interface Coordinate {
  latitude: number;
  longitude: number;
}

export interface MapProps {
  /** For screen readers. */
  label: string;
  /** Read once: from then on the user moves the map. */
  initialCentre: Coordinate;
  /** Called continuously during a move, not only at its end. */
  onMove: (centre: Coordinate) => void;
}

/** The degrees of latitude in view at the start. */
export const SPAN = 0.03;
