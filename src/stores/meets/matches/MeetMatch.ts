import { CompetitionMatchSourceType, CompetitionMatchStatus, type MeetMatchRecord } from 'contract';
import { generateUUID } from '~/common/utilities';
import {
  type Field,
  local,
  many,
  model,
  nullable,
  number,
  oneOf,
  one,
  resets,
  text,
  type Wire,
} from '../../base';
import type { CompetitionStatsSummary } from '../../competitions/stats/CompetitionStatsSummary';
import type { StoresStates } from '../../StoresStates';
import { CompetitionMatchIntegration } from './CompetitionMatchIntegration';
import { MeetMatchScore } from './MeetMatchScore';
import { MeetMatchTeam } from './MeetMatchTeam';

/** A record without this side gets a new, unassigned one. */
function side<Name extends string>(name: Name): Field<MeetMatchTeam | null, Name> {
  const team = one(name, () => MeetMatchTeam);
  return { ...team, build: (wire: Wire, held, states) => team.build!(wire, wire.id ? held : null, states) };
}

const sets = many('scores', () => MeetMatchScore);

/** Oldest first. */
const scores: Field<readonly MeetMatchScore[], 'scores'> = {
  ...sets,
  onReply: 'resets',
  build: (wire: Wire[], held, states) =>
    sets.build!(wire, held as MeetMatchScore[], states).toSorted((a, b) => a.createdAt - b.createdAt),
  write: (all) => all.map((set) => set.toJSON()),
};

/** A match between two sides in a meet. */
export class MeetMatch extends model<MeetMatchRecord>()({
  id: text('id'),
  matchId: text('match_id'),
  meetId: number('meet_id'),
  round: resets(nullable(number('round'))),
  /** The court, from 0. */
  sublocationIdx: resets(nullable(number('sublocation_idx'))),
  sourceType: oneOf('source_type', CompetitionMatchSourceType.User as CompetitionMatchSourceType),
  team1: side('team_1'),
  team2: side('team_2'),
  scores,
  statsSummary: local<readonly CompetitionStatsSummary[]>('stats_summary', []),
  integrations: resets(many('integrations', () => CompetitionMatchIntegration)),
  status: oneOf('status', CompetitionMatchStatus.Pending as CompetitionMatchStatus),
}) {
  constructor(states: StoresStates, wire?: Wire | null) {
    super(states, { ...wire, id: wire?.id ?? generateUUID() });
  }

  override parseJson(wire?: Wire | null): this {
    return super.parseJson({ team_1: {}, team_2: {}, ...wire });
  }

  get key(): string {
    return this.id;
  }

  get team1TotalPoints(): number {
    return sum(this.scores, ({ team1Score }) => team1Score ?? 0);
  }

  get team2TotalPoints(): number {
    return sum(this.scores, ({ team2Score }) => team2Score ?? 0);
  }

  /** The side that has won more sets. */
  get winnerTeam(): MeetMatchTeam | null {
    const lead = this.setsLead;
    return lead > 0 ? this.team1 : lead < 0 ? this.team2 : null;
  }

  get losingTeam(): MeetMatchTeam | null {
    const lead = this.setsLead;
    return lead > 0 ? this.team2 : lead < 0 ? this.team1 : null;
  }

  get scoreDiffAbs(): number {
    return Math.abs(this.team1TotalPoints - this.team2TotalPoints);
  }

  get isDraw(): boolean {
    const isLevel = ({ team1Score, team2Score }: MeetMatchScore) =>
      team1Score !== null && team1Score === team2Score;
    return this.setsLead === 0 && this.scores.some(isLevel);
  }

  /** By how many sets the first side leads. */
  private get setsLead(): number {
    return sum(this.scores, ({ team1Score, team2Score }) => Math.sign((team1Score ?? 0) - (team2Score ?? 0)));
  }
}

const sum = <T>(items: readonly T[], value: (item: T) => number) =>
  items.reduce((total, item) => total + value(item), 0);
