/*
 * Shows both sides' players as tiles and reports the id of the one that is tapped. It knows
 * nothing of the stat itself: the caller holds that and saves it in onSaveStat.
 */
import { StyleSheet, View } from 'react-native';
import { scale, Text, Touchable } from '~/components/ui';
import { ScoringPicture } from './ScoringPicture';
import { SideColumns } from './SideColumns';
import { playerName, type ScoringPlayer, type ScoringSides } from './sides';

interface Props {
  sides: ScoringSides;
  /**
   * Gets only the player's id, so the caller must still have the chosen stat at hand when it is
   * called.
   */
  onSaveStat: (participantId: ScoringPlayer['id']) => void;
}

/** Takes the place of the rosters while a chosen stat waits for its player. The caller provides the scrolling. */
export const MatchTeamsSwiperComponent = ({ sides, onSaveStat }: Props) => (
  <SideColumns sides={sides}>
    {({ players }, side) => (
      <View style={[styles.tiles, side === 'right' && styles.right]}>
        {players.map((player) => (
          <Touchable key={player.id} onPress={() => onSaveStat(player.id)} style={styles.tile}>
            <ScoringPicture player={player} size={42} mark="bib" />
            <Text size={10.5} weight={700} align="center" numberOfLines={2}>
              {playerName(player)}
            </Text>
          </Touchable>
        ))}
      </View>
    )}
  </SideColumns>
);

/**
 * Three tiles of 33.3% fill 99.9% of a row, and a fourth wraps. On the right side an incomplete
 * row is pushed to the outer edge.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(4) },
  right: { justifyContent: 'flex-end' },
  tile: { width: '33.3%', alignItems: 'center', gap: scale(3), paddingVertical: scale(8) },
});
