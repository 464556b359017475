import { randomUUID } from 'node:crypto';
import {
  CompetitionMatchParticipantStatus,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionResultType,
  CompetitionScoreType,
  CompetitionStage,
  CompetitionStatus,
  CompetitionTeamStatus,
  DenormalizedCompetitionScope as Scope,
  ErrorCode,
  isInBracket,
  MOST_DRAWN_MATCHES,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict } from '../../core/http/errors.ts';
import { matchChanged, setsEmptied } from '../hooks.ts';
import {
  draw,
  drawSize,
  familyOf,
  hasOverturned,
  progress,
  results,
  seedsInOrderOfEntry,
  withConsolationSeeds,
  withoutTeam,
  withSeeds,
  type DrawPosition,
  type Tournament,
} from '../engine/index.ts';
import { isApproved, membershipsOf } from '../people.ts';
import {
  competitions,
  deleteMatch,
  saveMatch,
  matchesOf,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type MatchDocument,
  type Team,
} from '../stored.ts';
import { publishMatch, publishScopes } from '../live.ts';
import { noteNewDraw } from '../notifications/told.ts';

export const ALL_STAGES: ReadonlySet<CompetitionStage> = new Set(Object.values(CompetitionStage));

export const hasStarted = ({ status }: Pick<Competition, 'status'>) =>
  status === CompetitionStatus.Started || status === CompetitionStatus.Ended;

/** Empty sets according to the competition's set configuration. */
export const emptySets = ({ set_configurations }: Competition, match_id: Uuid): MatchDocument['scores'] =>
  set_configurations.map(({ label }) => ({
    id: randomUUID(),
    match_id,
    created_at: clock.now(),
    score_type: CompetitionScoreType.Standard,
    team1_score: null,
    team2_score: null,
    label: label || null,
    participants: [],
  }));

export function newMatch(competition: Competition, about: Partial<Match>): Match {
  const id = randomUUID();
  return {
    id,
    competition_id: competition.id,
    name: null,
    source_type: CompetitionMatchSourceType.Generated,
    team1_id: null,
    team2_id: null,
    status: CompetitionMatchStatus.Pending,
    team1_status: CompetitionMatchTeamStatus.Pending,
    team2_status: CompetitionMatchTeamStatus.Pending,
    start_datetime: null,
    stage: CompetitionStage.Regular,
    round: null,
    number: null,
    group: null,
    sublocation_idx: null,
    notes: null,
    is_removed: false,
    scores: emptySets(competition, id),
    participants: [],
    integrations: [],
    created_at: clock.now(),
    updated_at: null,
    ...about,
  };
}

export const tournamentOf = (competition: Competition): Tournament<Match> => ({
  format: competition,
  hasStarted: hasStarted(competition),
  manual_seeding: competition.manual_seeding,
  teams: teamsOf(competition.id),
  matches: matchesOf(competition.id),
});

/** Elimination is seeded in registration order. Playoff seeds come from the pool results. */
function seededPreview(preview: Tournament<Match>): Tournament<Match> {
  if (familyOf(preview.format) === 'elimination')
    return { ...preview, teams: withSeeds(preview.teams, seedsInOrderOfEntry(preview.teams)) };
  return preview.manual_seeding ? preview : { ...preview, teams: withSeeds(preview.teams, new Map()) };
}

/**
 * When a match's teams change, drops the availability of those who no longer play in it. Referees whose team gets into it
 * have only answered whether they can referee.
 */
function withoutStaleAvailability(match: Match, earlier: Match): Match {
  const sides = [match.team1_id, match.team2_id];
  const before = [earlier.team1_id, earlier.team2_id];
  if (sides.join() === before.join()) return match;
  const playsFor = (person: Uuid | null, teamIds: readonly (Uuid | null)[]) =>
    person != null && membershipsOf(person).some((own) => isApproved(own) && teamIds.includes(own.team_id));
  const participants = match.participants
    .filter(
      ({ is_referee, competition_participant_id: person, competition_team_id: team }) =>
        is_referee || sides.includes(team) || playsFor(person, sides),
    )
    .map((row) => {
      const { competition_participant_id: person } = row;
      const isNew = playsFor(person, sides) && !playsFor(person, before);
      return isNew ? { ...row, status: CompetitionMatchParticipantStatus.Unknown } : row;
    });
  return { ...match, participants };
}

const points = ({ scores }: Match) => scores.map((set) => [set.team1_score, set.team2_score]).join();

