/*
 * Holds the settings being edited and derives from them what is shown and what is saved. Edits go
 * to `values`, which keeps even the settings the current draw format ignores; `format` filters
 * them, and `changes` compares the result with `stored`, the last known state of the competition.
 * When that competition changes, `follow` replaces `stored` and puts the local edits back on top.
 * The summary and the warnings read `format`, so they describe what a save would produce.
 */
import {
  CompetitionDrawFormatType,
  type CompetitionFormat,
  CompetitionPointCalculationType as Calculation,
  CompetitionStage,
  CompetitionTiebreaker,
  resolveResetChanges,
} from 'contract';
import { action, actionBound, computed, observable, observableRef, toJS } from 'mobx';
import i18n from '~/common/i18n';
import { changedFields } from '~/common/utilities';
import {
  type Competition,
  CompetitionDrawFormat,
  CompetitionDrawFormatTypeLocal,
  describeDrawFormat,
  formatRecord,
} from '~/stores/competitions';
import { calculate, countFittingTeams, type FormatSummary } from './formatSummary';

const { Elimination, PoolPlay, RoundRobin } = CompetitionDrawFormat;
/**
 * Added to the value of the type (single, double and so on), these give the number of a
 * `CompetitionDrawFormatType`.
 */
const FORMAT_OFFSETS = { [RoundRobin]: 0, [Elimination]: 3, [PoolPlay]: 5 };
export const TIEBREAKER_SLOTS = ['tiebreaker_1', 'tiebreaker_2', 'tiebreaker_3', 'tiebreaker_4'] as const;

/** The measure that ranks the teams cannot also break their ties. */
const SAME_MEASURE: Partial<Record<Calculation, CompetitionTiebreaker>> = {
  [Calculation.TotalScores]: CompetitionTiebreaker.TOTALSCORE,
  [Calculation.WinPct]: CompetitionTiebreaker.WINPCT,
  [Calculation.SetsWinPct]: CompetitionTiebreaker.SETWINPCT,
  [Calculation.SetsWon]: CompetitionTiebreaker.SETSWON,
};

/**
 * Holds measures of both kinds, so that the two lists of offers can share one test.
 */
const COUNTS_SETS: ReadonlySet<Calculation | CompetitionTiebreaker> = new Set([
  Calculation.SetsWon,
  Calculation.SetsWinPct,
  CompetitionTiebreaker.SETSWON,
  CompetitionTiebreaker.SETWINPCT,
]);

type StageNames = { poolStageName: string; playoffsStageName: string; consolationStageName: string };

/** The server gives a new competition the default of every other setting. */
const withDrawFormat = (format: CompetitionFormat): CompetitionFormat => ({
  ...format,
  draw_format: format.draw_format ?? CompetitionDrawFormatType.SinglePoolPlay,
});

/** The working copy of a competition's format. The cached competition is only read. */
export class FormatEditor {
  readonly competition: Competition;
  /**
   * Decided once, when the editor is created. A format that arrives later through `follow` does
   * not turn a setup into an update.
   */
  readonly isUpdate: boolean;
  /** Keeps the settings of every draw format, so that trying another one loses nothing. */
  readonly values: CompetitionFormat;
  readonly stageNames: StageNames;
  /**
   * Replaced as a whole and never edited in place, so observing the reference is enough.
   */
  @observableRef private accessor stored: CompetitionFormat;
  private readonly storedNames: StageNames;

  constructor(competition: Competition) {
    const { theme } = competition;
    this.competition = competition;
    this.stored = formatRecord(competition);
    this.isUpdate = this.stored.draw_format !== null;
    // `observable` clones the plain record, so edits to `values` leave `stored` as the base for
    // comparison.
    this.values = observable(withDrawFormat(this.stored));
    // The translated defaults belong to the base as well, so a name left at its default does not
    // count as a change.
    this.storedNames = {
      poolStageName: theme.poolStageName ?? i18n.s('CompetitionMatchesPane:pool_stage'),
      playoffsStageName: theme.playOffsStageName ?? i18n.s('CompetitionResultsPane:playoff'),
      consolationStageName: theme.consolationStageName ?? i18n.s('CompetitionResultsPane:consolation'),
    };
    this.stageNames = observable({ ...this.storedNames });
  }

  /** Takes over what another organiser has saved, except for the settings that were changed here. */
  @actionBound follow(): void {
    // Must run before `stored` is replaced: compared with the new record, the other organiser's
    // changes would look like edits made here. The default draw format is filled in on both sides
    // so that it is not taken for an edit.
    const own = changedFields(toJS(this.values), withDrawFormat(this.stored));
    this.stored = formatRecord(this.competition);
    Object.assign(this.values, withDrawFormat(this.stored), own);
  }

  get canChangeDrawFormat(): boolean {
    return this.competition.isBeforeStart;
  }

  /** Another organiser may start the competition while this editor is open. */
  private get drawFormatNumber() {
    // After the start the stored draw format wins over the edited one. If none is stored, the
    // edited one still applies.
    return (!this.canChangeDrawFormat && this.competition.drawFormat) || this.values.draw_format;
  }

  get drawFormatData() {
    return describeDrawFormat(this.drawFormatNumber);
  }

  get isPoolPlay(): boolean {
    return this.drawFormatData.value === PoolPlay;
  }

  get isElimination(): boolean {
    return this.drawFormatData.value === Elimination;
  }

