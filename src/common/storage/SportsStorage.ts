import { type Sport, SportsCatalogue } from 'contract';

type ById<T> = Readonly<Record<number, T>>;

const byId = <T extends { id: number }>(records: readonly T[]): ById<T> =>
  Object.fromEntries(records.map((record) => [record.id, record]));

const { sports } = SportsCatalogue;

/** The sports catalogue. Ids of levels, positions and dimensions are unique across all sports. */
export const SportsStorage = {
  sports,
  index: byId(sports),
  kudoDimensionsIndex: byId(sports.flatMap((sport) => sport.kudo_dimensions)),
  sportPositionIndex: byId(sports.flatMap((sport) => sport.positions)),

  getAll: () => sports,

  getSportById: (id: number): Sport | undefined => SportsStorage.index[id],

  /** In the order of the ids, with undefined for an unknown id. */
  getSportsByIds: (ids: readonly number[]) => ids.map((id) => SportsStorage.getSportById(id)),

  /** In the order of the catalogue. */
  getSportsByLevelIds: (levelIds: readonly number[]) =>
    sports.filter(({ levels }) => levels.some(({ id }) => levelIds.includes(id))),

  getSportByKudoDimension: (dimensionId: number) =>
    sports.find((sport) => sport.kudo_dimensions.some(({ id }) => id === dimensionId)),

  getSportByStatId: (statId: number) => sports.find(({ stats }) => stats.some(({ id }) => id === statId)),

  getKudoDimensionById: (id: number) => SportsStorage.kudoDimensionsIndex[id],

  getPositionById: (id: number) => SportsStorage.sportPositionIndex[id],
};
