import { Colors, type IconName } from '~/common/colors';

export const StatsPane = {
  StreetCred: 0,
  Charts: 1,
  Matches: 2,
  Teammates: 3,
  Opponenets: 4,
  DuprRankings: 5,
} as const;
export type StatsPane = (typeof StatsPane)[keyof typeof StatsPane];

export interface PaneEntry {
  pane: StatsPane;
  textKey: string;
  icon: IconName;
  iconColor?: string;
}

/** In the order shown. */
export const PANES: readonly PaneEntry[] = [
  { pane: StatsPane.Matches, textKey: 'matches:matches', icon: 'ico-scoreboard' },
  { pane: StatsPane.DuprRankings, textKey: 'stats:rankings', icon: 'ico-dupr', iconColor: Colors.DUPRBLUE },
  { pane: StatsPane.StreetCred, textKey: 'stats:street_cred', icon: 'ico-ribbon' },
  { pane: StatsPane.Teammates, textKey: 'stats:teammates', icon: 'ico-fistbump' },
  { pane: StatsPane.Opponenets, textKey: 'stats:opponents', icon: 'ico-versus' },
  { pane: StatsPane.Charts, textKey: 'stats:charts', icon: 'ico-podium' },
];
