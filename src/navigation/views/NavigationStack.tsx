import { Observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Transition } from '~/components/base/Transition';
import { ComponentState, type NavigableComponent } from '~/stores/navigation';

interface Props {
  items: readonly NavigableComponent[];
  /** How many of the top items stay visible: the one beneath shows through while the top one moves. */
  visible?: number;
}

/** Draws the components that navigation holds. Covered ones are hidden but stay mounted, with their state. */
export const NavigationStack = ({ items, visible = 1 }: Props) => (
  <View style={StyleSheet.absoluteFill}>
    {items.map((item, index) => {
      const covered = index < items.length - visible;
      const onTop = index === items.length - 1;
      return (
        <View
          key={item.componentId}
          style={[StyleSheet.absoluteFill, covered && styles.covered]}
          pointerEvents={onTop ? 'auto' : 'none'}
          aria-hidden={!onTop}
          importantForAccessibility={onTop ? 'auto' : 'no-hide-descendants'}
        >
          <NavigationItem item={item} />
        </View>
      );
    })}
  </View>
);

/** Lets a component that was built outside the view tree live as long as it stands in the stack. */
function NavigationItem({ item }: { item: NavigableComponent }) {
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
}

const styles = StyleSheet.create({ covered: { display: 'none' }, item: { flex: 1 } });
