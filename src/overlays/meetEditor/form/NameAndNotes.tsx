import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef } from 'react';
import { StyleSheet, type TextInput as NativeInput } from 'react-native';
import i18n from '~/common/i18n';
import { FieldError, scale, TextInput } from '~/components/ui';
import type { MeetEditor } from './MeetEditor';

/** Long enough for the page to slide in before the keyboard comes up. */
const FOCUS_DELAY = 400;

/** A separate component, so that typing re-renders nothing else. */
export const NameAndNotes = observer(
  ({ editor, inputFocus }: { editor: MeetEditor; inputFocus?: string }) => {
    const { meet } = editor;
    const name = useRef<ComponentRef<typeof NativeInput>>(null);
    const notes = useRef<ComponentRef<typeof NativeInput>>(null);

    useEffect(() => {
      if (!inputFocus) return undefined;
      const timer = setTimeout(() => (inputFocus === 'notes' ? notes : name).current?.focus(), FOCUS_DELAY);
      return () => clearTimeout(timer);
    }, [inputFocus]);

    const hasError = editor.hasError('name');
    return (
      <>
        <TextInput
          _ref={name}
          aria-label={i18n.s('UpsertMeetOverlay:meet_name')}
          placeholder={editor.namePlaceholder}
          maxLength={MAX_LENGTH.name}
          value={meet.name}
          hasError={hasError}
          onChangeText={(text) => (meet.name = text)}
        />
        <FieldError error={hasError ? i18n.s('UpsertMeetOverlay:name_required') : undefined} />
        <TextInput
          _ref={notes}
          multiline
          aria-label={i18n.s('UpsertMeetOverlay:add_note')}
          placeholder={i18n.s('UpsertMeetOverlay:add_note')}
          maxLength={MAX_LENGTH.notes}
          value={meet.notes}
          onChangeText={(text) => (meet.notes = text)}
          style={styles.notes}
        />
      </>
    );
  },
);

const styles = StyleSheet.create({
  notes: { minHeight: scale(96), textAlignVertical: 'top' },
});
