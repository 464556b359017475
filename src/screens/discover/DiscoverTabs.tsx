/*
 * Draws one tab for each entry of `filterOptions`, in that order, and reports a press through
 * `onSelect`. It keeps no state: the caller decides which tab is active and what a press means, so
 * the same row serves for changing panes and for narrowing a search.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Tappable, Text } from '~/components/ui';
import { type DiscoverFilters, filterOptions } from './DiscoverModel';
import { FadeIn } from './FadeIn';

interface Props {
  active: DiscoverFilters | null;
  onSelect: (key: DiscoverFilters) => void;
}

export const DiscoverTabs = ({ active, onSelect }: Props) => (
  <View role="tablist" style={styles.row}>
    {filterOptions.map(({ key, icon, title }, index) => {
      // `active` is null during a search that is not narrowed, and then no tab is selected.
      const isActive = key === active;
      const color = isActive ? Colors.BLUE : Colors.DARKGRAY;
      return (
        <FadeIn key={key} delay={index * 60} style={styles.place}>
          <Tappable
            role="tab"
            aria-selected={isActive}
            onPress={() => onSelect(key)}
            style={[styles.tab, isActive && styles.active]}
          >
            <SvgIcon name={icon} size={16} color={color} />
            <Text type="badge" size={10} uppercase color={color} numberOfLines={1}>
              {i18n.s(title)}
            </Text>
          </Tappable>
        </FadeIn>
      );
    })}
  </View>
);

/**
 * An inactive tab has a transparent border of the same width, so selecting it does not shift the
 * layout.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  // Equal fifths would cut off the longest title.
  place: { flexGrow: 1, flexShrink: 1 },
  tab: {
    alignItems: 'center',
    gap: scale(3),
    paddingTop: scale(10),
    paddingBottom: scale(7),
    borderBottomWidth: scale(3),
    borderBottomColor: Colors.TRANSPARENT,
  },
  active: { borderBottomColor: Colors.BLUE },
});
