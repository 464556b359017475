import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';

/** Some texts vary by country, and open lists depend on the active community. */
function followActiveCommunity(): void {
  const { app, filters } = stores.states;
  i18n.changeCountry(filters.activeCommunity?.country_code);
  i18n.compile();
  void app.bus.emit('activeCommunity/changed', { activeCommunityId: filters.activeCommunityId });
}

async function followChange(change: Promise<APIResponse>): Promise<boolean> {
  followActiveCommunity();
  const { isSuccess } = await change;
  if (!isSuccess) followActiveCommunity();
  return isSuccess;
}

/** Optimistic updates of the signed-in user's communities, rolled back on failure. */
export const enterCommunity = (id: number) => followChange(stores.services.user.addCommunity(id));
export const leaveCommunity = (id: number) => followChange(stores.services.user.removeCommunity(id));

/**
 * Adds the new community before removing the old one, so that a failed request never leaves the user without
 * one.
 */
export async function replaceCommunity(id: number): Promise<boolean> {
  const [first] = stores.states.user.communityIds;
  if (!(await enterCommunity(id))) return false;
  return first === undefined || first === id || leaveCommunity(first);
}
