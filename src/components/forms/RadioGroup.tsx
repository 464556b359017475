import { Fragment, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import {
  ChoicePill,
  Colors,
  ErrorMark,
  FieldError,
  type IconName,
  scale,
  SideScroll,
  Text,
  verticalScale,
} from '~/components/ui';
import { useScrollToActive } from '~/components/ui/tabs/useScrollToActive';
import { ChoiceTile } from './ChoiceTile';
import { RadioRow } from './RadioRow';

export interface RadioOption<Value> {
  value: Value;
  label: string;
  icon?: IconName;
  /** A second line, in tiles and rows. */
  note?: string;
}

interface Choice<Value> extends RadioOption<Value> {
  isChosen: boolean;
  onPress: () => void;
}

interface Props<Value> {
  label: string;
  /** How the label is shown. With `none` only screen readers get it. */
  heading?: 'field' | 'section' | 'groupLabel' | 'none';
  options: readonly RadioOption<Value>[];
  value: NoInfer<Value> | null | undefined;
  onChange: (value: NoInfer<Value>) => void;
  /** Wrapping pills, one scrolling line of pills, equal tiles side by side, or a list of rows. */
  look?: 'pills' | 'line' | 'tiles' | 'rows';
  /** Replaces the look's own control. It must have the role `radio`. */
  renderOption?: (choice: Choice<Value>) => ReactNode;
  error?: string;
  hasError?: boolean;
  style?: StyleProp<ViewStyle>;
  optionsStyle?: StyleProp<ViewStyle>;
}

/** A single choice among a few options. */
export function RadioGroup<Value extends string | number | boolean | null>({
  label,
  heading = 'field',
  options,
  value,
  onChange,
  look = 'pills',
  renderOption = CONTROLS[look],
  error,
  hasError,
  style,
  optionsStyle,
}: Props<Value>) {
  const controls = options.map((option) => (
    <Fragment key={String(option.value)}>
      {renderOption({ ...option, isChosen: option.value === value, onPress: () => onChange(option.value) })}
    </Fragment>
  ));
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[heading === 'field' ? styles.field : styles.group, style]}
    >
      {hasError && <ErrorMark isMissing={!error} />}
      {heading !== 'none' && (
        <Text
          {...(heading === 'field' ? { size: 13, weight: 700 } : { type: heading })}
          {...(hasError && { color: Colors.RED })}
        >
          {label}
        </Text>
      )}
      {look === 'line' ? (
        <ScrollingLine chosen={String(value)} style={optionsStyle}>
          {controls}
        </ScrollingLine>
      ) : (
        <View style={[styles[look], optionsStyle]}>{controls}</View>
      )}
      <FieldError error={error} />
    </View>
  );
}

interface LineProps {
  /** The key of the chosen control, which stays in view. */
  chosen: string;
  children: readonly ReactElement[];
  style?: StyleProp<ViewStyle>;
}

function ScrollingLine({ chosen, children, style }: LineProps) {
  const [scroller, measure] = useScrollToActive(chosen, scale(50));
  return (
    <SideScroll ref={scroller} style={styles.scroller} contentContainerStyle={[styles.line, style]}>
      {children.map((control) => (
        <View key={control.key} onLayout={measure(String(control.key))}>
          {control}
        </View>
      ))}
    </SideScroll>
  );
}

const pill = (choice: Choice<unknown>) => <ChoicePill {...choice} />;
const CONTROLS = {
  pills: pill,
  line: pill,
  tiles: (choice: Choice<unknown>) => <ChoiceTile {...choice} style={styles.tile} />,
  rows: (choice: Choice<unknown>) => <RadioRow {...choice} />,
};

const styles = StyleSheet.create({
  field: { gap: verticalScale(6), marginBottom: verticalScale(14) },
  group: { gap: verticalScale(10) },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
  // The line scrolls under the page's side padding.
  scroller: { flexGrow: 0, marginHorizontal: -scale(16) },
  line: { gap: scale(8), paddingHorizontal: scale(16) },
  tiles: { flexDirection: 'row', gap: scale(8) },
  tile: { flex: 1 },
  rows: {},
});
