/*
 * Lets an organiser rearrange the seeds of a competition and saves them in one go. The constructor
 * copies each confirmed team's seed into a row, and all edits change these rows, whose sign tells
 * the bracket and whose size the place in it. The lists are filtered from the rows at each read,
 * so a team changes lists when its seed changes sign. The competition itself is not written to
 * here: saving sends the rows to the server and then reloads.
 */
import { CompetitionStage, DenormalizedCompetitionScope } from 'contract';
import { action, observable, runInAction } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import type { Competition, CompetitionTeam } from '~/stores/competitions';

export interface SeedRow {
  team: CompetitionTeam;
  /** Positive in the playoffs, negative in the consolation bracket, 0 in neither. */
  seed: number;
}

const { Matches, Results, Teams } = DenormalizedCompetitionScope;

/** A working copy of the seeds of both brackets, seen from one of them. */
export class ManageSeedsModel extends BaseComponentModel {
  readonly competition: Competition;
  readonly isPlayoffs: boolean;
  @observable accessor manualSeeding: boolean;
  @observable accessor autoArranging = false;
  @observable accessor updating = false;
  @observable private accessor rows: SeedRow[];
  private readonly originalSeeds: ReadonlyMap<string, number>;
  /** The sign of the seeds in the bracket that is shown. */
  private readonly sign: number;

  constructor(competition: Competition, stage: number) {
    super();
    this.competition = competition;
    // Any stage other than consolation is treated as the playoffs.
    this.isPlayoffs = stage !== CompetitionStage.Consolation;
    this.sign = this.isPlayoffs ? 1 : -1;
    this.manualSeeding = competition.manualSeeding;
    // MobX makes these plain rows observable, so assigning to a row's seed updates the views.
    this.rows = competition.confirmedTeams.map((team) => ({ team, seed: team.seed }));
    this.originalSeeds = new Map(this.rows.map(({ team, seed }) => [team.id, seed]));
  }

  get seedingFixed(): boolean {
    return !this.manualSeeding || this.competition.areSeedsLocked || !this.competition.isUserAdmin;
  }

  get seededTeams(): SeedRow[] {
    return this.withSign(this.sign);
  }

  get otherBracketTeams(): SeedRow[] {
    return this.withSign(-this.sign);
  }

  get unseededTeams(): SeedRow[] {
    return this.withSign(0);
  }

  /**
   * Compares with the seeds as loaded, so a gap closed by renumbering, such as 3 becoming 2,
   * counts as a change too.
   */
  get hasChanged(): boolean {
    return (
      this.competition.manualSeeding !== this.manualSeeding ||
      this.rows.some(({ team, seed }) => seed !== this.originalSeeds.get(team.id))
    );
  }

  /** Swaps a seeded team with the one above (-1) or below (1). */
  @action move(row: SeedRow, step: 1 | -1): void {
    const seeded = this.seededTeams;
    // The row must come from seededTeams, as it is found by identity. Past either end there is no
    // neighbour, and the move does nothing.
    const neighbour = seeded[seeded.indexOf(row) + step];
    if (!neighbour) return;
    // Swapping equal seeds would have no effect, so they are first made distinct.
    if (row.seed === neighbour.seed) this.normalizeSeeds();
    [row.seed, neighbour.seed] = [neighbour.seed, row.seed];
  }

  @action qualify(row: SeedRow): void {
    // One step beyond the last seed: after -2 comes -3, and an empty bracket starts at 1 or -1.
    // Renumbering then closes the gap left in the other bracket.
    row.seed = (this.seededTeams.at(-1)?.seed ?? 0) + this.sign;
    this.normalizeSeeds();
  }

  @action disqualify(row: SeedRow): void {
    row.seed = 0;
    this.normalizeSeeds();
  }

  async toggleManual(): Promise<void> {
    this.manualSeeding = !this.manualSeeding;
    // Going to manual needs no request, as the present order is the starting point.
    if (this.manualSeeding) return;
    const { app, competitions } = this.stores.services;
    this.autoArranging = true;
    const { isSuccess, models = [] } = await competitions.team.getAutoSeeds(this.competition.id);
    // Code after an await is outside any action. Doing it all in one lets the views see the new
    // order and the flags together.
    runInAction(() => {
      // A team missing from the answer keeps its seed, and so do all teams when a failure brings
      // no models. A seed of 0 in the answer is taken over.
      for (const row of this.rows)
        row.seed = models.find((entry) => entry.team_id === row.team.id)?.seed ?? row.seed;
      this.normalizeSeeds();
      this.autoArranging = false;
      // The rows still show the manual order, which must not be mistaken for the automatic one.
      if (!isSuccess) this.manualSeeding = true;
    });
    if (!isSuccess) app.ui.indicateError();
  }

  /** Resolves to whether it was saved. After a success `updating` stays on until the sheet closes. */
  async save(): Promise<boolean> {
    // Ignores a second press while the first save is under way.
    if (this.updating) return false;
    this.updating = true;
    this.normalizeSeeds();
    if (!(await this.send())) {
      this.updating = false;
      return false;
    }
    const { competition: service } = this.stores.services.competitions;
    // Brings the saved seeds, and the matches and results that go with them, into the stores.
    await service.loadCompetitionById(this.competition.id, undefined, [Matches, Results, Teams]);
    return true;
  }

  private async send(): Promise<boolean> {
    const { competition, manualSeeding } = this;
    const { match, team } = this.stores.services.competitions;
    const seeds = this.rows.map((row) => ({ team_id: row.team.id, seed: row.seed }));
    // Seeds are sent in manual mode only, and before the mode, so a failure here leaves the mode
    // on the server as it was.
    if (manualSeeding && !(await team.updateCompetitionTeamSeeds(competition.id, seeds)).isSuccess)
      return false;
    // With the mode unchanged there is nothing more to send.
    if (manualSeeding === competition.manualSeeding) return true;
    return (await match.updateCompetitionManualSeeding(competition.id, manualSeeding)).isSuccess;
  }

  private withSign(sign: number): SeedRow[] {
    // The filter makes a new array, so sorting leaves the rows alone. By absolute value -1 comes
    // before -2, and unseeded teams, all 0, keep their order.
    return this.rows
      .filter(({ seed }) => Math.sign(seed) === sign)
      .sort((a, b) => Math.abs(a.seed) - Math.abs(b.seed));
  }

  /** Renumbers both brackets without gaps. */
  @action private normalizeSeeds(): void {
    // Both lists are taken before any seed changes. Seeds 1, 3 and 4 become 1, 2 and 3, and a lone
    // -2 becomes -1.
    const [playoffs, consolation] = [this.withSign(1), this.withSign(-1)];
    playoffs.forEach((row, index) => (row.seed = index + 1));
    consolation.forEach((row, index) => (row.seed = -index - 1));
    this.rows = [...playoffs, ...this.unseededTeams, ...consolation];
  }
}
