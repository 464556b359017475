import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

/** Closes this competition's page, whatever the user has opened over it meanwhile. */
export const closeCompetitionPage = ({ id }: Competition): Promise<void> =>
  stores.services.navigation.popByUrlFragment(`/overlays/competitions/competition-detail/${id}`);
