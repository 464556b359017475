import { communitiesById, SportsCatalogue, type Id, type Sport } from '../../contract/index.ts';
import { invalid } from './http/errors.ts';

/** Ids of levels, positions and kudo dimensions are unique over all sports. */
const bySport = (part: 'levels' | 'positions' | 'kudo_dimensions') => {
  const index = new Map(
    SportsCatalogue.sports.flatMap((sport) => sport[part].map((item): [number, Sport] => [item.id, sport])),
  );
  return (id: number): Sport | undefined => index.get(id);
};

export const sportOfLevel = bySport('levels');
export const sportOfPosition = bySport('positions');
export const sportOfDimension = bySport('kudo_dimensions');

/** The community of a request. Null keeps the stored one. */
export function knownCommunity(id: Id | null): Id | undefined {
  if (id != null && !communitiesById.has(id)) throw invalid();
  return id ?? undefined;
}
