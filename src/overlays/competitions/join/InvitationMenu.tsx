/*
 * Offers the answers to a team's invitation in an action sheet: accept, decline or look at the
 * team first. JoinModel.openMenu picks the team and opens the sheet, and the answers go back
 * through JoinModel.answer.
 */
import { CompetitionTeamMemberStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { ActionSheet, type ActionSheetOption, Colors } from '~/components/ui';
import { openTeamDetail } from '../participants/teamRoster';
import type { JoinModel } from './JoinModel';
import { isInvitation, ownMembership } from './rules';

/** Closes by itself when the invitation is withdrawn. */
export const InvitationMenu = observer(({ model }: { model: JoinModel }) => {
  const { competition, teamSelected: team } = model;
  // No team has been picked until the first menu is opened.
  if (!team) return null;
  const member = ownMembership(competition, team);
  const close = () => void (model.isMenuOpen = false);
  // Closes the sheet before the action starts and does not wait for the action to finish.
  const closeAnd = (action: () => unknown) => () => {
    close();
    action();
  };
  const options: ActionSheetOption[] = [
    {
      text: i18n.s('JoinCompetitionOverlay:accept_invitation'),
      icon: 'ico-checkmark',
      iconColor: Colors.MEDIUMGREEN,
      action: closeAnd(() => model.answer(team, Status.Approved)),
    },
  ];
  // Declining needs the exact Invited status, a separate test from the isInvitation check that
  // lets the sheet appear.
  if (member?.status === Status.Invited)
    options.push({
      text: i18n.s('common:decline'),
      icon: 'ico-cancel',
      textColor: Colors.RED,
      iconColor: Colors.RED,
      action: closeAnd(() => model.answer(team, Status.Declined)),
    });
  // Both conditions must hold, so the sheet hides as soon as the membership stops being an
  // invitation, even while isMenuOpen is still true.
  return (
    <ActionSheet
      visible={model.isMenuOpen && isInvitation(member)}
      title={team.name ?? undefined}
      options={options}
      right={{
        text: i18n.s('JoinCompetitionOverlay:see_team'),
        action: closeAnd(() => openTeamDetail(competition.id, team.id)),
      }}
      onClose={close}
    />
  );
});
