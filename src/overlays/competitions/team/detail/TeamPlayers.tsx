import {
  CompetitionStatus,
  CompetitionTeamIsPaid,
  CompetitionTeamMemberStatus as Status,
  CompetitionTeamStatus,
} from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Text } from '~/components/ui';
import { CardCell, COMPETITION_PARTICIPANT_AVATAR_SIZE, OpenSlot } from '../../participants/cards/CardGrid';
import { CompetitionParticipantCardComponent } from '../../participants/cards/CompetitionParticipantCardComponent';
import { CompetitionTeamStatusComponent } from '../CompetitionTeamStatusComponent';
import { HiddenAvatar } from '../../participants/cards/HiddenAvatar';
import { canFillTeam, canManageMember, personActions } from '../../participantSheets';
import { RosterSection } from '../RosterSection';
import { membersWith, type Place, placesOf } from './rules';
import type { TeamProps } from './TeamProps';

const isHidden = ({ competition, team }: TeamProps) =>
  competition.isHideRoster && competition.userTeam !== team;

/** The team's places, and the people who have asked for one or been invited. */
export const TeamPlayers = observer((props: TeamProps) => {
  const { competition, team } = props;
  const members = membersWith(competition, team, Status.Approved);
  const hasIneligibleMember = !isHidden(props) && members.some(({ participant }) => !participant!.isEligible);
  return (
    <>
      {hasIneligibleMember && <CompetitionTeamStatusComponent status="ineligible" />}
      <RosterSection
        title={i18n.s('CompetitionTeamDetailOverlay:team')}
        aside={<Text type="note">{`${members.length}/${competition.participantMaxSize}`}</Text>}
      >
        {placesOf(competition, team).map((place, index) => (
          <CompetitionTeamDetailSlot key={place.member?.id ?? index} place={place} {...props} />
        ))}
      </RosterSection>
      {!isHidden(props) && (
        <>
          <Candidates status={Status.Requested} {...props} />
          <Candidates status={Status.Invited} {...props} />
        </>
      )}
    </>
  );
});

const CompetitionTeamDetailSlot = observer(({ place, ...props }: TeamProps & { place: Place }) => {
  const { competition, team, sheets } = props;
  const { member, hasDivider, isOptional } = place;
  if (!member?.participant) {
    const canFill = competition.status !== CompetitionStatus.Draft && canFillTeam(competition, team);
    return (
      <OpenSlot
        label={i18n.s('common:add')}
        isOptional={isOptional}
        hasDivider={hasDivider}
        onPress={canFill ? () => sheets.onOpenEmptySlotModal(team) : undefined}
      />
    );
  }
  if (isHidden(props))
    return (
      <CardCell hasDivider={hasDivider}>
        <HiddenAvatar size={COMPETITION_PARTICIPANT_AVATAR_SIZE} />
      </CardCell>
    );
  // Before they joined the team. Organizers would ask for the fee again.
  const hasPaid = competition.isUserAdmin && member.participant.isPaid;
  const canManage = team.status !== CompetitionTeamStatus.Withdrawn && canManageMember(competition, member);
  return (
    <CompetitionParticipantCardComponent
      participant={member.participant}
      isUserCaptain={member.isCaptain}
      isIneligible={!member.participant.isEligible}
      sport={competition.sport}
      positionId={member.positionId}
      hasDivider={hasDivider}
      paidMark={hasPaid ? CompetitionTeamIsPaid.Paid : undefined}
      action={canManage ? () => sheets.onOpenMemberRolesModal(member) : undefined}
    />
  );
});

const Candidates = observer(({ competition, team, sheets, status }: TeamProps & { status: Status }) => {
  const members = membersWith(competition, team, status);
  if (!members.length) return null;
  const isRequested = status === Status.Requested;
  return (
    <RosterSection title={`${i18n.s(isRequested ? 'meets:requested' : 'meets:invited')} • ${members.length}`}>
      {members.map((member) => {
        const participant = member.participant!;
        const offered = personActions(competition, { participant, member });
        const answer = () =>
          isRequested
            ? sheets.actions.updateMember(member, { status: Status.Approved })
            : sheets.actions.deleteMember(member, { quiet: true });
        return (
          <CompetitionParticipantCardComponent
            key={member.id}
            participant={participant}
            isRequested={isRequested}
            isInvited={!isRequested}
            isAdmin={competition.isUserAdmin}
            isCaptain={competition.userTeam === team && competition.userTeamMember?.isCaptain}
            action={offered.length ? () => sheets.onOpenMemberRolesModal(member) : undefined}
            btnAction={
              offered.includes(isRequested ? 'approveMember' : 'cancelTeamInvitation') ? answer : undefined
            }
          />
        );
      })}
    </RosterSection>
  );
});
