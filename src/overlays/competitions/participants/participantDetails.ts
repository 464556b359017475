import {
  CompetitionTeamStatus,
  getPlayerRestrictionStatus,
  MeetParticipantRequirementStatus,
} from 'contract';
import i18n from '~/common/i18n';
import { levelName } from '~/components/sports/sportNames';
import stores from '~/stores';
import type { Competition, CompetitionParticipant, CompetitionTeam } from '~/stores/competitions';
import { openPlayer } from '~/components/players/openPlayer';

/** The server sends the players of a hidden roster without their user. */
export const isAnonymous = (participant: CompetitionParticipant): boolean =>
  participant.isUser && participant.referenceId === null;

/** "You" for the signed-in user, and a placeholder for a hidden player or an unnamed reserved spot. */
export function participantName(participant: CompetitionParticipant): string {
  const { externalReference, reference, referenceId } = participant;
  if (isAnonymous(participant)) return i18n.s('CompetitionTeamCardComponent:hidden_player');
  if (!reference) return externalReference?.name || i18n.s('MeetDetailParticipantsComponent:reserved');
  return referenceId === stores.states.user.userId ? i18n.s('common:you_') : reference.name;
}

/** The player's own level in the sport, else the one entered for a reserved spot. */
function levelOf({ sport }: Competition, participant: CompetitionParticipant) {
  const ids = [...(participant.reference?.sportLevelIds ?? []), Number(participant.externalReference?.level)];
  return ids.map((id) => sport?.levels.find((each) => each.id === id)).find(Boolean);
}

export function participantLevel(competition: Competition, participant: CompetitionParticipant) {
  const { sport } = competition;
  const level = levelOf(competition, participant);
  return sport && level && levelName(sport, level);
}

/** The competition is for another gender, age group or level. What a player hasn't told doesn't count. */
export function isOutsideLimits(competition: Competition, participant: CompetitionParticipant): boolean {
  const { minSportLevel: min, maxSportLevel: max } = competition;
  const level = levelOf(competition, participant);
  if (level && ((min && level.value < min.value) || (max && level.value > max.value))) return true;
  const fit = getPlayerRestrictionStatus(competition, participant.reference ?? {});
  return fit !== MeetParticipantRequirementStatus.Approved;
}

/** What organizers should know before they approve the team. */
export const hasPlayerOutsideLimits = (competition: Competition, team: CompetitionTeam): boolean =>
  competition.isUserAdmin &&
  team.status === CompetitionTeamStatus.Pending &&
  competition
    .getApprovedMembers(team.id)
    .some(({ participant }) => participant && isOutsideLimits(competition, participant));

/** Opens the player's profile. Undefined for an entry without a user, which has nothing to open. */
export function profileOpener({ referenceId }: CompetitionParticipant): (() => void) | undefined {
  if (referenceId === null) return undefined;
  return () => openPlayer(referenceId);
}
