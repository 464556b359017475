/*
 * Draws a line that scrolls sideways, with a chip for each selected player and then the search
 * field. It keeps no state: the caller owns the list and the keyword, and each recipient brings
 * its own way to be removed. When the content changes size, as after an addition, the line scrolls
 * to its end to bring the field into view.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SideScroll, Tappable, Text, TextInput, verticalScale } from '../ui';

export interface Recipient {
  /**
   * Has to be unique in the list, since React tells the chips apart by it.
   */
  key: string | number;
  name: string;
  onRemove: () => void;
}

interface Props {
  recipients: readonly Recipient[];
  keyword: string;
  /**
   * Stays the field's accessible name even after the visible hint has changed to the shorter
   * search text.
   */
  placeholder: string;
  onType: (keyword: string) => void;
}

/** The selected players and the search field. */
export const Recipients = observer(({ recipients, keyword, placeholder, onType }: Props) => {
  const line = useRef<ComponentRef<typeof ScrollView>>(null);
  // With `always`, a tap on a chip works at once while the keyboard is open, instead of first
  // closing it.
  return (
    <SideScroll
      ref={line}
      keyboardShouldPersistTaps="always"
      onContentSizeChange={() => line.current?.scrollToEnd()}
      style={styles.line}
      contentContainerStyle={styles.content}
    >
      {recipients.map(({ key, name, onRemove }) => (
        <Tappable key={key} onPress={onRemove} style={styles.chip}>
          <Text size={13} weight={700} numberOfLines={1}>
            {name}
          </Text>
        </Tappable>
      ))}
      <TextInput
        value={keyword}
        placeholder={recipients.length ? i18n.s('common:search') : placeholder}
        aria-label={placeholder}
        autoCorrect={false}
        onChangeText={onType}
        onKeyPress={({ nativeEvent }) => {
          // `keyword` is still the text from before this key. So the Backspace that deletes the
          // last letter removes nobody, and the next one removes the last recipient. With no
          // recipients `at(-1)` is undefined and nothing happens.
          if (nativeEvent.key === 'Backspace' && !keyword) recipients.at(-1)?.onRemove();
        }}
        style={styles.field}
      />
    </SideScroll>
  );
});

const styles = StyleSheet.create({
  line: { flexGrow: 0, flexShrink: 0, borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    gap: scale(6),
    minHeight: verticalScale(54),
    paddingHorizontal: scale(16),
  },
  chip: {
    maxWidth: scale(150),
    paddingVertical: scale(6),
    paddingHorizontal: scale(12),
    borderRadius: scale(24),
    backgroundColor: Colors.GREEN,
  },
  field: {
    flexGrow: 1,
    width: scale(150),
    paddingHorizontal: 0,
    borderWidth: 0,
    boxShadow: 'none',
    backgroundColor: Colors.TRANSPARENT,
  },
});
