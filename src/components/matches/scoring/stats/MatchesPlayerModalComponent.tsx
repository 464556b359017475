/*
 * Shows a player's counted stats in a bottom sheet, spread over the pages of a carousel, with the
 * picture, name and position on top. Counts come from the given index, and steps go back to the
 * caller with the ids of the player and the stat. Derived stats are left out, as they cannot be
 * stepped.
 */
import type { Sport, SportStat } from 'contract';
import { StyleSheet, View } from 'react-native';
import { chunk } from '~/common/utilities';
import { statName } from '~/components/sports/sportNames';
import { BottomPopup, Carousel, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { ScoringPicture } from '../players/ScoringPicture';
import { playerName, type ScoringPlayer } from '../players/sides';
import { StatCounter } from './StatCounter';
import { countedStats, showAboutStats, statColor, type StatIndex } from './statValues';

interface Props {
  /**
   * Closing is up to the caller: `onClose` asks for it, and the sheet stays until this turns
   * false.
   */
  visible: boolean;
  /** Keep passing the last player while the sheet slides away. */
  player: ScoringPlayer | undefined;
  sport: Sport | undefined;
  stats: StatIndex;
  /** Without it, the sheet is read-only. */
  onStep?: (participantId: ScoringPlayer['id'], statId: number, delta: number) => void;
  onClose: () => void;
}

/**
 * Six boxes wrap into three rows of two. Thirteen stats make pages of 6, 6 and 1.
 */
const PER_PAGE = 6;

/** A sheet with one player's count of every stat in a set. */
export function MatchesPlayerModalComponent({ visible, player, sport, stats, onStep, onClose }: Props) {
  // Returning null removes the popup at once, so clearing `player` together with `visible` would
  // cut off the closing animation.
  if (!player || !sport) return null;

  const explain = (stat: SportStat) => {
    // The sheet is a dialog, and would cover the page that opens.
    onClose();
    showAboutStats(sport, stat);
  };
  // The counter knows just a delta, and the ids are added here. A player or stat that is missing
  // from the index shows 0.
  const box = (stat: SportStat) => (
    <View key={stat.id} style={styles.box}>
      <Touchable onPress={() => explain(stat)} style={styles.label}>
        <Text size={12} weight={700} color={statColor(stat)} style={styles.shrink}>
          {statName(sport, stat)}
        </Text>
        <SvgIcon name="ico-question-mark-circle" size={12} color={statColor(stat)} />
      </Touchable>
      <StatCounter
        stat={stat}
        count={stats.get(player.id)?.get(stat.id) ?? 0}
        name={statName(sport, stat)}
        onStep={onStep && ((delta) => onStep(player.id, stat.id, delta))}
      />
    </View>
  );

  // `playerName` gives a fallback text for a hidden or nameless player, and the header greys it so
  // that it does not read as a real name.
  return (
    <BottomPopup
      visible={visible}
      dismissible
      title={playerName(player)}
      onClose={onClose}
      header={
        <View style={styles.header}>
          <ScoringPicture player={player} size={42} mark="bib" />
          <View style={styles.shrink}>
            <Text
              type="section"
              role="heading"
              numberOfLines={2}
              color={player.name ? Colors.BLACK : Colors.MEDIUMGRAY}
            >
              {playerName(player)}
            </Text>
            {player.position && <Text type="note">{player.position}</Text>}
          </View>
        </View>
      }
      content={
        <Carousel
          items={chunk(countedStats(sport), PER_PAGE)}
          keyOf={(_, page) => page}
          renderItem={(page) => <View style={styles.page}>{page.map(box)}</View>}
          style={styles.pages}
        />
      }
    />
  );
}

/**
 * Two boxes of 48.7% leave 2.6% of the row, which `space-between` puts between them. Boxes wider
 * than 50% would no longer fit in pairs.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(14), padding: scale(16) },
  shrink: { flexShrink: 1 },
  pages: { marginBottom: scale(12) },
  page: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: scale(8),
    paddingHorizontal: scale(16),
  },
  box: {
    width: '48.7%',
    justifyContent: 'space-between',
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(4),
    paddingHorizontal: scale(12),
    paddingTop: scale(10),
  },
});
