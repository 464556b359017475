import type { BaseOverlay } from '~/components/base';
import stores from '~/stores';
import type { CompetitionTab, Subtab } from './page/tabs';

const detailUri = (id: string) => `/overlays/competitions/competition-detail/${id}`;

/**
 * Makes sure that the detail page is open and on this tab. `from`, the page that asks for it, closes itself to
 * uncover one that was open.
 */
export async function revealCompetition<Tab extends CompetitionTab>(
  from: BaseOverlay,
  id: string,
  tab?: Tab,
  subtab?: Subtab<Tab>,
): Promise<void> {
  const { navigation } = stores.services;
  if (!navigation.getComponentsByUrlFragment(detailUri(id)).length)
    await navigation.postFrom(from, [detailUri(id), tab, subtab].filter(Boolean).join('/'));
  else if (tab) void stores.states.app.bus.emit(`competitions/${id}`, { key: 'navigate', tab, subtab });
}
