import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { Colors } from '~/components/ui';
import { SwipeActions, type SwipeRowProps } from './SwipeActions';

/** A row that reveals actions when swiped left. It needs a `SwipeRoot` around the list. */
export function SwipeRow({ id, actions, children }: SwipeRowProps) {
  const row = useRef<SwipeableMethods>(null);
  // `reset` would leave the tap that closes an open row active, and so keep the next chat from opening.
  useEffect(() => row.current?.close(), [id]);
  return (
    <Swipeable
      ref={row}
      friction={1.5}
      overshootRight={false}
      renderRightActions={(_progress, _offset, { close }) => (
        <View style={styles.actions}>
          <SwipeActions actions={actions} close={close} />
        </View>
      )}
    >
      {children}
    </Swipeable>
  );
}

const styles = StyleSheet.create({
  /** A row may end at a fraction of a point, where the actions must not show through. */
  actions: { flexDirection: 'row', paddingVertical: 1, paddingRight: 1, backgroundColor: Colors.WHITE },
});
