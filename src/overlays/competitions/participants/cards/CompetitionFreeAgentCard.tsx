import { CompetitionTeamMemberStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { positionName } from '~/components/sports/sportNames';
import { Button, Card, Colors, scale, StatusPill, SwitchBar, Text, Touchable } from '~/components/ui';
import type { CompetitionParticipant } from '~/stores/competitions';
import { participantLevel, participantName, profileOpener } from '../participantDetails';
import type { ParticipantsModel } from '../ParticipantsModel';
import { isManaging, recruitingVacancy } from '../people';
import { ParticipantPortrait } from './ParticipantPortrait';

interface Props {
  model: ParticipantsModel;
  participant: CompetitionParticipant;
}

function tapAction({ model: { competition, sheets }, participant }: Props) {
  if (isManaging(competition)) return () => sheets.onOpenParticipantRolesModal(participant);
  const editsNotes = participant === competition.userParticipant && !competition.isUserAdmin;
  return editsNotes ? () => sheets.onOpenFreeAgentNotesModal() : profileOpener(participant);
}

/** A player who is looking for a team. */
export const CompetitionFreeAgentCard = observer(({ model, participant }: Props) => {
  const { competition } = model;
  const { sport } = competition;
  const level = participantLevel(competition, participant);
  const positions = sport?.positions
    .filter(({ id }) => participant.reference?.sportPositionIds.includes(id))
    .map((position) => positionName(sport, position));
  return (
    <Card testID="free-agent-card" style={styles.card}>
      <View style={styles.row}>
        <Touchable onPress={tapAction({ model, participant })} style={[styles.row, styles.grows]}>
          <ParticipantPortrait participant={participant} size={48} />
          <View style={styles.grows}>
            <Text type="item" numberOfLines={2}>
              {participantName(participant)}
            </Text>
            {level && <Text type="note">{level}</Text>}
          </View>
        </Touchable>
        <Invitation model={model} participant={participant} />
      </View>
      {!!positions?.length && (
        <View style={styles.chips}>
          {positions.map((name) => (
            <StatusPill key={name} label={name} color={Colors.PALEBLUE} />
          ))}
        </View>
      )}
      {!!participant.notes && <Text type="body">{participant.notes}</Text>}
      {competition.isUserAdmin && (
        <View style={styles.switches}>
          <Flag model={model} participant={participant} flag="isEligible" />
          <Flag model={model} participant={participant} flag="isPaid" />
        </View>
      )}
    </Card>
  );
});

const Invitation = observer(({ model, participant }: Props) => {
  const { actions, competition } = model;
  const team = competition.userTeam;
  if (!team || !competition.userTeamMember?.isCaptain) return null;
  const member = competition.getTeamMembers(team.id).find((each) => each.participant === participant);
  if (member?.status === CompetitionTeamMemberStatus.Invited)
    return (
      <View>
        <StatusPill label={i18n.s('common:invited')} color={Colors.ORANGE} outlined />
      </View>
    );
  if (!participant.isEligible || !recruitingVacancy(competition)) return null;
  return (
    <Button
      size="xs"
      type="blue-stroke"
      label={i18n.s('common:invite')}
      aria-label={`${i18n.s('common:invite')}: ${participantName(participant)}`}
      isBusy={model.isBusy(participant.id)}
      onPress={() => model.run(participant.id, () => actions.inviteToTeam(participant, team))}
    />
  );
});

const FLAG_TEXTS = {
  isEligible: 'CompetitionDetailParticipantsComponent:eligible',
  isPaid: 'common:paid',
};

const Flag = observer(({ model, participant, flag }: Props & { flag: keyof typeof FLAG_TEXTS }) => {
  const label = i18n.s(FLAG_TEXTS[flag]);
  return (
    <View style={styles.flag}>
      <SwitchBar
        aria-label={`${label}: ${participantName(participant)}`}
        isActive={participant[flag]}
        onSwitch={() => model.actions.updateParticipant(participant, { [flag]: !participant[flag] })}
      />
      <Text size={12} aria-hidden>
        {label}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  card: { gap: scale(8), marginHorizontal: scale(12), marginVertical: scale(5), padding: scale(12) },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  grows: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(4) },
  switches: {
    flexDirection: 'row',
    paddingTop: scale(10),
    borderTopWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  flag: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(8) },
});
