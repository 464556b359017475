/*
 * Builds the settings page for the selected person. `personActions` yields the names of the
 * actions on offer; the tables `first` and `last` map such names to a text, an icon and a handler,
 * and OptionList receives the names along with a table. Handlers are wrapped in `sheets.saving` or
 * `sheets.closing`, or open another page through `sheets`. Status, switches and the team list
 * stand between or around the two option lists, so the position of an option depends on the table
 * that holds it.
 */
import { CompetitionParticipantStatus as Status, CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import { profileOpener } from '../../participants/participantDetails';
import { EligibleTeamList } from '../assign/EligibleTeamList';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { type Option, OptionList, OptionRow } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { type PersonAction, personActions } from '../rules/permissions';
import { personName, text } from '../texts';
import { PersonSwitches } from './PersonSwitches';
import { forfeitOptions, REMOVE_OPTIONS } from './personOptions';
import { SinglePlayerStatus } from './SinglePlayerStatus';

/** Everything that can be done with one person. `personActions` decides what the viewer is offered. */
export const CompetitionPlayerRoleSettings = observer((props: SheetProps) => {
  const { sheets, competition } = props;
  const { person, actions } = sheets;
  if (!person) return null;
  const { participant, member } = person;
  // Computed once and passed to all the parts below, so they agree on what is allowed.
  const offered = personActions(competition, person);
  // Changes only the wording of `deleteEntry`: an invited person's entry is removed under the
  // label for cancelling an invitation, others' under the label for declining.
  const isInvited = participant.status === Status.Invited;
  const approve = { text: i18n.s('common:approve'), icon: 'ico-checkmark' } as const;
  const decline = { text: i18n.s('common:decline'), icon: 'ico-cancel', isDestructive: true } as const;
  // The spread comes first so that the new text replaces the one from `decline`, while the icon
  // and the destructive look are kept.
  const cancelInvitation = { ...decline, text: i18n.s('MeetDetailParticipantsComponent:cancelInvitation') };

  // Kept apart because two wrappers use it: `closing` when `replacedBy` finds something for this
  // member, `saving` otherwise. The `member!` is evaluated only when the action runs, so building
  // the tables for a person without a member does no harm.
  const approveMember = () => actions.updateMember(member!, { status: Status.Approved });

  // Options are built whether or not they are offered. The handlers that use `member!` rely on
  // `personActions` offering them only for a person with a member, and `reactivate` also needs
  // that member to have a team.
  const first: Partial<Record<PersonAction, Option>> = {
    approveMember: {
      ...approve,
      // A question can't stand above the sheet.
      action:
        member && actions.replacedBy(member) ? sheets.closing(approveMember) : sheets.saving(approveMember),
    },
    approveSpectator: {
      ...approve,
      action: sheets.saving(() => actions.updateParticipant(participant, { status: Status.Approved })),
    },
    declineMember: { ...decline, action: sheets.saving(() => actions.deleteMember(member!)) },
    declineSpectator: {
      ...decline,
      action: sheets.saving(() => actions.updateParticipant(participant, { status: Status.Declined })),
    },
    reactivate: {
      text: text('reactivate_player'),
      icon: 'ico-reset',
      action: sheets.closing(() => actions.setTeamStatus(member!.team!, CompetitionTeamStatus.Confirmed)),
    },
    profile: {
      text: i18n.s('common:view_profile'),
      icon: 'ico-user',
      action: sheets.closing(() => profileOpener(participant)?.()),
    },
    notes: {
      text: i18n.s('JoinCompetitionOverlay:free_agent_notes'),
      icon: 'ico-pen',
      action: sheets.onOpenFreeAgentNotesModal,
    },
  };

  // The action sheet explains what a forfeit does before it happens.
  const viaActionSheet = ({ text: label, description, isDestructive, action }: Option): Option => ({
    text: label,
    icon: 'ico-flag',
    isDestructive,
    action: sheets.closing(() =>
      stores.services.app.ui.showActionSheet({
        title: personName(participant),
        options: [{ text: label, description, textColor: isDestructive ? Colors.RED : undefined, action }],
      }),
    ),
  });
  // Both options arrive ready to run; `viaActionSheet` moves their action and description into a
  // second step, so a tap on the row only opens the action sheet.
  const { forfeit, unforfeit } = forfeitOptions(sheets, person);
  // For a participant who is not a user, the spread of `false` adds nothing, and the table holds
  // just `cancelTeamInvitation` and `deleteEntry`.
  const last: Partial<Record<PersonAction, Option>> = {
    ...(participant.isUser && { forfeit: viaActionSheet(forfeit), unforfeit: viaActionSheet(unforfeit) }),
    cancelTeamInvitation: {
      ...cancelInvitation,
      action: sheets.saving(() => actions.deleteMember(member!)),
    },
    deleteEntry: {
      ...(isInvited ? cancelInvitation : decline),
      action: sheets.saving(() => actions.deleteParticipant(participant)),
    },
  };

  // The last two rows do nothing by themselves but lead to sub pages. One remove row stands for
  // all of REMOVE_OPTIONS and appears as soon as a single one of them is offered; its text
  // mentions moving only for an admin.
  return (
    <>
      <SinglePlayerStatus {...props} person={person} offered={offered} />
      <OptionList offered={offered} options={first} />
      <PersonSwitches {...props} person={person} offered={offered} />
      {offered.includes('eligibleTeams') && (
        <EligibleTeamList {...props} onSelect={sheets.onOpenAddFreeAgentToTeam} />
      )}
      <OptionList offered={offered} options={last} />
      {offered.includes('editSpot') && (
        <OptionRow
          hasSubOptions
          icon="ico-lock"
          text={text('reserved_options')}
          action={() => sheets.onOpenSubModal(SubModal.RemoveReservedOptions)}
        />
      )}
      {REMOVE_OPTIONS.some((action) => offered.includes(action)) && (
        <OptionRow
          hasSubOptions
          isDestructive
          icon="ico-remove-stroke"
          text={competition.isUserAdmin ? text('move_or_remove') : i18n.s('common:remove')}
          action={() => sheets.onOpenSubModal(SubModal.RemoveParticipantOptions)}
        />
      )}
    </>
  );
});
