import { type ComponentProps, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput as PlatformInput, type TextStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { fieldFontScale, LARGEST_TEXT, scale } from '~/common/scaling';
import { face } from '../text/typeface';

type PlatformProps = ComponentProps<typeof PlatformInput>;

interface Props extends Omit<PlatformProps, 'ref'> {
  variant?: 'blue-stroke';
  hasError?: boolean;
  /** For a field of several lines with a fixed height. */
  scrollEnabled?: boolean;
  /** Lets callers focus and blur the input. */
  _ref?: PlatformProps['ref'];
  style?: StyleProp<TextStyle>;
}

export function TextInput({
  variant,
  hasError,
  multiline,
  scrollEnabled = !multiline,
  style,
  _ref,
  onFocus,
  onBlur,
  ...rest
}: Props) {
  const [isFocused, setFocused] = useState(false);
  return (
    <PlatformInput
      maxFontSizeMultiplier={LARGEST_TEXT}
      placeholderTextColor={Colors.MEDIUMGRAY}
      underlineColorAndroid={Colors.TRANSPARENT}
      aria-invalid={hasError}
      {...rest}
      ref={_ref}
      multiline={multiline}
      // On iOS only a field that doesn't scroll itself is kept clear of the keyboard while it grows.
      scrollEnabled={scrollEnabled}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={[
        styles.field,
        isFocused && styles.focused,
        variant === 'blue-stroke' && styles.blue,
        hasError && styles.wrong,
        style,
        multiline && styles.multiline,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    width: '100%',
    // In a row, a browser would otherwise keep it as wide as twenty letters.
    minWidth: 0,
    minHeight: 44,
    padding: scale(12),
    borderWidth: scale(1.5),
    borderRadius: scale(8),
    borderColor: Colors.DARKGRAY,
    backgroundColor: Colors.WHITE,
    color: Colors.BLACK,
    fontFamily: face(600),
    fontSize: fieldFontScale(14),
  },
  focused: { borderColor: Colors.BLUE, boxShadow: `0 0 0 ${scale(3)}px ${Colors.PALEBLUE}` },
  blue: { borderColor: Colors.BLUE, color: Colors.BLUE },
  wrong: { borderColor: Colors.RED },
  // @ts-expect-error Only browsers know it, and need it for a field that grows with its text.
  multiline: { textAlignVertical: 'top', fieldSizing: 'content' },
});
