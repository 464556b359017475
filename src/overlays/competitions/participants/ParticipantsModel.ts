import { actionBound, computed, observable, reaction, when } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import type { CompetitionPage } from '../detail/CompetitionPage';
import type { Subtab } from '../detail/page/tabs';
import {
  COMPETITION_PARTICIPANTS_TABS as Tabs,
  ParticipantSheets,
  RosterActions,
} from '../participantSheets';
import { type ListKey, LISTS } from './lists/rows';
import { movedSeeds } from './people';
import { type TabKey, tabsOf, type TeamTabKey, teamTabsOf } from './tabs';

const LINKED_LISTS: Record<Subtab<'participants'>, ListKey> = {
  your_team: 'your_team',
  teams_your_team: 'your_team',
  teams_confirmed: 'confirmed',
  teams_pending: 'pending',
  teams_withdrawn: 'withdrawn',
  participants_staff: 'staff',
  participants_free_agents: 'free_agent',
  participants_pending: 'pending',
  spectators: 'spectator',
};

const isTeamTab = (list: ListKey): list is TeamTabKey =>
  list === 'your_team' || list === 'confirmed' || list === 'pending' || list === 'withdrawn';

/** The state of the registration tab: which list shows, its rows, and the sheets above it. */
export class ParticipantsModel extends BaseComponentModel {
  readonly competition: Competition;
  readonly actions: RosterActions;
  readonly sheets: ParticipantSheets;
  @observable private accessor selectedTab: TabKey | undefined;
  @observable private accessor selectedTeamTab: TeamTabKey | undefined;
  /** Kept here because the list recycles its rows. */
  private readonly busyIds = observable.set<string>();

  constructor(competition: Competition) {
    super();
    this.competition = competition;
    this.actions = new RosterActions(competition);
    this.sheets = new ParticipantSheets({
      competition: () => competition,
      tabActive: () => this.tabActive,
      onShowPendingTab: () => this.show('pending'),
    });
  }

  @computed get tabs() {
    return tabsOf(this.competition);
  }

  @computed get teamTabs() {
    return teamTabsOf(this.competition, this.wantedTeamTab);
  }

  get tabActive(): TabKey {
    const selected = this.tabs.find(({ key }) => key === this.selectedTab);
    return selected?.key ?? (this.competition.isSinglePlayer ? Tabs.Confirmed : Tabs.Teams);
  }

  get teamTab(): TeamTabKey {
    return this.teamTabs.find(({ key }) => key === this.wantedTeamTab)?.key ?? 'confirmed';
  }

  private get wantedTeamTab(): TeamTabKey {
    return this.selectedTeamTab ?? (this.competition.userTeam ? 'your_team' : 'confirmed');
  }

  @computed get list(): ListKey {
    const { tabActive } = this;
    return tabActive === Tabs.Teams ? this.teamTab : tabActive;
  }

  @computed get rows() {
    return LISTS[this.list](this.competition);
  }

  @actionBound onChangeTab(key: TabKey): void {
    this.selectedTab = key;
  }

  /** Selects the tab, or the sub-tab of "Teams", under which this kind of competition has the list. */
  @actionBound show(list: ListKey): void {
    if (!isTeamTab(list)) this.selectedTab = list;
    else if (this.competition.isSinglePlayer) this.selectedTab = list === 'your_team' ? Tabs.Confirmed : list;
    else [this.selectedTab, this.selectedTeamTab] = [Tabs.Teams, list];
  }

  readonly onShowYourTeamTab = (): void => this.show('your_team');

  /** Follows links to a list while the pane is mounted. Returns a disposer. */
  watch(page: Pick<CompetitionPage, 'onSubtab' | 'loader'>): () => void {
    const disposers = [
      page.onSubtab('participants', (subtab) => this.show(LINKED_LISTS[subtab])),
      // The first sub-tab depends on the loaded teams; later changes must not move the user.
      when(
        () => page.loader.isSettled,
        () => (this.selectedTeamTab = this.wantedTeamTab),
      ),
      // Forget a tab that has vanished, or the pane would jump back when it reappears.
      reaction(
        () => this.list,
        (list) => page.loader.isSettled && this.show(list),
      ),
    ];
    return () => disposers.forEach((dispose) => dispose());
  }

  isBusy(id: string): boolean {
    return this.busyIds.has(id);
  }

  /** Runs one request at a time for the person or team with this id. */
  async run(id: string, request: () => Promise<unknown>): Promise<void> {
    if (this.isBusy(id)) return;
    this.busyIds.add(id);
    try {
      await request();
    } finally {
      this.busyIds.delete(id);
    }
  }

  async moveSeed(team: CompetitionTeam, step: -1 | 1): Promise<void> {
    const seeds = movedSeeds(this.competition, team, step);
    if (seeds)
      await this.stores.services.competitions.team.updateCompetitionTeamSeeds(this.competition.id, seeds);
  }
}
