import { isDeepStrictEqual } from 'node:util';
import { CompetitionMatchStatus, CompetitionStatus, type Id, type Uuid } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notify } from '../../core/live/notify.ts';
import { reportBatched } from '../../core/live/batchedChanges.ts';
import { aboutCompetition, newDrawNotice, newMatchTimeNotice, newMatchTimesNotice } from './notices.ts';
import { tookPart } from '../people.ts';
import {
  competitions,
  matches,
  participants,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type Team,
} from '../stored.ts';
import { courtOf, faceOf, playersOf, sideOf, userIdsOf } from '../matches/sides.ts';

export const playersInDraw = ({ id }: Pick<Competition, 'id'>): Id[] =>
  teamsOf(id)
    .filter(tookPart)
    .flatMap((team) => userIdsOf(playersOf(team)));

/** What players and referees plan by. */
interface Plan extends Pick<Match, 'start_datetime' | 'sublocation_idx'> {
  referees: readonly Id[];
}

const refereesOf = ({ participants: rows }: Match): Id[] =>
  rows
    .filter(({ is_referee }) => is_referee)
    .flatMap(({ competition_participant_id: person, competition_team_id: team }) =>
      // Whoever was chosen may have left the competition since.
      userIdsOf(team ? teams.all([team]).flatMap(playersOf) : participants.all([person!])),
    );

const planOf = (match: Match): Plan => {
  const { start_datetime, sublocation_idx } = match;
  return { start_datetime, sublocation_idx, referees: refereesOf(match) };
};

/** Who needs to know that the match has changed. New referees do, even if its time and court are the same. */
function peopleToTell(match: Match, before: Plan, playersIn: (team: Team) => Id[]): Id[] {
  const referees = refereesOf(match);
  const isSame =
    match.start_datetime === before.start_datetime && match.sublocation_idx === before.sublocation_idx;
  if (isSame) return referees.filter((id) => !before.referees.includes(id));
  const sides = [sideOf(match, 1), sideOf(match, 2)].filter((team) => team != null);
  return [...sides.flatMap(playersIn), ...referees];
}

const REDRAWN = 'redrawn';
/** By match. `REDRAWN` is set if the players have other matches. */
type Plans = Record<Uuid, Plan> & { [REDRAWN]?: true };

const report = reportBatched<Plans, Uuid>('changed matches of a competition', (id, { before, by }) => {
  const competition = competitions.get(id);
  if (competition?.status !== CompetitionStatus.Started) return;
  const about = aboutCompetition(competition);
  const { [REDRAWN]: isRedrawn, ...plans } = before;
  if (isRedrawn) return notify(playersInDraw(competition), newDrawNotice, about, by);

  // A team of a league plays in many of the matches.
  const players = new Map<Uuid, Id[]>();
  const playersIn = (team: Team): Id[] => {
    const held = players.get(team.id) ?? userIdsOf(playersOf(team));
    players.set(team.id, held);
    return held;
  };
  const changed = new Map<Id, Match[]>();
  for (const match of matches.all(Object.keys(plans)))
    if (match.status !== CompetitionMatchStatus.Completed && !match.is_removed)
      for (const person of new Set(peopleToTell(match, plans[match.id]!, playersIn)))
        changed.set(person, [...(changed.get(person) ?? []), match]);

  const people = [...changed.keys()];
  const onlyMatch = (person: Id) => (changed.get(person)!.length === 1 ? changed.get(person)![0]! : null);
  for (const [match, group] of Map.groupBy(people, onlyMatch)) {
    if (!match) {
      notify(group, newMatchTimesNotice, about, by);
      continue;
    }
    const sides = ([1, 2] as const).map((side) => {
      const team = sideOf(match, side);
      return team && faceOf(team).name;
    });
    const court = { en: courtOf(competition, match, 'en'), vi: courtOf(competition, match, 'vi') };
    const news = { sides, at: match.start_datetime, court };
    notify(group, newMatchTimeNotice, { ...about, ...news }, by);
  }
});

/** A match that was or is now about to begin can't wait until the changes have settled. */
const SOON = 30 * 60;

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
