import {
  CompetitionMatchParticipantStatus,
  matchOutcome,
  sportsById,
  type Id,
  type Language,
  type Uuid,
} from '../../../contract/index.ts';
import { courtText } from '../../core/catalogue.ts';
import { users } from '../../core/data/users.ts';
import { pictureAddress } from '../../core/pictures.ts';
import { familyOf } from '../engine/index.ts';
import { membersIn, isApproved, isForSingles, isUser, tookPart } from '../people.ts';
import {
  competitions,
  participants,
  teams,
  teamsOf,
  type Competition,
  type Match,
  type Participant,
  type Team,
} from '../stored.ts';

export const courtOf = (
  { sport_id, theme }: Competition,
  { sublocation_idx }: Pick<Match, 'sublocation_idx'>,
  language: Language,
): string | null =>
  sublocation_idx == null
    ? null
    : courtText(sportsById.get(sport_id)!, sublocation_idx, language, theme.sublocation_labels);

export const playersOf = (team: Team): Participant[] =>
  participants.all(
    membersIn(team.id)
      .filter(isApproved)
      .map((member) => member.competition_participant_id),
  );

export const captainsOf = (teamId: Uuid): Participant[] =>
  participants.all(
    membersIn(teamId)
      .filter((member) => member.is_captain)
      .map((member) => member.competition_participant_id),
  );

export const userIdsOf = (players: readonly Participant[]): Id[] =>
  players.filter(isUser).map(({ reference_id }) => reference_id!);

export const playersInDraw = ({ id }: Pick<Competition, 'id'>): Id[] =>
  teamsOf(id)
    .filter(tookPart)
    .flatMap((team) => userIdsOf(playersOf(team)));

export const nameOfPlayer = (player: Participant): string | null =>
  (isUser(player) ? users.get(player.reference_id!)?.name : player.external_reference?.name) ?? null;

/** A team's display name and picture. In singles these come from the player. */
export function faceOf(team: Team): { name: string | null; image_url: string | null } {
  const [player] = isForSingles(competitions.get(team.competition_id)!) ? playersOf(team) : [];
  const user = player && users.get(player.reference_id ?? 0);
  return {
    name: (player && nameOfPlayer(player)) ?? team.name,
    image_url: pictureAddress(team.image_id ?? user?.image_id ?? null),
  };
}

export const sideOf = (match: Pick<Match, 'team1_id' | 'team2_id'>, side: 1 | 2): Team | null =>
  teams.get(match[`team${side}_id`] ?? '');

/**
 * Where nobody is named for a match, whoever said that they can't go hasn't played. If that leaves fewer than two, the
 * answers are outdated.
 */
function playersPresent(match: Match, team: Team): Participant[] {
  const players = playersOf(team);
  const absent = new Set(
    match.participants
      .filter(({ status }) => status === CompetitionMatchParticipantStatus.Unavailable)
      .map((each) => each.competition_participant_id),
  );
  const present = players.filter(({ id }) => !absent.has(id));
  return present.length > 1 ? present : players;
}

/** A side's players: those in the line-ups of its sets, or else the whole team. */
export function lineUp(match: Match, side: 1 | 2): Participant[] {
  const named = match.scores.flatMap((set) =>
    set.participants.filter(({ team_number }) => team_number === side),
  );
  if (named.length) return participants.all(new Set(named.map((each) => each.competition_participant_id)));
  const team = sideOf(match, side);
  return team ? playersPresent(match, team) : [];
}

/** The winning side, including by forfeit. Null for a tie or an undecided match. */
export const decisionIn = (match: Match): 1 | 2 | null =>
  matchOutcome(match, teams, competitions.get(match.competition_id)!)?.winner || null;

export const isPoolPlay = (competition: Competition) => familyOf(competition) === 'pool play';
