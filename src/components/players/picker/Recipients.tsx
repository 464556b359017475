/*
 * Lays out the chosen players as chips, followed by a text field, in one line that scrolls
 * sideways. Its only own state is a ref to the scroll view: players and keyword come from the
 * parent, and typing, chip taps and Backspace go back through the callbacks. The parent must
 * return the new keyword, or the controlled field does not keep what is typed.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Colors, scale, Tappable, Text, TextInput, verticalScale } from '~/components/ui';
import type { Player } from '~/stores/players';

interface Props {
  /**
   * The order counts, since Backspace removes the last one. The user ids serve as React keys, so
   * nobody may appear twice.
   */
  players: readonly Player[];
  keyword: string;
  placeholder: string;
  onType: (keyword: string) => void;
  onRemove: (player: Player) => void;
}

/** Who is chosen, and the field to look for the next one. */
export const Recipients = observer(({ players, keyword, placeholder, onType, onRemove }: Props) => {
  // Scrolls to the end whenever the content changes its width, which keeps the field in view after
  // a chip is added.
  const line = useRef<ComponentRef<typeof ScrollView>>(null);
  // Undefined while nobody is chosen, which the Backspace handler checks.
  const last = players.at(-1);
  // Persisting taps lets a chip react to the first tap while the keyboard is open. The placeholder
  // goes once somebody is chosen, but the label stays for screen readers.
  return (
    <ScrollView
      ref={line}
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      onContentSizeChange={() => line.current?.scrollToEnd()}
      style={styles.line}
      contentContainerStyle={styles.content}
    >
      {players.map((player) => (
        <Tappable key={player.userId} onPress={() => onRemove(player)} style={styles.chip}>
          <Text size={13} weight={700} numberOfLines={1}>
            {player.name}
          </Text>
        </Tappable>
      ))}
      <TextInput
        value={keyword}
        placeholder={players.length ? undefined : placeholder}
        aria-label={placeholder}
        autoCorrect={false}
        onChangeText={onType}
        onKeyPress={({ nativeEvent }) => {
          // The keyword is still the one from before this key. With "a" in the field, Backspace
          // deletes the letter; only the next one, in an empty field, removes the last player.
          if (nativeEvent.key === 'Backspace' && !keyword && last) onRemove(last);
        }}
        style={styles.field}
      />
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  line: { flexGrow: 0, borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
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
