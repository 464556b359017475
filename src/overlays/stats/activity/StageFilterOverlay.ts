/*
 * Offers the stages that the competition's format actually has, for the shared filter sheet to
 * list.
 */
import { ALL_STAGES, CompetitionStage } from 'contract';
import i18n from '~/common/i18n';
import { CompetitionDrawFormat } from '~/stores/competitions';
import type { Stage } from './ActivityStats';
import { FilterSheet } from './FilterSheet';

export default class StageFilterOverlay extends FilterSheet<Stage> {
  protected readonly titleKey = 'stats:filters.by_stage';
  protected readonly snapPoints = ['50%'];

  get options() {
    const { competition } = this;
    if (!competition) return [];
    const stages: Stage[] = [ALL_STAGES];
    // Pool play with a consolation bracket gives all, regular, playoff and consolation, in that
    // order. With neither, all stages is the only option.
    if (competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay)
      stages.push(CompetitionStage.Regular, CompetitionStage.Playoff);
    if (competition.consolationBracket) stages.push(CompetitionStage.Consolation);
    return stages.map((value) => ({ value, label: i18n.s(`stats:filters.stage.${value}`) }));
  }
}
