import stores from '~/stores';
import { sharedLoad } from '../content/sharedLoad';

/** Loads a whole competition for its cards, which share one request. */
export const loadShared = (id: string, accessToken?: string) =>
  sharedLoad(`competition ${id} ${accessToken}`, () =>
    stores.services.competitions.competition.loadCompetitionById(id, accessToken),
  );
