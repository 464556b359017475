/*
 * Draws the blue DUPR card in one of two forms, depending on whether a linked rating is found for
 * the player. With one it shows the ID and a box each for doubles and singles; without one it
 * shows the tagline and a connect button. The button opens the connect page without passing on
 * `userId`, so the unlinked form suits the signed-in user only. Callers showing somebody else
 * should render the card only when a rating exists.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { linkedRating } from './linkedRating';

const BLUES = ['#0e398a', '#326fd0'] as const;
const PALE = '#dbe4f7';

/** A player's DUPR ID and ratings, or a button to connect an account. */
export const DUPRCard = observer(({ userId }: { userId: number | null }) => {
  // Looked up during the render of an observer, so observable state read on the way is tracked and
  // a change redraws the card.
  const rating = linkedRating(userId);
  // The gradient runs diagonally, from the top left corner to the bottom right.
  return (
    <LinearGradient colors={BLUES} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.card}>
      <View style={styles.head}>
        <Text size={17} weight={800} color={Colors.WHITE} style={styles.title}>
          {rating ? `ID: ${rating.duprId}` : i18n.s('dupr:tagline')}
        </Text>
        <Text size={22} weight={900} color={Colors.WHITE}>
          DUPR
        </Text>
        <Text size={8} color={Colors.WHITE} style={styles.mark}>
          ®
        </Text>
      </View>
      {rating ? (
        <View style={styles.ratings}>
          <Rating
            isFirst
            label={i18n.s('matches:doubles')}
            icon="ico-people"
            value={rating.doubles}
            reliability={rating.doublesReliabilityScore}
          />
          <Rating
            label={i18n.s('matches:singles')}
            icon="ico-user"
            value={rating.singles}
            reliability={rating.singlesReliabilityScore}
          />
        </View>
      ) : (
        <Touchable
          style={styles.connect}
          onPress={() => stores.services.navigation.post('/overlays/dupr/connect')}
        >
          <Text size={14} color={Colors.DUPRBLUE}>
            {i18n.s('common:connect')}
          </Text>
        </Touchable>
      )}
    </LinearGradient>
  );
});

interface RatingProps {
  label: string;
  icon: IconName;
  /**
   * Null is shown as "NR". A rating of 0 would still be shown as 0, since only null and undefined
   * fall back.
   */
  value: number | null;
  /** In percent. */
  reliability: number | null;
  /**
   * Gives the box a lighter background; nothing else depends on it.
   */
  isFirst?: boolean;
}

const Rating = ({ label, icon, value, reliability, isFirst }: RatingProps) => (
  <View style={[styles.rating, isFirst && styles.first]}>
    <View style={styles.label}>
      <Text size={12.5} color={Colors.WHITE}>
        {label}
      </Text>
      <SvgIcon name={icon} size={13} color={Colors.WHITE} />
    </View>
    <Text size={26} weight={800} color={Colors.WHITE}>
      {value ?? 'NR'}
    </Text>
    <Text size={11.5} weight={500} color={PALE}>
      {reliability !== null && `${reliability}% ${i18n.s('dupr:reliable')}`}
    </Text>
  </View>
);

/**
 * The negative margin of `mark` takes back most of the gap in `head`: 8 less 6 leaves about 2
 * scaled units between the name and its sign.
 */
const styles = StyleSheet.create({
  card: {
    gap: verticalScale(22),
    padding: scale(16),
    borderRadius: scale(16),
    boxShadow: `0 ${scale(8)}px ${scale(20)}px ${scale(-8)}px rgba(14, 57, 138, 0.6)`,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  title: { flex: 1 },
  mark: { alignSelf: 'flex-start', marginLeft: -scale(6) },
  ratings: { flexDirection: 'row', gap: scale(10) },
  rating: {
    flex: 1,
    paddingVertical: scale(9),
    paddingHorizontal: scale(12),
    borderRadius: scale(12),
  },
  first: { backgroundColor: 'rgba(255, 255, 255, 0.15)' },
  label: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  connect: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: scale(120),
    minHeight: scale(38),
    paddingHorizontal: scale(12),
    borderRadius: scale(8),
    backgroundColor: Colors.WHITE,
  },
});
