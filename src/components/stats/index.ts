export { ActivityTitle, activitySize } from './ActivityTitle';
export { ScrollSync } from './ScrollSync';
export { SplitHeader, SplitRow } from './SplitTable';
export { playerNames, TeamPictures, TeamPlayers, teamSizing } from './TeamPlayers';
