/*
 * Shows a player's reviews on a page with two tabs, one for the community and one for the
 * signed-in user. The player is looked up by the route's id on each render, and a page for
 * unavailable content takes over if none is found. `tab` says which side is visible, while
 * `mayHaveDraft` remembers that the user's own side has been opened and may hold unsent input. The
 * back button tells the opener before it closes the overlay.
 */
import { observable } from 'mobx';
import { Keyboard, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Colors, OverlayHeader, Tabs, TransitionConfig, TransitionTypes } from '~/components/ui';
import { ByYouTab } from './ByYouTab';
import { CommunityTab } from './CommunityTab';
import { initialType } from './reviewRules';

type Tab = 'community' | 'by_you';

/** What others wrote about a player, and what the signed-in user wrote. */
export default class UserReviewOverlay extends BaseOverlay<{
  /**
   * A string in the route, which the template converts to a number for the lookup.
   */
  userId: string;
  type?: string;
  isReviewing?: boolean;
}> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  @observable private accessor tab: Tab = this.route.data.isReviewing ? 'by_you' : 'community';
  /**
   * Has to be declared after `tab`, whose starting value it reads. Once true it stays true, since
   * input may be waiting from the first visit on.
   */
  @observable private accessor mayHaveDraft = this.tab === 'by_you';

  private readonly onSelect = (tab: Tab) => {
    // A phone leaves it open for a field that is merely hidden.
    Keyboard.dismiss();
    this.tab = tab;
    if (tab === 'by_you') this.mayHaveDraft = true;
  };

  /**
   * Belongs to the header's back button. The page for an unavailable player closes directly,
   * without calling the route's callback.
   */
  private readonly onBack = () => {
    this.route.callback?.();
    void this.close();
  };

  override template() {
    const { players, user } = this.stores.states;
    const player = players.getByUserId(Number(this.route.data.userId));
    if (!player) return <UnavailablePageSharedComponent onBack={this.close} />;
    // Decides on the title and the first type to list, and whether the hidden tab is kept.
    const isOther = player.userId !== user.userId;
    const isCommunity = this.tab === 'community';
    const tabs = (['community', 'by_you'] as const).map((key) => ({ key, label: i18n.s(`common:${key}`) }));
    // The community tab is unmounted when left, so it loads again on each return. The other tab is
    // first mounted when visited: opening on the community mounts one tab, and going to `by_you`
    // and back leaves both mounted, the second one hidden. On the user's own page it is not kept.
    return (
      <View style={styles.page}>
        <OverlayHeader
          showBackButton
          shadow={false}
          onBack={this.onBack}
          title={i18n.s(isOther ? 'common:whose_reviews' : 'UserReview:header_title', { whose: player.name })}
        />
        <View style={styles.tabs}>
          <Tabs layout="centered" tabs={tabs} active={this.tab} onSelect={this.onSelect} />
        </View>
        {isCommunity && (
          <CommunityTab
            player={player}
            isViewingOtherReview={isOther}
            type={initialType(this.route.data.type, isOther)}
          />
        )}
        {/* Hidden instead of unmounted, so that an unsent review is not lost. */}
        {(!isCommunity || (isOther && this.mayHaveDraft)) && (
          <View style={isCommunity ? styles.hidden : styles.page}>
            <ByYouTab player={player} isViewingOtherReview={isOther} />
          </View>
        )}
      </View>
    );
  }
}

/**
 * `hidden` takes the tab out of the layout while its components, and thus their state, live on.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  hidden: { display: 'none' },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
