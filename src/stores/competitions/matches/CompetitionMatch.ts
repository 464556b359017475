import {
  type CompetitionMatchRecord,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionPointCalculationType,
  CompetitionStage,
  currentOutcome,
  forfeitedSides,
  type MatchOutcome,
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

  /** Its own start time, or the competition's. */
  get startsAt(): number {
    return this.startDateTime ?? this.reference?.startDateTime ?? 0;
  }

  /** What the rules that the server shares read. */
  get facts() {
    return {
      status: this.status,
      team1_id: this.team1Id,
      team2_id: this.team2Id,
      team1_status: this.team1Status,
      team2_status: this.team2Status,
      source_type: this.sourceType,
      stage: this.stage,
      round: this.round,
      number: this.number,
    };
  }

  /** Likewise of its sets. */
  get points() {
    return this.scores.map(({ scoreType, team1Score, team2Score }) => ({
      score_type: scoreType,
      team1_score: team1Score,
      team2_score: team2Score,
    }));
  }

  private get teams() {
    return {
      get: (id: string) => {
        const team = id === this.team1Id ? this.team1 : this.team2;
        return team && { status: team.status, last_status_at: team.lastStatusAt };
      },
    };
  }

  /** Which sides have forfeited, here or the whole competition. */
  get forfeits(): readonly [boolean, boolean] {
    return forfeitedSides(this.facts, this.teams);
  }

  get hasForfeit(): boolean {
    return this.forfeits.includes(true);
  }

  /** Who plays this bracket match may still change with the pools. An added match can be played at once. */
  get awaitsPools(): boolean {
    const isDrawn = this.sourceType === CompetitionMatchSourceType.Generated;
    const isPoolMatch = this.stage === CompetitionStage.Regular;
    return isDrawn && !isPoolMatch && (this.reference?.hasUnfinishedPoolMatches ?? false);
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

  /** The result, or who leads while the match is open. */
  get outcome(): MatchOutcome {
    return currentOutcome({ ...this.facts, scores: this.points }, this.teams, {
      point_calculation_type: this.reference?.pointCalculationType ?? CompetitionPointCalculationType.WinLoss,
      forfeit_win_score: this.reference?.forfeitWinScore ?? 0,
    });
  }

  get UIResult(): CompetitionMatchResultUIStatus {
    if (!this.isCompleted) return Pending;
    const { winner } = this.outcome;
    if (!winner) return Draw;
    return winner === 1 ? Team1Winner : Team2Winner;
  }

  /** The signed-in user's availability entry for this match. */
  get userParticipant(): CompetitionMatchParticipant | undefined {
    const own = this.competition?.userParticipant;
    return own && this.participants.find((entry) => entry.competitionParticipantId === own.id);
  }
}
