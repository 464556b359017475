/*
 * Sums up one dimension's leaderboard on a pressable card: the leader with a score, two smaller
 * places beside it, and the number of further players. Everything shown comes from the summary
 * passed in, and a press is left to the caller. Without a known leader the card shows a short text
 * instead, even if there are other rankings.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { cardStyle, Colors, scale, Text, Touchable } from '~/components/ui';
import type { CredLeaderboardSummary } from '~/stores/credLeaderboards';
import { CredPill } from '../CredPill';

/**
 * Has to match the number of rankings taken apart in the card, since the count of further players
 * is what remains after them. With 8 ranked the card tells of 5 more; with 3 or fewer the line is
 * left out.
 */
const SHOWN = 3;
/**
 * Shared by the avatars and the dashed circles for open places, so both take the same room.
 */
const RUNNER_UP_SIZE = 32;

interface Props {
  title: string;
  summary: CredLeaderboardSummary;
  onPress: () => void;
}

/** The top three of one dimension. */
export const StreetCredKudoCard = observer(({ title, summary: { numRanked, rankings }, onPress }: Props) => {
  // A short list leaves the later names undefined. With one ranked player both runner-up places
  // are drawn as open circles, as they are for a ranking whose user is missing.
  const [first, second, third] = rankings;
  return (
    <Touchable onPress={onPress} style={[cardStyle, styles.card]}>
      <Text size={14} weight={800} align="center">
        {title}
      </Text>
      {first?.user ? (
        <>
          <View style={styles.podium}>
            <View style={styles.column}>
              <View aria-hidden>
                <PlayerAvatar player={first.user} size={54} disabled />
              </View>
              <CredPill label={`${Math.round(first.score)}crd`} style={styles.score} />
            </View>
            <View style={styles.column}>
              <View aria-hidden style={styles.runnersUp}>
                {[second?.user, third?.user].map((player, place) =>
                  player ? (
                    <PlayerAvatar key={place} player={player} size={RUNNER_UP_SIZE} disabled />
                  ) : (
                    <View key={place} style={styles.open} />
                  ),
                )}
              </View>
              {numRanked > SHOWN && (
                <Text size={11} color={Colors.DARKGRAY}>
                  {i18n.s('StatsSection:num_players', { num: numRanked - SHOWN })}
                </Text>
              )}
            </View>
          </View>
          <Text size={12} weight={700} align="center" numberOfLines={1}>
            {first.user.name}
          </Text>
        </>
      ) : (
        <View style={styles.empty}>
          <Text type="note" align="center">
            {i18n.s('StatsSection:no_ranking_data_yet')}
          </Text>
        </View>
      )}
    </Touchable>
  );
});

/**
 * The negative margin pulls the score up over the lower edge of the leader's avatar, and the white
 * border sets it off from the picture. `open` becomes a circle because its radius is half its
 * size, 16 for 32. `minHeight` keeps a card without rankings from collapsing to its text.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: scale(6), minHeight: scale(130), padding: scale(12) },
  podium: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: scale(4) },
  column: { alignItems: 'center' },
  score: { marginTop: scale(-14), borderWidth: scale(2), borderColor: Colors.WHITE },
  runnersUp: { flexDirection: 'row', gap: scale(4), marginBottom: scale(4) },
  open: {
    width: scale(RUNNER_UP_SIZE),
    height: scale(RUNNER_UP_SIZE),
    borderRadius: scale(RUNNER_UP_SIZE / 2),
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
  },
  empty: { flexGrow: 1, justifyContent: 'center' },
});
