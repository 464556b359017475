import {
  CompetitionDrawFormatType as Draw,
  CompetitionMatchStatus,
  type CompetitionParticipantRecord,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  type CompetitionRecord,
  CompetitionStatus,
  CompetitionTeamStatus,
} from '../../contract/index.ts';
import type { ApiUser } from './user';

const STATES = ['draft', 'publishable', 'open', 'started', 'complete', 'ended'] as const;
const [DAY, LOS_ANGELES, PICKLEBALL] = [86_400, 4, 36];

interface Options {
  /** "complete" has every match final, won by side 1. The default is "open". */
  state?: (typeof STATES)[number] | 'locked' | 'cancelled';
  /** Wire fields of the competition, such as `name` or `participant_type`. */
  fields?: Record<string, unknown>;
  /** Wire fields of the format; a single round robin by default. */
  format?: { draw_format?: Draw; num_groups?: number } & Record<string, unknown>;
  /**
   * The number of confirmed teams, named "Team 1" and so on and distributed over the pools. Four by default.
   */
  teams?: number;
  /** The members of the first teams, captain first: `[[ida, omar], [linh]]`. */
  players?: readonly (readonly ApiUser[])[];
}

export type ApiCompetition = Required<CompetitionRecord> & { path: string; uri: string };

/** Loads a competition, with its API `path` and the `uri` of its detail page. */
export async function loadCompetition(user: ApiUser, id: string): Promise<ApiCompetition> {
  const path = `/competitions/${id}`;
  return { ...(await user.send('GET', path)), path, uri: `/overlays/competitions/competition-detail/${id}` };
}

/** Creates a public pickleball competition, a week from now, and takes it to the given state. */
export async function createCompetition(admin: ApiUser, options: Options = {}): Promise<ApiCompetition> {
  const { state = 'open', fields } = options;
  const reaches = (step: (typeof STATES)[number]) =>
    STATES.indexOf(state === 'locked' || state === 'cancelled' ? 'open' : state) >= STATES.indexOf(step);
  const now = Math.floor(Date.now() / 1000);
  const { id } = await admin.send('POST', '/competitions', {
    name: 'Test cup',
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL,
    start_datetime: now + 7 * DAY,
    duration: DAY,
    registration_start: now - DAY,
    registration_deadline: now + 6 * DAY,
    participant_type: CompetitionParticipantType.Team,
    participant_max_count: 64,
    participant_min_size: 1,
    participant_max_size: 4,
    ...fields,
  });
  const path = `/competitions/${id}`;
  const moveTo = (status: CompetitionStatus) => admin.send('PUT', `${path}/status`, { status });

  if (reaches('publishable'))
    await admin.send('PUT', `${path}/matches/format`, {
      draw_format: Draw.SingleRoundRobin,
      ...options.format,
    });
  if (reaches('open')) {
    await moveTo(CompetitionStatus.Open);
    await enterTeams(admin, path, options);
  }
  if (state === 'locked') await admin.send('PUT', `${path}/lock_registration`, { lock_registration: true });
  if (state === 'cancelled') await moveTo(CompetitionStatus.Cancelled);
  if (reaches('started')) await moveTo(CompetitionStatus.Started);
  if (reaches('complete')) await playMatches(admin, id);
  if (reaches('ended')) await moveTo(CompetitionStatus.Ended);
  return loadCompetition(admin, id);
}

/** Enters and confirms the teams. They are distributed over pools if `format` has any. */
export async function enterTeams(admin: ApiUser, path: string, { teams = 4, players = [], format }: Options) {
  const hasPools = (format?.draw_format ?? 0) >= Draw.SinglePoolPlay;
  for (let index = 0; index < teams; index++) {
    const members = (players[index] ?? []).map(({ id }) => ({
      player_id: id,
      status: CompetitionParticipantStatus.Approved,
    }));
    const team = await admin.send('POST', `${path}/teams`, { name: `Team ${index + 1}`, members });
    // Somebody the organiser does not know is only invited, and has to accept.
    for (const player of players[index] ?? []) {
      const own = team.participants.find(
        ({ reference_id }: CompetitionParticipantRecord) => reference_id === player.id,
      );
      await player.send('PUT', `${path}/teams/${team.id}/members/${own.id}`, {
        status: CompetitionParticipantStatus.Approved,
      });
    }
    const group = hasPools ? 'ABCDEFGH'[index % (format?.num_groups ?? 2)] : undefined;
    await admin.send('PUT', `${path}/teams/${team.id}`, { status: CompetitionTeamStatus.Confirmed, group });
  }
}

/** Plays every match that `filter` accepts and that has both its teams. Side 1 wins 11–5, unless `winnerId` is side 2. */
export async function playMatches(
  admin: ApiUser,
  id: string,
  filter: (match: ApiCompetition['matches'][number]) => boolean = () => true,
  winnerId?: string,
): Promise<void> {
  const { matches, path } = await loadCompetition(admin, id);
  const playable = matches.filter(
    (match) =>
      match.status !== CompetitionMatchStatus.Completed &&
      match.team1_id &&
      match.team2_id &&
      !match.is_removed &&
      filter(match),
  );
  // One stage at a time, because pool results seed the brackets.
  const stage = Math.min(...playable.map((match) => match.stage));
  for (const match of playable.filter((each) => each.stage === stage)) {
    const [team1_score, team2_score] = match.team2_id === winnerId ? [5, 11] : [11, 5];
    for (const set of match.scores)
      await admin.send('PUT', `/competitions/scores/${set.id}`, { team1_score, team2_score });
    await admin.send('PUT', `${path}/matches/${match.id}/finalization`, { is_finalized: true });
  }
  if (playable.length) await playMatches(admin, id, filter, winnerId);
}
