import { observableRef } from 'mobx';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { Button, Colors, Footer, RowSkeleton, Skeleton } from '~/components/ui';
import { ManageSeedsHeader } from './ManageSeedsHeader';
import { ManageSeedsModel } from './ManageSeedsModel';
import { ManageSeedsTeams } from './ManageSeedsTeams';
import { ManageSeedsUpdating } from './ManageSeedsUpdating';

/** Milliseconds for the live update with the redrawn brackets to arrive. */
const ARRANGING_TIME = 3000;

/** Shows who is seeded where in a bracket after the pools, and lets organisers change that. */
export default class ManageSeedsOverlay extends BaseBottomSheet<{ competitionId: string; stage: string }> {
  @observableRef private accessor model: ManageSeedsModel | undefined;
  private closeTimer?: ReturnType<typeof setTimeout>;
  private isGone = false;

  override async init(): Promise<void> {
    const { competitionId: id, stage } = this.route.data;
    const { services, states } = this.stores;
    const competition =
      states.competitions.getCompetitionById(id) ??
      (await services.competitions.competition.loadCompetitionById(id)).model;
    if (competition) {
      this.model = new ManageSeedsModel(competition, Number(stage));
      return;
    }
    services.app.ui.indicateError();
    await this.close();
  }

  override async destroy(): Promise<void> {
    this.isGone = true;
    clearTimeout(this.closeTimer);
  }

  private readonly save = async (): Promise<void> => {
    if ((await this.model?.save()) && !this.isGone) this.closeTimer = setTimeout(this.close, ARRANGING_TIME);
  };

  override template() {
    const { model } = this;
    if (model?.updating) return <ManageSeedsUpdating />;
    const isReady = model && !model.autoArranging;
    const canSave = isReady && model.hasChanged && model.competition.isUserAdmin;
    return (
      <BottomSheetUI
        scrollable
        snapPoints={['90%']}
        onClose={this.close}
        contentContainerStyle={styles.sheet}
        headerComponent={model && <ManageSeedsHeader model={model} />}
        footerComponent={
          canSave && (
            <Footer>
              <Button fullWidth label={i18n.s('competitions:update_seeds')} onPress={this.save} />
            </Footer>
          )
        }
      >
        {isReady ? (
          <ManageSeedsTeams model={model} />
        ) : (
          <Skeleton>
            <RowSkeleton />
            <RowSkeleton width={120} />
            <RowSkeleton />
          </Skeleton>
        )}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  sheet: { backgroundColor: Colors.LIGHTBLUE },
});
