/** Who reads what, once it is known what has changed for them. */
import { CompetitionMatchParticipantStatus, type Id, type Uuid } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notify } from '../../core/live/notify.ts';
import { courtOf, faceOf, nameOfPlayer, playersOf, userIdsOf } from '../matches/sides.ts';
import { adminsOf, isApproved, isConfirmed, isForSingles, membersIn, participantOf } from '../people.ts';
import { participants, teams, type Competition, type Participant } from '../stored.ts';
import { hasLeft, type Change } from './compare.ts';
import { isToCome, sidesOf, type Answer, type Appointment } from './expected.ts';
import {
  aboutCompetition,
  absentPlayerNotice,
  absentRefereeNotice,
  matchTimeNotice,
  newCourtNotice,
  newMatchTimeNotice,
  newMatchTimesNotice,
  noLongerRefereeingNotice,
  postponedMatchNotice,
  refereeingNotice,
  removedMatchNotice,
  returningPlayerNotice,
  returningRefereeNotice,
  withdrawnOpponentNotice,
} from './notices.ts';

const DAY = 86400;

/** In the order in which somebody reads them: what is on comes last. */
const NOTICES = {
  off: removedMatchNotice,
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
type Words = ReturnType<typeof wordsFor>;

function newsOf(change: Change): News | null {
  const { was, match } = change;
  const isReferee = 'referee' in change;
  const isHidden = isReferee && match?.isProvisional;
  const now = change.now && isHidden ? { ...change.now, team1_id: null, team2_id: null } : change.now;
  // Without a time, the players of a knockout arrange one with their opponents, and referees keep the day free.
  const isAwaited = (at: Appointment) => isReferee || (match?.isKnockout && sidesOf(at).length === 2);
  const matters = (at?: Appointment) =>
    at != null && (at.start_datetime == null ? at.isPostponed || isAwaited(at) : isToCome(at));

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
  if (was?.start_datetime == null)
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
    const news = own.map(newsOf).filter((each) => each != null);
    const withdrawn = new Set(news.map((each) => each.withdrawn).filter((id) => id && nameOf(id)));
    for (const id of withdrawn) {
      const hasRead = admins.has(person) && left[id!]?.wasTakenOff === false;
      if (!hasRead) notify([person], withdrawnOpponentNotice, { ...about, team: nameOf(id!)! }, by);
    }

    const rest = news.filter((each) => !withdrawn.has(each.withdrawn));
    const hasManyTimes =
      rest.filter(({ kind, at }) => TIMES.has(kind) && at.start_datetime != null).length > 1;
    if (hasManyTimes) notify([person], newMatchTimesNotice, about, by);
    for (const kind of Object.keys(NOTICES) as Kind[]) {
      const same = rest.filter((each) => each.kind === kind);
      if (same.length && !(hasManyTimes && TIMES.has(kind)))
        notify([person], NOTICES[kind], aboutFirst(same), by);
    }
  }
}

/** Tells whoever has to find somebody else or would come in vain, also if the player can come after all. */
export function sendAnswers({ competition, nameOf, aboutFirst }: Words, answers: readonly Answer[]): void {
  const groupOf = ({ who, status, teams: concerned }: Answer) => [who, status, ...concerned].join();
  for (const same of Map.groupBy(answers, groupOf).values()) {
    const [{ who, status, teams: concerned }] = same as [Answer];
    const person = participants.get(who);
    const name = (person ? nameOfPlayer(person) : nameOf(who)) ?? '';
    // Also the organizer who has only given the match a time, and doesn't know the answer.
    const tell = (people: readonly Participant[], kind: typeof absentPlayerNotice) =>
      notify(userIdsOf(people.filter(({ id }) => id !== who)), kind, { ...aboutFirst(same), by: name }, null);
    const isAbsent = status === CompetitionMatchParticipantStatus.Unavailable;
    const admins = adminsOf(competition.id);
    if (!concerned.length) {
      tell(admins, isAbsent ? absentRefereeNotice : returningRefereeNotice);
      continue;
    }
    const all = concerned.flatMap(membersIn).filter(isApproved);
    const others = all.filter((member) => ![member.competition_participant_id, member.team_id].includes(who));
    const captains = others.filter((member) => member.is_captain);
    // If it is the captain who can't come, the rest of the team has nobody else to tell them.
    const teammates = captains.length ? captains : others;
    const people = participants.all(teammates.map((member) => member.competition_participant_id));
    // There is little time to find somebody else, or nobody else on the team reads it. After the start, only organizers can
    // add players.
    const isUrgent =
      (!userIdsOf(people).length || same.some(({ at }) => at.start_datetime! < clock.now() + DAY)) &&
      all.length <= competition.participant_min_size &&
      // They read of the whole team instead.
      !answers.some((answer) => answer.who === concerned[0]);
    // Organizers are not told again with each new opponent.
    const isNewForAdmins = (!person || isForSingles(competition) || isUrgent) && others.length < all.length;
    tell(
      isNewForAdmins ? [...people, ...admins] : people,
      isAbsent ? absentPlayerNotice : returningPlayerNotice,
    );
  }
}
