import { isDeepStrictEqual } from 'node:util';
import {
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStatus,
  hasBracketBegun,
  isGenerated,
  isInBracket,
  type Id,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notify } from '../../core/live/notify.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { byId, isSettled } from '../engine/index.ts';
import { notifyAdmins } from './decisions.ts';
import {
  aboutCompetition,
  lostRefereeNotice,
  newDrawNotice,
  newMatchTimeNotice,
  newMatchTimesNotice,
  noLongerRefereeingNotice,
  refereeingNotice,
  removedMatchNotice,
} from './notices.ts';
import { isConfirmed, isOver, tookPart } from '../people.ts';
import {
  competitions,
  matches,
  matchesOf,
  participants,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type Team,
} from '../stored.ts';
import { courtOf, faceOf, nameOfPlayer, playersOf, sideOf, userIdsOf } from '../matches/sides.ts';

export const playersInDraw = ({ id }: Pick<Competition, 'id'>): Id[] =>
  teamsOf(id)
    .filter(tookPart)
    .flatMap((team) => userIdsOf(playersOf(team)));

/** What players and referees plan by. */
interface Plan extends Pick<
  Match,
  'start_datetime' | 'sublocation_idx' | 'team1_id' | 'team2_id' | 'is_removed'
> {
  referees: readonly Id[];
  /** The rows of referees who can't come. Changes that an older server has recorded lack it. */
  away?: readonly Uuid[];
}

export const refereesOf = ({ participants: rows }: Pick<Match, 'participants'>): Id[] =>
  rows
    .filter(({ is_referee }) => is_referee)
    .flatMap(({ competition_participant_id: person, competition_team_id: team }) =>
      // Whoever was chosen may have left the competition since.
      userIdsOf(team ? teams.all([team]).flatMap(playersOf) : participants.all([person!])),
    );

export const isOpen = ({ status, is_removed }: Match) =>
  status !== CompetitionMatchStatus.Completed && !is_removed;

const isAway = ({ is_referee, status }: Match['participants'][number]) =>
  is_referee && status === CompetitionMatchParticipantStatus.Unavailable;

function planOf(match: Match): Plan {
  const { start_datetime, sublocation_idx, team1_id, team2_id, is_removed } = match;
  const away = match.participants.filter(isAway).map(({ id }) => id);
  const referees = refereesOf(match);
  return { start_datetime, sublocation_idx, team1_id, team2_id, is_removed, referees, away };
}

/** A match that was or is now about to begin can't wait until the changes have settled. */
const SOON = 30 * 60;

/** Whether people still plan to come to it. */
export const isToCome = ({ start_datetime: at }: Pick<Match, 'start_datetime'>) =>
  at != null && at > clock.now() - SOON;

const NOTICES = {
  moved: newMatchTimeNotice,
  refereed: refereeingNotice,
  noLongerRefereed: noLongerRefereeingNotice,
  removed: removedMatchNotice,
};

/** What has changed in a match, and for whom. */
interface News {
  kind: keyof typeof NOTICES;
  plan: Plan;
  people: readonly Id[];
}

function newsOf(before: Plan, match: Match | null, playersOfSides: (plan: Plan) => Id[]): News[] {
  if (match?.status === CompetitionMatchStatus.Completed) return [];
  if (!match || match.is_removed) {
    const isNews = !before.is_removed && isToCome(before);
    const people = isNews ? [...playersOfSides(before), ...before.referees] : [];
    return [{ kind: 'removed', plan: before, people }];
  }
  const plan = planOf(match);
  const isBack = before.is_removed && plan.start_datetime != null;
  const isSame =
    !isBack &&
    plan.start_datetime === before.start_datetime &&
    plan.sublocation_idx === before.sublocation_idx;
  const isNew = (id: Id) => !isSame || !before.referees.includes(id);
  const players = playersOfSides(plan);
  // Organizers choose the teams of their extra matches, and may change them.
  const earlier = isGenerated(match) ? players : playersOfSides(before);
  const newcomers = isToCome(plan) ? players.filter((id) => !earlier.includes(id)) : [];
  const replaced = isToCome(before) ? earlier.filter((id) => !players.includes(id)) : [];
  return [
    { kind: 'refereed', plan, people: plan.referees.filter(isNew) },
    { kind: 'noLongerRefereed', plan, people: before.referees.filter((id) => !plan.referees.includes(id)) },
    { kind: 'moved', plan, people: isSame ? newcomers : players },
    { kind: 'removed', plan: before, people: replaced },
  ];
}

const REDRAWN = 'redrawn';
/** By match. `REDRAWN` is set if the players have other matches. */
type Plans = Record<Uuid, Plan> & { [REDRAWN]?: true };

