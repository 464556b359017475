export { Competition, CompetitionUIStatus } from './Competition';
export { CompetitionReference } from './CompetitionReference';
export { competitionRequest, formatRecord } from './competitionRequest';
export { CompetitionsMQTT } from './CompetitionsMQTT';
export { CompetitionsServices } from './CompetitionsServices';
export { CompetitionsState } from './CompetitionsState';
export { CompetitionTheme } from './CompetitionTheme';
export {
  CompetitionDrawFormat,
  CompetitionDrawFormatTypeLocal,
  describeDrawFormat,
  type DrawFormatData,
} from './drawFormats';
export {
  CompetitionMatch,
  CompetitionMatchResultUIStatus,
  type SideResult,
} from './matches/CompetitionMatch';
export { CompetitionMatchParticipant } from './matches/CompetitionMatchParticipant';
export { CompetitionMedia } from './media/CompetitionMedia';
export { CompetitionParticipant } from './participants/CompetitionParticipant';
export * from './results';
export { CompetitionMatchScoreParticipant } from './scores/CompetitionMatchScoreParticipant';
export { CompetitionScore } from './scores/CompetitionScore';
export { CompetitionStatsSummary, CompetitionStatsSummaryParticipant } from './stats/CompetitionStatsSummary';
export { CompetitionTeam } from './teams/CompetitionTeam';
export { CompetitionTeamMember } from './teams/CompetitionTeamMember';
export { namifyTeam } from './teams/namifyTeam';
export type { Resolution } from './participants/CompetitionParticipantAPI';
