/*
 * Asks a player for optional notes before they join as a free agent. The popup keeps no state: its
 * visibility and the text live in the JoinModel, so closing it and opening it again brings back
 * what was typed.
 */
import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BottomPopup, Button, scale, Text, TextInput, verticalScale } from '~/components/ui';
import type { JoinModel } from './JoinModel';

/**
 * The join button runs the model's join action for a free agent. The model hides the popup only
 * after the save succeeds, so a failure leaves the text in place for another try. The counter uses
 * the raw length, including outer spaces that the model trims before saving.
 */
export const FreeAgentNotesModalComponent = observer(({ model }: { model: JoinModel }) => {
  const title = `${i18n.s('JoinCompetitionOverlay:free_agent_notes')} (${i18n.s('common:optional')})`;
  return (
    <BottomPopup
      visible={model.isWritingNotes}
      title={title}
      onClose={() => void (model.isWritingNotes = false)}
      header={
        <Text type="section" role="heading" style={styles.title}>
          {title}
        </Text>
      }
      content={
        <View style={styles.content}>
          <Text type="note">{i18n.s('JoinCompetitionOverlay:free_agent_notes_description')}</Text>
          <TextInput
            multiline
            aria-label={title}
            maxLength={MAX_LENGTH.playerNotes}
            placeholder={i18n.s('JoinCompetitionOverlay:write_your_notes')}
            value={model.notes}
            onChangeText={(notes) => void (model.notes = notes)}
          />
          <Text type="note" align="right">{`${model.notes.length}/${MAX_LENGTH.playerNotes}`}</Text>
          <Button label={i18n.s('common:join')} {...model.join.button('freeAgent')} />
        </View>
      }
    />
  );
});

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingTop: verticalScale(20) },
  content: { gap: verticalScale(8), padding: scale(16), paddingTop: verticalScale(2) },
});
