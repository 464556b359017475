/*
 * Draws one section per stat: a label, the best participants with their values, and a link to the
 * full ranking when some are left out. `categorySections` decides who is shown and how many are
 * left, and the rows here only look up names and texts. The link takes its source from the sheet's
 * stats, so it leads to the ranking of the same meet or competition.
 */
import { computed } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { TONES } from '~/components/players/StatusText';
import { statName } from '~/components/sports/sportNames';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import { ParticipantAvatar } from './ParticipantAvatar';
import { type CategorySection, categorySections, valueText } from './statRows';
import { StatsSheet } from './StatsSheet';

/**
 * Shared by the avatars and the circle that links to the rest, so that they are given the same
 * size. Half of it is the radius that makes the link round.
 */
const PICTURE = 44;

/** Each stat with the participants who have the most of it. */
export default class StatsByCategoriesOverlay extends StatsSheet<CategorySection> {
  protected readonly titleKey = 'stats:stats.by_categories';

  /**
   * Unless one team is chosen, a section with 8 or more entries is cut to 7, which leaves the
   * eighth cell for the link: 20 entries give 7 cells and "+13".
   */
  @computed protected get rows() {
    return categorySections(this.stats.input);
  }

  /**
   * The path needs the stat's key, not the `sportStatId` that identifies the row.
   */
  private openRanking(statKey: string): void {
    const { sourceType, sourceId } = this.stats;
    void this.stores.services.navigation.post(
      `/overlays/competitions/stat-ranking/${sourceType}/${sourceId}/${statKey}`,
    );
  }

  protected keyOf({ sportStatId }: CategorySection) {
    return sportStatId;
  }

  protected renderRow({ stat, cells, numMore }: CategorySection) {
    const { participants, source } = this.stats;
    // A summary can hold an id that the sport's stats lack. Then `stat` is undefined, the label
    // stays empty and loses its heading role, and no link is drawn, as there is no key to open.
    const label = source?.sport && stat ? statName(source.sport, stat) : '';
    return (
      <View testID="stat-section" style={styles.section}>
        <View style={styles.pill}>
          <Text size={11} weight={700} align="center" role={label ? 'heading' : undefined} keepsSize>
            {label}
          </Text>
        </View>
        <View style={styles.cells}>
          {cells.map(({ referenceId, value }) => {
            // Only a one-team list is filtered by this map beforehand, so otherwise an entry may
            // have no participant here. Its cell stays, but without a value. A count of 3 reads
            // "x3", while a computed percentage gets its own form from `valueText`.
            const participant = participants.get(referenceId);
            return (
              <View key={referenceId} style={styles.cell}>
                <ParticipantAvatar participant={participant} size={PICTURE} includeName />
                <Text size={13} weight={800} color={TONES.green}>
                  {participant && valueText(stat, value, (count) => `x${count}`)}
                </Text>
              </View>
            );
          })}
          {stat && numMore > 0 && (
            <View style={styles.cell}>
              <Touchable
                aria-label={`${label}: +${numMore}`}
                onPress={() => this.openRanking(stat.key)}
                style={styles.more}
              >
                <Text size={14} weight={800} color={Colors.BLUE}>
                  +{numMore}
                </Text>
              </Touchable>
            </View>
          )}
        </View>
      </View>
    );
  }
}

/**
 * Cells of 33.3% fit three to a line, so seven participants and the link wrap as 3, 3 and 2.
 */
const styles = StyleSheet.create({
  section: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: scale(6),
    padding: scale(12),
    paddingLeft: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  pill: {
    width: scale(80),
    marginTop: scale(10),
    padding: scale(4),
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTGREEN,
  },
  cells: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', rowGap: scale(10) },
  cell: { width: '33.3%', alignItems: 'center' },
  more: {
    width: scale(PICTURE),
    height: scale(PICTURE),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(PICTURE / 2),
    borderWidth: scale(1.5),
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
  },
});
