/**
 * Tells players and referees when and where to come. For each match, the server stores what they were last told. A minute
 * after any change, it compares that with how things stand then, and tells them the difference.
 *
 * It watches the stored matches and teams, so that whoever changes them doesn't have to notify anybody.
 */
import { isDeepStrictEqual } from 'node:util';
import { CompetitionStatus, type Id, type Uuid } from '../../../contract/index.ts';
import { actor } from '../../core/auth/actor.ts';
import { clock } from '../../core/clock.ts';
import { collection } from '../../core/data/db.ts';
import { jobs } from '../../core/jobs.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { notify } from '../../core/live/notify.ts';
import { competitionSaved } from '../hooks.ts';
import { shiftTo } from '../matches/newStart.ts';
import { playersInDraw } from '../matches/sides.ts';
import { isAdminOf, isForSingles, isOut, isOver } from '../people.ts';
import { isDrawOpen } from '../records.ts';
import { competitions, matches, teams, type Competition, type Match } from '../stored.ts';
import { answersIn, compareAnswers, excuseOpponents, sendAnswers, type Absent } from './answers.ts';
import { compare, type Change, type Told, type ToldMatch } from './compare.ts';
import { expectedIn, isToCome } from './expected.ts';
import { byReader, sendMatchNews, wordsFor, type LeftTeams } from './matchNews.ts';
import { newDrawNotice } from './notices.ts';

const { Draft, Open, Started } = CompetitionStatus;

/** One for each competition that is not over. */
const told = collection<{
  id: Uuid;
  matches: Record<Uuid, ToldMatch>;
  /** Who can't come to them. */
  absent: Absent;
  /** The players are still to be told of a new draw. */
  isRedrawn: boolean;
}>('told_matches');

const save = (id: Uuid, known: Record<Uuid, Told>, absent: Readonly<Absent>) =>
  told.add({ id, matches: known, absent, isRedrawn: false });

const isStarted = (id: Uuid) => competitions.get(id)?.status === Started;

/** Until the start, plans keep changing. Players only have to know that a match is not at the time that they have seen. */
const isMoved = ({ was, now }: Change) =>
  was && now && was.start_datetime !== now.start_datetime && (was.start_datetime != null || was.isPostponed);

/** The match is off for them, as after a change of the pools or seeds. The next one may have no time yet. */
const isLost = (change: Change) => 'team' in change && !change.now && isToCome(change.was);

/** Tells people what has changed for them since they were last told. `left` has the teams that have left since. */
function tellChanges(id: Uuid, left: LeftTeams, by: Id | null): void {
  const competition = competitions.get(id);
  if (!competition || isOver(competition)) return;
  const before = told.get(id);
  // People count on what they have seen until the draw is shown again.
  if (before && !isDrawOpen(competition)) return;
  const expected = expectedIn(competition);
  const answers = answersIn(expected);
  if (isStarted(id) && isForSingles(competition)) excuseOpponents(expected, answers);
  const { known, changes } = compare(before?.matches ?? {}, expected, before?.isRedrawn);
  const [absent, news] = compareAnswers(before?.absent ?? {}, answers, expected);
  save(id, known, absent);
  // After an upgrade, or once the competition goes on after its end, people know how things stand.
  if (!before) return;
  // Organizers know what they have changed. Players have only entered a result, or brought their team back.
  const organizer = by != null && isAdminOf(competition, { id: by }) ? by : null;
  const words = wordsFor(competition, left);
  if (before.isRedrawn) notify(playersInDraw(competition), newDrawNotice, words.about, organizer);
  if (isStarted(id)) sendMatchNews(words, changes, organizer);
  else {
    notify(byReader(competition, changes.filter(isLost)).keys(), newDrawNotice, words.about, organizer);
    sendMatchNews(words, changes.filter(isMoved), organizer);
  }
  sendAnswers(words, news);
}

const reportChange = reportBatched<LeftTeams, Uuid>(
  'changed matches of a competition',
  (id, { before: left, by }) => tellChanges(id, left, by),
);

/** A match that is about to begin can't wait until the changes have settled. */
const SOON = 30 * 60;
const isSoon = (match: Match | null) =>
  match?.start_datetime != null && Math.abs(match.start_datetime - clock.now()) <= SOON;

const planOf = (match: Match | null) =>
  match && [match.start_datetime, match.sublocation_idx, match.is_removed];
const sidesIn = (match: Match | null) =>
  match && [match.status, match.team1_id, match.team2_id, match.team1_status, match.team2_status];

matches.watch((_, now, before) => {
  const { competition_id } = (now ?? before)!;
  const differs = (part: (match: Match | null) => unknown) => !isDeepStrictEqual(part(now), part(before));
  const isReplanned = differs(planOf);
  if (isReplanned || differs(sidesIn) || differs((match) => match?.participants ?? []))
    reportChange(competition_id, {}, actor(), isReplanned && (isSoon(now) || isSoon(before)));
});

teams.watch((id, now, before) => {
  const { competition_id, name } = (now ?? before)!;
  if (now?.status === before?.status || !isStarted(competition_id)) return;
  const by = actor();
  const wasTakenOff = by != null && isAdminOf({ id: competition_id }, { id: by });
  const left = !now || isOut(now) ? { [id]: { name: name ?? '', wasTakenOff } } : {};
  reportChange(competition_id, left, by);
});

competitions.watch((id, now, before) => {
  if (!now) told.remove(id);
  // Matches may have moved while the draw was hidden.
  else if (before && now.reveal_draw !== before.reveal_draw) reportChange(id, {}, actor());
});

/** At the start, players read that the draw is out. Before it, they have nothing to come to. */
function beginAnew(competition: Competition): void {
  const { id, status } = competition;
  const held = told.get(id);
  // This only stores how things stand.
  if (!held) return tellChanges(id, {}, null);
  const expected = expectedIn(competition);
  const { known } = compare({}, expected);
  // Referees are still to be told of their matches, and teams with a bye of the next round, where they would hardly look.
  for (const [matchId, match] of Object.entries(known)) {
    const hadBye = expected.get(matchId)!.isKnockout && matches.get(matchId)!.round !== 1;
    known[matchId] = { ...match, teams: hadBye ? {} : match.teams, referees: {} };
  }
  save(id, known, held.absent);
  if (status === Started) reportChange(id, {}, actor());
}

/** Everybody reads that the competition has moved, and its open matches with it, unless they had moved before. */
function shift(competition: Competition, before: Competition): void {
  const { shifted } = shiftTo(competition, before);
  told.edit(competition.id, (doc) => {
    for (const [matchId, { teams: ofTeams, referees, isPlayed }] of Object.entries(doc.matches))
      for (const at of isPlayed ? [] : [...Object.values(ofTeams), ...Object.values(referees)]) {
        const start = shifted(at.start_datetime);
        if (matches.get(matchId)?.start_datetime === start) at.start_datetime = start;
      }
  });
}

competitionSaved.on((competition, before) => {
  const { id, status, start_datetime } = competition;
  if (isOver(competition)) told.remove(id);
  else if (before?.status !== status) beginAnew(competition);
  else if (before.start_datetime !== start_datetime && told.get(id) && isDrawOpen(competition))
    shift(competition, before);
});

/** Call after drawing anew. */
export function noteNewDraw(id: Uuid): void {
  if (told.get(id)) told.patch(id, { isRedrawn: true });
  reportChange(id, {}, actor());
}

// After an upgrade, competitions begin with how things stand.
jobs.planAtStart(() => {
  for (const { id } of competitions.where({ status: [Draft, Open, Started] }))
    if (!told.get(id)) reportChange(id, {}, null, true);
});
