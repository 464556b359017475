import type { TextInput } from 'react-native';
import type { ComponentRef, Ref } from 'react';
import type { MentionText } from './MentionText';

export interface MentionFieldProps {
  text: MentionText;
  /** Gets the displayed text. */
  onType: (shown: string) => void;
  onMoveCursor: (cursor: number) => void;
  /** Enter was pressed on a hardware keyboard. */
  onSubmit: () => void;
  onFocus: () => void;
  field: Ref<ComponentRef<typeof TextInput>>;
}
