/*
 * Shows a club's reports by creating their store and wiring its loader to the pane's refresh.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ClubReports } from '../reports/ClubReports';
import { GroupReports } from '../reports/GroupReports';
import type { ClubPaneProps } from '../ClubPage';
import { useRefresh } from '../useRefresh';

export const ClubDetailReports = observer((props: ClubPaneProps) => {
  // The initializer runs once per mount, so a different group needs a remount.
  const [reports] = useState(() => new ClubReports(props.group.id));
  useRefresh(props, reports.loader.load);
  return <GroupReports group={props.group} reports={reports} />;
});
