import type { ReactNode } from 'react';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import type { Competition } from '~/stores/competitions';

/** A page about the competition in its route. It loads the competition when the page below has not. */
export abstract class CompetitionOverlay<Data extends object = object> extends BaseOverlay<
  Data & { competitionId: string }
> {
  protected readonly competitionId = this.route.data.competitionId;
  protected readonly loader = new Loader({
    load: () => this.stores.services.competitions.competition.loadCompetitionById(this.competitionId),
    cached: () => this.stores.states.competitions.getCompetitionById(this.competitionId),
  });

  protected abstract renderPage(competition: Competition): ReactNode;

  override async init(): Promise<void> {
    if (!this.loader.value) await this.loader.load();
  }

  override template() {
    return (
      <LoaderPage loader={this.loader} context="competition" onBack={this.close}>
        {(competition) => this.renderPage(competition)}
      </LoaderPage>
    );
  }
}
