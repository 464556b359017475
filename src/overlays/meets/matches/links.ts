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

/** Replaces every open overlay. */
export const returnToMeet = (meet: Meet, tab: 'matches' | 'participants') =>
  stores.services.navigation.post(
    `/overlays/meet-detail/${meet.id}/${tab}`,
    undefined,
    undefined,
    NavigationPushTypes.REPLACE_ALL,
  );
