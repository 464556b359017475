import { observer } from 'mobx-react-lite';
import { MatchHistoryEmpty } from '~/components/players/MatchHistoryEmpty';
import { PagedListView } from '~/components/ui';
import type { Pairing } from '~/stores/statistics';
import { RankingLoading } from '../RankingLoading';
import { usePaneModel } from '../usePaneModel';
import { PairingFilters } from './PairingFilters';
import { type PairingCategory, PairingModel } from './PairingModel';
import { PairingRow } from './PairingRow';

const renderItem = (pairing: Pairing, index: number) => <PairingRow pairing={pairing} place={index + 1} />;

/** The teammates pane and the opponents pane. */
export const PairingOverlay = observer(({ category }: { category: PairingCategory }) => {
  const model = usePaneModel(() => new PairingModel(category));
  return (
    <PagedListView
      list={model.list}
      header={<PairingFilters model={model} />}
      renderItem={renderItem}
      skeleton={<RankingLoading />}
      empty={<MatchHistoryEmpty />}
    />
  );
});
