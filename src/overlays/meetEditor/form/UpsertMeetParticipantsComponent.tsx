import { MeetParticipantStatus, MeetParticipantType, ScheduleContext } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ChoiceRow, PersonCell } from '~/components/activityForm';
import { RowGroup } from '~/components/forms';
import {
  Colors,
  LinkButton,
  scale,
  SectionTitle,
  SvgIcon,
  Text,
  Touchable,
  ErrorMark,
} from '~/components/ui';
import stores from '~/stores';
import type { MeetEditor } from './MeetEditor';

/** The form doesn't virtualise, so a large meet shows the rest in the picker. */
const MAX_CELLS = 8;

/** The people of the draft, hosts and coaches first, and the way into the picker. */
export const UpsertMeetParticipantsComponent = observer(({ editor }: { editor: MeetEditor }) => {
  const { meet, participants, hasHost, isEditing } = editor;
  const people = participants
    .filter(({ referenceType }) => referenceType === MeetParticipantType.User)
    .toSorted((a, b) => Number(b.isHost || b.isCoach) - Number(a.isHost || a.isCoach));
  const isHosting = people.some(
    ({ referenceId, isHost }) => isHost && referenceId === stores.states.user.userId,
  );
  const shown = people.length > MAX_CELLS ? people.slice(0, MAX_CELLS - 1) : people;
  const others = people.length - shown.length;
  const openPicker = () =>
    stores.services.navigation.post(
      `/overlays/meets/upsert-meet-participants/${ScheduleContext.Group}/${meet.groups[0]?.groupId ?? -1}/${meet.id || -1}`,
    );

  return (
    <View>
      {!hasHost && <ErrorMark />}
      <SectionTitle
        title={
          hasHost
            ? i18n.s('UpsertScheduleOverlay:host_and_coach')
            : i18n.s('UpsertScheduleOverlay:need_at_least_1_host')
        }
        color={hasHost ? Colors.BLACK : Colors.RED}
        inset={4}
      >
        {people.length > 1 && (
          <LinkButton label={i18n.s('UpsertScheduleOverlay:manage')} onPress={openPicker} />
        )}
      </SectionTitle>
      <RowGroup>
        <View style={styles.grid}>
          {shown.map(({ referenceId, isHost, isCoach }) => (
            <View key={referenceId} style={styles.cell}>
              <PersonCell
                userId={referenceId!}
                isHost={isHost}
                isCoach={isCoach}
                onRemove={
                  isEditing || referenceId !== stores.states.user.userId ? editor.removePerson : undefined
                }
              />
            </View>
          ))}
          {(people.length <= 1 || others > 0) && (
            <View style={styles.cell}>
              <Touchable
                aria-label={others ? undefined : i18n.s('UpsertMeetOverlay:add_host')}
                onPress={openPicker}
                style={styles.more}
              >
                {others ? (
                  <Text size={15} weight={700} color={Colors.BLUE}>
                    {i18n.s('UpsertMeetOverlay:invite_number_others', { number: others })}
                  </Text>
                ) : (
                  <SvgIcon name="ico-plus" size={20} color={Colors.BLUE} />
                )}
              </Touchable>
            </View>
          )}
        </View>
        {!isEditing && isHosting && (
          <ChoiceRow
            icon="ico-user"
            title={i18n.s('UpsertMeetOverlay:select_host_role_title')}
            choices={[
              { value: MeetParticipantStatus.Spectator, text: i18n.s('UpsertMeetOverlay:host_only') },
              { value: MeetParticipantStatus.Approved, text: i18n.s('UpsertMeetOverlay:host_play') },
            ]}
            value={meet.hostStatus}
            onChange={(status) => (meet.hostStatus = status)}
          />
        )}
      </RowGroup>
    </View>
  );
});

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: scale(6), padding: scale(8) },
  cell: { width: '25%', paddingHorizontal: scale(2) },
  more: {
    width: scale(56),
    height: scale(56),
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: scale(6),
    borderRadius: scale(28),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
