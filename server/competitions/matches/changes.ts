import {
  areSeedsLocked,
  CompetitionMatchParticipantStatus,
  CompetitionMatchSourceType,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStage,
  CompetitionStatus,
  currentOutcome,
  DUPRIntegrationStatus,
  forfeitedSides,
  isForfeited,
  isGenerated,
  isInBracket,
  lockingMatches,
  MAX_LENGTH,
  MOST_DRAWN_MATCHES,
  type Seconds,
  type Uuid,
} from '../../../contract/index.ts';
import { withdrawAwards } from '../../awards/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import { conflict, invalid, notFound } from '../../core/http/errors.ts';
import { Input, oneOf, shortText } from '../../core/http/input.ts';
import { need } from '../../core/auth/permissions.ts';
import { given } from '../../core/objects.ts';
import { administeredCompetition, existingCompetition, matchIn, visibleCompetition } from '../access.ts';
import { matchChanged, setsEmptied } from '../hooks.ts';
import { cleared, familyOf } from '../engine/index.ts';
import { isAdminOf, isForSingles, isOver, mayManageMatch } from '../people.ts';
import { shiftTo } from './newStart.ts';
import { ALL_STAGES, emptySets, newMatch, updateDraw } from './updateDraw.ts';
import {
  competitions,
  deleteMatch,
  saveMatch,
  matches,
  matchesOf,
  teams,
  type Competition,
  type Match,
} from '../stored.ts';
import { publishMatch } from '../live.ts';

const { Completed, Pending } = CompetitionMatchStatus;
const { Bye, Confirmed, Forfeit } = CompetitionMatchTeamStatus;
const LONGEST = { name: MAX_LENGTH.name, notes: MAX_LENGTH.message };

/** Saves a match, updates the draw and results, and publishes the change. */
function saveAndUpdateDraw(match: Match, change: Partial<Match>): void {
  saveMatch({ ...match, ...change, updated_at: clock.now() });
  matchChanged.emit(match.id, match.competition_id);
  updateDraw(match.competition_id);
  publishMatch('load_match', match);
}

function startedCompetition(call: Call): Competition {
  const competition = administeredCompetition(call);
  if (competition.status !== CompetitionStatus.Started) throw conflict('not_started');
  return competition;
}

/** Throws if the competition is over, because its places and trophies are final. */
function requireNotOver(competition: Competition): Competition {
  if (isOver(competition)) throw conflict('over');
  return competition;
}

/** Throws if later matches depend on this result. */
function checkReopenable(competition: Competition, match: Match): void {
  if (lockingMatches(match, matchesOf(competition.id), competition).length)
    throw conflict('later_match_completed');
}

/** Which sides lose this match because their team has left the competition. That ends if the team comes back. */
const sidesOut = (match: Match) => (isForfeited(match) ? [false, false] : forfeitedSides(match, teams));

function checkFinal(competition: Competition, match: Match): void {
  if (match.team1_id == null || match.team2_id == null) throw conflict('no_teams');
  if (sidesOut(match).includes(true)) throw conflict('forfeited');
  const advances = isGenerated(match) && isInBracket(match, competition);
  if (advances && currentOutcome(match, teams, competition).winner === 0) throw invalid('no_winner');
}

/** A result that was submitted to DUPR can no longer change. */
const isSubmitted = ({ integrations }: Match) =>
  integrations.some(({ status }) => status === DUPRIntegrationStatus.Submitted);

export function finalise(call: Call): void {
  const competition = startedCompetition(call);
  const match = matchIn(call, competition);
  const isFinal = call.input.flag('is_finalized') ?? true;
  if (isFinal === (match.status === Completed)) return;
  if (match.team1_status === Bye || match.team2_status === Bye) throw conflict('bye');
  if (isFinal) {
    checkFinal(competition, match);
    return saveAndUpdateDraw(match, { status: Completed });
  }
  if (isSubmitted(match)) throw conflict('submitted');
  checkReopenable(competition, match);
  saveAndUpdateDraw(match, { status: Pending });
}

