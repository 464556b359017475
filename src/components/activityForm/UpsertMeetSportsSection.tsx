/*
 * Renders two horizontally scrolling radio groups: the offered sports, and below them the formats
 * of the selected one. Nothing is stored here: a tap reports the sport or format to the parent,
 * whose next `sport` and `formatId` decide what appears checked. Changing `sport` also replaces
 * the whole row of formats. The tiles and chips are memoised and get the parent's callbacks
 * unwrapped, so stable callbacks spare the unaffected ones a re-render.
 */
import type { Sport, SportFormat } from 'contract';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { capitalize } from '~/common/utilities';
import { sportName } from '~/components/sports/sportNames';
import { Colors, scale, SideScroll, SPORT_ICON_MAP, SvgIcon, Tappable, Text } from '~/components/ui';

interface Props {
  /**
   * Tiles appear in this order, and the ids serve as keys, so they must be unique.
   */
  sports: readonly Sport[];
  sport: Sport;
  /**
   * Matched against the formats of `sport`. An id from another sport may match none of them, and
   * then no chip is checked, so the parent has to keep the two in step.
   */
  formatId: number;
  /** This sport's tile gets the club badge. */
  clubSportId?: number | null;
  /**
   * A tap on the tile already selected is reported too; nothing here filters it out.
   */
  onSelectSport: (sport: Sport) => void;
  onSelectFormat: (format: SportFormat) => void;
}

/** Sport tiles above the format chips of the selected sport. */
export const UpsertMeetSportsSection = ({
  sports,
  sport,
  formatId,
  clubSportId,
  onSelectSport,
  onSelectFormat,
}: Props) => (
  <View>
    <Text type="section" role="heading" style={styles.title}>
      {i18n.s('UpsertMeetOverlay:sport_header')}
    </Text>
    <SideScroll
      role="radiogroup"
      aria-label={i18n.s('UpsertMeetOverlay:sport_header')}
      style={styles.bleed}
      contentContainerStyle={styles.row}
    >
      {sports.map((offered) => (
        <SportTile
          key={offered.id}
          sport={offered}
          isSelected={offered.id === sport.id}
          isClubSport={offered.id === clubSportId}
          onSelect={onSelectSport}
        />
      ))}
    </SideScroll>
    <SideScroll
      role="radiogroup"
      aria-label={i18n.s('matches:format')}
      style={styles.bleed}
      contentContainerStyle={styles.row}
    >
      {sport.formats.map((format) => (
        <FormatChip
          key={format.id}
          sport={sport}
          format={format}
          isSelected={format.id === formatId}
          onSelect={onSelectFormat}
        />
      ))}
    </SideScroll>
  </View>
);

/**
 * `Item` is what a tap hands back: the sport itself for a tile, a format for a chip. A chip still
 * needs `sport`, because the translation key of a format contains the sport's key.
 */
interface ItemProps<Item> {
  sport: Sport;
  isSelected: boolean;
  onSelect: (item: Item) => void;
}

/**
 * The tile passes its own `sport` to `onSelect`, so the list needs no closure per tile, which
 * would defeat `memo`. With no club sport, `isClubSport` is false for each tile, since null and
 * undefined equal no id.
 */
const SportTile = memo(
  ({ sport, isSelected, isClubSport, onSelect }: ItemProps<Sport> & { isClubSport: boolean }) => (
    <Tappable
      role="radio"
      aria-checked={isSelected}
      onPress={() => onSelect(sport)}
      style={[styles.tile, isSelected && styles.selectedTile]}
    >
      <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={36} />
      <Text size={12} weight={isSelected ? 700 : 600} align="center" numberOfLines={2}>
        {sportName(sport)}
      </Text>
      {isClubSport && (
        <View style={styles.badge}>
          <Text size={10.5} weight={700}>
            {i18n.s('common:club')}
          </Text>
        </View>
      )}
    </Tappable>
  ),
);

const FormatChip = memo(
  ({ sport, format, isSelected, onSelect }: ItemProps<SportFormat> & { format: SportFormat }) => (
    <Tappable
      role="radio"
      aria-checked={isSelected}
      onPress={() => onSelect(format)}
      style={[styles.chip, isSelected && styles.selectedChip]}
    >
      <Text size={13} align="center" color={isSelected ? Colors.BLUE : Colors.BLACK}>
        {capitalize(i18n.s(`sports:${sport.key}.formats.${format.key}`))}
      </Text>
    </Tappable>
  ),
);

/**
 * `as const` keeps values such as 'center' as literal types; widened to string, they would not fit
 * the style types once spread below.
 */
const outlined = {
  alignItems: 'center',
  justifyContent: 'center',
  borderWidth: scale(1.5),
  borderColor: Colors.LIGHTGRAY,
  backgroundColor: Colors.WHITE,
} as const;

/**
 * The negative margin of `bleed` and the padding of `row` are both 12, so the first item stays
 * aligned with the content above while scrolled items run to the wider edge. The top padding of 10
 * makes room for the badge, which is raised by 9.
 */
const styles = StyleSheet.create({
  title: { marginHorizontal: scale(4) },
  bleed: { marginHorizontal: -scale(12) },
  row: { gap: scale(8), paddingHorizontal: scale(12), paddingTop: scale(10) },
  tile: {
    ...outlined,
    width: scale(90),
    minHeight: scale(86),
    gap: scale(4),
    padding: scale(4),
    borderRadius: scale(16),
  },
  selectedTile: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
  badge: {
    position: 'absolute',
    top: -scale(9),
    paddingHorizontal: scale(8),
    paddingVertical: scale(1),
    borderRadius: scale(9),
    backgroundColor: Colors.YELLOW,
  },
  chip: {
    ...outlined,
    minWidth: scale(80),
    minHeight: scale(36),
    paddingHorizontal: scale(12),
    borderRadius: scale(18),
  },
  selectedChip: { borderColor: Colors.BLUE },
});
