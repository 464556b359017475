import type {
  CompetitionMatchRecord,
  CompetitionMediaType,
  CompetitionParticipantRecord,
  CompetitionRecord,
  CompetitionTeamMemberRecord,
  CompetitionTeamRecord,
  Id,
  Uuid,
} from '../../contract/index.ts';
import { collection, nextNumber, sql, table, type Frozen } from '../core/data/db.ts';

type Shown = Omit<
  CompetitionRecord,
  | 'participants'
  | 'teams'
  | 'team_members'
  | 'matches'
  | 'media'
  | 'awards'
  | 'stat_line'
  | 'location'
  | 'locationId'
  | 'access_token'
  | 'hash'
>;

export interface CompetitionDocument extends Shown {
  /** Null after the access link was revoked. */
  access_token: string | null;
  location_id: Id | null;
  results: NonNullable<CompetitionRecord['results']>;
  media: {
    id: Uuid;
    type: CompetitionMediaType;
    sort_order: number | null;
    created_at: number;
    created_by: Id;
  }[];
  /** Former participants, who can be added again without an invitation. */
  former_user_ids: Id[];
  created_at: number;
}

/** The insertion order. */
interface Placed {
  place: number;
}

export interface ParticipantDocument
  extends Omit<CompetitionParticipantRecord, 'competition_participant_id'>, Placed {
  /** Who reserved this spot. Null for users. */
  reserved_by: Id | null;
}

export interface TeamDocument
  extends Omit<CompetitionTeamRecord, 'image_url' | 'context_type' | 'context_id'>, Placed {
  competition_id: Uuid;
  image_id: Uuid | null;
  /** It has lost its players. Once organizers have filled it, it is confirmed again. Until the start, it keeps its matches. */
  keeps_spot?: boolean;
}

export interface MemberDocument extends CompetitionTeamMemberRecord, Placed {
  competition_id: Uuid;
}

export type MatchDocument = Omit<CompetitionMatchRecord, 'match_id'>;

export type Competition = Frozen<CompetitionDocument>;
export type Participant = Frozen<ParticipantDocument>;
export type Team = Frozen<TeamDocument>;
export type Member = Frozen<MemberDocument>;
export type Match = Frozen<MatchDocument>;

export const competitions = collection<CompetitionDocument>('competitions', {
  hashed: true,
  indexes: [
    ['community_id', 'end_datetime'],
    ['community_id', 'sport_id', 'end_datetime'],
    ['community_id', 'status'],
    'status',
  ],
});

const parent = { of: competitions, by: 'competition_id' } as const;

export const participants = collection<ParticipantDocument>('competition_participants', {
  parent,
  indexes: [
    ['competition_id', 'place'],
    ['competition_id', 'reference_id'],
  ],
});
export const teams = collection<TeamDocument>('competition_teams', {
  parent,
  indexes: [['competition_id', 'place']],
});
export const members = collection<MemberDocument>('competition_members', {
  parent,
  indexes: [['competition_id', 'place'], 'team_id', 'competition_participant_id'],
});
export const matches = collection<MatchDocument>('competition_matches', {
  parent,
  indexes: ['competition_id'],
});

/** The teams that a competition can have. */
export const MOST_TEAMS = 1000;

export const nextPlace = () => nextNumber('places in competitions');

const inOrder = { order: 'place' };
export const participantsOf = (competition_id: Uuid) => participants.where({ competition_id }, inOrder);
export const teamsOf = (competition_id: Uuid) => teams.where({ competition_id }, inOrder);
export const membersOf = (competition_id: Uuid) => members.where({ competition_id }, inOrder);

/** Playing order. Manually added matches come last in their stage, oldest first. */
const inDraw = (a: Match, b: Match) =>
  a.stage - b.stage ||
  (a.round ?? Infinity) - (b.round ?? Infinity) ||
  (a.number ?? Infinity) - (b.number ?? Infinity) ||
  (a.group ?? '').localeCompare(b.group ?? '') ||
  a.created_at - b.created_at;
export const matchesOf = (competition_id: Uuid) => matches.where({ competition_id }).toSorted(inDraw);

/**
 * The `links` kind for competitions. Each link has the participant's status and the competition's end time.
 */
export const COMPETITION = 'competition';

/** Maps a set to its match, because set endpoints receive only the set id. */
table(
  'CREATE TABLE IF NOT EXISTS competition_sets (id TEXT PRIMARY KEY, match_id TEXT NOT NULL) WITHOUT ROWID',
);
table('CREATE INDEX IF NOT EXISTS competition_sets_match ON competition_sets (match_id)');

/** All match writes must go through here, to keep `competition_sets` in sync. */
export function saveMatch(match: Match): Match {
  const held = matches.get(match.id);
  const before = held?.scores.map(({ id }) => id) ?? [];
  const now = match.scores.map(({ id }) => id);
  if (before.join() !== now.join()) {
    sql('DELETE FROM competition_sets WHERE match_id = ?').run(match.id);
    for (const id of now) sql('INSERT INTO competition_sets VALUES (?, ?)').run(id, match.id);
  }
  // So that those who watch the matches see what has changed.
  return held ? matches.patch(match.id, match) : matches.add(match);
}

export function deleteMatch(id: Uuid): void {
  sql('DELETE FROM competition_sets WHERE match_id = ?').run(id);
  matches.remove(id);
}

export function matchOfSet(setId: Uuid): Match | null {
  const row = sql('SELECT match_id FROM competition_sets WHERE id = ?').get(setId);
  return row ? matches.get(row.match_id as Uuid) : null;
}

table(`CREATE TABLE IF NOT EXISTS competition_clubs (
  group_id INTEGER NOT NULL, competition_id TEXT NOT NULL, PRIMARY KEY (group_id, competition_id)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS competition_clubs_competition ON competition_clubs (competition_id)');

export function indexClubsOf({ id, references }: Pick<Competition, 'id' | 'references'>): void {
  sql('DELETE FROM competition_clubs WHERE competition_id = ?').run(id);
  for (const { reference_id } of references)
    sql('INSERT OR IGNORE INTO competition_clubs VALUES (?, ?)').run(reference_id, id);
}

export const competitionsOfClub = (clubId: Id): Competition[] =>
  competitions.all(
    sql('SELECT competition_id FROM competition_clubs WHERE group_id = ? ORDER BY competition_id')
      .all(clubId)
      .map((row) => row.competition_id as Uuid),
  );
