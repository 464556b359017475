import { type CompetitionMatchParticipantStatus, CompetitionTeamContextType, type Sport } from 'contract';
import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { isSideHidden, matchEntryOf, matchSide } from '~/components/competitions/matchRoles';
import { isDroppin } from '~/components/participants/meetTimes';
import { isGuest, ownName } from '~/components/participants/participantDetails';
import { openPlayer } from '~/components/players/openPlayer';
import { positionName } from '~/components/sports/sportNames';
import {
  type Competition,
  type CompetitionMatch,
  type CompetitionParticipant,
  namifyTeam,
} from '~/stores/competitions';
import type { Meet, MeetMatch, MeetParticipant } from '~/stores/meets';

/** A participant of a meet or of a competition, as the scoring views show them. */
export interface ScoringPlayer {
  /** The participant's id, under which stats are counted. */
  id: string | number;
  /** Empty for a guest or a reserved spot without a name. */
  name: string;
  /** For a guest, the user who brings them. Null for a reserved spot that is not linked to a user. */
  userId: number | null;
  isGuest?: boolean;
  isDroppin?: boolean;
  /** On a roster that the user may not see yet. */
  isHidden?: boolean;
  /** The key of the meet team. */
  bib?: string | null;
  position?: string;
  roles: readonly IconName[];
  availability?: CompetitionMatchParticipantStatus;
}

export interface ScoringSide {
  /** The side's number in the match, wherever it is shown. */
  number: 1 | 2;
  name: string;
  bib?: string | null;
  players: readonly ScoringPlayer[];
}

/** Left and right. */
export type ScoringSides = readonly [ScoringSide, ScoringSide];

const arrange = (isSwapped: boolean, side: (number: 1 | 2) => ScoringSide): ScoringSides =>
  isSwapped ? [side(2), side(1)] : [side(1), side(2)];

const numberedName = (number: number) => `${i18n.s('common:team')} ${number}`;

function positionOf(sport: Sport | undefined, positionId: number | null): string | undefined {
  const position = sport?.positions.find(({ id }) => id === positionId);
  return position && positionName(sport!, position);
}

const icons = (flags: Partial<Record<IconName, boolean>>) =>
  (Object.keys(flags) as IconName[]).filter((icon) => flags[icon]);

/** Only preset teams have players here: a side that was picked by hand has none. */
export function meetSides(
  meet: Meet,
  match: MeetMatch,
  isSwapped: boolean,
  includes: (entry: MeetParticipant) => boolean,
): ScoringSides {
  return arrange(isSwapped, (number) => {
    const team = number === 1 ? match.team1 : match.team2;
    const bib = team?.contextType === CompetitionTeamContextType.MeetTeam ? team.contextId : null;
    const members = bib ? meet.participants.filter((entry) => entry.teamId === bib && includes(entry)) : [];
    const players = members.map((entry) => ({
      id: entry.id,
      name: ownName(entry),
      userId: entry.referenceId,
      isGuest: isGuest(entry),
      isDroppin: isDroppin(meet, entry),
      bib,
      position: positionOf(meet.sport, entry.positionId),
      roles: icons({ 'ico-admin': entry.isHost, 'ico-whistle': entry.isCoach, 'ico-ref': entry.isReferee }),
    }));
    return { number, name: bib ? namifyTeam(bib) : numberedName(number), bib, players };
  });
}

/** A hidden player has no name, picture or roles. */
export function competitionPlayer(
  competition: Competition,
  match: CompetitionMatch,
  participant: CompetitionParticipant,
  isHidden: boolean,
): ScoringPlayer {
  const { id, name = '', referenceId, isAdmin, isReferee } = participant;
  const member = competition.participantTeamMemberMap.get(id);
  const isCaptain = Boolean(member?.isCaptain) && !competition.isSinglePlayer;
  return {
    id,
    position: positionOf(competition.sport, member?.positionId ?? null),
    availability: matchEntryOf(match, id)?.status,
    ...(isHidden
      ? { isHidden, name: '', userId: null, roles: [] }
      : {
          name,
          userId: referenceId,
          roles: icons({ 'ico-admin': isAdmin, 'ico-ref': isReferee, 'ico-captain-stroke': isCaptain }),
        }),
  };
}

/** The approved members of both teams, the available ones first. */
export function competitionSides(
  competition: Competition,
  match: CompetitionMatch,
  isSwapped = false,
): ScoringSides {
  return arrange(isSwapped, (number) => {
    const side = matchSide(competition, match, number);
    const { team, participant: single, members } = side;
    const players = members.flatMap(({ participant }) =>
      participant ? competitionPlayer(competition, match, participant, isSideHidden(competition, side)) : [],
    );
    return {
      number,
      name:
        single?.name ||
        (team ? team.name || namifyTeam(team.contextId) : i18n.s('CompetitionMatchesPane:tbd')),
      players,
    };
  });
}

export const isOneOnOne = (sides: ScoringSides) => sides.every(({ players }) => players.length === 1);

export const playerName = ({ name, isHidden }: ScoringPlayer) =>
  name || i18n.s(isHidden ? 'matches:hidden_player' : 'MeetDetailParticipantsComponent:no_name');

/** Undefined for guests and reserved spots, which have no profile. */
export const profileOpener = ({ userId, isGuest: guest }: ScoringPlayer) =>
  userId === null || guest ? undefined : () => openPlayer(userId);