  @action setDrawFormat(format: CompetitionDrawFormat, type = this.drawFormatData.typeValue): void {
    const { Single } = CompetitionDrawFormatTypeLocal;
    // Switching between pool play and round robin keeps the current type, while an elimination
    // forces `Single`.
    const offered = format === Elimination ? Single : (type ?? Single);
    this.values.draw_format = (FORMAT_OFFSETS[format] + offered) as CompetitionDrawFormatType;
  }

  /** In order of priority. */
  get tiebreakers(): CompetitionTiebreaker[] {
    // Empty slots are skipped, so the list has no gaps even if the slots do.
    return TIEBREAKER_SLOTS.flatMap((slot) => this.values[slot] ?? []);
  }

  get offeredTiebreakers(): CompetitionTiebreaker[] {
    const ranking = SAME_MEASURE[this.values.point_calculation_type];
    const isOffered = (kind: CompetitionTiebreaker) =>
      kind !== ranking && (this.hasSets || !COUNTS_SETS.has(kind));
    // A tiebreaker already in use stays on offer even when it no longer fits, as it could not be
    // switched off otherwise.
    return Object.values(CompetitionTiebreaker).filter(
      (kind) => isOffered(kind) || this.tiebreakers.includes(kind),
    );
  }

  get offeredCalculations(): Calculation[] {
    return Object.values(Calculation).filter(
      (type) => this.hasSets || !COUNTS_SETS.has(type) || type === this.values.point_calculation_type,
    );
  }

  /** Also true where an organiser has planned several sets for a sport that usually has one score. */
  get hasSets(): boolean {
    // Reads the stored sets, not the edited ones, so adding a set here does not change the offers
    // before it is saved. A competition without a known sport counts as having sets.
    return this.competition.sport?.sets_term !== 'SCORE' || this.stored.set_configurations.length > 1;
  }

  @action toggleTiebreaker(kind: CompetitionTiebreaker): void {
    const { tiebreakers } = this;
    const next = tiebreakers.includes(kind)
      ? tiebreakers.filter((other) => other !== kind)
      : [...tiebreakers, kind];
    // Rewrites all slots, so a removal closes its gap and an addition goes last. With four in use,
    // a fifth finds no slot and is dropped.
    for (const [index, slot] of TIEBREAKER_SLOTS.entries()) this.values[slot] = next[index] ?? null;
  }

  @actionBound onChangePointCalculationType(type: Calculation): void {
    this.values.point_calculation_type = type;
    const measure = SAME_MEASURE[type];
    // The check matters because toggling a measure that is not in use would add it.
    if (measure && this.tiebreakers.includes(measure)) this.toggleTiebreaker(measure);
  }

  /** The values without those that the chosen draw format does not use. */
  @computed get format(): CompetitionFormat {
    // Later entries override earlier ones. Outside pool play the group numbers come from the
    // competition, so leftover edits to them produce no change, whereas a stored consolation
    // bracket is switched off.
    const { competition, isElimination, isPoolPlay, values } = this;
    return {
      ...toJS(values),
      draw_format: this.drawFormatNumber,
      ...(!isPoolPlay && {
        num_groups: competition.numGroups,
        num_continue: competition.numContinue,
        consolation_bracket: false,
      }),
      // By total points, more sets wouldn't win a match.
      ...(isElimination && { point_calculation_type: Calculation.WinLoss }),
      third_place_match: values.third_place_match && (isPoolPlay || isElimination),
    };
  }

  /** What a save sends. The tiebreakers are in order, so all of them go together. */
  get changes(): Partial<CompetitionFormat> {
    // Compares with the plain stored record, without the default draw format. A new competition
    // therefore sends its draw format even if the user kept the preselected one.
    const changes = changedFields(this.format, this.stored);
    const tiebreakers = TIEBREAKER_SLOTS.map((slot) => [slot, this.format[slot]]);
    return TIEBREAKER_SLOTS.some((slot) => slot in changes)
      ? { ...changes, ...Object.fromEntries(tiebreakers) }
      : changes;
  }

  get changedStageNames(): Partial<StageNames> {
    // Names edited while pool play was chosen are not sent if another format is saved.
    return this.isPoolPlay ? changedFields({ ...this.stageNames }, this.storedNames) : {};
  }

  @computed get matchFormatSummary(): FormatSummary {
    return calculate({ ...this.format, participant_max_count: this.competition.participantMaxCount });
  }

  /** Shown when the competition is planned for more teams than the format takes. */
  @computed get capacityWarning(): string | undefined {
    const { isSinglePlayer, participantMaxCount: planned } = this.competition;
    // The count comes back unchanged when all planned teams fit. For 32 teams in a triple round
    // robin it is 26, and the warning names that number.
    const num = countFittingTeams({ ...this.format, participant_max_count: planned });
    if (num === planned) return undefined;
    return i18n.s(`UpsertMatchFormatOverlay:takes_most.${isSinglePlayer ? 'players' : 'teams'}`, { num });
  }

  @computed get resetMatchesWarning(): string | undefined {
    if (!this.isUpdate) return undefined;
    // Compares with the live competition. A reset of the regular stage outranks the others and
    // gives the general warning. Otherwise the text names the playoffs, the consolation or both.
    const { stages } = resolveResetChanges(formatRecord(this.competition), this.format);
    if (stages.has(CompetitionStage.Regular))
      return i18n.s('UpsertMatchFormatOverlay:warning_match_format_changes');
    if (!stages.size) return undefined;
    const onlyStage = stages.has(CompetitionStage.Playoff) ? 'playoffs' : 'consolation';
    return i18n.s(
      `UpsertMatchFormatOverlay:warning_match_format_changes.${stages.size > 1 ? 'playoffs_consolation' : onlyStage}`,
    );
  }
}
