import type { ComponentType } from 'react';
import { CompetitionMatchesTab } from '../matches/CompetitionMatchesTab';
import { CompetitionParticipantsPane } from '../participants/CompetitionParticipantsPane';
import { CompetitionResultsPane } from '../results/CompetitionResultsPane';
import type { CompetitionPaneProps } from './CompetitionPage';
import { CompetitionDetailDetailsPane } from './details/CompetitionDetailDetailsPane';
import { CompetitionDiscussionComponent } from './discussion/CompetitionDiscussionComponent';
import type { CompetitionTab } from './page/tabs';

const PANES: Record<CompetitionTab, ComponentType<CompetitionPaneProps>> = {
  details: CompetitionDetailDetailsPane,
  participants: CompetitionParticipantsPane,
  matches: CompetitionMatchesTab,
  results: CompetitionResultsPane,
  discussion: CompetitionDiscussionComponent,
};

export function CompetitionPane({ tab, ...props }: CompetitionPaneProps & { tab: CompetitionTab }) {
  const Pane = PANES[tab];
  return <Pane {...props} />;
}
