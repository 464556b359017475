import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { clubAudience } from '~/components/activityForm';
import { Card, ChoicePill, FieldError, LinkButton, scale, SectionTitle, Text } from '~/components/ui';
import stores from '~/stores';
import { remainingPeople } from '../saveDraft';
import { SchedulePeople } from '../SchedulePerson';
import type { ScheduleEditor } from './ScheduleEditor';

/** The people who are entered into every meet, and the member tags whose holders are invited. */
export const UpsertScheduleParticipantsComponent = observer(({ editor }: { editor: ScheduleEditor }) => {
  const { schedule, club } = editor;
  const participants = remainingPeople(schedule);
  const chosenTags = schedule.contextData;
  const openPicker = () =>
    void stores.services.navigation.post(
      `/overlays/schedules/upsert-schedule-participants/${club.id}/${schedule.id}`,
    );
  return (
    <View>
      <SectionTitle title={i18n.s('common:participants')} inset={4}>
        <LinkButton label={i18n.s('UpsertScheduleOverlay:manage')} onPress={openPicker} />
      </SectionTitle>
      {participants.length > 0 && (
        <Card>
          <SchedulePeople
            schedule={{ participants }}
            showsPlayerBadge={!editor.isListing}
            onPress={openPicker}
          />
        </Card>
      )}
      <View style={styles.tags}>
        <FieldError
          error={
            editor.missing.includes('host') ? i18n.s('UpsertScheduleOverlay:need_at_least_1_host') : undefined
          }
        />
        <Text type="section" role="heading" style={styles.title}>
          {i18n.s('GroupTagsOverlay:group_tags')}
        </Text>
        <View style={styles.pills}>
          <ChoicePill
            isOneOfMany
            label={i18n.s('common:all')}
            isChosen={!chosenTags.length}
            onPress={() => (schedule.contextData = [])}
          />
          {club.tags.map(({ groupTagId, tag }) => (
            <ChoicePill
              key={groupTagId}
              isOneOfMany
              label={tag}
              icon={chosenTags.includes(groupTagId) ? 'ico-checkmark' : undefined}
              isChosen={chosenTags.includes(groupTagId)}
              onPress={() => editor.toggleTag(groupTagId)}
            />
          ))}
        </View>
        {editor.missing.includes('tags') ? (
          <FieldError error={i18n.s('groups:tags_deleted')} />
        ) : (
          <Text type="note">{clubAudience(chosenTags.length > 0, editor.isListing)}</Text>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  tags: { gap: scale(8), marginTop: scale(8), paddingHorizontal: scale(4) },
  title: { marginTop: scale(8) },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
});
