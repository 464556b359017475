import { MeetPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { type Meet, type MeetSummary, MeetUserStatus } from '~/stores/meets';

interface Answer {
  i18nKey: string;
  color: string;
  give: (meetId: number) => unknown;
}

const answering = () => stores.services.meets.participant.status;

const join = (i18nKey: string): Answer => ({
  i18nKey,
  color: Colors.BLUE,
  // A summary doesn't know whether the host approves each player, so the outcome is said after the tap.
  give: (id) => answering().onJoin({ id }),
});
const decline = (i18nKey: string): Answer => ({
  i18nKey,
  color: Colors.RED,
  give: (id) => answering().onDecline(id),
});
const cancel = (i18nKey: string): Answer => ({
  i18nKey,
  color: Colors.DARKGRAY,
  give: (id) => answering().onCancel(id),
});

/** The RSVP options that the user still has for an upcoming meet. */
export function answersTo(meet: Meet | MeetSummary): Answer[] {
  const { privacy, startDateTime, userStatus } = meet;
  if (stores.states.app.isPast(startDateTime)) return [];
  const isAsking = 'autoApproval' in meet && !meet.autoApproval;
  const joinKey = isAsking ? 'common:request_join' : 'common:request_join.short';
  switch (userStatus) {
    case MeetUserStatus.Requested:
      return [cancel('common:cancel_request')];
    case MeetUserStatus.Maybe:
    case MeetUserStatus.GroupRSVP:
      return [decline('common:cantGo'), join(joinKey)];
    case MeetUserStatus.Guest:
      return privacy === MeetPrivacy.Public ? [join(joinKey)] : [];
    case MeetUserStatus.Invited:
      return [decline('common:decline'), join('common:accept')];
    case MeetUserStatus.Hold:
      return [cancel('meets:leave_meet')];
    default:
      return [];
  }
}

export const MeetAnswers = observer(({ meet }: { meet: Meet | MeetSummary }) => {
  const answers = answersTo(meet);
  if (!answers.length) return null;
  return (
    <View style={styles.row}>
      {answers.map(({ i18nKey, color, give }) => (
        <Touchable key={i18nKey} style={styles.answer} onPress={() => give(meet.id)}>
          <Text size={14} weight={700} color={color}>
            {i18n.s(i18nKey)}
          </Text>
        </Touchable>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  answer: { flex: 1, minHeight: scale(44), alignItems: 'center', justifyContent: 'center' },
});
