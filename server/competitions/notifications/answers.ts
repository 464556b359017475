/**
 * Tells who can't come to a match, and who can after all. Captains find somebody else for their players, and organizers for
 * teams and referees. What they decide reaches the opponents as a change of the match.
 */
import { CompetitionMatchParticipantStatus, type Id, type Uuid } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { notify } from '../../core/live/notify.ts';
import { nameOfPlayer, playersOf, userIdsOf } from '../matches/sides.ts';
import { adminsOf, isApproved, membersIn, membershipsOf } from '../people.ts';
import { matches, participants, teams, type Match } from '../stored.ts';
import { isToCome, sidesOf, type Appointment, type Expected } from './expected.ts';
import type { Words } from './matchNews.ts';
import {
  absentPlayerNotice,
  absentRefereeNotice,
  returningPlayerNotice,
  returningRefereeNotice,
} from './notices.ts';

const { Available, Maybe, Unavailable, Unknown } = CompetitionMatchParticipantStatus;
const DAY = 86400;

interface Answer {
  match: Uuid;
  /** A player, a whole team, a referee or a team on duty. */
  who: Uuid;
  status: CompetitionMatchParticipantStatus;
  /** Which counts on them. Referees have none. */
  team?: Uuid;
  at: Appointment;
}

/** By match and person or team. False if they have to answer again, because the match has moved. */
export type Absent = Record<string, boolean>;
const keyOf = (match: Uuid, who: Uuid) => `${match} ${who}`;

function answersTo(match: Match, { at, isOff, isPlayed, isProvisional }: Expected): Answer[] {
  if (isOff || isPlayed) return [];
  const teamOf = (person: Uuid) =>
    membershipsOf(person).find((own) => isApproved(own) && sidesOf(at).includes(own.team_id))?.team_id;
  // Until the pools are over, opponents keep changing.
  const seenBy = (team?: Uuid) => {
    const nameable = (side: Uuid | null) => (isProvisional && side !== team ? null : side);
    return { ...at, team1_id: nameable(at.team1_id), team2_id: nameable(at.team2_id) };
  };
  const answers = match.participants.flatMap((row): Answer[] => {
    const who = (row.competition_participant_id ?? row.competition_team_id)!;
    const team = teamOf(who);
    // Players who also keep the score are missed as players.
    const isMissed = team ? isToCome(at) : row.is_referee;
    return row.status !== Unknown && isMissed
      ? [{ match: match.id, who, status: row.status, team, at: seenBy(team) }]
      : [];
  });
  const statuses = new Map(answers.map(({ who, status }) => [who, status]));
  // Once nobody is left, organizers decide what becomes of the match.
  const ofTeams = [...new Set(answers.flatMap(({ team }) => team ?? []))].map((team) => {
    const given = playersOf(teams.get(team)!).map(({ id }) => statuses.get(id) ?? Maybe);
    const status = [Available, Maybe].find((each) => given.includes(each)) ?? Unavailable;
    return { match: match.id, who: team, status, team, at: seenBy(team) };
  });
  return [...answers, ...ofTeams];
}

type Matches = ReadonlyMap<Uuid, Expected>;

export const answersIn = (expected: Matches): Answer[] =>
  [...expected].flatMap(([id, match]) => answersTo(matches.get(id)!, match));

/** In singles, nobody else can play for whoever can't come, so their opponent would come in vain. */
export function excuseOpponents(expected: Matches, answers: readonly Answer[]): void {
  for (const { match: id, who, team, status } of answers) {
    const match = expected.get(id)!;
    if (who === team && status === Unavailable && !match.isProvisional)
      match.excused = [...match.excused, ...match.teams.filter((each) => each !== team)];
  }
}

/** Whoever has read that somebody can't come also has to know when they can after all. "Maybe" changes nothing yet. */
export function compareAnswers(
  told: Readonly<Absent>,
  answers: readonly Answer[],
  expected: Matches,
): [Absent, Answer[]] {
  const current = new Set(answers.map(({ match, who }) => keyOf(match, who)));
  const absent: Absent = {};
  for (const [key, stands] of Object.entries(told)) {
    const match = expected.get(key.split(' ')[0]!);
    if (match) absent[key] = stands && (match.isPlayed || current.has(key));
  }
  const news = answers.filter(({ match, who, status }) => {
    const key = keyOf(match, who);
    if (status === Maybe) return false;
    if (status === Unavailable) absent[key] = true;
    else delete absent[key];
    return status === Unavailable ? !told[key] : key in told;
  });
  return [absent, news];
}

/** The captains. If it is the captain who can't come, the rest of the team has nobody else to tell them. */
function teammatesOf(who: Uuid, team: Uuid): Id[] {
  const others = membersIn(team).filter(
    (member) => isApproved(member) && member.competition_participant_id !== who,
  );
  const captains = others.filter((member) => member.is_captain);
  const readers = captains.length ? captains : others;
  return userIdsOf(participants.all(readers.map((member) => member.competition_participant_id)));
}

export function sendAnswers({ competition, nameOf, aboutFirst }: Words, answers: readonly Answer[]): void {
  const admins = userIdsOf(adminsOf(competition.id));
  for (const same of Map.groupBy(answers, ({ who, status }) => `${who} ${status}`).values()) {
    const [{ who, status, team }] = same as [Answer];
    const person = participants.get(who);
    const isPlayer = person != null && team != null;
    const teammates = isPlayer ? teammatesOf(who, team) : [];
    // After the start, only organizers can add players. Captains still have time to ask them, unless the match is soon.
    const isUrgent = !teammates.length || same.some(({ at }) => at.start_datetime! < clock.now() + DAY);
    const isMissed =
      isPlayer &&
      isUrgent &&
      playersOf(teams.get(team)!).length <= competition.participant_min_size &&
      // They read of the whole team instead.
      !answers.some((answer) => answer.who === team);
    const own = person ? [person] : teams.all([who]).flatMap(playersOf);
    const readers = new Set(!isPlayer || isMissed ? [...teammates, ...admins] : teammates);
    const [absent, returning] = team
      ? [absentPlayerNotice, returningPlayerNotice]
      : [absentRefereeNotice, returningRefereeNotice];
    const by = (person ? nameOfPlayer(person) : nameOf(who)) ?? '';
    // Also the organizer who has only given the match a time, and doesn't know the answer.
    notify(
      readers.difference(new Set(userIdsOf(own))),
      status === Unavailable ? absent : returning,
      { ...aboutFirst(same), by },
      null,
    );
  }
}
