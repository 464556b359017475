import { type ComponentRef, type ReactNode, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Tappable, Text } from '~/components/ui';

interface Props {
  tabs: readonly { key: string; title: string; count?: number; picture?: ReactNode }[];
  tabActive: string;
  onChangeTab: (key: string) => void;
  showCount?: boolean;
  style?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
}

/** How much of the previous tab stays visible, to show that the row scrolls. */
const BEFORE = 50;

/** Rounded category tabs above a list. */
export function SharedRoundTabComponent({ tabs, tabActive, onChangeTab, showCount, style, tabStyle }: Props) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const places = useRef<Record<string, number>>({});
  const reveal = (key: string) => {
    const place = places.current[key];
    if (place !== undefined) scroller.current?.scrollTo({ x: Math.max(0, place - scale(BEFORE)) });
  };
  const select = (key: string) => () => {
    reveal(key);
    onChangeTab(key);
  };
  return (
    <ScrollView
      ref={scroller}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.scroller}
      contentContainerStyle={[styles.row, style]}
    >
      {tabs.map(({ key, title, count = 0, picture }) => {
        const isActive = key === tabActive;
        return (
          <Tappable
            key={key}
            role="tab"
            aria-selected={isActive}
            onLayout={({ nativeEvent }) => {
              const isFirstLayout = places.current[key] === undefined;
              places.current[key] = nativeEvent.layout.x;
              if (isActive && isFirstLayout) reveal(key);
            }}
            onPress={select(key)}
            style={[styles.tab, isActive && styles.active, tabStyle]}
          >
            {picture}
            <Text size={13} weight={isActive ? 700 : 600} color={isActive ? Colors.BLACK : Colors.DARKGRAY}>
              {showCount ? `${title} • ${count}` : title}
            </Text>
          </Tappable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0 },
  row: { gap: scale(10), paddingVertical: verticalScale(12) },
  tab: {
    minHeight: scale(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    justifyContent: 'center',
    paddingHorizontal: scale(15),
    borderWidth: scale(1),
    borderRadius: scale(24),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  active: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
