/*
 * Shows a single match as a full page, from loading to the interactive view. The overlay builds
 * one model from its route data and starts the loader when it becomes active. Its template then
 * chooses between the page for an unavailable match, the loading page and the match itself. Once
 * there is a match, the same props of model, competition and match go to the header, the sides,
 * the scores, the tab pane, the footer and the availability sheet, so these parts share their
 * state through the model.
 */
import { observer } from 'mobx-react-lite';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { Colors, OverlayHeader, scale, Tabs, Text, verticalScale } from '~/components/ui';
import { matchTitle } from '../matches/titles';
import { CompetitionMatchAvailabilitySettingModal } from './availability/CompetitionMatchAvailabilitySettingModal';
import {
  CompetitionMatchDetailModel,
  type MatchRouteData,
  type MatchViewProps,
} from './CompetitionMatchDetailModel';
import { CompetitionMatchDetailsDetails } from './details/CompetitionMatchDetailsDetails';
import { showCompetition } from './links';
import { CompetitionMatchDetailFooter } from './page/CompetitionMatchDetailFooter';
import { MatchSidesRow } from './page/CompetitionMatchDetailTeam';
import { showMatchMenu } from './page/menus';
import { CompetitionMatchDetailLoading, UnavailableMatch } from './page/placeholders';
import { CompetitionMatchPlayersPane } from './panes/CompetitionMatchPlayersPane';
import { CompetitionMatchStatsPane } from './panes/CompetitionMatchStatsPane';
import { CompetitionUpsertMatchScores } from './sets/CompetitionUpsertMatchScores';
import { MatchScoreActions } from './sets/MatchScoreActions';

/** One match of a competition: its sides, sets, details and result. */
export default class CompetitionMatchDetailOverlay extends BaseOverlay<MatchRouteData> {
  /** All three header colours take the same dark status bar. */
  override statusBarColor = Colors.YELLOW;
  /**
   * Needs route and close from the base class, which are in place because subclass fields are
   * initialised after the base constructor. The model stores close as a plain function and the
   * page calls it from there, so it must not depend on the overlay being its receiver.
   */
  readonly model = new CompetitionMatchDetailModel(this.route.data, this.close);

  override async onActive(): Promise<void> {
    await this.model.loader.load();
  }

  override template() {
    const { model } = this;
    // Tested before LoaderPage, so that this state gets its own page with a way back.
    if (model.loader.state === 'gone') return <UnavailableMatch onBack={this.close} />;
    // The non-null assertion on the competition rests on the model: findMatch reaches a match only
    // through its competition, and load does not ask for the match until the competition has been
    // loaded.
    return (
      <LoaderPage
        loader={model.loader}
        context="competition"
        skeleton={<CompetitionMatchDetailLoading onBack={this.close} />}
        onBack={this.close}
      >
        {(match) => <MatchDetail model={model} competition={model.competition!} match={match} />}
      </LoaderPage>
    );
  }
}

/**
 * An observer of its own, so that changes of the tab, the header colour or the refreshing flag
 * redraw it without help from the overlay. The sticky index 0 pins the first child of the
 * ScrollView, MatchSidesRow; anything inserted before that row would be pinned in its place. The
 * footer and the sheet stay outside the ScrollView and do not scroll with it.
 */
const MatchDetail = observer((props: MatchViewProps) => {
  const { model, competition, match } = props;
  return (
    <View style={styles.page}>
      <OverlayHeader
        title={matchTitle(competition, match)}
        subtitle={competition.name}
        subtitleStyle={styles.subtitle}
        onTitlePress={() => showCompetition(competition)}
        showBackButton
        onBack={model.close}
        buttons={[
          { icon: 'ico-more', label: i18n.s('common:more'), action: () => showMatchMenu(props, model.close) },
        ]}
        shadow={false}
        // The shadow fills the gap that fractional pixels leave above the teams.
        style={{ backgroundColor: model.headerColor, boxShadow: `0 1px 0 ${model.headerColor}` }}
      />
      <ScrollView
        stickyHeaderIndices={[0]}
        contentContainerStyle={styles.content}
        refreshControl={
          <RefreshControl refreshing={model.loader.isRefreshing} onRefresh={() => void model.onRefresh()} />
        }
      >
        <MatchSidesRow {...props} />
        <CompetitionUpsertMatchScores {...props} />
        <MatchScoreActions {...props} />
        <View style={styles.tabs}>
          <Tabs tabs={model.routes} active={model.tabActive} onSelect={model.onChangeTab} />
        </View>
        <MatchPane {...props} />
      </ScrollView>
      <CompetitionMatchDetailFooter {...props} />
      <CompetitionMatchAvailabilitySettingModal {...props} />
    </View>
  );
});

/**
 * Switches on tabActive rather than on the tab last pressed, so the pane and the highlighted tab
 * agree even after a tab has disappeared. The cases cover all of MatchTab, which is why there is
 * no default; a new tab needs a case here as well as a row in the model's routes.
 */
const MatchPane = observer((props: MatchViewProps) => {
  switch (props.model.tabActive) {
    case 'details':
      return <CompetitionMatchDetailsDetails {...props} />;
    case 'team':
      return <CompetitionMatchPlayersPane {...props} />;
    case 'stats':
      return <CompetitionMatchStatsPane {...props} />;
    case 'match-rules':
      return (
        <Text type="body" style={styles.rules}>
          {props.competition.rules}
        </Text>
      );
  }
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  subtitle: { color: Colors.BLACK },
  content: { paddingBottom: verticalScale(40) },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  rules: { margin: scale(16) },
});
