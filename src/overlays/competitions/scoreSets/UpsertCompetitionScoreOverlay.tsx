/*
 * Shows one set of a competition match with its teams, score and players, for viewing or for
 * entering the score. `UpsertScoreModel` holds the state and permissions, and the overlay passes
 * it to the header and the players list. The overlay itself handles the life cycle: it loads when
 * it becomes active and delivers the set when it is destroyed. The same page layout serves as the
 * loading skeleton and as the loaded screen.
 */
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import {
  MatchesUpsertScoreEmptyStateComponent,
  MeetStatsComponent,
  ScoreRow,
} from '~/components/matches/scoring';
import { Colors, IconButton, scale, verticalScale } from '~/components/ui';
import { CompetitionMatch } from '~/stores/competitions';
import type { ScoreSet } from '~/stores/competitions/scores/ScoreEntry';
import { UpsertScoreHeader } from './UpsertScoreHeader';
import { UpsertScoreModel, type UpsertScoreRoute } from './UpsertScoreModel';
import { UpsertScorePlayersList } from './UpsertScorePlayersList';
import { UpsertScoreTeams } from './UpsertScoreTeams';

/** One set of a competition match, live. Organisers enter it, and every change is saved as it is made. */
export default class UpsertCompetitionScoreOverlay extends BaseOverlay<UpsertScoreRoute> {
  private readonly model = new UpsertScoreModel(this.route.data);

  /**
   * Loads afresh each time the overlay becomes active, but not while a load is under way, which
   * would start a second one alongside it.
   */
  override async onActive() {
    if (!this.model.loader.isLoading) await this.model.loader.load();
  }

  /**
   * Hands the set over a last time on leaving. Nothing is sent if no set was ever found.
   */
  override async destroy() {
    const { set } = this.model;
    if (!set) return;
    // Swapped sides are only a way of viewing, yet the flag sits on the set itself and would
    // outlive this screen. It is cleared before delivery, so the set goes out unswapped.
    set.isSwapTeam = false;
    await this.stores.services.competitions.score.deliver([set]);
  }

  /**
   * The 'gone' state is caught before `LoaderPage`, giving it its own empty page with a way back.
   */
  override template() {
    const { loader } = this.model;
    if (loader.state === 'gone') return <MatchesUpsertScoreEmptyStateComponent onBack={this.close} />;
    // The skeleton is this page without a score, so the teams can already be seen while the score
    // loads, provided the model knows them.
    return (
      <LoaderPage loader={loader} context="competition" onBack={this.close} skeleton={this.renderPage()}>
        {(score) => this.renderPage(score)}
      </LoaderPage>
    );
  }

  /**
   * Called without a score, it leaves out the stat picker and the players and gives the score row
   * nothing to show.
   */
  private renderPage(score?: ScoreSet) {
    const { model } = this;
    const { competition, match, sides } = model;
    // Until the competition, match and sides are all known there is nothing to draw. The
    // `instanceof` test also narrows the match to the type that the teams component takes.
    if (!competition || !(match instanceof CompetitionMatch) || !sides) return undefined;
    // The stat picker has its own `Observer`, so its reads of `statActive` are tracked there and
    // choosing another stat can redraw the picker by itself.
    return (
      <View style={styles.page}>
        <View style={styles.top}>
          <UpsertScoreHeader model={model} onClose={this.close} />
          <UpsertScoreTeams competition={competition} match={match} sides={sides}>
            <IconButton
              icon="ico-swap"
              size={18}
              color={Colors.BLUE}
              label={i18n.s('matches:swap_sides')}
              onPress={model.onSwapTeam}
              style={styles.swap}
            />
          </UpsertScoreTeams>
          <ScoreRow
            isBare
            plusAt="top"
            sport={model.sport}
            sides={sides}
            score={score}
            canEdit={model.canEdit}
            isCompleted={model.isCompleted}
          />
          {score && model.hasStatPicker && (
            <Observer>
              {() => (
                <MeetStatsComponent
                  sport={model.sport}
                  statActive={model.statActive}
                  onChangeStat={model.onChangeStat}
                />
              )}
            </Observer>
          )}
        </View>
        {score && <UpsertScorePlayersList model={model} />}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  top: {
    zIndex: 1,
    paddingBottom: verticalScale(4),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(4)}px ${scale(14)}px rgba(10, 32, 120, 0.1)`,
  },
  swap: { width: 44, height: 44, borderRadius: 22, backgroundColor: Colors.LIGHTBLUE },
});
