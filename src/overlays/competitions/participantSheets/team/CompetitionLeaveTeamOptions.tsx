/*
 * Offers three ways out of a team: become a free agent, become a spectator, or leave. Two records
 * of the same user are involved: the first two choices update the participant record, while
 * leaving only the team deletes the team member record. What the last row does depends on
 * canLeaveCompetition.
 */
import { CompetitionParticipantRole as Role, CompetitionParticipantStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { OptionRow } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import type { ParticipantChange } from '../RosterActions';
import { canLeaveCompetition } from '../rules/facts';
import { text } from '../texts';
import { closeCompetitionPage } from './closeCompetitionPage';

/** The user's ways out of their team. The only administrator leaves the team but stays in the competition. */
export const CompetitionLeaveTeamOptions = observer(({ sheets, competition }: SheetProps) => {
  const { userTeamMember: member, userParticipant: own, autoApproveSpectators } = competition;
  // Both records are needed, since different rows act on different ones.
  if (!member || !own) return null;
  const { actions } = sheets;
  const { app, competitions } = stores.services;

  // Returns a handler and sends nothing during render; the update goes out when the wrapped
  // function is called.
  const become = (change: ParticipantChange, message: string) =>
    sheets.saving(() => actions.updateParticipant(own, change, message));
  const leaveCompetition = () =>
    competitions.ui.onLeaveCompetition(competition.id, () => closeCompetitionPage(competition));
  const leaveTeam = () =>
    app.ui.confirm({
      body: text('leave_team_confirm_alert'),
      yes: i18n.s('groups:leave_button'),
      no: i18n.s('common:dismiss'),
      onConfirm: () => actions.deleteMember(member, { quiet: true }),
    });
  // An administrator is approved as a spectator even if the competition does not approve
  // spectators automatically. Another user then gets Requested, and the message chosen below says
  // so instead of announcing a completed change.
  const spectatorStatus = autoApproveSpectators || own.isAdmin ? Status.Approved : Status.Requested;
  // Drives both the label and the handler of the last row, so the two cannot disagree.
  const mayLeave = canLeaveCompetition(competition);

  return (
    <>
      <OptionRow
        text={text('become_free_agent')}
        action={become({ role: Role.FreeAgent, status: Status.Approved }, text('became_free_agent'))}
      />
      <OptionRow
        text={text('become_spectator')}
        action={become(
          { role: Role.Spectator, status: spectatorStatus, isEligible: true },
          spectatorStatus === Status.Approved
            ? text('became_spectator')
            : i18n.s('CompetitionDetailFooterComponent:requested_to_join'),
        )}
      />
      <OptionRow
        isDestructive
        text={mayLeave ? i18n.s('competitions:leave_competition') : text('leave_team')}
        action={sheets.closing(mayLeave ? leaveCompetition : leaveTeam)}
      />
    </>
  );
});
