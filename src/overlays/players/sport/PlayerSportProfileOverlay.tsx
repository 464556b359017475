/*
 * Shows one player in one sport as a page with a head and two or three tabs. The route supplies
 * both ids; the loader fetches the player, and the sport profile is derived from the loaded value
 * on each read. Rendering goes through a fixed chain: skeleton until settled, then the loader's
 * page, then the restricted view, then the missing sport, and finally the tabs. The panes share
 * one set of props and do not load the player themselves.
 */
import { FULL_SCOPE, UserRelationsType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { LoaderPage } from '~/components/loading';
import { ClosedPage, LoadFailedPage } from '~/components/pages';
import { sportName } from '~/components/sports/sportNames';
import { PageTabs, TabPanes } from '~/components/tabs';
import { Colors, FailedLine, Images, OverlayHeader, Tabs } from '~/components/ui';
import type { Player, PlayerSportProfile } from '~/stores/players';
import { PlayerMenu } from '../PlayerMenu';
import { PlayerProfileHeader } from '../PlayerProfileHeader';
import { restrictedView } from '../restrictedView';
import { PlayerSportProfileCoaching } from './PlayerSportProfileCoaching';
import { PlayerSportProfileHead, PlayerSportProfileLoading } from './PlayerSportProfileHead';
import { PlayerSportProfileMatches } from './PlayerSportProfileMatches';
import { PlayerSportProfileProfile } from './PlayerSportProfileProfile';

/**
 * Ties each tab key to its title and pane. A new entry also has to be named in the keys callback
 * below, or it will not be listed.
 */
const TABS = {
  profile: { title: 'common:profile', Pane: PlayerSportProfileProfile },
  matches: { title: 'matches:matches', Pane: PlayerSportProfileMatches },
  coaching: { title: 'CoachesComponent:tab', Pane: PlayerSportProfileCoaching },
};

/** One player in one sport: ratings and skills, past matches, and what they offer as a coach. */
export default class PlayerSportProfileOverlay extends BaseOverlay<{ userId: string; sportId: string }> {
  /**
   * Route values are text, while the stores compare with ===, so both ids are converted once. Text
   * that is no number becomes NaN, which matches no player or sport.
   */
  private readonly userId = Number(this.route.data.userId);
  private readonly sportId = Number(this.route.data.sportId);

  /**
   * Requests the player in full scope, since the sports and coach profiles shown here come from
   * the same object.
   */
  private readonly loader = new Loader({
    load: () => this.stores.services.players.getPlayersByUserId(this.userId, FULL_SCOPE),
    // A stored player counts as cached only once it has a name; otherwise undefined is returned
    // and the stored entry is not used.
    cached: () => {
      const player = this.stores.states.players.getByUserId(this.userId);
      return player?.hasName ? player : undefined;
    },
  });

  /**
   * Coaching appears for the user's own page even without a coach profile, because that pane is
   * where one is created. For another player it depends on the loaded sport profile, so the set of
   * tabs can change after loading.
   */
  private readonly tabs = new PageTabs<keyof typeof TABS>(this, {
    keys: () =>
      this.isOwn || this.sportProfile?.coachProfile
        ? ['profile', 'matches', 'coaching']
        : ['profile', 'matches'],
    title: (key) => i18n.s(TABS[key].title),
  });

  /**
   * Run from the restricted view. While it is busy, template() shows the skeleton instead of the
   * page.
   */
  private readonly unblock = new AsyncAction(() =>
    this.stores.services.user.relations.removeRelation(UserRelationsType.Block, this.userId),
  );

  private get isOwn(): boolean {
    return this.userId === this.stores.states.user.userId;
  }

  /**
   * Undefined while nothing is loaded, and also when the loaded player does not have this sport.
   * renderPlayer tells the two apart from a failed load.
   */
  private get sportProfile(): PlayerSportProfile | undefined {
    return this.loader.value?.sports.find(({ sportId }) => sportId === this.sportId);
  }

  override async init() {
    await this.loader.load();
  }

  /**
   * The menu is built when the button is pressed, from the player of the latest render. The title
   * heads the action sheet only, as the bar itself gets none.
   */
  private renderHeader(player: Player, title: string) {
    const { app, players } = this.stores.services;
    const onMore = () =>
      app.ui.showActionSheet({ title, options: new PlayerMenu(player).sportOptions(this.sportId) });
    const onChat = () => void players.ui.onChat(this.userId);
    // Nobody chats with themselves: on the user's own page the first entry is false, not a button.
    return (
      <OverlayHeader
        showBackButton
        shadow={false}
        onBack={this.close}
        buttons={[
          !this.isOwn && { icon: 'ico-chat', label: i18n.s('common:chat'), action: onChat },
          { icon: 'ico-more', label: i18n.s('common:more'), action: onMore },
        ]}
      />
    );
  }

  /**
   * Expects a loaded or cached player and picks the page for it. The order of the checks matters,
   * as each later step assumes that the earlier ones did not apply.
   */
  private renderPlayer(player: Player) {
    const { loader, sportProfile, tabs } = this;
    // Checked before the sport, so a restricted player gets the restricted page whether or not the
    // sport is present.
    const restricted = restrictedView(player, this.unblock.run);
    if (restricted)
      return (
        <View style={styles.restricted}>
          <PlayerProfileHeader player={player} onBack={this.close} />
          {restricted}
        </View>
      );
    if (!sportProfile?.sport) {
      // After a failed load a missing sport may only mean that the cached player is incomplete, so
      // a retry is offered. After a successful load the sport is really absent, and the page says
      // so.
      if (loader.hasFailed) return <LoadFailedPage onRetry={loader.load} onBack={this.close} />;
      const title = i18n.s('common:not_available.short');
      return <ClosedPage picture={Images._404()} pictureSize={170} title={title} onBack={this.close} />;
    }
    // The tab items carry key and title only; the whistle is added here for coaching, and the
    // other tabs stay without an icon.
    const items = tabs.items.map((tab) => ({
      ...tab,
      icon: tab.key === 'coaching' ? ('ico-whistle' as const) : undefined,
    }));
    // With a sport at hand, a failed load does not hide the page: the cached data stays, with a
    // retry line under the head.
    return (
      <View style={styles.page}>
        {this.renderHeader(player, sportName(sportProfile.sport))}
        <PlayerSportProfileHead player={player} sportProfile={sportProfile} />
        {loader.hasFailed && <FailedLine text={i18n.s('kit:failed.text')} onRetry={loader.load} />}
        <View style={styles.tabs}>
          <Tabs layout="even" tabs={items} active={tabs.active} onSelect={tabs.select} />
        </View>
        <TabPanes tabs={tabs}>
          {(key) => {
            // The key picks the component, and all panes accept the same SportPaneProps, so no
            // pane needs a special case here.
            const { Pane } = TABS[key];
            return <Pane player={player} sportProfile={sportProfile} />;
          }}
        </TabPanes>
      </View>
    );
  }

  override template() {
    // A cached player may lack the sport or its coach profile, and the route's tab depends on both.
    if (!this.loader.isSettled || this.unblock.isBusy)
      return <PlayerSportProfileLoading onBack={this.close} />;
    return (
      <LoaderPage loader={this.loader} onBack={this.close}>
        {(player) => this.renderPlayer(player)}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  restricted: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
