import stores from '~/stores';

interface Options {
  /** A tab and sub-tab. */
  tabs?: readonly string[];
  /** The access token of a private competition. */
  at?: string;
}

/** Opens the competition on top. An already open page of it is closed first. */
export async function openCompetition(id: string, { tabs = [], at }: Options = {}): Promise<void> {
  const { navigation } = stores.services;
  const page = `/overlays/competitions/competition-detail/${id}`;
  await navigation.popByUrlFragment(page);
  await navigation.post([page, ...tabs].join('/'), { at });
}