/** Sets the forfeit of one or both sides. Any status other than Forfeit clears it. */
export function forfeit(call: Call): void {
  const competition = startedCompetition(call);
  const match = matchIn(call, competition);
  const { input } = call;
  const out = sidesOut(match);
  const statusOf = (side: 1 | 2) => {
    const [sent, held] = [input.integer(`team${side}_status`), match[`team${side}_status`]];
    if (match[`team${side}_id`] == null || held === Bye) return held;
    if (sent == null) return held;
    if (oneOf(CompetitionMatchTeamStatus, sent) !== Forfeit) return Confirmed;
    // A team that has left the competition doesn't win because its opponent fails to come, too.
    if (out[2 - side] && !out[side - 1]) throw conflict('forfeited');
    return Forfeit;
  };
  const change = { team1_status: statusOf(1), team2_status: statusOf(2) };
  const isTakenBack =
    (match.team1_status === Forfeit && change.team1_status !== Forfeit) ||
    (match.team2_status === Forfeit && change.team2_status !== Forfeit);
  if (isTakenBack) checkReopenable(competition, match);
  saveAndUpdateDraw(match, change);
}

export function changeRemoval(call: Call): void {
  const competition = requireNotOver(administeredCompetition(call));
  const match = matchIn(call, competition);
  const is_removed = call.input.flag('is_removed') ?? true;
  if (match.is_removed === is_removed) return;
  checkReopenable(competition, match);
  saveAndUpdateDraw(match, { is_removed });
}

/** Clears the scores and drops unplanned sets. Set names, line-ups, court and time are kept. */
function withoutResult(competition: Competition, match: Match): Match {
  const planned = emptySets(competition, match.id);
  setsEmptied.emit(match.scores.map(({ id }) => id));
  const scores = match.scores.length ? match.scores.slice(0, planned.length) : planned;
  return cleared({ ...match, scores });
}

export function reset(call: Call): void {
  const competition = visibleCompetition(call);
  const match = matchIn(call, competition);
  need(mayManageMatch(match, call.viewer));
  if (match.status === Completed) throw conflict('completed');
  saveAndUpdateDraw(match, withoutResult(competition, match));
}

const [TWO_HOURS, LONGEST_DAY] = [2 * 3600, 12 * 3600];

/**
 * Whoever could come on Saturday may not on Sunday, so a match that moves by more than two hours asks again. In singles, it
 * may move by less for the player who couldn't come. Of a completed one, the answers say who came.
 */
function answersAfterMove({ participants, status }: Match, by: Seconds, isForAbsent = false) {
  const { Unavailable, Unknown } = CompetitionMatchParticipantStatus;
  const least = (row: Match['participants'][number]) =>
    isForAbsent && !row.is_referee && row.status === Unavailable ? 0 : TWO_HOURS;
  return {
    participants: participants.map((row) =>
      status !== Completed && Math.abs(by) > least(row) ? { ...row, status: Unknown } : row,
    ),
  };
}

/** How far a match moves from the time for which its players have answered. */
function shiftOf(before: Seconds | null, now: Seconds | null, competition: Competition): Seconds {
  // A match that loses its time will be on any day.
  if (before != null) return (now ?? Infinity) - before;
  // Without a time, they only knew the first day.
  const sinceStart = (now ?? competition.start_datetime) - competition.start_datetime;
  return Math.abs(sinceStart) > LONGEST_DAY ? sinceStart : 0;
}

/**
 * What is still to be played moves with the start of the competition, which is that of its first match. If that is at the
 * new start already, an organizer has moved the matches before, and only corrects the date.
 */
export function moveMatches(competition: Competition, before: Competition): void {
  const { by, shifted } = shiftTo(competition, before);
  const open = matchesOf(competition.id).filter(({ status }) => status !== Completed);
  const times = open.flatMap(({ is_removed, start_datetime }) => (is_removed ? [] : (start_datetime ?? [])));
  if (Math.min(...times) === competition.start_datetime) return;
  for (const match of open) {
    const start_datetime = shifted(match.start_datetime);
    saveMatch({ ...match, ...answersAfterMove(match, by), start_datetime, updated_at: clock.now() });
    matchChanged.emit(match.id, competition.id);
  }
}

/** Begins all matches anew, without the seeds and awards that organisers gave for the old results. */
export function resetMatches({ id }: Competition): void {
  setsEmptied.emit(matchesOf(id).flatMap(({ scores }) => scores.map((set) => set.id)));
  competitions.patch(id, { manual_seeding: false });
  withdrawAwards(id);
  updateDraw(id, { reset: ALL_STAGES });
}

