/*
 * Draws the tab bar from the navigation state, with one item for each ordered tab. Pressing an
 * item only posts the tab's URI to the navigation service; the item looks selected when the state
 * marks its tab as active. The components are observers, so they render again when the state they
 * read changes.
 */
import { observer } from 'mobx-react-lite';
import { Platform, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import stores from '~/stores';
import type { TabItemState } from '~/stores/navigation';
import { TabLooks } from './TabLooks';

export const TabBar = observer(() => {
  const { app, navigation } = stores.states;
  // On Android the keyboard would lift the bar over the field that is being filled in.
  const underKeyboard = Platform.OS === 'android' && app.ui.keyboardOpen && !navigation.overlays.length;
  // The two conditions are separate: `tabbarVisible` can hide the bar on any platform, while the
  // keyboard hides it only on Android and only with no overlay open.
  if (underKeyboard || !navigation.tabbarVisible) return null;
  return (
    <View role="navigation" style={styles.bar}>
      <View role="tablist" style={styles.tabs}>
        {navigation.tabbar.orderedTabs.map((tab) => (
          <TabBarItem key={tab.name} tab={tab} />
        ))}
      </View>
    </View>
  );
});

/**
 * As an observer of its own, an item can follow its tab's `active` and `badge` without the whole
 * bar rendering again.
 */
const TabBarItem = observer(({ tab }: { tab: TabItemState }) => {
  // Each tab name needs an entry in `TabLooks`, or this destructuring throws.
  const { title, icon } = TabLooks[tab.name];
  const color = tab.active ? Colors.BLUE : Colors.BLACK;
  const label = i18n.s(title);
  // The label is cut to one line, while the badge appears only above zero. The comparison gives
  // false for 0, so React doesn't get a bare 0 to render outside a text element.
  return (
    <Tappable
      role="tab"
      aria-selected={tab.active}
      style={styles.item}
      onPress={() => stores.services.navigation.post(tab.routeUri)}
    >
      <SvgIcon name={icon} size={24} color={color} />
      <Text
        size={10.5}
        weight={tab.active ? 700 : 500}
        color={color}
        align="center"
        numberOfLines={1}
        keepsSize
        style={styles.name}
      >
        {label}
      </Text>
      {tab.badge > 0 && (
        <View style={styles.badge}>
          <Text size={11} weight={800} color={Colors.WHITE}>
            {tab.badge}
          </Text>
        </View>
      )}
    </Tappable>
  );
});

/**
 * The bar's bottom padding is never less than `verticalScale(8)`. If scaling changed nothing, a
 * safe space of 34 would give max(28, 8) = 28, and a safe space of 0 would give max(-6, 8) = 8.
 * The badge is positioned absolutely from the item's centre, so it takes no room from the icon or
 * the name.
 */
const styles = StyleSheet.create({
  bar: {
    paddingTop: verticalScale(8),
    paddingBottom: Math.max(safeBottomSpace - verticalScale(6), verticalScale(8)),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(-4)}px ${scale(16)}px rgba(10, 32, 120, 0.07)`,
  },
  tabs: { flexDirection: 'row' },
  item: { flex: 1, minHeight: 44, alignItems: 'center', gap: verticalScale(2) },
  /** A long name takes room from its neighbours, then is truncated. */
  name: { maxWidth: '110%', marginHorizontal: scale(-4) },
  badge: {
    position: 'absolute',
    left: '50%',
    top: -scale(5),
    minWidth: scale(18),
    minHeight: scale(18),
    paddingHorizontal: scale(2),
    borderRadius: scale(12),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.RED,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
});