function saveMatches(before: readonly Match[], after: readonly Match[]): void {
  const held = new Map(before.map((match) => [match.id, match]));
  const emptied: Uuid[] = [];
  for (const match of after) {
    const earlier = held.get(match.id);
    held.delete(match.id);
    if (earlier === match) continue;
    saveMatch({ ...(earlier ? withoutStaleAvailability(match, earlier) : match), updated_at: clock.now() });
    if (earlier && points(earlier) !== points(match)) emptied.push(...match.scores.map(({ id }) => id));
    matchChanged.emit(match.id, match.competition_id);
  }
  for (const match of held.values()) {
    deleteMatch(match.id);
    matchChanged.emit(match.id, match.competition_id);
    publishMatch('unload_match', match);
  }
  if (emptied.length) setsEmptied.emit(emptied);
}

/** Stores the results, each with the time of its last change. A bracket changes with each of its matches. */
function saveResults(id: Uuid, after: Tournament): void {
  const competition = competitions.get(id)!;
  const { status, results: before } = competition;
  const bracket = matchesOf(id).filter((match) => isInBracket(match, competition));
  const bracketChangedAt = Math.max(0, ...bracket.map(({ updated_at }) => updated_at ?? 0));
  const now = results(after, status === CompetitionStatus.Ended).map((result) => {
    const earlier = before.find(({ type }) => type === result.type);
    const changedAt = result.type === CompetitionResultType.Bracket ? bracketChangedAt : 0;
    const created_at = Math.max(earlier?.created_at ?? clock.now(), changedAt);
    const dated = { ...result, created_at };
    return JSON.stringify(earlier) === JSON.stringify(dated) ? dated : { ...dated, created_at: clock.now() };
  });
  if (JSON.stringify(now) !== JSON.stringify(before)) competitions.patch(id, { results: now });
}

/** Which teams meet when and where. Draws without any change of these are no news. */
const pairings = (all: readonly Match[]): string =>
  all
    .map((each) => [each.team1_id, each.team2_id, each.start_datetime, each.sublocation_idx].join())
    .toSorted()
    .join(' ');

/** Matches keep their time and court while organizers look for new players. */
const withKeptSpots = (all: readonly Team[]): Team[] =>
  all.map((team) =>
    team.keeps_spot && team.status === CompetitionTeamStatus.Pending
      ? { ...team, status: CompetitionTeamStatus.Confirmed }
      : team,
  );

interface DrawOptions {
  /** Stages whose results are discarded. */
  reset?: ReadonlySet<CompetitionStage>;
  /** A team that was deleted. */
  gone?: Uuid;
  /** A team joined late and has no matches yet. */
  hasNewcomer?: boolean;
  /** The seeds were set explicitly, so don't compute them. */
  areSeeded?: boolean;
}

/**
 * Call after every change to teams, results or format. Regenerates the preview or advances the running draw,
 * and saves what changed. Throws a 409 if a played match would get a different team.
 */
export function updateDraw(
  id: Uuid,
  { reset = new Set(), gone, hasNewcomer = false, areSeeded = false }: DrawOptions = {},
): void {
  const competition = competitions.get(id)!;
  if (competition.status === CompetitionStatus.Cancelled) return;
  const held = { ...tournamentOf(competition), teams: withKeptSpots(teamsOf(id)) };
  if (drawSize(held) > MOST_DRAWN_MATCHES) throw conflict(ErrorCode.DrawTooLarge);
  const make = (position: DrawPosition) => newMatch(competition, position);
  const isDrawn = !held.hasStarted || reset.size > 0 || hasNewcomer || areSeeded;
  const complete = {
    ...held,
    matches: gone == null ? held.matches : withoutTeam(held, gone),
    manual_seeding: held.manual_seeding || areSeeded,
  };
  const beginsAnew = !held.hasStarted || reset.has(CompetitionStage.Regular);
  const isLate = !beginsAnew && reset.has(CompetitionStage.Consolation);
  const start = beginsAnew ? seededPreview(complete) : isLate ? withConsolationSeeds(complete) : complete;
  const after = progress(isDrawn ? { ...start, matches: draw(start, make, reset) } : start, make);
  if (!isDrawn && hasOverturned(held.matches, after.matches)) throw conflict('later_match_completed');

  const seeds = new Map(held.teams.map((team) => [team.id, team.seed]));
  for (const team of after.teams)
    if (team.seed !== seeds.get(team.id)) teams.patch(team.id, { seed: team.seed });
  saveMatches(held.matches, after.matches);
  if (held.hasStarted && isDrawn && pairings(held.matches) !== pairings(after.matches)) noteNewDraw(id);
  saveResults(id, after);
  publishScopes(id, Scope.Teams, Scope.Matches, Scope.Results);
}
