/*
 * Renders one player of a ranking: place, avatar, name, kudos count and rounded score. The place
 * comes from the row's index in the list, not from the ranking itself, so the list must arrive
 * sorted and unfiltered. The user's own row is tinted.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlaceColors } from '~/common/colors';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { CredLeaderboardRanking } from '~/stores/credLeaderboards';
import { Cred } from '../Cred';

interface Props {
  ranking: CredLeaderboardRanking;
  index: number;
  onPress: () => void;
}

/** Only the first three show their place. */
export const RankingRow = observer(({ ranking, index, onPress }: Props) => {
  const { user, userId, numKudos, numUsers, score } = ranking;
  // A ranking without a player leaves no row, but the others keep their index: if the second is
  // missing, the places read 1 and 3.
  if (!user) return null;
  // Past the end of the colours this is undefined, which also drops the number, hides the frame
  // and shrinks the avatar. Index 0 shows a 1 and a 48 avatar; index 3 shows neither number nor
  // frame, and a 42 one.
  const medal = PlaceColors[index];
  return (
    <Touchable onPress={onPress} style={[styles.row, userId === stores.states.user.userId && styles.own]}>
      <View style={[styles.place, { backgroundColor: medal }]}>
        {medal && (
          <Text size={12} weight={800}>
            {index + 1}
          </Text>
        )}
      </View>
      <View aria-hidden style={[styles.frame, { borderColor: medal ?? Colors.TRANSPARENT }]}>
        <PlayerAvatar player={user} size={medal ? 48 : 42} disabled />
      </View>
      <View style={styles.facts}>
        <Text type="item" numberOfLines={3}>
          {user.name}
        </Text>
        <Text type="note">
          {i18n.s('UserKudosSummaryOverlay:total_kudos_given_by', { num: numKudos, people: numUsers })}
        </Text>
      </View>
      <Cred score={Math.round(score)} size={19} />
    </Touchable>
  );
});

/**
 * The frame is as wide as the large avatar plus its border, 48 + 2 × 3 = 54. Small avatars get the
 * same width, so the names line up.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingVertical: scale(7),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  own: { backgroundColor: Colors.PALEYELLOW },
  place: {
    width: scale(24),
    height: scale(24),
    borderRadius: scale(12),
    alignItems: 'center',
    justifyContent: 'center',
  },
  frame: { width: scale(54), alignItems: 'center', borderWidth: scale(3), borderRadius: scale(27) },
  facts: { flex: 1 },
});
