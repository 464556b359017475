import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, Text, TextInput } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { suggestedName } from '../scheduleTexts';

/** A separate component, so that typing re-renders no other rows. */
export const ScheduleNameAndNotes = observer(({ schedule }: { schedule: Schedule }) => (
  <View style={styles.block}>
    <View style={styles.header}>
      <Text type="section" role="heading">
        {i18n.s('UpsertMeetOverlay:meet_name')}
      </Text>
      <Text type="note">{MAX_LENGTH.name - schedule.name.length}</Text>
    </View>
    <TextInput
      aria-label={i18n.s('UpsertMeetOverlay:meet_name')}
      placeholder={suggestedName(schedule)}
      maxLength={MAX_LENGTH.name}
      returnKeyType="done"
      value={schedule.name}
      onChangeText={(text) => (schedule.name = text)}
    />
    <TextInput
      multiline
      aria-label={i18n.s('UpsertMeetOverlay:add_note')}
      placeholder={i18n.s('UpsertMeetOverlay:add_note')}
      maxLength={MAX_LENGTH.notes}
      value={schedule.notes}
      onChangeText={(text) => (schedule.notes = text)}
      style={styles.notes}
    />
  </View>
));

const styles = StyleSheet.create({
  block: { gap: scale(10), marginTop: scale(4) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: scale(4),
  },
  notes: { minHeight: scale(96), textAlignVertical: 'top' },
});
