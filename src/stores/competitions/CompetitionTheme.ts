import type { CompetitionThemeRecord } from 'contract';
import { model, nullable, plain, text } from '../base';

/** The organisers' custom names for courts and stages. */
export class CompetitionTheme extends model<CompetitionThemeRecord>()({
  /** Indexed by court number, from 0. */
  sublocationLabels: plain('sublocation_labels', [] as readonly string[]),
  poolStageName: nullable(text('pool_stage_name')),
  playOffsStageName: nullable(text('playoffs_stage_name')),
  consolationStageName: nullable(text('consolation_stage_name')),
}) {}
