import {
  type CompetitionMatchRecord,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStage,
  CompetitionTeamStatus,
} from 'contract';
import { type Field, flag, local, many, model, nullable, number, one, oneOf, resets, text } from '../../base';
import { CompetitionMatchIntegration } from '../../meets/matches/CompetitionMatchIntegration';
import type { Competition } from '../Competition';
import { CompetitionScore } from '../scores/CompetitionScore';
import type { CompetitionStatsSummary } from '../stats/CompetitionStatsSummary';
import { CompetitionTeam } from '../teams/CompetitionTeam';
import { CompetitionMatchParticipant } from './CompetitionMatchParticipant';

export const CompetitionMatchResultUIStatus = {
  Pending: 'pending',
  Team1Winner: 'team1',
  Team2Winner: 'team2',
  Draw: 'draw',
} as const;
export type CompetitionMatchResultUIStatus =
  (typeof CompetitionMatchResultUIStatus)[keyof typeof CompetitionMatchResultUIStatus];

/** One side's totals in a match. */
export interface SideResult {
  totalScores: number;
  totalWon: number;
}

const { Pending, Team1Winner, Team2Winner, Draw } = CompetitionMatchResultUIStatus;
const side = <Name extends string>(name: Name) =>
  oneOf(name, CompetitionMatchTeamStatus.Pending as CompetitionMatchTeamStatus);

/** A match between two teams. */
export class CompetitionMatch extends model<CompetitionMatchRecord, 'meet_id' | 'team1' | 'team2'>()({
  id: text('id'),
  matchId: text('match_id'),
  /** Only for manually created matches. */
  name: nullable(text('name')),
  meetId: nullable(number('meet_id')),
  competitionId: nullable(text('competition_id')),
  sourceType: oneOf('source_type', CompetitionMatchSourceType.Generated as CompetitionMatchSourceType),
  /** Null while the side is undecided: in a bracket, until the preceding match has a winner. */
  team1Id: nullable(text('team1_id')),
  team2Id: nullable(text('team2_id')),
  status: oneOf('status', CompetitionMatchStatus.Pending as CompetitionMatchStatus),
  team1Status: side('team1_status'),
  team2Status: side('team2_status'),
  startDateTime: nullable(number('start_datetime')),
  stage: oneOf('stage', CompetitionStage.Regular as CompetitionStage),
  /** In a bracket, the round from 1. Otherwise, the round robin cycle. */
  round: nullable(number('round')),
  /** The winner of match n goes on to match n / 2, rounded up, of the next round. */
  number: nullable(number('number')),
  /** The court, from 0. */
  sublocationIdx: nullable(number('sublocation_idx')),
  /** The letter of the pool. */
  group: nullable(text('group')),
  notes: nullable(text('notes')),
  /** Excluded from play by an organiser, but still listed. */
  isRemoved: flag('is_removed'),
  createdAt: number('created_at'),
  updatedAt: nullable(number('updated_at')),
  scores: many('scores', () => CompetitionScore) as Field<readonly CompetitionScore[], 'scores'>,
  participants: many('participants', () => CompetitionMatchParticipant) as Field<
    readonly CompetitionMatchParticipant[],
    'participants'
  >,
  statsSummary: local<readonly CompetitionStatsSummary[]>('stats_summary', []),
  integrations: resets(many('integrations', () => CompetitionMatchIntegration)),
  /** A match loaded without its competition embeds its teams. */
  ownTeam1: nullable(one('team1', () => CompetitionTeam)),
  ownTeam2: nullable(one('team2', () => CompetitionTeam)),
}) {
  /** The competition that owns the match. */
  get reference(): Competition | undefined {
    return this.owner as Competition | undefined;
  }

  get competition() {
    return this.competitionId === null
      ? undefined
      : this.states.competitions.getCompetitionById(this.competitionId);
  }

  get meet() {
    return this.meetId === null ? undefined : this.states.meets.getByMeetId(this.meetId);
  }

  get team1() {
    return this.reference ? this.reference.getTeam(this.team1Id) : (this.ownTeam1 ?? undefined);
  }

  get team2() {
    return this.reference ? this.reference.getTeam(this.team2Id) : (this.ownTeam2 ?? undefined);
  }

  /** Which sides have forfeited. A team's own forfeit covers only the matches that are not finalised. */
  get forfeits(): readonly [boolean, boolean] {
    const { Forfeit } = CompetitionMatchTeamStatus;
    const isOut = (team?: CompetitionTeam) =>
      this.status !== CompetitionMatchStatus.Completed && team?.status === CompetitionTeamStatus.Forfeit;
    return [
      this.team1Status === Forfeit || isOut(this.team1),
      this.team2Status === Forfeit || isOut(this.team2),
    ];
  }

  get hasForfeit(): boolean {
    return this.forfeits.includes(true);
  }

  get isInProgress(): boolean {
    return this.scores.some((set) => set.isEntered);
  }

  get isCompleted(): boolean {
    return this.status === CompetitionMatchStatus.Completed || this.hasForfeit;
  }

  get isCancelled(): boolean {
    return this.status === CompetitionMatchStatus.Cancelled;
  }

  /**
   * A side that forfeits has lost, whatever the sets say; the other side gets the competition's forfeit
   * score.
   */
  get result(): readonly [SideResult, SideResult] {
    const [first, second] = this.forfeits;
    if (first || second) {
      const won = { totalScores: this.reference?.forfeitWinScore ?? 0, totalWon: 1 };
      const lost = { totalScores: 0, totalWon: 0 };
      return [first ? lost : won, second ? lost : won];
    }
    const entered = this.scores.filter((set) => set.isEntered);
    const sideResult = (own: 'team1Score' | 'team2Score', other: typeof own): SideResult => ({
      totalScores: entered.reduce((sum, set) => sum + set[own]!, 0),
      totalWon: entered.filter((set) => set[own]! > set[other]!).length,
    });
    return [sideResult('team1Score', 'team2Score'), sideResult('team2Score', 'team1Score')];
  }

  get UIResult(): CompetitionMatchResultUIStatus {
    if (!this.isCompleted) return Pending;
    const [first, second] = this.result;
    if (first.totalWon === second.totalWon) return Draw;
    return first.totalWon > second.totalWon ? Team1Winner : Team2Winner;
  }

  /** The signed-in user's availability entry for this match. */
  get userParticipant(): CompetitionMatchParticipant | undefined {
    const own = this.competition?.userParticipant;
    return own && this.participants.find((entry) => entry.competitionParticipantId === own.id);
  }
}
