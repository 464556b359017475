import { CompetitionParticipantRole as Role, CompetitionParticipantStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { type Option, OptionList } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { personActions } from '../rules/permissions';
import { text } from '../texts';
import { confirmRemoval, guardResults, type REMOVE_OPTIONS, wouldLoseResults } from './personOptions';

/**
 * The ways to move a person out of their current role. The server ends their membership when the role
 * changes.
 */
export const RemoveParticipantOptions = observer(({ sheets, competition }: SheetProps) => {
  const { person, actions } = sheets;
  if (!person) return null;
  const { participant, member } = person;
  const approved = { status: Status.Approved };
  const toSpectators = () =>
    actions.updateParticipant(participant, { ...approved, role: Role.Spectator, isEligible: true });
  const subOptions = (label: string, type: SubModal): Option => ({
    text: text(label),
    hasSubOptions: true,
    action: () => sheets.onOpenSubModal(type),
  });
  const removal = (label: string, alert: string, remove: () => unknown): Option => ({
    text: text(label),
    isDestructive: true,
    action: sheets.closing(() =>
      confirmRemoval(
        wouldLoseResults(competition, participant) ? 'remove_results_alert' : alert,
        participant,
        remove,
      ),
    ),
  });
  const deleteMember = () => actions.deleteMember(member!);

  const options: Record<(typeof REMOVE_OPTIONS)[number], Option> = {
    moveToFreeAgent: {
      text: text('move_to_free_agent'),
      action: sheets.saving(() =>
        actions.updateParticipant(participant, { ...approved, role: Role.FreeAgent }),
      ),
    },
    moveToSpectator: {
      text: text('move_to_spectator'),
      action: sheets.closing(() => guardResults(competition, participant, toSpectators)),
    },
    inviteToTeam: subOptions('invite_spectator_to_team', SubModal.InviteSpectatorToTeam),
    assignToTeam: subOptions('assign_team', SubModal.AssignSpectatorToTeam),
    removeFromTeam: removal('remove_from_team', 'remove_team_player_confirm_alert', deleteMember),
    removeFromPlayers: removal('remove_from_player_list', 'remove_player_list_alert', deleteMember),
    removeFromSpectators: removal('remove_from_spectator_list', 'remove_admin_spectator_confirm_alert', () =>
      actions.updateParticipant(participant, { role: Role.Player }),
    ),
    removeFromCompetition: removal('remove_from_competition', 'remove_player_confirm_alert', () =>
      actions.deleteParticipant(participant),
    ),
  };
  return <OptionList offered={personActions(competition, person)} options={options} />;
});
