import { MAX_LENGTH } from 'contract';
import {
  type ComponentRef,
  type KeyboardEvent,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { StyleSheet, Text as PlatformText, TextInput, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors } from '~/components/ui';
import { fieldStyles } from './fieldStyles';
import { MentionPieces } from './MentionPieces';
import type { MentionFieldProps } from './MentionFieldProps';

/** On touch devices Enter inserts a line break, as on phones. */
const hasKeyboard = () => matchMedia('(hover: hover) and (pointer: fine)').matches;

/** Safari on iPhones and iPads insets the text of a textarea by 3 px on both sides. */
const IS_INSET = CSS.supports('-webkit-touch-callout', 'none');

/** A textarea has one text colour, so the styled text is rendered behind it. That copy also sets the height. */
export function MentionField({ text, onType, onMoveCursor, onSubmit, onFocus, field }: MentionFieldProps) {
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [scrolled, setScrolled] = useState(0);
  useImperativeHandle(field, () => input.current!);

  useEffect(() => {
    const area = input.current as unknown as HTMLTextAreaElement;
    const follow = () => setScrolled(area.scrollTop);
    const move = () => document.activeElement === area && onMoveCursor(area.selectionEnd);
    area.addEventListener('scroll', follow);
    document.addEventListener('selectionchange', move);
    return () => {
      area.removeEventListener('scroll', follow);
      document.removeEventListener('selectionchange', move);
    };
  }, [onMoveCursor]);

  const press = (event: unknown) => {
    // In browsers this is a DOM keyboard event, with its modifier keys.
    const pressed = event as KeyboardEvent;
    const isSent = pressed.key === 'Enter' && !pressed.shiftKey && !pressed.nativeEvent.isComposing;
    if (!isSent || !hasKeyboard()) return;
    pressed.preventDefault();
    onSubmit();
  };
  return (
    <View style={[fieldStyles.box, styles.box]}>
      <PlatformText
        aria-hidden
        style={[fieldStyles.words, IS_INSET && styles.inset, { transform: [{ translateY: -scrolled }] }]}
      >
        <MentionPieces text={text} />
        {'\u200B'}
      </PlatformText>
      <TextInput
        ref={input}
        multiline
        value={text.shown}
        placeholder={i18n.s('Chat:message.write')}
        placeholderTextColor={Colors.MEDIUMGRAY}
        aria-label={i18n.s('Chat:message.write')}
        autoComplete="off"
        maxLength={MAX_LENGTH.notes}
        onChangeText={onType}
        onKeyPress={press}
        onFocus={onFocus}
        style={[fieldStyles.words, styles.field, !text.shown && styles.empty]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  field: {
    ...StyleSheet.absoluteFill,
    color: Colors.TRANSPARENT,
    // @ts-expect-error Only browsers know it.
    caretColor: Colors.BLUE,
  },
  inset: { paddingHorizontal: 3 },
  /** The field has the height of its text, so a hint of two lines would be cut off. */
  // @ts-expect-error Only browsers know it.
  empty: { whiteSpace: 'nowrap', textOverflow: 'ellipsis' },
});
