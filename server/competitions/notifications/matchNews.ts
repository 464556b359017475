/** Who reads what, once it is known what has changed for them. */
import type { Id, Uuid } from '../../../contract/index.ts';
import { notify } from '../../core/live/notify.ts';
import { courtOf, faceOf, playersOf, userIdsOf } from '../matches/sides.ts';
import { adminsOf, isApproved, isConfirmed, participantOf } from '../people.ts';
import { teams, type Competition } from '../stored.ts';
import type { Change } from './compare.ts';
import { hasLeft, isToCome, sidesOf, type Appointment } from './expected.ts';
import {
  aboutCompetition,
  absentPlayerNotice,
  matchTimeNotice,
  newCourtNotice,
  newMatchTimeNotice,
  newMatchTimesNotice,
  noLongerRefereeingNotice,
  postponedMatchNotice,
  refereeingNotice,
  removedMatchNotice,
  withdrawnOpponentNotice,
} from './notices.ts';

/** In the order in which somebody reads them: what is on comes last. */
const NOTICES = {
  off: removedMatchNotice,
  absent: absentPlayerNotice,
  postponed: postponedMatchNotice,
  noLongerReferees: noLongerRefereeingNotice,
  referees: refereeingNotice,
  newCourt: newCourtNotice,
  newTime: newMatchTimeNotice,
  plays: matchTimeNotice,
};
type Kind = keyof typeof NOTICES;
const TIMES: ReadonlySet<Kind> = new Set(['newCourt', 'newTime', 'plays']);

interface News {
  kind: Kind;
  at: Appointment;
  /** The team that has left the competition, if the match is off because of it. */
  withdrawn?: Uuid;
  /** The opponent in singles who can't come. */
  absent?: Uuid;
}

/** A team that has left the competition, and may be deleted. */
interface LeftTeam {
  name: string;
  /** By an organizer. Otherwise all of them have read at once that it withdrew. */
  wasTakenOff: boolean;
}
export type LeftTeams = Readonly<Record<Uuid, LeftTeam>>;

export function wordsFor(competition: Competition, left: LeftTeams) {
  const about = aboutCompetition(competition);
  const nameOf = (id: Uuid | null) => {
    const team = teams.get(id ?? '');
    return (team ? faceOf(team).name : left[id ?? '']?.name) || null;
  };
  const timeOf = ({ at }: { at: Appointment }) => at.start_datetime ?? Infinity;
  /** Of several matches, people read of the first, and how many others there are. */
  const aboutFirst = (all: readonly { at: Appointment }[]) => {
    const { at } = all.toSorted((a, b) => timeOf(a) - timeOf(b))[0]!;
    return {
      ...about,
      sides: [nameOf(at.team1_id), nameOf(at.team2_id)],
      court: { en: courtOf(competition, at, 'en'), vi: courtOf(competition, at, 'vi') },
      at: at.start_datetime,
      others: all.length - 1,
    };
  };
  return { competition, left, about, nameOf, aboutFirst };
}
export type Words = ReturnType<typeof wordsFor>;

function newsOf(change: Change): News | null {
  const { was, match } = change;
  const isReferee = 'referee' in change;
  const isHidden = isReferee && match?.isProvisional;
  const now = change.now && isHidden ? { ...change.now, team1_id: null, team2_id: null } : change.now;
  // Without a time, the players of a knockout arrange one with their opponents, and referees keep the day free.
  const isAwaited = (at: Appointment) => isReferee || (match?.isKnockout && sidesOf(at).length === 2);
  const matters = (at?: Appointment) =>
    at != null &&
    !at.isInVain &&
    (at.start_datetime == null ? at.isPostponed || isAwaited(at) : isToCome(at));

  if (!now) {
    if (!matters(was)) return null;
    if (isReferee && match && !match.isOff) return { kind: 'noLongerReferees', at: was! };
    // Others may have got the match, and left.
    const isStillTheirs = match && (isReferee || sidesOf(match.at).includes(change.team));
    const withdrawn = sidesOf(isStillTheirs ? match.at : was!).find(hasLeft);
    // Whoever still waited for their opponent wouldn't know which match "Team 2 withdrew" is about.
    const isKnown = withdrawn != null && sidesOf(was!).includes(withdrawn);
    return { kind: 'off', at: was!, withdrawn: isKnown ? withdrawn : undefined };
  }
  if ('team' in change && now.isInVain)
    return { kind: 'absent', at: now, absent: sidesOf(now).find((side) => side !== change.team) };
  if (was?.start_datetime == null || was.isInVain)
    return matters(now) ? { kind: isReferee ? 'referees' : 'plays', at: now } : null;
  if (!isToCome(was) && !isToCome(now)) return null;
  if (now.start_datetime == null) {
    const { start_datetime, sublocation_idx } = was;
    return { kind: 'postponed', at: { ...now, start_datetime, sublocation_idx } };
  }
  return { kind: was.start_datetime === now.start_datetime ? 'newCourt' : 'newTime', at: now };
}

/** The changes for each person who still takes part. */
export function byReader(competition: Competition, changes: readonly Change[]): Map<Id, Change[]> {
  // A team of a league plays in many of the matches.
  const players = new Map(
    teams
      .all(new Set(changes.flatMap((change) => ('team' in change ? change.team : []))))
      .filter(isConfirmed)
      .map((team) => [team.id, userIdsOf(playersOf(team))]),
  );
  const isStillIn = (id: Id) => {
    const own = participantOf(competition.id, id);
    return own != null && isApproved(own);
  };
  const readers = new Map<Id, Change[]>();
  for (const change of changes)
    for (const id of 'team' in change ? (players.get(change.team) ?? []) : [change.referee].filter(isStillIn))
      readers.set(id, [...(readers.get(id) ?? []), change]);
  return readers;
}

/** Tells people how their matches have changed. `by` is the organizer who did it, or null. */
export function sendMatchNews(
  { competition, left, about, nameOf, aboutFirst }: Words,
  changes: readonly Change[],
  by: Id | null,
): void {
  const admins = new Set(userIdsOf(adminsOf(competition.id)));
  for (const [person, own] of byReader(competition, changes)) {
    // Organizers read who can't come to any match.
    const news = own
      .map(newsOf)
      .filter((each) => each != null)
      .filter(({ kind }) => kind !== 'absent' || !admins.has(person));
    const withdrawn = new Set(news.map((each) => each.withdrawn).filter((id) => id && nameOf(id)));
    for (const id of withdrawn) {
      const hasRead = admins.has(person) && left[id!]?.wasTakenOff === false;
      if (!hasRead) notify([person], withdrawnOpponentNotice, { ...about, team: nameOf(id!)! }, by);
    }

    const rest = news.filter((each) => !withdrawn.has(each.withdrawn));
    const hasManyTimes =
      rest.filter(({ kind, at }) => TIMES.has(kind) && at.start_datetime != null).length > 1;
    if (hasManyTimes) notify([person], newMatchTimesNotice, about, by);
    for (const kind of Object.keys(NOTICES) as Kind[])
      for (const [absent, same] of Map.groupBy(
        rest.filter((each) => each.kind === kind),
        (each) => each.absent,
      ))
        if (!(hasManyTimes && TIMES.has(kind)))
          notify([person], NOTICES[kind], { ...aboutFirst(same), by: nameOf(absent ?? null) ?? '' }, by);
  }
}
