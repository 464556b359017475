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

/** Where a match stands in the draw. In a bracket `round` counts rounds, elsewhere the times that everybody meets. */
export type Place = Readonly<Pick<CompetitionMatchRecord, 'stage' | 'round' | 'number' | 'group'>>;

export type Match = Place &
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
  > & { readonly scores: readonly Set[] };

/** All that decides how a competition goes on. */
export interface Tournament<M extends Match = Match> {
  readonly format: Format;
  /** Until the start everything is a preview. */
  readonly hasStarted: boolean;
  /** Organisers seed the playoffs by hand. */
  readonly manual_seeding: boolean;
  readonly teams: readonly Team[];
  readonly matches: readonly M[];
}

export type TeamsById = ReadonlyMap<Uuid, Team>;

export const byId = (teams: readonly Team[]): TeamsById => new Map(teams.map((team) => [team.id, team]));
