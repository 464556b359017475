/*
 * Lays out sports as a wrapping grid of option tiles and reports the id of the tapped one. It
 * keeps no selection itself: the parent passes the chosen ids and must update them after a tap.
 */
import type { Sport } from 'contract';
import { StyleSheet, View } from 'react-native';
import { sportName } from '~/components/sports/sportNames';
import { scale, SPORT_ICON_MAP } from '~/components/ui';
import { OptionTile } from './OptionTile';

interface Props {
  sports: readonly Sport[];
  /**
   * A null matches no sport, so `[null]` leaves all tiles unchosen.
   */
  chosenIds: readonly (number | null)[];
  role: 'checkbox' | 'radio';
  onPress: (sportId: number) => void;
}

/** Sports in rows of four. */
export const SportTiles = ({ sports, chosenIds, role, onPress }: Props) => (
  <View style={styles.grid}>
    {sports.map((sport) => (
      <View key={sport.id} style={styles.cell}>
        <OptionTile
          role={role}
          icon={SPORT_ICON_MAP[sport.key]}
          label={sportName(sport)}
          isChosen={chosenIds.includes(sport.id)}
          onPress={() => onPress(sport.id)}
          style={styles.tile}
        />
      </View>
    ))}
  </View>
);

/**
 * Cells take a quarter of the width including their padding, so four fit before the row wraps.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(12) },
  cell: { width: '25%', padding: scale(4) },
  tile: { flexGrow: 1 },
});
