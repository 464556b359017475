import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';

/** Some words differ by country, and open lists show what goes on in the active community. */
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

/** These change the signed-in user's communities at once, and back when the server does not agree. */
export const enterCommunity = (id: number) => followChange(stores.services.user.addCommunity(id));
export const leaveCommunity = (id: number) => followChange(stores.services.user.removeCommunity(id));

/** The new one comes before the old one goes, so that one lost request leaves nobody without a community. */
export async function replaceCommunity(id: number): Promise<boolean> {
  const [first] = stores.states.user.communityIds;
  if (!(await enterCommunity(id))) return false;
  return first === undefined || first === id || leaveCommunity(first);
}
