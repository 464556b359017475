import { Platform, View, type ViewProps } from 'react-native';

const STEPS: Record<string, number | undefined> = {
  ArrowRight: 1,
  ArrowDown: 1,
  ArrowLeft: -1,
  ArrowUp: -1,
  PageDown: 5,
  PageUp: -5,
};

/** VoiceOver steps only through what has this trait, and lists named actions a second time. */
const STEPPED: ViewProps =
  Platform.OS === 'ios'
    ? { accessibilityRole: 'adjustable' }
    : { role: 'slider', accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }] };

interface Props extends ViewProps {
  onTurn: (steps: number) => void;
}

/** Lets keyboards and screen readers step through the values of a draggable control. */
export function Adjustable({ onTurn, ...rest }: Props) {
  // Only browsers fire `onKeyDown`.
  const keys: object = {
    onKeyDown(event: KeyboardEvent) {
      const steps = STEPS[event.key];
      if (!steps) return;
      event.preventDefault();
      onTurn(steps);
    },
  };
  return (
    <View
      accessible
      tabIndex={0}
      {...STEPPED}
      onAccessibilityAction={({ nativeEvent }) => onTurn(nativeEvent.actionName === 'increment' ? 1 : -1)}
      {...keys}
      {...rest}
    />
  );
}
