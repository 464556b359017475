import { model, nullable, plain, text } from '../base';

/** What the organisers call their courts and stages. */
export class CompetitionTheme extends model({
  /** By the number of the court, from 0. */
  sublocationLabels: plain<readonly string[]>('sublocation_labels', []),
  poolStageName: nullable(text('pool_stage_name')),
  playOffsStageName: nullable(text('playoffs_stage_name')),
  consolationStageName: nullable(text('consolation_stage_name')),
}) {}
