/*
 * Renders a side-scrolling row of tabs whose selection belongs to the parent. A press only reports
 * the tab's key through onChangeTab, and the marking moves once the parent passes that key back as
 * tabActive. The scroll hook receives the same active key, and a layout handler for each tab, to
 * bring the active one into view.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SideScroll, Tappable, Text } from '~/components/ui';
import { useScrollToActive } from '~/components/ui/tabs/useScrollToActive';

interface Props {
  /**
   * The key identifies a tab for React, for the layout measurements and for the callback, so it
   * must be unique in the row.
   */
  tabs: readonly { key: string; title: string; count?: number; picture?: ReactNode }[];
  tabActive: string;
  onChangeTab: (key: string) => void;
  /**
   * Applies to the whole row: "Open" with a count of 3 reads "Open • 3", and a tab without a count
   * reads "• 0" after its title.
   */
  showCount?: boolean;
  /** Marks the active tab like a filter chip, in blue with white text, instead of green. */
  isBlue?: boolean;
  /**
   * Goes to the scrolled content and not to the scroller's own frame.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Applied last, so it also overrides the colours of the active tab.
   */
  tabStyle?: StyleProp<ViewStyle>;
}

/** How much of the previous tab stays visible, to show that the row scrolls. */
const BEFORE = 50;

/** Rounded category tabs above a list. */
export function SharedRoundTabComponent(props: Props) {
  const { tabs, tabActive, onChangeTab, showCount, isBlue, style, tabStyle } = props;
  const [scroller, measure] = useScrollToActive(tabActive, scale(BEFORE));
  return (
    <SideScroll
      ref={scroller}
      role="tablist"
      style={styles.scroller}
      contentContainerStyle={[styles.row, style]}
    >
      {tabs.map(({ key, title, count = 0, picture }) => {
        // If tabActive matches no key, no tab is marked as selected.
        const isActive = key === tabActive;
        return (
          <Tappable
            key={key}
            role="tab"
            aria-selected={isActive}
            onLayout={measure(key)}
            onPress={() => onChangeTab(key)}
            style={[styles.tab, isActive && (isBlue ? styles.blue : styles.green), tabStyle]}
          >
            {picture}
            <Text
              size={13}
              weight={isActive ? 700 : 600}
              color={isActive && isBlue ? Colors.WHITE : Colors.BLACK}
            >
              {showCount ? `${title} • ${count}` : title}
            </Text>
          </Tappable>
        );
      })}
    </SideScroll>
  );
}

/**
 * Inactive tabs have a border too, and the active styles only recolour it, so selecting a tab
 * doesn't change its border width.
 */
const styles = StyleSheet.create({
  scroller: { flexGrow: 0 },
  row: { gap: scale(8), paddingVertical: verticalScale(12) },
  tab: {
    minHeight: scale(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    justifyContent: 'center',
    paddingHorizontal: scale(12),
    borderWidth: scale(1),
    borderRadius: scale(24),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  blue: { borderColor: Colors.BLUE, backgroundColor: Colors.BLUE },
  green: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
