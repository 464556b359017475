/*
 * Shows one tile per gender and reports a tap through the route's callback, then closes the modal.
 * It stores nothing itself: the current value comes in with the route's data, and keeping the new
 * one is up to the caller.
 */
import { PlayerGender } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GENDER_ICON_MAP, scale } from '~/components/ui';
import { BottomModalOverlay } from './BottomModalOverlay';
import { OptionTile } from './OptionTile';

const GENDERS = [PlayerGender.Male, PlayerGender.Female, PlayerGender.NonBinary];

/** Hands a gender to the callback, or null when the current one is tapped again. */
export default class FilterGenderOverlay extends BottomModalOverlay<{ gender?: PlayerGender | null }> {
  onSelect(gender: PlayerGender): void {
    // With `Male` as the current value, a tap on it hands over null and a tap on `Female` hands
    // over `Female`. The call comes before the close, so the caller has the value while the modal
    // is still leaving.
    this.route.callback?.(gender === this.route.data.gender ? null : gender);
    void this.onClose();
  }

  protected get header() {
    return { title: i18n.s('filters:filter.gender') };
  }

  protected renderContent() {
    return (
      <View style={styles.row}>
        {GENDERS.map((gender) => (
          <OptionTile
            key={gender}
            role="radio"
            icon={GENDER_ICON_MAP[gender]}
            label={i18n.s(`common:gender.${gender}`)}
            isChosen={gender === this.route.data.gender}
            onPress={() => this.onSelect(gender)}
          />
        ))}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(6) },
});
