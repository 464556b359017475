import { useEffect, useRef } from 'react';

interface Props {
  unitId: string;
  size: 'banner' | 'medium_rectangle';
  onFailed(): void;
}

/** Draws nothing and says so, as the view of a network does that has no ad to give. */
export function AdBanner({ onFailed }: Props) {
  const report = useRef(onFailed);
  useEffect(() => report.current(), []);
  return null;
}
