/** Who has to come to which match, when and where, as things stand. What people were told before doesn't matter here. */
import {
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStatus,
  hasBracketBegun,
  hasPoints,
  isForfeited,
  isGenerated,
  isInBracket,
  type Id,
  type Uuid,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { byId, isSettled } from '../engine/index.ts';
import { playersOf, userIdsOf } from '../matches/sides.ts';
import { isApproved, isConfirmed, isForSingles, isOut, membershipsOf } from '../people.ts';
import {
  competitions,
  matchesOf,
  participants,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type MatchDocument,
} from '../stored.ts';

const { Available, Maybe, Unavailable, Unknown } = CompetitionMatchParticipantStatus;

/** When and where somebody comes to a match, and who plays it. */
export type Appointment = Pick<
  MatchDocument,
  'start_datetime' | 'sublocation_idx' | 'team1_id' | 'team2_id'
> & {
  /** Players have read that it is postponed, and wait for its new time. */
  isPostponed?: boolean;
};

/** Whether a player, a whole team, a referee or a team on duty can come. */
export interface Answer {
  who: Uuid;
  status: CompetitionMatchParticipantStatus;
  /**
   * Those who count on them: their own team, and in singles, where nobody else can play, also the opponent, once that one
   * is certain. Empty for referees.
   */
  teams: readonly Uuid[];
  at: Appointment;
}

export interface Expected {
  at: Appointment;
  /** Nobody has to come: the match was removed or forfeited, or a team has no opponent. */
  isOff: boolean;
  /** It was played, so whatever people were told about it no longer matters. */
  isPlayed: boolean;
  teams: readonly Uuid[];
  /** Also the players of a team on duty. */
  referees: readonly Id[];
  answers: readonly Answer[];
  /** For each side, whether it can still change who plays. Until then, whoever has read that they play counts on it. */
  isOpen: readonly [boolean, boolean];
  /** Its teams follow from other results, so they can't know from the draw whom they play. */
  isKnockout: boolean;
  /** The pools aren't over, so nobody is sure yet to play this match of the playoffs. */
  isProvisional: boolean;
}

export const sidesOf = ({ team1_id, team2_id }: Pick<Match, 'team1_id' | 'team2_id'>) =>
  [team1_id, team2_id].filter((id) => id != null);

/** How late the matches of a long day can be. */
const LATE = 3 * 3600;
export const isToCome = (at?: Appointment) =>
  at?.start_datetime != null && at.start_datetime > clock.now() - LATE;

const refereesOf = ({ participants: rows }: Match): Id[] =>
  rows
    .filter(({ is_referee }) => is_referee)
    .flatMap(({ competition_participant_id: person, competition_team_id: team }) =>
      // Whoever was chosen may have left the competition since.
      userIdsOf(team ? teams.all([team]).flatMap(playersOf) : participants.all([person!])),
    );

function answersFrom(match: Match, at: Appointment, isProvisional: boolean): Answer[] {
  const competition = competitions.get(match.competition_id)!;
  const isSingles = isForSingles(competition);
  const teamOf = (person: Uuid) =>
    membershipsOf(person).find((own) => isApproved(own) && sidesOf(at).includes(own.team_id))?.team_id;
  // Until the pools are over, opponents keep changing.
  const seenBy = (team?: Uuid) => {
    const nameable = (side: Uuid | null) => (isProvisional && side !== team ? null : side);
    return { ...at, team1_id: nameable(at.team1_id), team2_id: nameable(at.team2_id) };
  };
  const isCertain = competition.status === CompetitionStatus.Started && !isProvisional;
  const answers: Answer[] = match.participants.flatMap(
    ({ is_referee, status, competition_participant_id: person, competition_team_id }) => {
      if (status === Unknown) return [];
      // Players who also keep the score are missed as players.
      const team = person && teamOf(person);
      if (is_referee && !team)
        return { who: (person ?? competition_team_id)!, status, teams: [], at: seenBy() };
      if (!team || !isToCome(at)) return [];
      return { who: person, status, teams: isSingles && isCertain ? sidesOf(at) : [team], at: seenBy(team) };
    },
  );
  if (isSingles) return answers;
  // Teammates find somebody else for each other. Once nobody is left, organizers decide what becomes of the match, and
  // their opponents read of that.
  const statuses = new Map(answers.map(({ who, status }) => [who, status]));
  const statusOf = (team: Uuid) => {
    const given = playersOf(teams.get(team)!).map(({ id }) => statuses.get(id) ?? Maybe);
    return [Available, Maybe].find((status) => given.includes(status)) ?? Unavailable;
  };
  const answered = sidesOf(at).filter((team) => answers.some((answer) => answer.teams.includes(team)));
  const ofTeams = answered.map((team) => ({
    who: team,
    status: statusOf(team),
    teams: [team],
    at: seenBy(team),
  }));
  return [...answers, ...ofTeams];
}

/** Manually added matches count too, once they have teams. What is open when the playoffs begin may never be played. */
function arePoolsSettled(competition: Competition, drawn: readonly Match[]): boolean {
  if (hasBracketBegun(drawn, competition)) return true;
  const all = byId(teamsOf(competition.id));
  return drawn
    .filter((match) => !isInBracket(match, competition) && sidesOf(match).length === 2)
    .every((match) => isSettled(match, all));
}

function expectedAt(match: Match, isKnockout: boolean, isProvisional: boolean): Expected {
  const { start_datetime, sublocation_idx, team1_id, team2_id, team1_status, team2_status } = match;
  const at = { start_datetime, sublocation_idx, team1_id, team2_id };
  const hasBye = [team1_status, team2_status].includes(CompetitionMatchTeamStatus.Bye);
  const isDecided =
    match.status === CompetitionMatchStatus.Completed || (isForfeited(match) && hasPoints(match));
  const sides = sidesOf(match);
  const isOff =
    match.is_removed ||
    isForfeited(match) ||
    (hasBye && !isProvisional) ||
    // Until the start, organizers may be looking for new players of a team that keeps its spot.
    !teams.all(sides).every((team) => isConfirmed(team) || (team.keeps_spot && !isOut(team)));
  const isOpen = (id: Uuid | null) => isProvisional || (isKnockout && id == null);
  return {
    at,
    isOff,
    isPlayed: isDecided && !hasBye,
    teams: isOff ? [] : sides,
    referees: isOff ? [] : refereesOf(match),
    answers: isOff ? [] : answersFrom(match, at, isProvisional),
    isOpen: [isOpen(team1_id), isOpen(team2_id)],
    isKnockout,
    isProvisional,
  };
}

/**
 * Until the start there is only a preview of the draw, but teams count on a match that somebody has answered. Captains and
 * organizers can already look for replacements.
 */
const asPreview = (match: Expected, isAnswered: boolean): Expected => ({
  ...match,
  teams: isAnswered ? match.teams : [],
  referees: [],
  // Whoever is no longer in it plays another match instead.
  isOpen: [false, false],
});

/** By the id of the match. */
export function expectedIn(competition: Competition): Map<Uuid, Expected> {
  const drawn = matchesOf(competition.id);
  const areSettled = arePoolsSettled(competition, drawn);
  const { status } = competition;
  return new Map(
    drawn.map((match) => {
      // Organizers choose the teams of their extra matches.
      const isKnockout = isGenerated(match) && isInBracket(match, competition);
      const expected = expectedAt(match, isKnockout, isKnockout && !areSettled);
      if (status === CompetitionStatus.Started) return [match.id, expected];
      const isAnswered =
        status === CompetitionStatus.Open && match.participants.some(({ is_referee }) => !is_referee);
      return [match.id, asPreview(expected, isAnswered)];
    }),
  );
}
