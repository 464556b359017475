import { CommunitiesCatalogue, type Community } from 'contract';

const { communities } = CommunitiesCatalogue;

/** The cities and regions that players, clubs, meets and competitions belong to. */
export const CommunitiesStorage = {
  communities,
  index: Object.fromEntries(communities.map((community) => [community.id, community])),

  getAll: () => communities,

  getById: (id: number): Community | undefined => CommunitiesStorage.index[id],
};
