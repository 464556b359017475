/*
 * Shows the actions a user has on their own team, from editing it to deleting it. The permission
 * rules choose which rows appear, and the options table gives each its text and handler. Most
 * handlers first close the sheet, then change the team through the roster actions, and the riskier
 * ones ask for confirmation in between. Leaving is handed to a separate sub-modal.
 */
import { CompetitionTeamStatus as Status } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { type Option, OptionList } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { type YourTeamAction, yourTeamActions } from '../rules/permissions';
import { text } from '../texts';
import { closeCompetitionPage } from './closeCompetitionPage';

/** The menu of the user's own team. */
export const CompetitionYourTeamSettings = observer(({ sheets, competition }: SheetProps) => {
  const { teamSelected: team, actions } = sheets;
  if (!team) return null;
  const { app, navigation } = stores.services;
  // Takes the status first and returns a function, so the table can be built on each render
  // without sending a request.
  const setStatus = (status: Status) => () => actions.setTeamStatus(team, status);
  // Changes to the team close the sheet first: if only the response is lost, it would offer the opposite with an
  // error. The button that opened the sheet is busy until the change is saved.
  const confirming = (body: string, yes: string, save: () => Promise<boolean>) =>
    sheets.closing(() =>
      app.ui.confirm({ body, yes, no: i18n.s('common:dismiss'), onConfirm: sheets.saving(save) }),
    );
  // Completes a translation key below, giving forfeit_player_description or
  // forfeit_team_description, so both keys must exist.
  const entry = competition.isSinglePlayer ? 'player' : 'team';

  const options: Record<YourTeamAction, Option> = {
    reactivate: {
      text: i18n.s('CompetitionDetailFooterComponent:reactivate_team'),
      action: sheets.closing(sheets.saving(setStatus(Status.Pending))),
    },
    edit: {
      text: text('edit_team'),
      action: sheets.closing(() =>
        navigation.post(`/overlays/competitions/upsert-competition-team/${competition.id}/create/${team.id}`),
      ),
    },
    withdraw: {
      text: text('withdraw'),
      isDestructive: true,
      action: confirming(
        i18n.s('CompetitionDetailFooterComponent:withdraw_alert_title'),
        text('withdraw'),
        setStatus(Status.Withdrawn),
      ),
    },
    forfeit: {
      text: i18n.s('CompetitionDetailOverlay:forfeit_team'),
      description: i18n.s(`CompetitionDetailOverlay:forfeit_${entry}_description`),
      isDestructive: true,
      action: sheets.closing(sheets.saving(setStatus(Status.Forfeit))),
    },
    unforfeit: {
      text: i18n.s('CompetitionTeamDetailOverlay:unforfeit'),
      action: sheets.closing(setStatus(Status.Confirmed)),
    },
    leave: {
      text: text('leave_team'),
      isDestructive: true,
      hasSubOptions: true,
      // This row does not close the sheet, because the ways to leave open as a sub-modal of it.
      action: () => sheets.onOpenSubModal(SubModal.LeaveTeamOptions),
    },
    delete: {
      text: text('delete_team_and_leave_competition'),
      isDestructive: true,
      action: confirming(text('delete_team_confirm_alert'), i18n.s('common:delete'), async () => {
        // The page closes only after a successful deletion; on false the user stays where they
        // were. The result is returned as well, because confirming expects a promise of a boolean.
        const isDeleted = await actions.deleteTeam(team);
        if (isDeleted) await closeCompetitionPage(competition);
        return isDeleted;
      }),
    },
  };
  // The table describes every action, but only those that yourTeamActions returns for this team
  // are offered.
  return <OptionList offered={yourTeamActions(competition, team)} options={options} />;
});
