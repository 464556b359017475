import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import { useScrollToActive } from './useScrollToActive';
import { SideScroll } from '../layout/SideScroll';

interface Props<Key extends string> {
  /** `badge` puts a red dot after the title, and is the dot's accessibility label. */
  tabs: readonly { key: Key; label: string; badge?: string; icon?: IconName }[];
  active: Key;
  onSelect: (key: Key) => void;
  /** The colour of the indicator below the active title. */
  color?: string;
  /** For a coloured header, where the active tab looks attached to the page below. */
  onHead?: boolean;
  /** For a few short titles: spread evenly, or centred. */
  layout?: 'even' | 'centered';
}

/** How much of the previous title stays visible. */
const BEFORE = 60;

/** A tab bar. Titles never shrink: the row scrolls, and keeps the active one in view. */
export function Tabs<Key extends string>({
  tabs,
  active,
  onSelect,
  color = Colors.BLUE,
  onHead,
  layout,
}: Props<Key>) {
  const [row, measure] = useScrollToActive(active, scale(BEFORE));
  return (
    <SideScroll
      ref={row}
      role="tablist"
      style={styles.scroller}
      contentContainerStyle={onHead ? styles.head : styles[layout ?? 'row']}
    >
      {tabs.map(({ key, label, badge, icon }) => {
        const isActive = key === active;
        return (
          <Touchable
            key={key}
            role="tab"
            aria-selected={isActive}
            onPress={() => onSelect(key)}
            onLayout={measure(key)}
            style={
              onHead
                ? [styles.headTab, isActive && styles.page]
                : [styles.tab, layout === 'even' && styles.evenTab, isActive && { borderBottomColor: color }]
            }
          >
            <Text
              size={onHead ? 13 : 14}
              weight={isActive ? 800 : 600}
              color={isActive || onHead ? Colors.BLACK : Colors.DARKGRAY}
            >
              {label}
            </Text>
            {icon && <SvgIcon name={icon} size={16} color={isActive ? Colors.BLACK : Colors.DARKGRAY} />}
            {badge ? <View role="img" aria-label={badge} style={styles.dot} /> : null}
          </Touchable>
        );
      })}
    </SideScroll>
  );
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0 },
  row: { gap: scale(20), paddingHorizontal: scale(16) },
  tab: {
    minHeight: 44,
    justifyContent: 'center',
    paddingTop: scale(3),
    borderBottomWidth: scale(3),
    borderBottomColor: Colors.TRANSPARENT,
  },
  even: { flexGrow: 1 },
  evenTab: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  centered: { flexGrow: 1, justifyContent: 'center', gap: scale(32) },
  head: { flexGrow: 1, paddingHorizontal: scale(4) },
  headTab: {
    flexGrow: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    // Five titles fit a common phone.
    paddingHorizontal: scale(8),
    borderTopLeftRadius: scale(12),
    borderTopRightRadius: scale(12),
  },
  dot: {
    position: 'absolute',
    top: scale(9),
    right: scale(-8),
    width: scale(8),
    height: scale(8),
    borderRadius: scale(4),
    backgroundColor: Colors.RED,
  },
  page: { backgroundColor: Colors.WHITE },
});
