import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { NavigationPushTypes } from '~/stores/navigation';

export const openGenerator = (meet: Meet) =>
  stores.services.navigation.post(`/overlays/meets/${meet.id}/generate-matches`);

export const openTeamGenerator = (meet: Meet) =>
  stores.services.navigation.post(`/overlays/meets/${meet.id}/generate-teams`);

/** Without a match, the editor creates one. */
export const openMatchEditor = (meet: Meet, matchId?: string) =>
  stores.services.navigation.post(
    matchId
      ? `/overlays/matches/upsert-match/${meet.id}/${matchId}`
      : `/overlays/matches/upsert-match/${meet.id}`,
  );

/** Replaces the page and every overlay beneath it. */
export const returnToMeet = (
  meet: Meet,
  tab: 'matches' | 'participants',
  from = stores.states.navigation.top,
) =>
  stores.services.navigation.postFrom(
    from,
    `/overlays/meet-detail/${meet.id}/${tab}`,
    null,
    NavigationPushTypes.REPLACE_ALL,
  );
