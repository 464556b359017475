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
import { collection } from '../../core/data/db.ts';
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
} from '../stored.ts';
import { courtOf, faceOf, nameOfPlayer, playersOf, sideOf, userIdsOf } from '../matches/sides.ts';

export const playersInDraw = ({ id }: Pick<Competition, 'id'>): Id[] =>
  teamsOf(id)
    .filter(tookPart)
    .flatMap((team) => userIdsOf(playersOf(team)));

/** When and where a match is played. */
type Time = Pick<Match, 'start_datetime' | 'sublocation_idx'>;

/** What players and referees plan by. */
interface Plan extends Time, Pick<Match, 'team1_id' | 'team2_id'> {
  /** Nobody needs to come: the match was removed, or a team has no opponent. */
  is_removed: boolean;
  referees: readonly Id[];
  /** The rows of referees who can't come. Changes that an older server has recorded lack it. */
  away?: readonly Uuid[];
  /** When and where each of its teams counts on playing. Changes that an older server has recorded lack it. */
  teams?: Record<Uuid, Time>;
  /** Its time has changed, so teams that get into it later are told. They may know it otherwise. */
  hasNewTime?: boolean;
  /** A team has given up or come back. Whoever gets its place may have gone home, also without a planned time. */
  hasTeamChange?: boolean;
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

const hasBye = ({ team1_status, team2_status }: Match) =>
  [team1_status, team2_status].includes(CompetitionMatchTeamStatus.Bye);

const timeOf = ({ start_datetime, sublocation_idx }: Time): Time => ({ start_datetime, sublocation_idx });
const isSameTime = (one: Time, two: Time) => isDeepStrictEqual(timeOf(one), timeOf(two));

function planOf(match: Match): Plan {
  const { team1_id, team2_id } = match;
  const away = match.participants.filter(isAway).map(({ id }) => id);
  const is_removed = match.is_removed || hasBye(match);
  return { ...timeOf(match), team1_id, team2_id, is_removed, referees: refereesOf(match), away };
}

const sidesOf = ({ team1_id, team2_id }: Pick<Match, 'team1_id' | 'team2_id'>) =>
  [team1_id, team2_id].filter((id) => id != null);

/** Manually added matches count too, once they have teams. What is open when the playoffs begin may never be played. */
function arePoolsSettled(competition: Competition): boolean {
  const drawn = matchesOf(competition.id);
  if (hasBracketBegun(drawn, competition)) return true;
  const all = byId(teamsOf(competition.id));
  return drawn
    .filter((match) => !isInBracket(match, competition) && sidesOf(match).length === 2)
    .every((match) => isSettled(match, all));
}

/** Until the pools are over, it can still change who plays in the playoffs. */
const provisionalIn = (competition: Competition) => {
  const areSettled = arePoolsSettled(competition);
  return (match: Match) => !areSettled && isGenerated(match) && isInBracket(match, competition);
};

/** A match that is about to begin can't wait until the changes have settled. */
const SOON = 30 * 60;
/** How late the matches of a long day can be. */
const LATE = 3 * 3600;

/** Whether people still plan to come to it. */
export const isToCome = ({ start_datetime: at }: Pick<Match, 'start_datetime'>) =>
  at != null && at > clock.now() - LATE;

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

/** Which teams are told that they don't play a match after all, and which when and where they do. */
interface TeamNews {
  replaced: Uuid[];
  called: Uuid[];
  /** What is still to be told once it is certain who plays. */
  rest?: Plan;
}

function teamNewsOf(before: Plan, match: Match, hasNewTime: boolean, isProvisional: boolean): TeamNews {
  const { teams: times = {}, hasTeamChange } = before;
  const plan = planOf(match);
  const all = sidesOf(match);
  // Whoever has been told that they play counts on it until others are sure to play instead.
  const sides = isProvisional ? all.filter((id) => times[id]) : all;
  const missing = Object.keys(times).filter((id) => !all.includes(id));
  // Organizers choose the teams of their extra matches, and may take one off before they know who plays instead.
  const isTaken = (id: Uuid) =>
    !isGenerated(match) || match[before.team1_id === id ? 'team1_id' : 'team2_id'] != null;
  const replaced = isProvisional ? [] : missing.filter(isTaken);
  const isExpected = (time: Time) => hasTeamChange || isToCome(time);
  const areNewcomersTold = missing.length ? isExpected(plan) : hasNewTime && isToCome(plan);
  const isNews = (id: Uuid) => (times[id] ? !isSameTime(times[id], plan) : areNewcomersTold);
  // Nobody needs to come if the opponent has given up, unless it comes back.
  const isOn = teams.all(all).every(isConfirmed);
  const news: TeamNews = {
    replaced: replaced.filter((id) => isExpected(times[id]!)),
    called: isOn ? sides.filter(isNews) : [],
  };

  const known = new Map(Object.entries(times).filter(([id]) => !replaced.includes(id)));
  if (isOn) for (const id of sides) known.set(id, timeOf(plan));
  const isCertain = isOn && !isProvisional && all.length === 2;
  if (isCertain || !(hasNewTime || known.size)) return news;
  const { team1_id, team2_id } = isProvisional ? before : plan;
  const rest: Plan = {
    ...plan,
    team1_id: team1_id ?? before.team1_id,
    team2_id: team2_id ?? before.team2_id,
    teams: Object.fromEntries(known),
    hasNewTime,
    hasTeamChange,
  };
  return { ...news, rest };
}

/** `playersIn` leaves out teams that have given up. */
function compare(
  before: Plan,
  match: Match | null,
  isProvisional: boolean,
  playersIn: (teamIds: readonly Uuid[]) => Id[],
): { news: News[]; rest?: Plan } {
  const hasNoOpponent = match != null && hasBye(match);
  if (match?.status === CompetitionMatchStatus.Completed && !hasNoOpponent) return { news: [] };
  // It may still be played, so people are told once that is certain.
  if (hasNoOpponent && isProvisional) return { news: [], rest: before };
  if (!match || match.is_removed || hasNoOpponent) {
    const isNews = !before.is_removed && isToCome(before);
    const people = isNews ? [...playersIn(Object.keys(before.teams ?? {})), ...before.referees] : [];
    return { news: [{ kind: 'removed', plan: { ...before, is_removed: true }, people }] };
  }
  const plan = planOf(match);
  const isBack = before.is_removed && plan.start_datetime != null;
  const isSame = !isBack && isSameTime(plan, before);
  const isNewReferee = (id: Id) => !isSame || !before.referees.includes(id);
  // Whoever is chosen for an extra match can't have known its time.
  const hasNewTime = before.hasNewTime || !isSame || !isGenerated(match);
  const { replaced, called, rest } = teamNewsOf(before, match, hasNewTime, isProvisional);
  // While it was undecided who plays, the match may have moved. Those who are out know the time from before.
  const known = { ...before, ...before.teams?.[replaced[0] ?? ''] };
  const refereed = isProvisional ? { ...plan, team1_id: null, team2_id: null } : plan;
  const noLonger = before.referees.filter((id) => !plan.referees.includes(id));
  const news: News[] = [
    // Two teams may meet in another match instead, and should read that last.
    { kind: 'removed', plan: known, people: playersIn(replaced) },
    { kind: 'noLongerRefereed', plan: refereed, people: noLonger },
    { kind: 'refereed', plan: refereed, people: plan.referees.filter(isNewReferee) },
    { kind: 'moved', plan, people: playersIn(called) },
  ];
  return { news, rest };
}

const pairOf = (sides: Pick<Match, 'team1_id' | 'team2_id'>) => sidesOf(sides).toSorted().join();

/**
 * A corrected result can move the same two teams to another match of the round. It isn't off for them, but has a new time,
 * or none yet. If nobody plays the former match, it stays off, also for its referees.
 */
function followPairs(news: readonly News[], plans: Record<Uuid, Plan>): News[] {
  const withOthers = matches
    .all(Object.keys(plans))
    .filter(
      (match) => isOpen(match) && sidesOf(match).length === 2 && pairOf(match) !== pairOf(plans[match.id]!),
    );
  const told = news.filter(({ kind, people }) => kind === 'moved' && people.length);
  const moved = new Set(told.map(({ plan }) => pairOf(plan)));
  return news.flatMap((each) => {
    const pair = pairOf(each.plan);
    const isReplaced = each.kind === 'removed' && !each.plan.is_removed;
    const match = isReplaced && withOthers.find((other) => pairOf(other) === pair);
    if (!match) return each;
    return moved.has(pair) ? [] : { ...each, kind: 'moved', plan: planOf(match) };
  });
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

/** What is still to be told in a competition once it is decided who plays. */
const undecided = collection<{ id: Uuid; plans: Record<Uuid, Plan> }>('undecided_matches');

export const forgetUndecided = (id: Uuid): void => undecided.remove(id);

/** Call after a result or a team has changed. */
export function reportDecided(competition: Competition): void {
  const held = undecided.get(competition.id);
  if (!held) return;
  undecided.remove(competition.id);
  report(competition.id, held.plans, null);
}

function aboutMatch(competition: Competition, plan: Plan) {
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
  const playersIn = (teamIds: readonly Uuid[]): Id[] =>
    teams
      .all(teamIds)
      .filter(isConfirmed)
      .flatMap((team) => {
        const held = players.get(team.id) ?? userIdsOf(playersOf(team));
        players.set(team.id, held);
        return held;
      });

  const isProvisional = provisionalIn(competition);
  const compared = Object.entries(plans).map(([id, before]) => {
    const match = matches.get(id);
    return { id, ...compare(before, match, match != null && isProvisional(match), playersIn) };
  });
  const rest = compared.flatMap(({ id, rest: plan }) => (plan ? [[id, plan]] : []));
  if (rest.length) undecided.add({ id: competition.id, plans: Object.fromEntries(rest) });
  const all = compared.flatMap((each) => each.news);
  const news = followPairs(all, plans).toSorted(
    (a, b) => (a.plan.start_datetime ?? Infinity) - (b.plan.start_datetime ?? Infinity),
  );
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

/** Keeps what people know of these matches, to compare it with what is true a minute later. */
function record(
  competition: Competition,
  known: readonly Match[],
  by: Id,
  { hasTeamChange = false, isSoon = false } = {},
): void {
  const isProvisional = provisionalIn(competition);
  const plans = known.map((match): [Uuid, Plan] => {
    const plan = planOf(match);
    const sides = plan.is_removed || isProvisional(match) ? [] : sidesOf(match);
    const times = Object.fromEntries(sides.map((id) => [id, timeOf(match)]));
    return [match.id, { ...plan, teams: times, hasTeamChange }];
  });
  const held = undecided.get(competition.id);
  undecided.remove(competition.id);
  report(competition.id, { ...Object.fromEntries(plans), ...held?.plans }, by, isSoon);
}

export function notifyOfNewMatchPlan(match: Match, before: Match, by: Id): void {
  const isSoon = [match, before].some(
    ({ start_datetime: at }) => at != null && Math.abs(at - clock.now()) <= SOON,
  );
  if (!isDeepStrictEqual(planOf(match), planOf(before)))
    record(competitions.get(match.competition_id)!, [before], by, { isSoon });
}

/**
 * Call before a change that can bring other teams into the playoffs or the next round: a result that is corrected, or a
 * team that gives up or comes back.
 */
export function notifyOfOtherTeams(competition: Competition, by: Id, { hasTeamChange = false } = {}): void {
  if (competition.status !== CompetitionStatus.Started || !arePoolsSettled(competition)) return;
  const known = matchesOf(competition.id).filter(
    (match) => isGenerated(match) && isInBracket(match, competition) && (isOpen(match) || hasBye(match)),
  );
  if (known.length) record(competition, known, by, { hasTeamChange });
}

/** Which teams meet when and where. Draws without any change of these are no news. */
const pairings = (all: readonly Match[]): string =>
  all
    .map((each) => [each.team1_id, each.team2_id, each.start_datetime, each.sublocation_idx].join())
    .toSorted()
    .join(' ');

export function notifyOfNewDraw(id: Uuid, before: readonly Match[], after: readonly Match[]): void {
  if (pairings(before) === pairings(after)) return;
  undecided.remove(id);
  report(id, { [REDRAWN]: true } as Plans, null);
}
