import { SportsCatalogue, type Sport } from '../../contract/index.ts';

/** Ids of levels, positions, kudo dimensions and stats are unique over all sports. */
const bySport = (part: 'levels' | 'positions' | 'kudo_dimensions' | 'stats') => {
  const index = new Map(
    SportsCatalogue.sports.flatMap((sport) => sport[part].map((item): [number, Sport] => [item.id, sport])),
  );
  return (id: number): Sport | undefined => index.get(id);
};

export const sportOfLevel = bySport('levels');
export const sportOfPosition = bySport('positions');
export const sportOfDimension = bySport('kudo_dimensions');
export const sportOfStat = bySport('stats');
