import stores from '~/stores';

/** Opens the competition once, on top: a page of it that is open already makes way. */
export async function openCompetition(id: string): Promise<void> {
  const { navigation } = stores.services;
  const page = `/overlays/competitions/competition-detail/${id}`;
  await navigation.popByUrlFragment(page);
  await navigation.post(page);
}
