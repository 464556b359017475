import {
  CompetitionParticipantStatus as Status,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus,
} from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { canFillTeam, canManageMember } from '../../participantSheets';
import { inviteFriends } from '../adding';
import type { Cell } from '../lists/rows';
import type { ParticipantsModel } from '../ParticipantsModel';
import { isManaging } from '../people';
import { OpenSlot } from './CardGrid';
import { CompetitionParticipantCardComponent } from './CompetitionParticipantCardComponent';

interface Props<Shown> {
  model: ParticipantsModel;
  cell: Shown;
}

/** One place in a grid, with the actions that this viewer has on it. */
export const GridCell = observer(({ model, cell }: Props<Cell>) => {
  const { competition, sheets } = model;
  if (cell.type === 'invite')
    return <OpenSlot label={i18n.s('common:invite')} onPress={() => inviteFriends(competition)} />;
  if (cell.type === 'openSlot')
    return (
      <OpenSlot
        label={i18n.s('common:add')}
        isOptional={cell.isOptional}
        hasDivider={cell.hasDivider}
        onPress={
          canFillTeam(competition, cell.team) ? () => sheets.onOpenEmptySlotModal(cell.team) : undefined
        }
      />
    );
  return 'member' in cell ? (
    <MemberCard model={model} cell={cell} />
  ) : (
    <PersonCard model={model} cell={cell} />
  );
});

const PersonCard = observer(
  ({ model, cell }: Props<Extract<Cell, { type: 'staff' | 'spectator' | 'invited' }>>) => {
    const { actions, competition, sheets } = model;
    const { participant, type } = cell;
    const manages = isManaging(competition);
    const hasPaid = competition.isUserAdmin && participant.isPaid;
    const answer = () =>
      type === 'invited'
        ? actions.deleteParticipant(participant)
        : actions.updateParticipant(participant, { status: Status.Approved });
    return (
      <CompetitionParticipantCardComponent
        participant={participant}
        action={manages || hasPaid ? () => sheets.onOpenParticipantRolesModal(participant) : undefined}
        isAdmin={manages}
        isRequested={type === 'spectator' && participant.status === Status.Requested}
        isInvited={type === 'invited'}
        paidMark={hasPaid ? CompetitionTeamIsPaid.Paid : undefined}
        btnAction={() => model.run(participant.id, answer)}
      />
    );
  },
);

const MemberCard = observer(({ model, cell }: Props<Extract<Cell, { member: unknown }>>) => {
  const { actions, competition, sheets } = model;
  const { member, participant } = cell;
  const { status, team } = member;
  const isOwnTeam = cell.type === 'member';
  const manages = isOwnTeam ? canManageMember(competition, member) : competition.isUserAdmin;
  const takesAnswers = competition.isBeforeStart && team?.status !== CompetitionTeamStatus.Withdrawn;
  const open = () => {
    // The sheet shows the player's level and positions, which may have changed.
    if (participant.referenceId) stores.services.players.getPlayersByUserIds([participant.referenceId], true);
    sheets.onOpenMemberRolesModal(member);
  };
  const answer = () =>
    status === Status.Invited
      ? actions.deleteMember(member)
      : actions.updateMember(member, { status: Status.Approved });
  return (
    <CompetitionParticipantCardComponent
      participant={participant}
      action={manages ? open : undefined}
      isAdmin={competition.isUserAdmin}
      isCaptain={competition.userTeamMember?.isCaptain}
      isRequested={takesAnswers && status === Status.Requested}
      isInvited={takesAnswers && status === Status.Invited}
      btnAction={() => model.run(member.id, answer)}
      isUserCaptain={isOwnTeam && member.isCaptain}
      isIneligible={!participant.isEligible}
      paidMark={isOwnTeam ? undefined : team?.isPaid}
      positionId={member.positionId}
      sport={competition.sport}
      hasDivider={cell.hasDivider}
    />
  );
});
