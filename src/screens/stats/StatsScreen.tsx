/*
 * Hosts the statistics panes below a row of tiles. A press on a tile sets `selectedPane`, and the
 * template then mounts the matching entry of `VIEWS`. Each time the screen becomes active, a
 * counter goes up and is handed down through `StatsReturns`, which tells the mounted pane of the
 * return.
 */
import { PICKLEBALL_SPORT_ID } from 'contract';
import { actionBound, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseScreen } from '~/components/base';
import { Colors, scale, ScreenHeader, Text } from '~/components/ui';
import { ChartToppersOverlay } from './charts/ChartToppersOverlay';
import { DuprRankingsPane } from './dupr/DuprRankingsPane';
import { StatsMatchesPane } from './matches/StatsMatchesPane';
import { PairingOverlay } from './pairing/PairingOverlay';
import { PANES, StatsPane } from './panes';
import { PaneSelector } from './PaneSelector';
import { StreetCredPane } from './StreetCredPane';
import { StatsReturns } from './usePaneModel';

/**
 * These elements are only descriptions, so a pane that is not selected costs nothing. Their props
 * never change.
 */
const VIEWS = {
  [StatsPane.Matches]: <StatsMatchesPane />,
  [StatsPane.DuprRankings]: <DuprRankingsPane />,
  [StatsPane.StreetCred]: <StreetCredPane />,
  [StatsPane.Teammates]: <PairingOverlay category="teammates" />,
  [StatsPane.Opponenets]: <PairingOverlay category="opponents" />,
  [StatsPane.Charts]: <ChartToppersOverlay />,
};

/** The stats tab. Only the selected pane is mounted, so each one loads afresh when it is selected. It also refreshes on each return. */
export default class StatsScreen extends BaseScreen {
  @observable accessor selectedPane: StatsPane = StatsPane.Matches;

  /**
   * A counter and not a flag, so that each return gives a new value.
   */
  @observable private accessor returns = 0;

  /**
   * Decided once, when the screen is created. The filter can remove only the DUPR pane, so the
   * initial `Matches` is not affected.
   */
  readonly availablePanes = PANES.filter(
    ({ pane }) =>
      pane !== StatsPane.DuprRankings || this.stores.states.user.sportIds.includes(PICKLEBALL_SPORT_ID),
  );

  override async init(): Promise<void> {
    this.stores.states.user.badges.clear('stats');
  }

  override async onActive(): Promise<void> {
    this.stores.states.user.badges.clear('stats');
    this.returns += 1;
  }

  /**
   * Bound, because it is passed to `PaneSelector` as a bare function.
   */
  @actionBound onSwitchPane(pane: StatsPane): void {
    this.selectedPane = pane;
  }

  /**
   * The `key` forces a new mount for each pane. Teammates and opponents use the same component, so
   * without it React would keep the instance and change only its `category`.
   */
  override template() {
    return (
      <View style={styles.page}>
        <ScreenHeader
          title={i18n.s('common:statistics')}
          titleComponent={
            <Text type="note" italics style={styles.note}>
              {i18n.s('common:updated_daily')}
            </Text>
          }
        />
        <PaneSelector panes={this.availablePanes} selected={this.selectedPane} onSelect={this.onSwitchPane} />
        <View key={this.selectedPane} style={styles.page}>
          <StatsReturns value={this.returns}>{VIEWS[this.selectedPane]}</StatsReturns>
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  note: { marginLeft: 'auto', paddingRight: scale(10), paddingTop: scale(8) },
});
