/*
 * Lists the reviews written about one player, a single type at a time, below a row that switches
 * the type. The observable `shown` pairs a type with its own paged list: choosing a type replaces
 * the pair and loads the new list, and the template draws from it. The list's loader fetches one
 * page from the review service, may withhold warnings about another player, and asks for the
 * reviewers' player records. What stands above the list depends on the type and on whose reviews
 * they are.
 */
import { DenormalizedReviewScope, PUBLIC_WARNING_THRESHOLD, ReviewType } from 'contract';
import { observableRef } from 'mobx';
import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { safeBottomSpace } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { ReviewStats } from '~/components/players/ReviewStats';
import { Colors, EmptyState, Images, PagedListView, scale, SvgIcon, Text } from '~/components/ui';
import type { Review } from '~/stores/playerReview';
import type { Player } from '~/stores/players';
import { LoadingItem } from './LoadingItem';
import { ReviewCard } from './ReviewCard';
import { areWarningsPublic, readableTypes } from './reviewRules';
import { ReviewTypeFilter } from './ReviewTypeFilter';

interface Props {
  player: Player;
  isViewingOtherReview: boolean;
  /** The type to list first. */
  type: ReviewType;
}

const { Endorsement, Feedback, Warning } = ReviewType;
/**
 * A withheld list of warnings holds no items either, so it ends in the same `no_warning` text as a
 * player without warnings.
 */
const EMPTY = {
  [Endorsement]: { picture: 'endorsement', text: 'common:no_endorsements' },
  [Feedback]: { picture: 'discussion', text: 'UserReview:no_feedback' },
  [Warning]: { picture: 'warning', text: 'UserReview:no_warning' },
} as const;

/** The reviews about a player, one type at a time. */
export class CommunityTab extends BaseComponent<Props> {
  /** Each type gets a new list, so that reviews never show under another type's filter. */
  @observableRef private accessor shown = this.listOf(this.props.type);

  /** The counts above the endorsements, which are refreshed with them. */
  private readonly stats = createRef<ReviewStats>();

  /**
   * The type is captured here, so a list still loading after a switch goes on asking for its own
   * type and fills only its own object, which `shown` no longer holds.
   */
  private listOf(type: ReviewType) {
    const list = new PagedList<Review>({
      // The reviewer's id identifies an item, which works as long as a reviewer has at most one
      // review in the list.
      keyOf: ({ sourceUserId }) => sourceUserId,
      load: async ({ offset, limit }) => {
        const { players, playerReview } = this.stores.services;
        // Only the first page refreshes the counts, so scrolling to later pages doesn't repeat the
        // request. While the stats aren't mounted the ref is null and the call is skipped.
        if (offset === 0) void this.stats.current?.load();
        const { models } = await playerReview.getReviews({
          targetUserId: this.props.player.userId,
          reviewType: type,
          skip: offset,
          limit,
          scopes: [DenormalizedReviewScope.Content, DenormalizedReviewScope.Reciprocal],
        });
        // Null says that no page could be had, in contrast to the empty array below, which is a
        // valid page with nothing in it.
        if (!models) return null;
        const isOthersWarnings = type === Warning && this.props.isViewingOtherReview;
        // The warnings known so far are the earlier pages plus this one: offset 20 with 5 models
        // asks about 25. The check comes before the reviewers are looked up, so nothing is
        // requested for withheld warnings.
        if (isOthersWarnings && !areWarningsPublic(offset + models.length)) return [];
        // Not awaited, so a card can appear before its author's name is there.
        players.getPlayersByUserIds(models.map(({ sourceUserId }) => sourceUserId));
        return models;
      },
    });
    return { type, list };
  }

  override async init() {
    await this.load();
  }

  private async load() {
    // Opening the feedback list counts as having seen it, so the badge is cleared up front,
    // whether or not the load succeeds.
    if (this.shown.type === Feedback) this.stores.states.user.badges.clear('feedback');
    await this.shown.list.load();
  }

  private readonly onChangeReviewType = (type: ReviewType) => {
    // `load` reads `shown`, so the pair has to be replaced first, or the previous type would be
    // loaded again.
    this.shown = this.listOf(type);
    void this.load();
  };

  private readonly renderReview = (review: Review) => (
    <ReviewCard
      review={review}
      showSourceUser
      isViewingOther={this.props.isViewingOtherReview}
      onReturn={() => void this.shown.list.refreshAll()}
      style={styles.card}
    />
  );

  private renderHeader() {
    const { type, list } = this.shown;
    // Until the list is ready its item count says nothing about the warnings, so no hint is drawn
    // from it.
    if (list.state !== 'ready') return undefined;
    if (type === Endorsement)
      return (
        <ReviewStats ref={this.stats} userId={this.props.player.userId} showHideLoader style={styles.stats} />
      );
    // Beyond this line only warnings about the signed-in user remain; feedback has no header, nor
    // have warnings about others.
    if (type !== Warning || this.props.isViewingOtherReview) return undefined;
    // Judged by the items now in the list, with the same rule that the loader applies to other
    // players' warnings.
    const isPublic = areWarningsPublic(list.items.length);
    const hint = isPublic ? 'UserReview:warning_public_hint' : 'UserReview:warning_hidden_hint';
    return (
      <View style={styles.hint}>
        <SvgIcon name="ico-transparent-warning" size={20} color={Colors.RED} />
        <Text type="note" style={styles.fill}>
          {i18n.s(hint, { num: PUBLIC_WARNING_THRESHOLD })}
        </Text>
      </View>
    );
  }

  override template({ isViewingOtherReview }: Props) {
    const { type, list } = this.shown;
    // The list view is keyed by type, so a switch mounts a new one and the scroll position of one
    // type isn't carried over to the next.
    return (
      <View style={[styles.fill, { backgroundColor: type === Warning ? Colors.LIGHTRED : Colors.LIGHTBLUE }]}>
        <ReviewTypeFilter
          types={readableTypes(isViewingOtherReview)}
          selected={type}
          onSelect={this.onChangeReviewType}
        />
        <PagedListView
          key={type}
          list={list}
          renderItem={this.renderReview}
          header={this.renderHeader()}
          skeleton={<LoadingItem />}
          empty={<EmptyState picture={Images[EMPTY[type].picture]()} title={i18n.s(EMPTY[type].text)} />}
          contentContainerStyle={styles.list}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  list: { paddingBottom: safeBottomSpace + scale(24) },
  card: { marginHorizontal: scale(12), marginBottom: scale(12) },
  stats: { marginBottom: scale(14) },
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingBottom: scale(12),
  },
});
