import { CompetitionTeamStatus } from 'contract';
import i18n from '~/common/i18n';
import type { useAsyncAction } from '~/components/forms';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app/widgets';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { RosterActions, type TeamDetailAction, teamDetailActions } from '../../participantSheets';

const { Confirmed, Forfeit, Pending } = CompetitionTeamStatus;

export function showTeamMenu(
  competition: Competition,
  team: CompetitionTeam,
  save: ReturnType<typeof useAsyncAction>,
  onDeleted: () => void,
): void {
  const { app, navigation } = stores.services;
  const roster = new RosterActions(competition);
  const options: Record<TeamDetailAction, ActionSheetOption> = {
    join: {
      text: i18n.s('CompetitionTeamDetailOverlay:join_team'),
      action: () => save.run(() => roster.joinTeam(team)),
    },
    unforfeit: {
      text: i18n.s('CompetitionTeamDetailOverlay:unforfeit'),
      action: () => save.run(() => roster.setTeamStatus(team, Confirmed)),
    },
    reactivate: {
      text: i18n.s('CompetitionDetailFooterComponent:reactivate_team'),
      action: () => save.run(() => roster.setTeamStatus(team, competition.isUserAdmin ? Confirmed : Pending)),
    },
    forfeit: {
      text: i18n.s('CompetitionDetailOverlay:forfeit_team'),
      description: i18n.s(
        competition.isSinglePlayer
          ? 'CompetitionDetailOverlay:forfeit_player_description'
          : 'CompetitionDetailOverlay:forfeit_team_description',
      ),
      textColor: Colors.RED,
      action: () => save.run(() => roster.setTeamStatus(team, Forfeit)),
    },
    delete: {
      text: i18n.s('CompetitionTeamDetailOverlay:delete_team'),
      textColor: Colors.RED,
      action: () =>
        app.ui.confirm({
          body: i18n.s('CompetitionTeamDetailOverlay:remove_team_alert'),
          yes: i18n.s('common:remove'),
          no: i18n.s('common:dismiss'),
          onConfirm: () => save.run(async () => (await roster.deleteTeam(team)) && onDeleted()),
        }),
    },
    edit: {
      text: i18n.s('CompetitionDetailParticipantsComponent:edit_team'),
      action: () =>
        navigation.post(`/overlays/competitions/upsert-competition-team/${competition.id}/create/${team.id}`),
    },
  };
  app.ui.showActionSheet({
    title: team.name ?? undefined,
    options: teamDetailActions(competition, team).map((action) => options[action]),
  });
}