const report = reportBatched<Plans, Uuid>('changed matches of a competition', (id, { before, by }) => {
  const competition = competitions.get(id);
  if (!competition || isOver(competition)) return;
  const { [REDRAWN]: isRedrawn, ...plans } = before;
  notifyOfAwayReferees(competition, plans, by);
  if (competition.status !== CompetitionStatus.Started) return;
  if (isRedrawn) notify(playersInDraw(competition), newDrawNotice, aboutCompetition(competition), by);
  else notifyOfMatches(competition, plans, by);
});

type Place = Pick<Plan, 'start_datetime' | 'sublocation_idx' | 'team1_id' | 'team2_id'>;

function aboutMatch(competition: Competition, plan: Place) {
  const sides = ([1, 2] as const).map((side) => {
    const team = sideOf(plan, side);
    return team && faceOf(team).name;
  });
  const court = { en: courtOf(competition, plan, 'en'), vi: courtOf(competition, plan, 'vi') };
  return { ...aboutCompetition(competition), sides, court, at: plan.start_datetime, others: 0 };
}

function notifyOfMatches(competition: Competition, plans: Record<Uuid, Plan>, by: Id | null): void {
  // A team of a league plays in many of the matches.
  const players = new Map<Uuid, Id[]>();
  const playersIn = (team: Team): Id[] => {
    const held = players.get(team.id) ?? userIdsOf(playersOf(team));
    players.set(team.id, held);
    return held;
  };
  const playersOfSides = (plan: Plan) =>
    [sideOf(plan, 1), sideOf(plan, 2)].filter((team) => team != null).flatMap(playersIn);

  const news = Object.entries(plans)
    .flatMap(([matchId, before]) => newsOf(before, matches.get(matchId), playersOfSides))
    .toSorted((a, b) => (a.plan.start_datetime ?? Infinity) - (b.plan.start_datetime ?? Infinity));
  for (const ofKind of Map.groupBy(news, ({ kind }) => kind).values()) notifyOfKind(competition, ofKind, by);
}

/** Each person reads of the first match, and how many others there are. */
function notifyOfKind(competition: Competition, news: readonly News[], by: Id | null): void {
  const byPerson = new Map<Id, News[]>();
  for (const each of news)
    for (const person of new Set(each.people)) byPerson.set(person, [...(byPerson.get(person) ?? []), each]);

  const byNews = Map.groupBy(byPerson, ([, changes]) => changes.map((each) => news.indexOf(each)).join());
  for (const group of byNews.values()) {
    const people = group.map(([person]) => person);
    const [{ kind, plan }, ...others] = group[0]![1] as [News, ...News[]];
    if (kind === 'moved' && others.length)
      notify(people, newMatchTimesNotice, aboutCompetition(competition), by);
    else notify(people, NOTICES[kind], { ...aboutMatch(competition, plan), others: others.length }, by);
  }
}

/** Tells the organizers once of each referee who can't come to some of these matches. */
function notifyOfAwayReferees(competition: Competition, plans: Record<Uuid, Plan>, by: Id | null): void {
  const rows = matches
    .all(Object.keys(plans))
    .filter(isOpen)
    .flatMap((match) =>
      match.participants.filter((row) => isAway(row) && !plans[match.id]!.away?.includes(row.id)),
    );
  const persons = participants.all(new Set(rows.map((row) => row.competition_participant_id ?? '')));
  const onDuty = teams.all(new Set(rows.map((row) => row.competition_team_id ?? '')));
  const about = aboutCompetition(competition);
  const tell = (name: string | null) =>
    notifyAdmins(competition, lostRefereeNotice, { ...about, by: name ?? '' }, by);
  for (const person of persons) tell(nameOfPlayer(person));
  for (const team of onDuty) tell(faceOf(team).name);
}

export function notifyOfNewMatchPlan(match: Match, before: Match, by: Id): void {
  const plan = planOf(before);
  const isSoon = [match, before].some(
    ({ start_datetime: at }) => at != null && Math.abs(at - clock.now()) <= SOON,
  );
  if (!isDeepStrictEqual(planOf(match), plan)) report(match.competition_id, { [match.id]: plan }, by, isSoon);
}

/** Which teams meet when and where. Draws without any change of these are no news. */
const pairings = (all: readonly Match[]): string =>
  all
    .map((each) => [each.team1_id, each.team2_id, each.start_datetime, each.sublocation_idx].join())
    .toSorted()
    .join(' ');

export function notifyOfNewDraw(id: Uuid, before: readonly Match[], after: readonly Match[]): void {
  if (pairings(before) !== pairings(after)) report(id, { [REDRAWN]: true } as Plans, null);
}

