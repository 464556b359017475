import { CompetitionStatus, type ContentType, DenormalizedGroupScope } from 'contract';
import { actionBound, observable, reaction } from 'mobx';
import { Keyboard } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponentModel } from '~/components/base';
import { PageTabs, type TabbedComponent } from '~/components/tabs';
import type { Competition } from '~/stores/competitions';
import { type CompetitionTab, isSubtabOf, needsReview, type Subtab, TAB_TITLES, tabsOf } from './page/tabs';

export interface CompetitionRouteData {
  competitionId: string;
  tab?: string;
  subtab?: string;
  /** The access token of a private competition's link. */
  at?: string;
}

/** What each tab's pane receives. */
export interface CompetitionPaneProps {
  page: CompetitionPage;
  competition: Competition;
}

/** Sent on the app bus as `competitions/<id>`. */
type PageMessage = { key: 'end' } | { key: 'navigate'; tab: CompetitionTab; subtab?: Subtab };

/** The state that the detail page shares with its panes: the competition, the tabs and the popups. */
export class CompetitionPage extends BaseComponentModel {
  readonly id: string;
  readonly accessToken: string | undefined;
  readonly tabs: PageTabs<CompetitionTab>;
  /** For pull to refresh: `loader.refresh` and `loader.isRefreshing`. */
  readonly loader: Loader<Competition> = new Loader({
    load: () => this.load(),
    cached: () => this.stores.states.competitions.getCompetitionById(this.id),
  });
  @observable accessor popup: 'join' | 'ended' | null = null;
  /** Waits here until its pane has mounted and taken it. */
  @observable private accessor requestedSubtab: string | undefined;
  private readonly overlay: TabbedComponent;
  private hasCelebrated = false;

  constructor({ competitionId, subtab, at }: CompetitionRouteData, overlay: TabbedComponent) {
    super();
    this.id = competitionId;
    this.accessToken = at;
    this.requestedSubtab = subtab;
    this.overlay = overlay;
    this.tabs = new PageTabs(overlay, {
      keys: () => tabsOf(this.loader.value),
      title: (tab) => i18n.s(TAB_TITLES[tab]),
      badge: (tab) =>
        this.loader.value && needsReview(this.loader.value, tab) ? i18n.s('common:review') : undefined,
    });
  }

  /** Does nothing for a tab that is not visible. */
  @actionBound goTo<Tab extends CompetitionTab>(tab: Tab, subtab?: Subtab<Tab>): void {
    if (!this.tabs.has(tab)) return;
    this.tabs.select(tab);
    this.requestedSubtab = subtab;
  }

  /** A pane subscribes on mount, and gets each requested sub-tab once, also one from before. Returns a disposer. */
  onSubtab<Tab extends CompetitionTab>(tab: Tab, show: (subtab: Subtab<Tab>) => void): () => void {
    return reaction(
      () => this.requestedSubtab,
      (subtab) => {
        if (!isSubtabOf(tab, subtab)) return;
        this.requestedSubtab = undefined;
        show(subtab);
      },
      { fireImmediately: true },
    );
  }

  readonly openJoinModal = (): void => {
    this.popup = 'join';
  };

  readonly closePopup = (): void => {
    this.popup = null;
  };

  writePost(contentType: ContentType): void {
    const channel = this.loader.value?.contentChannel;
    void this.stores.services.navigation.post('/overlays/content-editor', { channel, contentType });
  }

  /** Follows bus messages and changes of the competition while the page is mounted. Returns a disposer. */
  watch(): () => void {
    const { bus } = this.stores.states.app;
    const { loader, overlay, tabs } = this;
    bus.on(`competitions/${this.id}`, this.onMessage);
    const disposers = [
      () => bus.off(`competitions/${this.id}`, this.onMessage),
      reaction(
        () => tabs.active,
        () => Keyboard.dismiss(),
      ),
      // Forget a selected tab that is missing, or the page would jump to it when it appears.
      reaction(
        () =>
          loader.isSettled &&
          loader.state === 'loaded' &&
          overlay.selectedTab !== undefined &&
          overlay.selectedTab !== tabs.active,
        (isMissing) => void (isMissing && this.goTo(tabs.active)),
      ),
      // Players learn of the end through a live update; only the organiser who ends it gets the bus message.
      reaction(
        () => loader.value?.status,
        (status, before) => {
          if (status !== CompetitionStatus.Ended) this.withdrawCelebration();
          else if (before === CompetitionStatus.Started) this.celebrate();
        },
      ),
    ];
    return () => disposers.forEach((dispose) => dispose());
  }

  private readonly onMessage = (message: PageMessage): void => {
    if (message.key === 'end') this.celebrate();
    else this.goTo(message.tab, message.subtab);
  };

  private celebrate(): void {
    if (!this.hasCelebrated) this.popup = 'ended';
    this.hasCelebrated = true;
  }

  /** The places of a reopened competition are not final. */
  private withdrawCelebration(): void {
    if (this.popup === 'ended') this.closePopup();
    this.hasCelebrated = false;
  }

  private async load() {
    const { app, competitions, groups, notifications } = this.stores.services;
    const request = competitions.competition.loadCompetitionById(this.id, this.accessToken);
    const uri = `/overlays/competitions/competition-detail/${this.id}`;
    const response = await (this.accessToken && !this.loader.outcome
      ? app.url.keepUntilAnswered(uri, this.accessToken, request)
      : request);
    // Also for those that came while the app was in the background.
    void notifications.clearNotifications(`competition.${this.id}`);
    const club = response.model?.groupReference;
    // The club's tags decide who may join.
    if (club?.tags.length)
      void groups.loadGroupById(club.referenceId, [DenormalizedGroupScope.Tags, DenormalizedGroupScope.User]);
    return response;
  }
}
