/*
 * Loads the user's own reviews once and splits them by type into sections that open and close
 * under sticky headers. A single loader feeds the sections, each of which filters its own type out
 * of the loaded list. Opening a review from a cell passes the loader's load as the return
 * callback, so an edited or new review shows up when the user comes back.
 */
import type { ReviewType } from 'contract';
import { observableRef } from 'mobx';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import {
  Bone,
  Colors,
  ErrorState,
  FailedLine,
  scale,
  Skeleton,
  SvgIcon,
  Tappable,
  Text,
} from '~/components/ui';
import type { Review } from '~/stores/playerReview';
import { REVIEW_TYPE_ORDER, reviewTypeText } from './reviewRules';
import { WrittenReview } from './WrittenReview';

/** The latest twenty reviews that the user wrote, in collapsible sections by type. */
export class WrittenReviews extends BaseComponent {
  /**
   * Holds the closed types, so the empty start means that all sections are open. Only the
   * reference is observed: assign a new array, because a push into this one would not redraw
   * anything.
   */
  @observableRef private accessor collapsed: readonly ReviewType[] = [];
  /**
   * The value is undefined until a load succeeds, and renderCells relies on that to tell "not
   * loaded yet" from "no reviews".
   */
  private readonly reviews = new Loader<readonly Review[]>({
    load: () => this.stores.services.playerReview.getMyReviews(),
  });

  override async init() {
    await this.reviews.load();
  }

  /**
   * The wrapper's key carries a prefix because the section body next to it in the same list uses
   * the bare type as its key.
   */
  private renderHeader(type: ReviewType) {
    const { collapsed } = this;
    const isOpen = !collapsed.includes(type);
    // Builds on the array read during this render: closing appends the type, opening filters it
    // out.
    const toggle = () =>
      (this.collapsed = isOpen ? [...collapsed, type] : collapsed.filter((other) => other !== type));
    return (
      <View key={`header.${type}`}>
        <Tappable aria-expanded={isOpen} onPress={toggle} style={styles.header}>
          <Text type="section">{reviewTypeText(type, 'title')}</Text>
          <SvgIcon name={isOpen ? 'ico-arrow-down' : 'ico-arrow-up'} size={15} color={Colors.DARKGRAY} />
        </Tappable>
      </View>
    );
  }

  private renderCells(type: ReviewType) {
    // Only the content goes away when closed. The surrounding section view stays in template(),
    // which keeps the sticky indices right.
    if (this.collapsed.includes(type)) return null;
    const reviews = this.reviews.value?.filter(({ reviewType }) => reviewType === type);
    // No value yet gives three placeholder cells, whereas a loaded list without this type gives an
    // empty array and the note below.
    if (!reviews)
      return (
        <Skeleton style={styles.cells}>
          {[1, 2, 3].map((key) => (
            <View key={key} style={styles.placeholder}>
              <Bone width={45} height={45} />
              <Bone width={70} height={10} />
              <Bone width={44} height={10} />
            </View>
          ))}
        </Skeleton>
      );
    // Cells are keyed by the reviewed player, so one section must not hold two reviews of the same
    // player.
    return (
      <View style={styles.cells}>
        {!reviews.length && <Text type="note">{i18n.s('UserReview:by_you:no_reviews')}</Text>}
        {reviews.map((review) => (
          <WrittenReview key={review.targetUserId} review={review} onReturn={this.reviews.load} />
        ))}
      </View>
    );
  }

  /**
   * Header and body alternate as children of the scroll view, so header number n sits at index 2n:
   * three types give 0, 2 and 4. Adding a child between them, or dropping a body, would make the
   * wrong views stick.
   */
  override template() {
    // The methods are taken off the loader and passed on alone, so they must work without their
    // receiver.
    const { value, hasFailed, isRefreshing, load, refresh } = this.reviews;
    // A failure takes over the page only when there is nothing to show; with earlier reviews at
    // hand, a line with a retry appears above them.
    if (hasFailed && !value) return <ErrorState onRetry={load} />;
    return (
      <>
        {hasFailed && <FailedLine text={i18n.s('kit:failed.text')} onRetry={load} />}
        <ScrollView
          stickyHeaderIndices={REVIEW_TYPE_ORDER.map((_, section) => section * 2)}
          refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />}
        >
          {REVIEW_TYPE_ORDER.flatMap((type) => [
            this.renderHeader(type),
            <View key={type} style={styles.section}>
              {this.renderCells(type)}
            </View>,
          ])}
        </ScrollView>
      </>
    );
  }
}

/**
 * The header needs an opaque background, since cells scroll beneath it while it sticks.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: scale(52),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
  section: { borderBottomWidth: 1, borderBottomColor: Colors.WHITEGRAY },
  cells: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: scale(14),
    paddingHorizontal: scale(16),
    paddingBottom: scale(16),
  },
  placeholder: { flex: 1, alignItems: 'center', gap: scale(6) },
});