interface Pair extends Pick<Match, 'id' | 'team1_id' | 'team2_id' | 'start_datetime' | 'sublocation_idx'> {
  /** Set if other teams were in it for a while, or only one. A new time may then not have reached both of these. */
  wasUndecided?: true;
}

/** The teams that meet, once both are known. */
const sidesOf = ({ team1_id: one, team2_id: two }: Pair) => (one != null && two != null ? [one, two] : []);

/** Whether it is certain who plays, or that a team needn't come at the planned time, as it has no opponent. */
const isCertain = (match: Match) => {
  const isBye = [match.team1_status, match.team2_status].includes(CompetitionMatchTeamStatus.Bye);
  return sidesOf(match).length ? isOpen(match) : isBye && match.start_datetime != null;
};

/** Tells the players who are no longer in these matches, and those who are in them instead. */
function notifyOfOtherSides(competition: Competition, before: readonly Pair[], by: Id | null): void {
  const tell = (match: Pair, ids: readonly Uuid[], notice: typeof newMatchTimeNotice) => {
    const players = teams.all(ids).filter(isConfirmed).flatMap(playersOf);
    notify(userIdsOf(players), notice, aboutMatch(competition, match), by);
  };
  const changed = before.flatMap((earlier): [Pair, Match][] => {
    const match = matches.get(earlier.id);
    return match && isCertain(match) ? [[earlier, match]] : [];
  });
  const onlyIn = (match: Pair, other: Pair) => sidesOf(match).filter((id) => !sidesOf(other).includes(id));
  // Two teams may meet in another of these matches instead, and should read that last.
  for (const [earlier, match] of changed) tell(earlier, onlyIn(earlier, match), removedMatchNotice);
  for (const [earlier, match] of changed) {
    const isMoved =
      earlier.start_datetime !== match.start_datetime || earlier.sublocation_idx !== match.sublocation_idx;
    const isNewToBoth = earlier.wasUndecided && isMoved;
    tell(match, isNewToBoth ? sidesOf(match) : onlyIn(match, earlier), newMatchTimeNotice);
  }
}

/** Manually added matches count too, once they have teams. What is open when the playoffs begin may never be played. */
const arePoolsSettled = (competition: Competition): boolean => {
  const drawn = matchesOf(competition.id);
  if (hasBracketBegun(drawn, competition)) return true;
  const all = byId(teamsOf(competition.id));
  return drawn
    .filter((match) => !isInBracket(match, competition) && sidesOf(match).length)
    .every((match) => isSettled(match, all));
};

const reportOtherSides = reportBatched<Record<Uuid, Pair>, Uuid>(
  'other teams in matches',
  (id, { before, by }) => {
    const competition = competitions.get(id);
    if (competition?.status !== CompetitionStatus.Started) return;
    const isUndecided = (match: Match) => isOpen(match) && !sidesOf(match).length;
    if (arePoolsSettled(competition) && !matches.all(Object.keys(before)).some(isUndecided))
      return notifyOfOtherSides(competition, Object.values(before), by);
    if (!Object.values(before).some(isToCome)) return;
    const waiting = Object.values(before).map((pair): [Uuid, Pair] => {
      const match = matches.get(pair.id);
      const isSame = match?.team1_id === pair.team1_id && match.team2_id === pair.team2_id;
      return [pair.id, isSame ? pair : { ...pair, wasUndecided: true }];
    });
    // How it ends is news for whoever has made the change, too.
    reportOtherSides(id, Object.fromEntries(waiting), null);
  },
);

/**
 * Call before a change that can bring other teams into the playoffs or the next round: a result that is corrected, or a
 * team that gives up or comes back. Those who are out may go home, and others may have gone. Nobody is told before it is
 * certain who plays. Without a planned time, only a team that gives up or comes back is news.
 */
export function notifyOfOtherTeams(competition: Competition, by: Id, { isTeamChange = false } = {}): void {
  // Until the pools are over, all places are provisional.
  if (competition.status !== CompetitionStatus.Started || !arePoolsSettled(competition)) return;
  const pairs = matchesOf(competition.id)
    .filter((match) => isGenerated(match) && isInBracket(match, competition))
    .filter((match) => isCertain(match) && (isTeamChange || match.start_datetime != null))
    .map(({ id, team1_id, team2_id, start_datetime, sublocation_idx }): [Uuid, Pair] => [
      id,
      { id, team1_id, team2_id, start_datetime, sublocation_idx },
    ]);
  if (pairs.length) reportOtherSides(competition.id, Object.fromEntries(pairs), by);
}
