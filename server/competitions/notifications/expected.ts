/** Who has to come to which match, when and where, as things stand. What people were told before doesn't matter here. */
import {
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
import { isConfirmed, isOut } from '../people.ts';
import {
  matchesOf,
  participants,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type MatchDocument,
} from '../stored.ts';

/** When and where somebody comes to a match, and who plays it. */
export type Appointment = Pick<
  MatchDocument,
  'start_datetime' | 'sublocation_idx' | 'team1_id' | 'team2_id'
> & {
  /** Players have read that it is postponed, and wait for its new time. */
  isPostponed?: boolean;
  /** They have read that their opponent in singles can't come, for whom nobody else can play. */
  isInVain?: boolean;
};

export interface Expected {
  at: Appointment;
  /** Nobody has to come: the match was removed or forfeited, or a team has no opponent. */
  isOff: boolean;
  /** It was played, so whatever people were told about it no longer matters. */
  isPlayed: boolean;
  teams: readonly Uuid[];
  /** Those of them whose opponent in singles can't come. */
  excused: readonly Uuid[];
  /** Also the players of a team on duty. */
  referees: readonly Id[];
  /** Whether a team that has read that it plays may still do so, though it doesn't have to come as things stand. */
  mayPlay: (team: Uuid, was: Appointment) => boolean;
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

/** Until the start, organizers may be looking for new players of a team that keeps its spot. */
export const hasLeft = (id: Uuid): boolean =>
  !teams.all([id]).some((team) => isConfirmed(team) || (team.keeps_spot && !isOut(team)));

const refereesOf = ({ participants: rows }: Match): Id[] =>
  rows
    .filter(({ is_referee }) => is_referee)
    .flatMap(({ competition_participant_id: person, competition_team_id: team }) =>
      // Whoever was chosen may have left the competition since.
      userIdsOf(team ? teams.all([team]).flatMap(playersOf) : participants.all([person!])),
    );

/** Manually added matches count too, once they have teams. A pool result that is reopened later leaves the playoffs alone. */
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
  const isOff = match.is_removed || isForfeited(match) || (hasBye && !isProvisional) || sides.some(hasLeft);
  const isOpen = (id: Uuid | null) => isProvisional || (isKnockout && id == null);
  return {
    at,
    isOff,
    isPlayed: isDecided && !hasBye,
    teams: isOff ? [] : sides,
    excused: [],
    referees: isOff ? [] : refereesOf(match),
    mayPlay: (team, was) => isOpen(was.team1_id === team ? team1_id : team2_id),
    isKnockout,
    isProvisional,
  };
}

/** Until the start there is only a preview of the draw, but teams count on a match that somebody has answered. */
const asPreview = (match: Expected, isAnswered: boolean): Expected => ({
  ...match,
  teams: isAnswered ? match.teams : [],
  referees: [],
  // Whoever has seen a time counts on it, also if they have another opponent now. Others play another match instead.
  mayPlay: (team) => sidesOf(match.at).includes(team),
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
