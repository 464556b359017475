import { AwardRecipientType } from 'contract';
import type { Competition, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';

/** A team or a person who holds an award or can be given one. */
export interface Recipient {
  id: string;
  name: string;
  type: AwardRecipientType;
}

export type RecipientTab = 'teams' | 'players' | 'staff';

const ofTeam = ({ id, name }: CompetitionTeam): Recipient => ({
  id,
  name: name ?? '',
  type: AwardRecipientType.CompetitionTeam,
});

const ofParticipant = ({ id, name }: CompetitionParticipant): Recipient => ({
  id,
  name: name ?? '',
  type: AwardRecipientType.CompetitionParticipant,
});

/** Nothing for a recipient who has left. A single player's team of one resolves to the player. */
export function findRecipient(
  competition: Competition,
  id: string | number | null | undefined,
): Recipient | undefined {
  if (id == null) return undefined;
  const team = competition.getTeam(String(id));
  const participant = team ? competition.getSinglePlayer(team.id) : competition.getParticipant(String(id));
  return participant ? ofParticipant(participant) : team && ofTeam(team);
}

/** Who can win a place. */
export const contestants = (competition: Competition): Recipient[] =>
  competition.confirmedTeams.flatMap((team) => {
    if (!competition.isSinglePlayer) return ofTeam(team);
    const player = competition.getSinglePlayer(team.id);
    return player ? ofParticipant(player) : [];
  });

/** Who can be given a custom award. Staff are listed among the players too. */
export function eligibleRecipients(competition: Competition, tab: RecipientTab): Recipient[] {
  const { confirmedTeams, participants } = competition;
  if (tab === 'teams') return confirmedTeams.map(ofTeam);
  const members =
    tab === 'players' ? confirmedTeams.flatMap(({ id }) => competition.getApprovedMembers(id)) : [];
  const playing = new Set(members.map((member) => member.competitionParticipantId));
  return participants
    .filter(({ id, isAdmin, isReferee }) => isAdmin || isReferee || playing.has(id))
    .map(ofParticipant);
}
