/*
 * Shows fixed distance limits as pills. A tap writes straight to the shared filters and closes the
 * modal, with no confirm step in between.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ChoicePill, scale } from '~/components/ui';
import { BottomModalOverlay } from './BottomModalOverlay';

/**
 * These are bare numbers. The label adds `distanceUnit`, so 10 means ten of whichever unit the
 * filters use.
 */
const LIMITS = [5, 10, 15, 30, 45, 60];

/** Sets how far away a listed meet may be. A tap on the current limit removes it. */
export default class FilterDistanceOverlay extends BottomModalOverlay {
  onToggle(limit: number): void {
    const { filters } = this.stores.states;
    // With 15 set, a tap on 15 stores null and a tap on 30 stores 30.
    filters.maxDistance = filters.maxDistance === limit ? null : limit;
    void this.onClose();
  }

  protected get header() {
    return { title: i18n.s('filters:filter.distance') };
  }

  protected renderContent() {
    const { distanceUnit, maxDistance } = this.stores.states.filters;
    return (
      <View style={styles.limits}>
        {LIMITS.map((limit) => (
          <View key={limit} style={styles.limit}>
            <ChoicePill
              label={`< ${limit} ${distanceUnit}`}
              isChosen={limit === maxDistance}
              onPress={() => this.onToggle(limit)}
            />
          </View>
        ))}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  limits: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(12) },
  limit: { padding: scale(4) },
});
