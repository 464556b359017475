import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { BaseComponent } from '~/components/base';
import { ChipRow, Colors, FilterChip, type IconName } from '~/components/ui';
import type { CompetitionPaneProps } from '../detail/CompetitionPage';
import { CompetitionResultsBracket } from './bracket/CompetitionResultsBracket';
import { CompetitionEmptyMatches } from './CompetitionEmptyMatches';
import { CompetitionMatchesTabEndCompetitionFooter } from './CompetitionMatchesTabEndCompetitionFooter';
import { CompetitionMatchesPaneFormat } from './format/CompetitionMatchesPaneFormat';
import { CompetitionDetailsMatchesList } from './list/CompetitionDetailsMatchesList';
import { type MatchesPaneProps, maySeeDraw, type PaneKey, panesOf, paneTitle } from './panes';
import { CompetitionResultsStandings } from './standings/CompetitionResultsStandings';

const ICONS: Partial<Record<PaneKey, IconName>> = {
  list: 'ico-menu',
  standings: 'ico-chart',
  bracket: 'ico-elimination',
  playoffs: 'ico-elimination',
  consolation: 'ico-elimination',
};

/** The format, the match list, the standings and the brackets, one at a time. */
export class CompetitionMatchesTab extends BaseComponent<CompetitionPaneProps> {
  @observable private accessor activePane: PaneKey =
    maySeeDraw(this.props.competition) && this.props.competition.confirmedTeams.length > 1
      ? 'list'
      : 'format';
  private unsubscribe?: () => void;

  override async init(): Promise<void> {
    this.unsubscribe = this.props.page.onSubtab('matches', this.onChangePane);
  }

  override async destroy(): Promise<void> {
    this.unsubscribe?.();
  }

  private readonly onChangePane = (pane: PaneKey): void => {
    this.activePane = pane;
  };

  private renderPane(props: MatchesPaneProps) {
    const { activePane } = this;
    const { competition } = props;
    if (activePane === 'format') return <CompetitionMatchesPaneFormat {...props} />;
    if (!maySeeDraw(competition) || !competition.matches.length)
      return <CompetitionEmptyMatches {...props} />;
    if (activePane === 'list') return <CompetitionDetailsMatchesList {...props} />;
    if (activePane === 'standings') return <CompetitionResultsStandings {...props} />;
    return (
      <CompetitionResultsBracket key={activePane} isConsolation={activePane === 'consolation'} {...props} />
    );
  }

  override template({ page: { loader }, competition }: CompetitionPaneProps) {
    return (
      <View style={styles.tab}>
        <ChipRow>
          {panesOf(competition).map((pane) => (
            <FilterChip
              key={pane}
              label={paneTitle(competition, pane)}
              icon={ICONS[pane]}
              isOn={pane === this.activePane}
              onPress={() => this.onChangePane(pane)}
            />
          ))}
        </ChipRow>
        {this.renderPane({ competition, isRefreshing: loader.isRefreshing, onRefresh: loader.refresh })}
        <CompetitionMatchesTabEndCompetitionFooter competition={competition} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
});