export const resetAll = (call: Call): void => resetMatches(requireNotOver(administeredCompetition(call)));

const textIn = (input: Input, key: 'name' | 'notes') =>
  input.has(key) ? shortText(input.text(key), LONGEST[key]) : undefined;

/** Reads a team of this competition, sent as an id or as an object. */
function teamIn(competition: Competition, sent: unknown): Uuid | null {
  const id = typeof sent === 'object' && sent ? new Input(sent).text('id') : (sent as string | null);
  if (!id) return null;
  if (teams.get(id)?.competition_id !== competition.id) throw invalid();
  return id;
}

const teamFields = (team1_id: Uuid | null, team2_id: Uuid | null) => {
  if (team1_id != null && team1_id === team2_id) throw invalid();
  const statusOf = (id: Uuid | null) => (id == null ? CompetitionMatchTeamStatus.Pending : Confirmed);
  return { team1_id, team2_id, team1_status: statusOf(team1_id), team2_status: statusOf(team2_id) };
};

/** Matches can't be added to pools once a playoff match has points, and never to an elimination's main stage. */
function mayAdd(competition: Competition, stage: CompetitionStage): boolean {
  if (stage !== CompetitionStage.Regular || familyOf(competition) === 'round robin') return true;
  if (familyOf(competition) !== 'pool play') return false;
  return !areSeedsLocked(matchesOf(competition.id), competition);
}

export function create({ input, viewer }: Call): Match {
  const competition = existingCompetition(input.text('competition_id') ?? '');
  need(isAdminOf(competition, viewer));
  requireNotOver(competition);
  const stage = oneOf(CompetitionStage, input.integer('stage') ?? CompetitionStage.Regular);
  if (!mayAdd(competition, stage)) throw conflict('not_possible_now');
  if (matches.count({ competition_id: competition.id }) >= 2 * MOST_DRAWN_MATCHES)
    throw conflict('draw_too_large');
  const match = saveMatch(
    newMatch(competition, {
      ...teamFields(teamIn(competition, input.raw.team1), teamIn(competition, input.raw.team2)),
      name: textIn(input, 'name') ?? null,
      source_type: CompetitionMatchSourceType.User,
      stage,
    }),
  );
  matchChanged.emit(match.id, competition.id);
  updateDraw(competition.id);
  return match;
}

/** The app sends the whole match. The result is ignored, as are the teams unless it was added manually. */
export function save(call: Call): void {
  const competition = administeredCompetition(call);
  const match = matchIn(call, competition);
  const { input } = call;
  const { start_datetime, sublocation_idx } = input.fields({
    start_datetime: 'timestamp',
    sublocation_idx: 'integer',
  });
  if (sublocation_idx != null && sublocation_idx < 0) throw invalid();
  const movedBy =
    start_datetime === undefined ? 0 : shiftOf(match.start_datetime, start_datetime, competition);
  const plan = {
    ...given({
      name: textIn(input, 'name'),
      notes: textIn(input, 'notes'),
      start_datetime,
      sublocation_idx,
    }),
    ...answersAfterMove(match, movedBy, isForSingles(competition)),
  };
  const [one, two] = ([1, 2] as const).map((side) =>
    input.has(`team${side}_id`) ? teamIn(competition, input.raw[`team${side}_id`]) : match[`team${side}_id`],
  );
  const isOther = one !== match.team1_id || two !== match.team2_id;
  if (isGenerated(match) || !isOther) {
    saveMatch({ ...match, ...plan, updated_at: clock.now() });
    matchChanged.emit(match.id, competition.id);
    return publishMatch('load_match', match);
  }
  if (match.status === Completed) throw conflict('completed');
  saveAndUpdateDraw(withoutResult(competition, match), { ...plan, ...teamFields(one!, two!) });
}

export function remove(call: Call): void {
  const match = matches.get(call.param('match'));
  if (!match) return;
  const competition = competitions.get(match.competition_id)!;
  need(isAdminOf(competition, call.viewer));
  requireNotOver(competition);
  if (isGenerated(match)) throw conflict('generated');
  checkReopenable(competition, match);
  deleteMatch(match.id);
  matchChanged.emit(match.id, competition.id);
  publishMatch('unload_match', match);
  updateDraw(competition.id);
}

export function existingMatch(call: Call): Match {
  const match = matches.get(call.param('match'));
  if (!match) throw notFound();
  return match;
}
