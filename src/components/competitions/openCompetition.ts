import stores from '~/stores';

/** Opens the competition on top, optionally on a tab and sub-tab. An already open page of it is closed first. */
export async function openCompetition(id: string, ...tabs: string[]): Promise<void> {
  const { navigation } = stores.services;
  const page = `/overlays/competitions/competition-detail/${id}`;
  await navigation.popByUrlFragment(page);
  await navigation.post([page, ...tabs].join('/'));
}
