/*
 * Shows one set of a match for live scoring and connects the page to a LiveScore model. The model
 * is built from the route data and loaded when the pane becomes active; LoaderPage draws the page
 * without a score as a skeleton and with one after loading. The pane's own observable state is
 * just which sheet is open and which player was pressed. Scores and stats are read from the model,
 * which also gets the stat changes.
 */
import { observable } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import {
  LiveScore,
  type LiveScoreRoute,
  MatchesPlayerModalComponent,
  MatchesUpsertScoreEmptyStateComponent,
  MatchPlayersList,
  MatchSinglesStatsList,
  MatchTeamsSwiperComponent,
  MeetStatsComponent,
  ScoreRow,
  SCORING_HEADER_COLOR,
  ScoringHeader,
  type ScoringPlayer,
  type ScoringSides,
} from '~/components/matches/scoring';
import { Colors, IconButton, verticalScale } from '~/components/ui';
import type { ScoreSet } from '~/stores/competitions/scores/ScoreEntry';
import { EditScoreModal } from './EditScoreModal';

/** Live scoring of one set. There is no save button: every change is sent as it is made. */
export default class MeetUpsertMatchScoresPane extends BaseOverlay<LiveScoreRoute> {
  override statusBarColor = SCORING_HEADER_COLOR;
  /**
   * The model reports a score id through this callback, and addToUrl writes it to the route.
   */
  private readonly model = new LiveScore(this.route.data, (scoreId) => this.addToUrl(scoreId));
  /**
   * One field serves both sheets, so at most one of them is visible; null means neither.
   */
  @observable private accessor sheet: 'set' | 'player' | null = null;
  /**
   * Holds the id and not the player, so that renderStats looks the player up in the current sides
   * each time.
   */
  @observable private accessor participantSelectedId: ScoringPlayer['id'] | null = null;

  override async onActive() {
    // Loads again on each activation, except while a load is still running.
    if (!this.model.loader.isLoading) await this.model.loader.load();
  }

  /**
   * Hands the current score to deliver when the pane goes away. If no score was ever loaded, there
   * is nothing to hand over.
   */
  override async destroy() {
    const { score } = this.model;
    if (score) await this.stores.services.competitions.score.deliver([score]);
  }

  /** Without the new set's id in the URL, a reload would create another set. */
  private addToUrl(scoreId: string) {
    const { route } = this;
    const { context, contextId, matchId } = route.data;
    const uri = `/overlays/matches/upsert-match-scores/${context}/${contextId}/${matchId}/${scoreId}`;
    // The id goes into both uri and data, so that the two keep naming the same set; the other
    // route fields are carried over.
    this.stores.services.navigation.updateRoute(this, { ...route, uri, data: { ...route.data, scoreId } });
  }

  private readonly closeSheet = () => (this.sheet = null);

  private readonly onOpenPlayerModal = (participantId: ScoringPlayer['id']) => {
    // Set before the sheet opens, so that the modal does not become visible with the previous
    // player.
    this.participantSelectedId = participantId;
    this.sheet = 'player';
  };

  private readonly deleteSet = () => {
    // The ids are taken from the model before the pane closes, so the deletion does not depend on
    // what closing does to the model. Without a loaded score or match nothing happens, and the
    // pane stays open.
    const { score, meetId, match } = this.model;
    if (!score || !match) return;
    void this.close();
    void this.stores.services.competitions.score.deleteScore(score.id, meetId, undefined, match.id);
  };

  override template() {
    // The skeleton is drawn only if the sides are already known. Once there is a score, the
    // callback below relies on the sides being set as well.
    const { loader, sides } = this.model;
    if (loader.state === 'gone') return <MatchesUpsertScoreEmptyStateComponent onBack={this.close} />;
    return (
      <LoaderPage loader={loader} onBack={this.close} skeleton={sides && this.renderPage(sides)}>
        {(score) => this.renderPage(sides!, score)}
      </LoaderPage>
    );
  }

  /**
   * Serves as the skeleton and as the loaded page. Without a score the more button is disabled,
   * and the stats and both sheets are left out.
   */
  private renderPage(sides: ScoringSides, score?: ScoreSet) {
    const { model } = this;
    const { sport, isOrganizer } = model;
    return (
      <View style={styles.page}>
        <ScoringHeader hasClocks={isOrganizer} onBack={this.close}>
          {isOrganizer && model.meetId ? (
            <IconButton
              icon="ico-more"
              label={i18n.s('common:more')}
              disabled={!score}
              onPress={() => (this.sheet = 'set')}
            />
          ) : null}
        </ScoringHeader>
        <View style={!sport?.stats.length && styles.roomy}>
          <ScoreRow
            sides={sides}
            score={score}
            sport={sport}
            canEdit={model.canEdit}
            isCompleted={model.isCompleted}
          />
        </View>
        {score && <Observer>{() => this.renderStats(sides)}</Observer>}
        {score && (
          <EditScoreModal
            visible={this.sheet === 'set'}
            score={score}
            sport={sport}
            onDelete={this.deleteSet}
            onClose={this.closeSheet}
          />
        )}
      </View>
    );
  }

  /**
   * Runs inside its own Observer, so a change in a value that is read only here, such as the
   * active stat, redraws this part and not the whole page.
   */
  private renderStats(sides: ScoringSides) {
    const { model } = this;
    const { sport, stats, statActive, hasStatPicker } = model;
    // Undefined for a viewer who may not edit, which leaves the singles list and the player modal
    // without a step handler.
    const onStep = model.canEdit ? model.stepStat : undefined;
    // Rows of the player list can be pressed only if the sport has stats and the match is not
    // forfeited. The list itself is the last choice: singles come first, then the swiper when a
    // stat is picked.
    const opensSheet = Boolean(sport?.stats.length) && !model.isForfeited;
    return (
      <>
        {hasStatPicker && (
          <MeetStatsComponent sport={sport} statActive={statActive} onChangeStat={model.onChangeStat} />
        )}
        <ScrollView tabIndex={0} style={styles.body} contentContainerStyle={styles.content}>
          {model.isSinglePlayerMatch ? (
            <MatchSinglesStatsList sides={sides} sport={sport} stats={stats} showPlayers onStep={onStep} />
          ) : hasStatPicker && statActive !== null ? (
            <MatchTeamsSwiperComponent sides={model.candidates ?? sides} onSaveStat={model.onSaveStat} />
          ) : (
            <MatchPlayersList
              sides={model.rosters ?? sides}
              sport={sport}
              stats={stats}
              onPressItem={opensSheet ? this.onOpenPlayerModal : undefined}
            />
          )}
        </ScrollView>
        <MatchesPlayerModalComponent
          visible={this.sheet === 'player'}
          player={sides.flatMap(({ players }) => players).find(({ id }) => id === this.participantSelectedId)}
          sport={sport}
          stats={stats}
          onStep={onStep}
          onClose={this.closeSheet}
        />
      </>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  roomy: { paddingVertical: verticalScale(16) },
  body: { flex: 1, borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  content: { paddingBottom: verticalScale(48) },
});
