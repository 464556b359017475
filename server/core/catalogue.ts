import { CommunitiesCatalogue, SportsCatalogue, type Sport } from '../../contract/index.ts';

const sportsById = new Map(SportsCatalogue.sports.map((sport) => [sport.id, sport]));
const communitiesById = new Map(
  CommunitiesCatalogue.communities.map((community) => [community.id, community]),
);

/** Ids of levels, positions, kudo dimensions and stats are unique over all sports. */
const bySport = (part: 'levels' | 'positions' | 'kudo_dimensions' | 'stats') => {
  const index = new Map(
    SportsCatalogue.sports.flatMap((sport) => sport[part].map((item): [number, Sport] => [item.id, sport])),
  );
  return (id: number): Sport | undefined => index.get(id);
};

export const sportOf = (id: number) => sportsById.get(id);
export const communityOf = (id: number) => communitiesById.get(id);
export const sportOfLevel = bySport('levels');
export const sportOfPosition = bySport('positions');
export const sportOfDimension = bySport('kudo_dimensions');
export const sportOfStat = bySport('stats');
