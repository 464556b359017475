import { isClubCode } from 'contract';
import { type ComponentProps, type ComponentRef, type Ref, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { Colors } from '~/common/colors';
import { fieldFontScale, scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';

interface Props {
  ref: Ref<ComponentRef<typeof TextInput>>;
  label: string;
  length: number;
  value: string;
  onChange: (code: string) => void;
}

/** What a Vietnamese Telex keyboard makes of a code's letters. Codes have no vowels, so nothing else can be meant. */
const TELEX: Record<string, string> = {
  Đ: 'DD',
  Ư: 'W',
  Ứ: 'WS',
  Ừ: 'WF',
  Ử: 'WR',
  Ữ: 'WX',
  Ự: 'WJ',
  Ý: 'YS',
  Ỳ: 'YF',
  Ỷ: 'YR',
  Ỹ: 'YX',
  Ỵ: 'YJ',
};
const asTyped = (text: string) =>
  text.replace(/[ĐƯỨỪỬỮỰÝỲỶỸỴ]/gi, (letter) => TELEX[letter.toUpperCase()] ?? letter);

/** Whoever pastes an invitation means the code in it, which comes last. */
function codeIn(text: string, length: number): string {
  const words = text.split(/\s+/).map((word) => word.replace(/^\W+|\W+$/g, ''));
  return (text.length > length && words.findLast(isClubCode)) || asTyped(text).slice(0, length);
}

/**
 * A code input with one cell per character. A hidden field behind the cells receives typed and pasted text.
 */
export function CodeField({ ref, label, length, value, onChange }: Props) {
  const [isFocused, setFocused] = useState(false);
  const typing: ComponentProps<typeof TextInput> = {
    textContentType: 'oneTimeCode',
    autoComplete: 'one-time-code',
    autoCapitalize: 'characters',
    autoCorrect: false,
  };
  return (
    <View style={styles.cells}>
      {Array.from({ length }, (_, place) => {
        const isNext = isFocused && place === value.length;
        return (
          <View key={place} aria-hidden style={[styles.cell, isNext && styles.next]}>
            {isNext ? (
              <View style={styles.cursor} />
            ) : (
              <Text size={22} weight={800} uppercase>
                {value[place]}
              </Text>
            )}
          </View>
        );
      })}
      <TextInput
        ref={ref}
        {...typing}
        aria-label={label}
        value={value}
        onChangeText={(text) => onChange(codeIn(text, length))}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        caretHidden
        selectionColor={Colors.TRANSPARENT}
        underlineColorAndroid={Colors.TRANSPARENT}
        style={styles.field}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  cells: { flexDirection: 'row', alignSelf: 'center', gap: scale(8) },
  cell: {
    width: scale(46),
    height: scale(54),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: scale(1.5),
    borderRadius: scale(8),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  next: { borderWidth: scale(2), borderColor: Colors.BLUE },
  cursor: { width: scale(1.5), height: verticalScale(24), backgroundColor: Colors.BLUE },
  field: {
    ...StyleSheet.absoluteFill,
    fontSize: fieldFontScale(14),
    color: Colors.TRANSPARENT,
    backgroundColor: Colors.TRANSPARENT,
  },
});
