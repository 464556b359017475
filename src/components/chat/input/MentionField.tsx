import { MAX_LENGTH } from 'contract';
import i18n from '~/common/i18n';
import { TextInput } from 'react-native';
import { LARGEST_TEXT } from '~/common/scaling';
import { Colors } from '~/components/ui';
import { fieldStyles } from './fieldStyles';
import { MentionPieces } from './MentionPieces';
import type { MentionFieldProps } from './MentionFieldProps';

/** A text field that shows mentions in blue. */
export const MentionField = ({ text, onType, onMoveCursor, onFocus, field }: MentionFieldProps) => (
  <TextInput
    ref={field}
    multiline
    maxFontSizeMultiplier={LARGEST_TEXT}
    placeholder={i18n.s('Chat:message.write')}
    placeholderTextColor={Colors.MEDIUMGRAY}
    aria-label={i18n.s('Chat:message.write')}
    autoComplete="off"
    textContentType="none"
    maxLength={MAX_LENGTH.notes}
    onChangeText={onType}
    onSelectionChange={({ nativeEvent }) => onMoveCursor(nativeEvent.selection.end)}
    onFocus={onFocus}
    style={[fieldStyles.words, fieldStyles.box]}
  >
    <MentionPieces text={text} />
  </TextInput>
);
