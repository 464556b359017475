import type {
  CompetitionFormat,
  CompetitionMatchRecord,
  CompetitionScoreParticipantRecord,
  CompetitionScoreRecord,
  CompetitionTeamRecord,
  Uuid,
} from '../../../contract/index.ts';

export type Format = Readonly<Omit<CompetitionFormat, 'rules' | 'set_configurations'>>;

export type Team = Readonly<
  Pick<CompetitionTeamRecord, 'id' | 'status' | 'seed' | 'group' | 'last_status_at'>
>;

export type Set = Readonly<
  Pick<CompetitionScoreRecord, 'score_type' | 'team1_score' | 'team2_score'> & {
    participants: readonly Readonly<CompetitionScoreParticipantRecord>[];
  }
>;

/** A match's position in the draw. `round` is the bracket round, or the pass in a round robin. */
export type DrawPosition = Readonly<Pick<CompetitionMatchRecord, 'stage' | 'round' | 'number' | 'group'>>;

export type Match = DrawPosition &
  Readonly<
    Pick<
      CompetitionMatchRecord,
      | 'id'
      | 'source_type'
      | 'team1_id'
      | 'team2_id'
      | 'team1_status'
      | 'team2_status'
      | 'status'
      | 'is_removed'
    >
  > & { readonly scores: readonly Set[]; readonly integrations: readonly unknown[] };

/** The state that the engine works on. */
export interface Tournament<M extends Match = Match> {
  readonly format: Format;
  /** Before the start, the draw is only a preview. */
  readonly hasStarted: boolean;
  /** Organisers seed the playoffs manually. */
  readonly manual_seeding: boolean;
  /** In the order in which they signed up. */
  readonly teams: readonly Team[];
  readonly matches: readonly M[];
}

export type TeamsById = ReadonlyMap<Uuid, Team>;

export const byId = (teams: readonly Team[]): TeamsById => new Map(teams.map((team) => [team.id, team]));
