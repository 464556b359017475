/*
 * Draws one community as a radio button: its name in two parts, an optional subname and a last
 * line with the distance or the note that it was already added. The parent owns the selection; it
 * passes in the selected id and gets the pressed one through onSelect. Membership and the unit of
 * distance come from the stores, which the row observes.
 */
import type { Community } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import stores from '~/stores';
import { placeOf, surroundingsOf } from '~/components/communities/communityNames';

/** A community, with its distance when the device's position is known. */
export type NearbyCommunity = Community & { distance: number | null };

interface Props {
  community: NearbyCommunity;
  /**
   * Null while nothing is selected, so that no row is checked.
   */
  selectedCommunityId: number | null;
  onSelect: (id: number) => void;
  /** Shows the user's own communities as disabled. */
  disableAdded: boolean;
}

/** A selectable community row. */
export const CommunityItem = observer(({ community, selectedCommunityId, onSelect, disableAdded }: Props) => {
  // Only a distance of null hides its line, so a community at distance 0 still shows it.
  const { id, name, subname, distance } = community;
  const { filters, user } = stores.states;
  // Without disableAdded, the user's own communities can be chosen like any other.
  const isDisabled = disableAdded && user.communityIds.includes(id);
  // Disabled wins over selected. If 5 is both the selected id and one of the user's communities, a
  // list with disableAdded shows it as added and unchecked.
  const isSelected = id === selectedCommunityId && !isDisabled;
  // White text relies on the blue background of styles.selected, so the two have to change
  // together.
  const color = isSelected ? Colors.WHITE : Colors.BLACK;
  return (
    <Tappable
      role="radio"
      aria-checked={isSelected}
      disabled={isDisabled}
      onPress={() => onSelect(id)}
      style={[styles.card, isSelected && styles.selected, isDisabled && styles.disabled]}
    >
      <Text size={15} weight={700} color={color}>
        {placeOf(name)}
      </Text>
      <Text size={12} weight={500} color={color}>
        {surroundingsOf(name)}
      </Text>
      {subname && (
        <Text size={12} weight={500} color={color}>
          {subname}
        </Text>
      )}
      {isDisabled ? (
        <View style={[styles.last, styles.added]}>
          <SvgIcon name="ico-checkmark" size={11} color={Colors.MEDIUMGREEN} />
          <Text size={12} weight={700}>
            {i18n.s('community:already_added')}
          </Text>
        </View>
      ) : (
        distance !== null && (
          <Text size={12} weight={700} color={color} style={styles.last}>
            {i18n.decimal(distance)} {filters.distanceUnit}
          </Text>
        )
      )}
    </Tappable>
  );
});

/**
 * In a card taller than its texts, the automatic top margin of last pushes that line to the
 * bottom. A disabled card keeps its border but makes it transparent, so its content stays in line
 * with that of the other cards.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    minHeight: verticalScale(78),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(12),
    borderWidth: scale(1.5),
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  selected: { borderColor: Colors.BLUE, backgroundColor: Colors.BLUE },
  disabled: { borderColor: Colors.TRANSPARENT, backgroundColor: Colors.TRANSPARENT, opacity: 0.7 },
  added: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  last: { marginTop: 'auto', paddingTop: verticalScale(5) },
});
