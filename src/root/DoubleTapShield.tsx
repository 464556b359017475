import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Dimensions, Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { window } from '~/common/scaling';
import { DOUBLE_TAP_PAUSE } from '~/components/ui/buttons/doubleTap';
import stores from '~/stores';

/** In points each way. */
const REACH = 30;

const isWeb = Platform.OS === 'web';
/** In a wide window, the app's column doesn't begin at the left edge. In browsers the shield isn't placed within it. */
const COLUMN_LEFT = isWeb ? 0 : (Dimensions.get('window').width - window.width) / 2;
const lastPress = { left: -REACH, top: -REACH };

function remember({ nativeEvent }: { nativeEvent: { pageX: number; pageY: number } }): void {
  lastPress.left = nativeEvent.pageX - COLUMN_LEFT;
  lastPress.top = nativeEvent.pageY;
}

/** In a browser a press beside all controls would take the focus from a field that has just opened, and its keyboard. */
const keepFocus = isWeb && { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/** For the root view, which also hears the presses in dialogs. */
export const pressListener = isWeb ? { onPointerDown: remember } : { onTouchStartCapture: remember };

function Shield() {
  const [place] = useState(() => ({ left: lastPress.left - REACH, top: lastPress.top - REACH }));
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), DOUBLE_TAP_PAUSE);
    return () => clearTimeout(timer);
  }, []);
  // A view that draws nothing would be flattened away on phones, and let the tap through.
  return isUp && <View aria-hidden collapsable={false} {...keepFocus} style={[styles.shield, place]} />;
}

/**
 * Covers the place of the last press for a moment when another page, sheet or dialog comes to the top. The second tap of
 * a double tap would press whatever that shows there. All around, everything can be pressed at once.
 */
export const DoubleTapShield = observer(() => <Shield key={stores.states.navigation.top?.componentId} />);

const styles = StyleSheet.create({
  shield: {
    position: (isWeb ? 'fixed' : 'absolute') as ViewStyle['position'],
    width: 2 * REACH,
    height: 2 * REACH,
  },
});
