/*
 * Draws two chips that show the current filters and open a sheet to change them. Each sheet
 * receives the current value to mark, and its choice comes back through the model's change
 * handler, which redraws the chips since they observe the model.
 */
import { ALL_STAGES } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { ChipRow, FilterChip } from '~/components/ui';
import stores from '~/stores';
import type { ActivityStats } from './ActivityStats';

/** The stage and team chips. A meet has none. */
export const CompetitionStatsFilters = observer(({ stats }: { stats: ActivityStats }) => {
  const { competition, stageActive, teamId } = stats;
  if (!competition) return null;
  const { navigation } = stores.services;
  const competitionId = competition.id;
  // Nothing is found for a null team, so the label falls back to the one for all teams.
  const team = competition.getTeam(teamId);
  // Built from the values of this render, so the sheet opens with the stage that the chip shows.
  const chooseStage = () =>
    navigation.post(
      '/overlays/stats/filter-by-stage',
      { competitionId, initialValue: stageActive },
      stats.onChangeStage,
    );
  const chooseTeam = () =>
    navigation.post(
      '/overlays/stats/filter-by-team',
      { competitionId, initialValue: teamId },
      stats.onChangeTeam,
    );
  return (
    <ChipRow>
      <FilterChip
        label={i18n.s(`stats:filters.stage.${stageActive}`)}
        isOn={stageActive !== ALL_STAGES}
        onPress={chooseStage}
      />
      <FilterChip
        label={team?.name ?? i18n.s('stats:filters.teams.all')}
        picture={team && <TeamAvatar competition={competition} team={team} size={22} />}
        isOn={teamId !== null}
        onPress={chooseTeam}
      />
    </ChipRow>
  );
});
