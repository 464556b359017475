import type { TextInput } from 'react-native';
import type { ComponentRef, Ref } from 'react';
import type { MentionText } from './MentionText';

export interface MentionFieldProps {
  text: MentionText;
  /** With what the field shows now. */
  onType: (shown: string) => void;
  onMoveCursor: (cursor: number) => void;
  /** The return key of a keyboard that is not on the screen. */
  onSubmit: () => void;
  onFocus: () => void;
  field: Ref<ComponentRef<typeof TextInput>>;
}
