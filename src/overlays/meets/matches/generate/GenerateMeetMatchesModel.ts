import {
  CalculatedRankingCriteria,
  CompetitionMatchSourceType,
  GENERATOR_SIZES,
  MeetMatchGeneratorScheme,
  MeetParticipantTag,
  type MeetParticipantTeam,
} from 'contract';
import { actionBound, computed, observable, observableRef, reaction, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { toggled } from '~/common/utilities';
import stores from '~/stores';
import type { Meet, MeetMatch, MeetMatchConfig, MeetParticipant } from '~/stores/meets';
import { groupByRound, isScored } from '../grid/rounds';
import { groupByTeam, playsIn } from '../sides';

const { LadderRun, PresetTeams, RotatingPartners, Singles } = MeetMatchGeneratorScheme;

/** `perMatch` counts teams for preset teams, and players otherwise. */
const FORMATS = [
  { scheme: RotatingPartners, icon: 'ico-swap', perMatch: 4 },
  { scheme: PresetTeams, icon: 'ico-bibs', perMatch: 2 },
  { scheme: Singles, icon: 'ico-user', perMatch: 2 },
  { scheme: LadderRun, icon: 'ico-podium', perMatch: 4 },
] as const;

const sharesPlayers = (scheme: MeetMatchGeneratorScheme | null) =>
  scheme === RotatingPartners || scheme === Singles;

/** The settings for generating a meet's matches, and the values derived from them. */
export class GenerateMeetMatchesModel {
  readonly meet: Meet;
  @observable accessor selectedFormat: MeetMatchGeneratorScheme | null = null;
  /** Court indices, in the order in which they were chosen. */
  @observableRef accessor sublocationsIdx: readonly number[] = [];
  @observable accessor advancedOptions = false;
  /** New rounds replace those still to play, unless the host turns it off. */
  @observable accessor reset = true;
  @observable accessor limitRounds = 0;
  @observable accessor totalRounds = 0;
  @observable accessor rankingCriteria: CalculatedRankingCriteria = CalculatedRankingCriteria.Wins;
  @observable accessor prioritizeLeastMatches = true;
  @observableRef private accessor pickedParticipantIds: readonly number[] = [];
  @observableRef private accessor pickedTeamIds: readonly MeetParticipantTeam[] = [];
  private newestStatsRequest = 0;

  constructor(meet: Meet) {
    this.meet = meet;
    this.advancedOptions = meet.matches.length > 0;
  }

  /** Keeps the default courts and the number of rounds in step with the settings. Returns the disposer. */
  watch(): () => void {
    const disposers = [
      reaction(
        () => this.selectedFormat && this.maxSublocations,
        (max) => (this.sublocationsIdx = [0, 1].slice(0, max ?? 0)),
      ),
      reaction(
        () => [this.selectedFormat, this.selectedCount, this.sublocationsIdx.length].join(),
        () => void this.loadStats(),
      ),
    ];
    return () => disposers.forEach((dispose) => dispose());
  }

  async onActive(): Promise<void> {
    const [only, ...others] = this.availableFormats;
    if (only && !others.length) this.onSelectFormat(only.scheme);
    // A changed setting reloads them by itself; reloading here as well would drop the user's round limit.
    if (!this.totalRounds) await this.loadStats();
  }

  get availableFormats() {
    const { sport, sportFormat } = this.meet;
    return FORMATS.filter(({ scheme }) => (sportFormat ?? sport)?.meet_match_formats.includes(scheme));
  }

  private get format() {
    return FORMATS.find(({ scheme }) => scheme === this.selectedFormat);
  }

  private get size() {
    return this.selectedFormat && GENERATOR_SIZES[this.selectedFormat];
  }

  @computed get confirmedParticipants(): MeetParticipant[] {
    return this.meet.approvedParticipants.filter(
      ({ isNoShow, tags }) => !isNoShow && !tags.includes(MeetParticipantTag.Dropper),
    );
  }

  @computed get teams() {
    return groupByTeam(this.confirmedParticipants);
  }

  /** Without those who have left since they were picked. */
  get selectedParticipantIds(): number[] {
    const confirmed = new Set(this.confirmedParticipants.map(({ id }) => id));
    return this.pickedParticipantIds.filter((id) => confirmed.has(id));
  }

  get selectedTeamIds(): MeetParticipantTeam[] {
    return this.pickedTeamIds.filter((id) => this.teams.some(({ teamId }) => teamId === id));
  }

  get isByTeams(): boolean {
    return this.selectedFormat === PresetTeams;
  }

  get selectedCount(): number {
    if (this.takesEverybody) return this.confirmedParticipants.length;
    return (this.isByTeams ? this.selectedTeamIds : this.selectedParticipantIds).length;
  }

  /** The server picks the players of such a ladder. */
  get takesEverybody(): boolean {
    return this.selectedFormat === LadderRun && this.prioritizeLeastMatches;
  }

  get maxSublocations(): number {
    if (!this.format || this.selectedFormat === LadderRun) return 1;
    return Math.floor(
      (this.isByTeams ? this.teams : this.confirmedParticipants).length / this.format.perMatch,
    );
  }

  get hasEnoughTeams(): boolean {
    return this.selectedCount >= (this.size?.least ?? Infinity);
  }

  /** The most players or teams that the format takes. */
  get most(): number {
    return this.size?.most ?? Infinity;
  }

  get exceedLimits(): boolean {
    return this.selectedCount > this.most;
  }

  get canGenerate(): boolean {
    return this.hasEnoughTeams && this.sublocationsIdx.length > 0;
  }

  /** In a full round robin of such a number, some play more often than others. */
  get warningText(): string | null {
    const num = this.selectedCount;
    const isUneven = this.selectedFormat === RotatingPartners && num >= 6 && num % 4 >= 2;
    return isUneven && this.rounds === this.totalRounds
      ? i18n.s('MeetMatches:uneven_scramble', { num })
      : null;
  }

  /** The generated matches in the chosen players' rounds after the last one with points. */
  @computed get toPlay(): MeetMatch[] {
    const { isByTeams, selectedTeamIds, selectedParticipantIds, takesEverybody } = this;
    const players = this.confirmedParticipants.filter(({ id, teamId }) =>
      isByTeams ? selectedTeamIds.includes(teamId!) : takesEverybody || selectedParticipantIds.includes(id),
    );
    const isTheirs = (match: MeetMatch) => players.some((player) => playsIn(match, player));
    const rounds = groupByRound(this.meet.matches).filter(({ matches }) => matches.some(isTheirs));
    const last = rounds.findLastIndex(({ matches }) => matches.some(({ scores }) => scores.some(isScored)));
    const later = rounds.slice(last + 1).flatMap(({ matches }) => matches);
    return later.filter(
      ({ round, sourceType }) => round && sourceType === CompetitionMatchSourceType.Generated,
    );
  }

  /** Advanced options count only while they are shown. */
  get replaced(): MeetMatch[] {
    return this.advancedOptions && this.reset ? this.toPlay : [];
  }

  get rounds(): number {
    return this.advancedOptions ? Math.min(this.limitRounds, this.totalRounds) : this.totalRounds;
  }

  get config(): MeetMatchConfig | null {
    if (!this.selectedFormat) return null;
    return {
      scheme: this.selectedFormat,
      sublocations: [...this.sublocationsIdx],
      participantIds: this.takesEverybody ? [] : this.selectedParticipantIds,
      teamIds: this.selectedTeamIds,
      limitRounds: this.advancedOptions && this.totalRounds ? this.limitRounds : null,
      rankingCriteria: this.rankingCriteria,
      prioritizeLeastMatches: this.prioritizeLeastMatches,
    };
  }

  @actionBound onSelectFormat(scheme: MeetMatchGeneratorScheme): void {
    if (scheme === this.selectedFormat) return;
    const keepsPlayers =
      scheme === PresetTeams || (sharesPlayers(scheme) && sharesPlayers(this.selectedFormat));
    if (!keepsPlayers) this.pickedParticipantIds = this.confirmedParticipants.map(({ id }) => id);
    this.selectedFormat = scheme;
  }

  @actionBound toggleCourt(index: number): void {
    this.sublocationsIdx = toggled(this.sublocationsIdx, index);
  }

  @actionBound toggleParticipant(id: number): void {
    this.pickedParticipantIds = toggled(this.selectedParticipantIds, id);
  }

  @actionBound toggleTeam(id: MeetParticipantTeam): void {
    this.pickedTeamIds = toggled(this.selectedTeamIds, id);
  }

  /** Selects all teams or players, or none when all are selected. */
  @actionBound toggleAll(): void {
    const unlessAll = <Id>(all: Id[]) => (all.length === this.selectedCount ? [] : all);
    if (this.isByTeams) this.pickedTeamIds = unlessAll(this.teams.map(({ teamId }) => teamId));
    else this.pickedParticipantIds = unlessAll(this.confirmedParticipants.map(({ id }) => id));
  }

  private async loadStats(): Promise<void> {
    if (!this.selectedFormat || !this.hasEnoughTeams || this.exceedLimits) return;
    const request = ++this.newestStatsRequest;
    const { model } = await stores.services.meets.matches.getGeneratorStats(
      this.selectedFormat,
      this.selectedCount,
      this.sublocationsIdx.length,
    );
    if (!model || request !== this.newestStatsRequest) return;
    runInAction(() => (this.limitRounds = this.totalRounds = model.total_rounds));
  }
}
