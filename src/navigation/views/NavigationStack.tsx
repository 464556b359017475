import { Observer } from 'mobx-react-lite';
import { memo, useEffect } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Transition } from '~/components/base/Transition';
import stores from '~/stores';
import { ComponentState, type NavigableComponent } from '~/stores/navigation';
import { StackLayer } from './StackLayer';
import { TabLooks } from './TabLooks';

interface Props {
  items: readonly NavigableComponent[];
  /** The one that the user can use. Those above it are closing. */
  top: NavigableComponent | undefined;
  /** How many of the top items stay visible: the one beneath shows through while the top one moves. */
  visible?: number;
}

/** A tab screen is named after its tab; other pages have their own title. */
function tabName({ route }: NavigableComponent): string | undefined {
  const { orderedTabs } = stores.states.navigation.tabbar;
  const tab = orderedTabs.find(({ routeUri }) => route.key.startsWith(routeUri));
  return tab && i18n.s(TabLooks[tab.name].title);
}

/** Moving a view in the tree resets its scroll position. Where only one item shows, their order doesn't matter. */
const inStableOrder = (items: Props['items']) => [...items].sort((a, b) => a.componentId - b.componentId);

/** Renders a navigation stack. Covered pages are hidden but stay mounted, with their state. */
export const NavigationStack = ({ items, top, visible = 1 }: Props) => (
  <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
    {(visible > 1 ? items : inStableOrder(items)).map((item) => {
      const above = top ? items.slice(items.indexOf(item) + 1, items.indexOf(top) + 1) : [];
      const covered = above.filter(({ isSheet }) => !isSheet).length >= visible;
      return (
        <StackLayer
          key={item.componentId}
          isOnTop={item === top}
          name={tabName(item)}
          isPage
          style={[StyleSheet.absoluteFill, covered && styles.covered]}
        >
          <NavigationItem item={item} route={item.route} isTop={item === stores.states.navigation.top} />
        </StackLayer>
      );
    })}
  </View>
);

interface ItemProps {
  item: NavigableComponent;
  /** `route` and `isTop` are not read: they make `memo` render the page again when either changes. */
  route: NavigableComponent['route'];
  isTop: boolean;
}

/** Runs the lifecycle of a component that was constructed outside React, for as long as it is in the stack. */
const NavigationItem = memo(function NavigationItem({ item }: ItemProps) {
  useEffect(() => {
    void item.componentDidMount();
    return () => item.componentWillUnmount();
  }, [item]);
  return (
    <Observer>
      {() => (
        <Transition
          enter={item.transitionIn}
          leave={item.transitionOut}
          leaving={item.componentState === ComponentState.TransitionOut}
          style={styles.item}
        >
          {item.render()}
        </Transition>
      )}
    </Observer>
  );
});

const styles = StyleSheet.create({
  // With `display: 'none'` a virtualized list measures its rows as empty, and loses its scroll position.
  covered: Platform.OS === 'web' ? ({ visibility: 'hidden' } as ViewStyle) : { opacity: 0 },
  item: { flex: 1 },
});
