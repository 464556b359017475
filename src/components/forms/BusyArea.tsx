import { type KeyboardEvent, type PropsWithChildren, useEffect } from 'react';
import { Keyboard, type StyleProp, View, type ViewStyle } from 'react-native';

interface Props extends PropsWithChildren {
  isBusy: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

const MOVES_ON = ['Tab', 'Escape'];

function ignoreKey(event: KeyboardEvent) {
  if (MOVES_ON.includes(event.key)) return;
  event.preventDefault();
  event.stopPropagation();
}

/** Lets nothing be changed, by touch or by keyboard, that the save under way would leave out. */
export const BusyArea = ({ isBusy, style, children }: Props) => {
  // The footer is pressed while a phone's keyboard is open, and its keys fire no events that could be ignored.
  useEffect(() => {
    if (isBusy) Keyboard.dismiss();
  }, [isBusy]);
  // Only browsers fire it.
  const browserOnly = { onKeyDownCapture: isBusy ? ignoreKey : undefined } as object;
  return (
    <View pointerEvents={isBusy ? 'none' : 'auto'} {...browserOnly} style={style}>
      {children}
    </View>
  );
};
