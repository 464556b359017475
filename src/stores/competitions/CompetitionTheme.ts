import type { CompetitionThemeRecord } from 'contract';
import { model, nullable, plain, text } from '../base';

/** What the organisers call their courts and stages. */
export class CompetitionTheme extends model<CompetitionThemeRecord>()({
  /** By the number of the court, from 0. */
  sublocationLabels: plain('sublocation_labels', [] as readonly string[]),
  poolStageName: nullable(text('pool_stage_name')),
  playOffsStageName: nullable(text('playoffs_stage_name')),
  consolationStageName: nullable(text('consolation_stage_name')),
}) {}
