import { CompetitionTeamContextType, type MeetParticipantTeam, wasAbsent } from 'contract';
import { displayName } from '~/components/participants';
import { namifyTeam } from '~/stores/competitions';
import type { Meet, MeetMatch, MeetMatchTeam, MeetParticipant } from '~/stores/meets';

const { MeetCustom, MeetTeam } = CompetitionTeamContextType;

export type Side = MeetMatchTeam | null;

export const sidesOf = ({ team1, team2 }: MeetMatch): Side[] => [team1, team2];

export const isChosen = (side: Side): boolean => side?.contextType != null;

/** The key of a side that is one of the meet's preset teams. */
export const teamIdOf = (side: Side) =>
  side?.contextType === MeetTeam ? (side.contextId as MeetParticipantTeam | null) : null;

/** The participant ids of a hand-picked side. */
export const memberIdsOf = (side: Side): number[] =>
  side?.contextType === MeetCustom ? side.members.map(({ meetParticipantId }) => meetParticipantId) : [];

/** A preset team's members of any status, or the picked players who are still in the meet. */
export function playersOf(meet: Meet, side: Side): MeetParticipant[] {
  const teamId = teamIdOf(side);
  if (teamId) return meet.participants.filter((each) => each.teamId === teamId);
  const byId = meet.participantsIdMap;
  return memberIdsOf(side).flatMap((id) => byId.get(id) ?? []);
}

/** Those who play for a preset team. Others keep its colour when they cancel or don't come. */
export const teamMembersOf = (meet: Meet, team: MeetParticipantTeam): MeetParticipant[] =>
  meet.approvedParticipants.filter(({ teamId, tags }) => teamId === team && !wasAbsent(tags));

export const playsIn = (match: MeetMatch, { id, teamId }: MeetParticipant): boolean =>
  sidesOf(match).some(
    (side) => (teamId !== null && teamIdOf(side) === teamId) || memberIdsOf(side).includes(id),
  );

export const namesOf = (meet: Meet, players: readonly MeetParticipant[]): string[] =>
  players.map((each) => displayName(meet, each));

/** One or two members of a preset team are named; a larger or hidden team goes by its colour. */
export function sideNames(meet: Meet, side: Side): string[] {
  const names = namesOf(meet, playersOf(meet, side));
  const teamId = teamIdOf(side);
  return teamId && (names.length === 0 || names.length > 2) ? [namifyTeam(teamId)] : names;
}

export interface PresetTeam {
  teamId: MeetParticipantTeam;
  participants: MeetParticipant[];
}

/** In the order of each team's first member. */
export const groupByTeam = (players: readonly MeetParticipant[]): PresetTeam[] =>
  [...Map.groupBy(players, ({ teamId }) => teamId)].flatMap(([teamId, participants]) =>
    teamId ? [{ teamId, participants }] : [],
  );
