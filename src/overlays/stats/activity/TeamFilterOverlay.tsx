/*
 * Supplies the choices of the team filter from the competition's confirmed teams.
 */
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { FilterSheet } from './FilterSheet';

export default class TeamFilterOverlay extends FilterSheet<string | null> {
  protected readonly titleKey = 'stats:filters.by_teams';
  protected readonly snapPoints = ['70%'];

  get options() {
    const { competition } = this;
    const teams = competition?.confirmedTeams.map((team) => ({
      value: team.id,
      label: team.name ?? '',
      picture: <TeamAvatar competition={competition} team={team} size={30} />,
    }));
    // Null means no team filter, and it is the only choice while there is no competition.
    return [{ value: null, label: i18n.s('stats:filters.teams.all') }, ...(teams ?? [])];
  }
}
