/*
 * Loads the review counts of a player and shows them as a strip of badges. `init` starts `load`,
 * which fills the observable `loading` and `stats`; `countOf` and the getters derive what to show
 * from `stats`, and `template` picks between the loader, nothing and the strip. `load` is public,
 * so a parent can call it again to refresh. Warnings and private feedback get badges only with
 * `fullReport`, ahead of the endorsements.
 */
import { PUBLIC_WARNING_THRESHOLD, ReviewType, type UserReviewTags } from 'contract';
import { observable, observableRef, runInAction } from 'mobx';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Image, Images, SideScroll, SvgIcon, Text, Touchable } from '~/components/ui';
import {
  type PlayerReviewStats,
  USER_REVIEW_TYPE_COLORS,
  USER_REVIEW_TYPE_ICON,
} from '~/stores/playerReview';
import { ReviewTag } from './ReviewTag';

interface Props {
  userId: number;
  style?: StyleProp<ViewStyle>;
  /**
   * Shared by the link and all the badges, so each of them leads to the same place.
   */
  onPress?: () => void;
  /**
   * The link sits on the line with the total, so it doesn't appear while that total is 0.
   */
  showSeeReviews?: boolean;
  /** No loader: the previous counts stay during a reload, and nothing shows before the first response. */
  showHideLoader?: boolean;
  /** With the numbers of warnings and of private feedback. */
  fullReport?: boolean;
}

/** The counts of the reviews that a player has received. */
export class ReviewStats extends BaseComponent<Props> {
  @observable accessor loading = false;
  /**
   * Observed by reference: a new object triggers an update, but a change to a field inside it
   * would not.
   */
  @observableRef accessor stats: PlayerReviewStats | null = null;

  override async init() {
    // Not awaited, so `init` finishes at once and the loader can show during the request.
    void this.load();
  }

  readonly load = async () => {
    this.loading = true;
    const { model } = await this.stores.services.playerReview.getReviewStats(this.props.userId);
    // Code after an `await` no longer runs in an action. Both writes are in one, so that no render
    // sees the loader gone but the counts still missing.
    runInAction(() => {
      this.loading = false;
      // A response without a model leaves the earlier counts in place.
      if (model) this.stats = model;
    });
  };

  private countOf(type: ReviewType) {
    // Finds the first entry of a type, which suits warnings and feedback. Endorsements have an
    // entry for each tag and so need their own getter. Undefined means no entry or nothing loaded,
    // which `template` tells apart from a count of 0.
    return this.stats?.counts.find(({ reviewType }) => reviewType === type)?.count;
  }

  private get endorsements() {
    const counts = this.stats?.counts ?? [];
    // `filter` and `toSorted` both return new arrays, so the stored counts keep their order.
    // Counts of 3, 9 and 5 come out as 9, 5, 3.
    return counts
      .filter(({ reviewType }) => reviewType === ReviewType.Endorsement)
      .toSorted((a, b) => b.count - a.count);
  }

  /** A single warning may be a grudge, so it takes a few before anybody sees them. */
  private get warnings() {
    const count = this.countOf(ReviewType.Warning) ?? 0;
    // A count equal to the threshold is still withheld; it takes one more. Undefined, not 0, is
    // what makes `template` leave the badge out.
    return count > PUBLIC_WARNING_THRESHOLD ? count : undefined;
  }

  override template({ style, onPress, showSeeReviews, showHideLoader, fullReport }: Props) {
    const { endorsements, warnings } = this;
    const feedback = this.countOf(ReviewType.Feedback);
    // The total has its own field in the stats and isn't summed from the badges.
    const total = this.stats?.endorsements ?? 0;
    // Unless `showHideLoader` is set, a reload also replaces counts that are already on screen.
    if (this.loading && !showHideLoader)
      return <Image source={Images.loader()} loadingDisabled align="center" style={styles.loader} />;
    if (!endorsements.length && feedback === undefined && warnings === undefined) return null;
    // When the badges can't be pressed, the strip itself takes keyboard focus so that it can still
    // be scrolled. With `onPress` the badges are there to be focused instead.
    return (
      <View style={style}>
        {total > 0 && (
          <View style={[styles.line, showSeeReviews && styles.spread]}>
            <Text size={12} weight={700}>
              {i18n.s('common:endorsed_by', { count: total })}
            </Text>
            {showSeeReviews && (
              <Touchable role="link" onPress={onPress}>
                <Text size={13} weight={700} color={Colors.BLUE}>
                  {i18n.s('common:see_reviews')}
                </Text>
              </Touchable>
            )}
          </View>
        )}
        <SideScroll tabIndex={onPress ? undefined : 0} contentContainerStyle={styles.badges}>
          {fullReport && warnings !== undefined && (
            <Circle
              type={ReviewType.Warning}
              text={i18n.s('common:warnings', { count: warnings })}
              onPress={onPress}
            />
          )}
          {fullReport && feedback !== undefined && (
            <Circle
              type={ReviewType.Feedback}
              text={`${feedback} ${i18n.s('common:feedback').toLowerCase()}`}
              onPress={onPress}
            />
          )}
          {endorsements.map(({ tag, count }) => (
            <ReviewTag
              key={tag}
              tag={tag as UserReviewTags}
              count={count}
              size={42}
              iconSize={14}
              textSize={11}
              style={styles.badge}
              onPress={onPress}
            />
          ))}
        </SideScroll>
      </View>
    );
  }
}

interface CircleProps {
  type: ReviewType;
  text: string;
  onPress?: () => void;
}

/**
 * The warning and feedback badge. Colour and icon are looked up by type, and it shares the `badge`
 * style with the rosettes so that the strip lines up.
 */
const Circle = ({ type, text, onPress }: CircleProps) => (
  <Touchable onPress={onPress} style={styles.badge}>
    <View style={[styles.disc, { backgroundColor: USER_REVIEW_TYPE_COLORS[type] }]}>
      <SvgIcon name={USER_REVIEW_TYPE_ICON[type]} size={18} color={Colors.WHITE} />
    </View>
    <Text size={11} align="center" color={Colors.DARKGRAY}>
      {text}
    </Text>
  </Touchable>
);

/**
 * Width, height and radius of the disc all go through `verticalScale`. Mixing in `scale` could
 * make it an oval.
 */
const styles = StyleSheet.create({
  loader: { width: scale(36), height: scale(36) },
  line: { flexDirection: 'row', justifyContent: 'center', marginBottom: verticalScale(8) },
  spread: { justifyContent: 'space-between' },
  badges: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: scale(8) },
  badge: { minWidth: scale(64), maxWidth: scale(96), paddingHorizontal: scale(4), alignItems: 'center' },
  disc: {
    width: verticalScale(36),
    height: verticalScale(36),
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: verticalScale(3),
    borderRadius: verticalScale(18),
  },
});
