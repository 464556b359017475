/*
 * Shared wording for the sheets: a shortcut to one translation namespace, and display names with
 * fallbacks.
 */
import i18n from '~/common/i18n';
import type { Competition, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';

export const text = (key: string, values?: Record<string, string | number>) =>
  i18n.s(`CompetitionDetailParticipantsComponent:${key}`, values);

export const personName = ({ name, isUser }: CompetitionParticipant): string =>
  name || i18n.s(isUser ? 'common:player' : 'MeetDetailParticipantsComponent:reserved');

/** A team's name, or its player's in a single-player competition. */
export function entryName(competition: Competition, team: CompetitionTeam): string {
  // A player's own name wins over the team's; a nameless player in a nameless team gets the
  // placeholder from personName.
  const player = competition.getSinglePlayer(team.id);
  return player?.name || team.name || (player ? personName(player) : i18n.s('teams:team'));
}
