import { observable } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { SharedRoundTabComponent } from '~/components/meets/SharedRoundTabComponent';
import { StatsSummary } from '~/components/stats/StatsSummary';
import { Button, Colors, Footer, type IconName, scale, SvgIcon, Text } from '~/components/ui';
import type { CompetitionPaneProps } from '../detail/CompetitionPage';
import { CompetitionAwards } from './awards/CompetitionAwards';
import { CompetitionResultsKudos } from './kudos/CompetitionResultsKudos';
import { CompetitionResultsMediaComponent } from './media/CompetitionResultsMediaComponent';
import { canEndCompetition, panesOf, type ResultsPane } from './rules';

const ICONS: Record<ResultsPane, IconName> = {
  awards: 'ico-trophy',
  stats: 'ico-chart',
  kudos: 'ico-heart',
  media: 'ico-camera',
};

/** The results tab: awards, stats, kudos and highlights, and the organiser's button that ends the competition. */
export class CompetitionResultsPane extends BaseComponent<CompetitionPaneProps> {
  @observable private accessor paneActive: ResultsPane = 'awards';
  private unsubscribe?: () => void;

  override async init(): Promise<void> {
    this.unsubscribe = this.props.page.onSubtab('results', this.onChangePane);
  }

  override async destroy(): Promise<void> {
    this.unsubscribe?.();
  }

  private readonly onChangePane = (key: string): void => {
    this.paneActive = key as ResultsPane;
  };

  private readonly onVisit = (load: () => unknown) => this.props.page.tabs.onVisit('results', load);

  override template({ competition }: CompetitionPaneProps) {
    const panes = panesOf(competition);
    // A link may ask for kudos before the end, and a reset takes that tab away again.
    const active = panes.includes(this.paneActive) ? this.paneActive : 'awards';
    return (
      <View style={styles.pane}>
        <SharedRoundTabComponent
          isBlue
          tabs={panes.map((key) => ({
            key,
            title: i18n.s(`CompetitionResultsPane:${key}`),
            picture: (
              <SvgIcon name={ICONS[key]} size={13} color={key === active ? Colors.WHITE : Colors.BLUE} />
            ),
          }))}
          tabActive={active}
          onChangeTab={this.onChangePane}
          style={styles.tabs}
        />
        <View style={styles.pane}>{this.renderPane(active)}</View>
        {canEndCompetition(competition) && (
          <Footer style={styles.end}>
            <Text size={13} weight={700} align="center" color={Colors.RED}>
              {i18n.s('CompetitionDetailFooterComponent:all_matches_are_finalized')}
            </Text>
            <Button
              type="red-bg"
              label={i18n.s('competitions:end_competition')}
              onPress={() => this.stores.services.competitions.ui.onEndCompetition(competition.id)}
            />
          </Footer>
        )}
      </View>
    );
  }

  private renderPane(pane: ResultsPane) {
    const { competition, page } = this.props;
    const { isRefreshing, refresh } = page.loader;
    switch (pane) {
      case 'awards':
        return (
          <CompetitionAwards competition={competition} isRefreshing={isRefreshing} onRefresh={refresh} />
        );
      case 'stats':
        return (
          <ScrollView>
            <StatsSummary sourceType="competition" sourceId={competition.id} onVisit={this.onVisit} />
          </ScrollView>
        );
      case 'kudos':
        return <CompetitionResultsKudos competition={competition} onVisit={this.onVisit} />;
      case 'media':
        return <CompetitionResultsMediaComponent competition={competition} />;
    }
  }
}

const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  tabs: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: scale(12) },
  end: { gap: scale(10) },
});
