import type { Competition, CompetitionTeam } from '~/stores/competitions';
import type { ParticipantSheets } from '../../participantSheets';

/** What the parts of the team page receive. */
export interface TeamProps {
  competition: Competition;
  team: CompetitionTeam;
  sheets: ParticipantSheets;
}
