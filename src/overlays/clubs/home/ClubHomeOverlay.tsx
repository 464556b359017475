/*
 * Shows a club's home page: a bar, a scrolling column of sections, a create button for club admins
 * and a footer. ClubPage holds the loader, the access check and the navigation, and LoaderPage
 * calls renderClub once it has a group to show. The one piece of state kept here is stickyHeader,
 * which scrolling sets and which the bar and the top space read. What appears under the header
 * depends on membership, on the forum setting and on whether the full club has loaded.
 */
import { observable } from 'mobx';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { ZumaroAdminPrivilegeBanner } from '~/components/pages/FootNote';
import {
  BaseStyles,
  Colors,
  FloatingButton,
  RowSkeleton,
  Skeleton,
  TopSpace,
  verticalScale,
} from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ClubAbout } from '../about/ClubAbout';
import { ClubPage, type ClubRouteData } from '../ClubPage';
import { ClubDiscussion } from '../discussion/ClubDiscussion';
import { ClubUserFooter } from '../footer/ClubUserFooter';
import { ClubDetailHeaderNextActivities } from '../next/ClubDetailHeaderNextActivities';
import { clubCovers } from '../shared/ClubCoverHero';
import { ClubBannersCarousel } from './ClubBannersCarousel';
import { ClubHomeBar } from './ClubHomeBar';
import { ClubHomeHeader } from './ClubHomeHeader';
import { ClubLoading } from './ClubLoading';

/**
 * The bar turns sticky only beyond this offset; a scroll position exactly equal to it still counts
 * as the top.
 */
const STICKY_OFFSET = verticalScale(80);

/** The page on which a club opens. */
export default class ClubHomeOverlay extends BaseOverlay<ClubRouteData> {
  /**
   * Built once per overlay from the route data, so every section below shares the same page object
   * and loader.
   */
  private readonly page = new ClubPage(this.route.data, { checksAccess: true });
  @observable private accessor stickyHeader = false;

  override async init() {
    // Not awaited, so clearing the club's notifications cannot delay the opening of the page.
    void this.stores.services.notifications.clearNotifications(`group.${this.page.id}`);
    await super.init();
  }

  override async onActive() {
    await this.page.activate();
  }

  /**
   * An arrow field, so it can be handed to the ScrollView without losing this. It runs often
   * during a scroll, but MobX notifies observers only when the boolean flips, not on each event.
   */
  private readonly onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    this.stickyHeader = nativeEvent.contentOffset.y > STICKY_OFFSET;
  };

  override template() {
    return (
      <LoaderPage
        loader={this.page.loader}
        context="club"
        onBack={this.close}
        skeleton={<ClubLoading onBack={this.close} />}
      >
        {(group) => this.renderClub(group)}
      </LoaderPage>
    );
  }

  private renderClub(group: Group) {
    const { page, stickyHeader } = this;
    // The space above the bar continues the cover: black over a picture, yellow when the club has
    // none. Once the header is sticky, white replaces either.
    const coverColor = clubCovers(group).length ? Colors.BLACK : Colors.YELLOW;
    return (
      <View style={styles.page}>
        <TopSpace color={stickyHeader ? Colors.WHITE : coverColor} />
        <View style={BaseStyles.flex1}>
          <ClubHomeBar page={page} group={group} isSticky={stickyHeader} onBack={this.close} />
          <ScrollView
            bounces={false}
            scrollEventThrottle={24}
            onScroll={this.onScroll}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={BaseStyles.pb64}
          >
            <ClubHomeHeader page={page} group={group} />
            <ClubDetailHeaderNextActivities page={page} group={group} />
            <ClubBannersCarousel page={page} group={group} />
            {this.renderContent(group)}
          </ScrollView>
          {group.isUserAdmin && (
            <FloatingButton
              icon="ico-plus"
              label={i18n.s('common:create')}
              onPress={() => page.open(group.isExternal ? '/create-activity' : '/menu')}
            />
          )}
        </View>
        {this.renderFooter(group)}
      </View>
    );
  }

  /**
   * The order of the checks matters. A member of a club with a forum gets the discussion at once,
   * even while the full club is still loading; everybody else waits for it behind a skeleton. The
   * discussion must not scroll by itself, as it already lies inside the page's ScrollView.
   */
  private renderContent(group: Group) {
    if (group.isUserInGroup && group.enableForum)
      return <ClubDiscussion page={this.page} group={group} scrollEnabled={false} />;
    // A club that was cached from a list lacks its admins and some counters.
    if (!this.page.hasLoaded)
      return (
        <Skeleton>
          <RowSkeleton />
          <RowSkeleton />
        </Skeleton>
      );
    return <ClubAbout page={this.page} group={group} />;
  }

  /**
   * Access is checked first, so whoever lacks it sees the banner instead of the footer, whatever
   * kind of club it is. After that, an admin of an external club gets no footer at all.
   */
  private renderFooter(group: Group) {
    if (!this.page.hasAccess(group)) return <ZumaroAdminPrivilegeBanner />;
    return group.isExternal && group.isUserAdmin ? null : <ClubUserFooter group={group} place="home" />;
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
