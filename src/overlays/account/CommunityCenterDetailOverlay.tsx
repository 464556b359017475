/*
 * Shows the community named by the route, with its counts, its active clubs and a footer that
 * depends on membership. The name is looked up in Storage while rendering, whereas the counts are
 * requested by onLoad, on opening and again after joining or leaving. Both of those run through
 * change, which reports a success through tell. The footer reads the stores on each render, so it
 * needs no state of its own for the membership.
 */
import { observableRef } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';

import { Storage } from '~/common/storage';
import { BaseOverlay } from '~/components/base';
import { CommunityDetailActiveClubs } from './CommunityDetailActiveClubs';
import { CommunityDetailMetrics } from './CommunityDetailMetrics';
import { Button, EmptyState, Footer, Images, OverlayLargeHeader, Text, Touchable } from '~/components/ui';
import type { CommunityFeatures } from '~/stores/community';
import { NavigationPushTypes } from '~/stores/navigation';
import { enterCommunity, leaveCommunity } from './communityChanges';

/** A community's activity, and whether the user is a member. */
export default class CommunityCenterDetailOverlay extends BaseOverlay<{ communityId: string }> {
  /**
   * Null until the first answer, and again after an answer without a model; the metrics then show
   * dashes. Only the reference is observed, so a new object has to be assigned for the page to
   * redraw.
   */
  @observableRef accessor features: CommunityFeatures | null = null;

  /**
   * The route carries the id as text, but the checks against communityIds and activeCommunityId
   * compare without conversion: "12" would not match 12.
   */
  private get communityId(): number {
    return Number(this.route.data.communityId);
  }

  /**
   * May find nothing for the id. Then template shows the not-available state in place of the
   * content and the footer.
   */
  private get community() {
    return Storage.communities.getById(this.communityId);
  }

  /**
   * The request is started but not awaited, so init does not wait for the counts.
   */
  override async init() {
    void this.onLoad();
  }

  private async onLoad() {
    const { model } = await this.stores.services.community.getFeatures(this.communityId);
    this.features = model ?? null;
  }

  private readonly onJoinCommunity = () => this.change(enterCommunity, 'community:joined_community');
  private readonly onRemoveCommunity = () => this.change(leaveCommunity, 'community:removed_community');

  /** Joining or leaving also changes the community's counts. */
  private async change(change: (id: number) => Promise<boolean>, words: string) {
    // A false result ends the change here, with neither a reload nor a message. The reload is not
    // awaited, so the message does not wait for the new counts.
    if (!(await change(this.communityId))) return;
    void this.onLoad();
    this.tell(words, 'top');
  }

  /**
   * Starts the switch without waiting for it and closes the page, whereas joining and leaving keep
   * the page open.
   */
  private readonly onActiveCommunity = () => {
    void this.stores.services.filters.changeActiveCommunity(this.communityId);
    this.tell('community:switched_community', 'bottom');
    return this.close();
  };

  /**
   * The current id goes along as selectedCommunityId. The push type is the fourth argument, hence
   * the undefined before it.
   */
  private readonly onChangeCommunity = () =>
    this.stores.services.navigation.post(
      '/overlays/community-center/select/replace',
      { selectedCommunityId: this.communityId },
      undefined,
      NavigationPushTypes.REPLACE,
    );

  /**
   * The assertion on community holds because the callers are reached from the footer, which
   * template draws only when the community was found.
   */
  private tell(words: string, position: 'top' | 'bottom') {
    const text = i18n.s(words, { community: this.community!.name });
    this.stores.services.app.ui.indicate(text, undefined, undefined, undefined, position);
  }

  /**
   * The order of the checks matters. Someone who is not a member can join, even if they have
   * exactly one other community. A member with just this one can only change it, so the page does
   * not offer to leave the last community. With several, it can be removed, and made active if it
   * is not: for a member of 3 and 7 with 3 active, page 7 offers both and page 3 only the removal.
   */
  private renderFooter() {
    const { filters, user } = this.stores.states;
    if (!user.communityIds.includes(this.communityId))
      return <Button label={i18n.s('community:join_community.cta')} onPress={this.onJoinCommunity} />;
    if (user.communityIds.length === 1)
      return (
        <Link
          text={i18n.s('community:change_community')}
          color={Colors.BLUE}
          onPress={this.onChangeCommunity}
        />
      );
    return (
      <>
        {filters.activeCommunityId !== this.communityId && (
          <Button label={i18n.s('community:set_active')} onPress={this.onActiveCommunity} />
        )}
        <Link
          text={i18n.s('community:remove_community')}
          color={Colors.RED}
          onPress={this.onRemoveCommunity}
        />
      </>
    );
  }

  override template() {
    const { community } = this;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={community?.name}
          subtitle={community?.subname}
          showBackButton
          onClose={this.close}
        />
        {community ? (
          <>
            <ScrollView>
              <CommunityDetailMetrics features={this.features} />
              <CommunityDetailActiveClubs communityId={community.id} />
            </ScrollView>
            <Footer>{this.renderFooter()}</Footer>
          </>
        ) : (
          <EmptyState
            picture={Images._404()}
            title={i18n.s('common:not_available.title')}
            text={i18n.s('common:not_available.description')}
          />
        )}
      </View>
    );
  }
}

const Link = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Touchable style={styles.link} onPress={onPress}>
    <Text size={15} weight={700} color={color} align="center">
      {text}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  link: { minHeight: 44, justifyContent: 'center' },
});
