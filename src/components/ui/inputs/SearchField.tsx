/*
 * Wraps the shared `TextInput` in a rounded field with a search icon and, while there is text, a
 * clear button. The text belongs to the owner: typing goes out through `onChange` and comes back
 * as `value`. Only the focus is kept here, to draw the ring around the whole field.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { IconButton } from '../buttons/IconButton';
import { TextInput } from './TextInput';

interface Props {
  /**
   * Must be a string; the clear button shows whenever it differs from the empty one, even for a
   * single space.
   */
  value: string;
  /**
   * The owner has to pass the new text back as `value`, or the typing doesn't last.
   */
  onChange: (text: string) => void;
  /** For the clear button; by default it reports an empty text to `onChange`. */
  onClear?: () => void;
  /**
   * Doubles as the field's accessible name, since there is no visible label.
   */
  placeholder?: string;
}

export function SearchField({ value, onChange, onClear, placeholder = i18n.s('common:search') }: Props) {
  // `TextInput` tracks focus too, but only for its own box; this copy styles the outer view.
  const [isFocused, setFocused] = useState(false);
  return (
    <View style={[styles.field, isFocused && styles.focused]}>
      <SvgIcon name="ico-search" size={15} color={Colors.MEDIUMGRAY} />
      <TextInput
        role="searchbox"
        aria-label={placeholder}
        placeholder={placeholder}
        value={value}
        onChangeText={onChange}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
        style={styles.input}
      />
      {value !== '' && (
        <IconButton
          icon="ico-close-fill"
          size={15}
          color={Colors.MEDIUMGRAY}
          label={i18n.s('kit:clear')}
          onPress={onClear ?? (() => onChange(''))}
        />
      )}
    </View>
  );
}

/**
 * The height never falls below 44: if `scale(42)` gives 40, the field is 44 high, and if it gives
 * 50, it is 50. `input` is applied after the focus style of `TextInput`, so its `boxShadow:
 * 'none'` suppresses the inner ring.
 */
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: Math.max(scale(42), 44),
    borderRadius: scale(8),
    paddingLeft: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  focused: { boxShadow: `0 0 0 ${scale(3)}px ${Colors.PALEBLUE}` },
  // The focus ring goes around the whole field.
  input: {
    flex: 1,
    width: 'auto',
    // A browser would keep it as wide as 20 letters.
    minWidth: 0,
    ...({ textOverflow: 'ellipsis' } as object),
    borderWidth: 0,
    boxShadow: 'none',
    paddingHorizontal: scale(8),
    backgroundColor: Colors.TRANSPARENT,
  },
});
