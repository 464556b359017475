/*
 * Lays out the whole competition form: sport, name and notes, then the rows for club, location,
 * timeline and restrictions, with a save bar as footer. Every section gets the same editor and
 * works on its one draft, so there is no form state here to collect before saving. The modal at
 * the end draws from the editor's `panes`.
 */
import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { type AsyncAction, SlottedKeyboardAwareScrollView } from '~/components/forms';
import { Button, FieldError, scale, TextInput, verticalScale } from '~/components/ui';
import type { CompetitionEditor } from '../CompetitionEditor';
import { UpsertCompetitionModalComponent } from '../panes/UpsertCompetitionModalComponent';
import { SportTiles } from './SportTiles';
import { UpsertCompetitionLocationOption } from './UpsertCompetitionLocationOption';
import { UpsertCompetitionRestrictionsOption } from './UpsertCompetitionRestrictionsOption';
import { UpsertCompetitionTimeline } from './UpsertCompetitionTimeline';
import { UpsertMeetClubSectionComponent } from './UpsertMeetClubSectionComponent';

interface Props {
  editor: CompetitionEditor;
  save: AsyncAction;
}

/**
 * Needs no observer, since it just passes on references that stay the same; the parts that read
 * changing values observe them themselves. The modal is a sibling of the scroll view, so it
 * doesn't scroll with the form.
 */
export const UpsertCompetitionFormComponent = ({ editor, save }: Props) => (
  <>
    <SlottedKeyboardAwareScrollView footer={<SaveBar editor={editor} save={save} />}>
      <View style={styles.top}>
        <SportTiles editor={editor} />
        <NameAndNotes editor={editor} />
      </View>
      <UpsertMeetClubSectionComponent editor={editor} />
      <UpsertCompetitionLocationOption editor={editor} />
      <UpsertCompetitionTimeline editor={editor} />
      <UpsertCompetitionRestrictionsOption editor={editor} />
    </SlottedKeyboardAwareScrollView>
    <UpsertCompetitionModalComponent panes={editor.panes} />
  </>
);

const NameAndNotes = observer(({ editor }: { editor: CompetitionEditor }) => {
  const { draft } = editor;
  // Possible only in an update. There a name of blanks counts as missing once a save was
  // attempted, whereas a new competition left without a name takes the placeholder as its name on
  // saving.
  const hasError = editor.showHighlightedRed && editor.isNameMissing;
  return (
    <>
      <TextInput
        aria-label={i18n.s('common:name')}
        placeholder={editor.namePlaceholder}
        maxLength={MAX_LENGTH.name}
        value={draft.name}
        hasError={hasError}
        onChangeText={(text) => (draft.name = text)}
      />
      <FieldError error={hasError ? i18n.s('UpsertCompetitionOverlay:name_required') : undefined} />
      <TextInput
        multiline
        aria-label={i18n.s('common:notes')}
        placeholder={i18n.s('UpsertCompetitionOverlay:notes_placeholder')}
        maxLength={MAX_LENGTH.notes}
        value={draft.notes ?? ''}
        onChangeText={(text) => (draft.notes = text)}
        style={styles.notes}
      />
    </>
  );
});

/**
 * The message needs both an attempt to save and a draft that is still invalid. It therefore
 * disappears as soon as the last missing value is filled in, although `showHighlightedRed` stays
 * on.
 */
const SaveBar = observer(({ editor, save }: Props) => (
  <View style={styles.footer}>
    {/* The rows that are marked may be scrolled out of view. */}
    <FieldError
      error={
        editor.showHighlightedRed && !editor.isValid ? i18n.s('UpsertMeetOverlay:incomplete') : undefined
      }
    />
    <Button label={i18n.s(editor.isUpdate ? 'common:save' : 'common:continue')} {...save.button()} />
  </View>
));

const styles = StyleSheet.create({
  top: { gap: verticalScale(10), paddingVertical: verticalScale(12), paddingHorizontal: scale(16) },
  notes: { minHeight: scale(84) },
  footer: { gap: verticalScale(8) },
});
