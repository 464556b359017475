/*
 * Lets the user edit, save or clear the notes on their own participant entry in a separate popup.
 * Text being typed lives in `sheets.typed` and the saved text in the competition, and the form
 * compares the two to enable its button. The update button and the trash icon both go through
 * `saveNotes`, which hands the work to `sheets.submit`.
 */
import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CountedField } from '~/components/forms/CountedField';
import { BottomPopup, Button, Colors, IconButton, scale } from '~/components/ui';
import type { SheetProps } from '../ParticipantSheets';
import { text } from '../texts';

/**
 * With no entry of the user's own, the callback yields true without sending anything. Clearing is
 * an ordinary save with an empty string.
 */
const saveNotes = ({ sheets, competition: { userParticipant: own } }: SheetProps, notes: string) =>
  sheets.submit(async () => !own || sheets.actions.updateParticipant(own, { notes }));

const NotesForm = observer((props: SheetProps) => {
  const { sheets, competition } = props;
  const saved = competition.userParticipant?.notes ?? '';
  // `??` and not `||`, so that a field emptied by hand stays empty. With 'left wing' saved and ''
  // typed, the field shows '' and the button is active; typing 'left wing' again disables it.
  const notes = sheets.typed?.notes ?? saved;
  return (
    <View style={styles.form}>
      <CountedField
        multiline
        scrollEnabled
        label={text('notes')}
        placeholder={i18n.s('JoinCompetitionOverlay:write_your_notes')}
        maxLength={MAX_LENGTH.playerNotes}
        value={notes}
        error={sheets.error}
        onChangeText={(text) => (sheets.typed = { notes: text })}
        style={styles.input}
      />
      <Button
        fullWidth
        type={notes === saved ? 'disable' : 'blue'}
        label={i18n.s('common:update')}
        isBusy={sheets.isBusy}
        onPress={() => saveNotes(props, notes)}
      />
    </View>
  );
});

/** Where a free agent edits the notes on their own card. */
export const CompetitionFreeAgentNotesModalComponent = observer((props: SheetProps) => (
  <BottomPopup
    visible={props.sheets.freeAgentNotesModal && props.competition.userParticipant !== undefined}
    title={i18n.s('JoinCompetitionOverlay:free_agent_notes')}
    headerRight={
      <IconButton
        icon="ico-trash"
        size={18}
        color={Colors.RED}
        label={text('clear_notes')}
        onPress={() => saveNotes(props, '')}
      />
    }
    onClose={props.sheets.onCloseModal}
    content={<NotesForm key={props.sheets.opening} {...props} />}
  />
));

const styles = StyleSheet.create({ form: { padding: scale(16) }, input: { height: scale(120) } });
