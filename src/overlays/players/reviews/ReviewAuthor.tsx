/*
 * Draws the head of a review card: the reviewer's avatar with a small badge for the type, a
 * sentence naming both people, and the age of the review. The names are looked up by id on each
 * render, and the component is an observer, so it can redraw when observed player data changes.
 */
import { ReviewType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { spanInWords } from '~/common/time';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import {
  type Review,
  ReviewTypeDescription,
  USER_REVIEW_TYPE_COLORS,
  USER_REVIEW_TYPE_ICON,
} from '~/stores/playerReview';

/**
 * Gives an empty string while the player is not in the store or has no name, so the sentence is
 * still drawn, with a gap in place of the name.
 */
const nameOf = (userId: number) => {
  const player = stores.states.players.getByUserId(userId);
  return player?.hasName ? player.name : '';
};

/** Who reviewed whom, and how long ago. */
export const ReviewAuthor = observer(({ review }: { review: Review }) => {
  // `createdAt` is in seconds and `Date.now()` in milliseconds, hence the factor of 1000 below. At
  // 1700000060000, a review created at 1700000000 has an age of 60000 ms, which is one minute.
  const { reviewType: type, sourceUserId, targetUserId, createdAt } = review;
  // The keys have to match the placeholders in the `A_gave_B_` texts: `a` is the one who wrote the
  // review, `b` the one it is about.
  const names = { a: nameOf(sourceUserId), b: nameOf(targetUserId) };
  const ink = type === ReviewType.Endorsement ? Colors.BLACK : Colors.WHITE;
  return (
    <View style={styles.row}>
      <PlayerAvatar userId={sourceUserId} size={34}>
        <View style={[styles.badge, { backgroundColor: USER_REVIEW_TYPE_COLORS[type] }]}>
          <SvgIcon name={USER_REVIEW_TYPE_ICON[type]} size={10} color={ink} />
        </View>
      </PlayerAvatar>
      <View style={styles.words}>
        <Text size={13} weight={700}>
          {i18n.s(`common:A_gave_B_${ReviewTypeDescription[type]}`, names)}
        </Text>
        <Text type="note">{spanInWords(Date.now() - createdAt * 1000)}</Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', gap: scale(12), marginBottom: scale(4) },
  badge: {
    position: 'absolute',
    right: scale(-7),
    bottom: scale(-7),
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: scale(2),
    borderRadius: scale(11),
    borderColor: Colors.WHITE,
  },
  words: { flex: 1 },
});
