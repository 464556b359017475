import {
  CompetitionMatchParticipantStatus,
  CompetitionMatchStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import type { Standing } from '~/components/meets/standing';
import {
  type Competition,
  type CompetitionMatch,
  CompetitionMatchResultUIStatus,
} from '~/stores/competitions';

const standing = (i18nKey: string, color: string): Standing => ({ i18nKey, color });

/** How the user stands to a competition. The first thing that is true of them says it. */
export function competitionStanding(competition: Competition): Standing | null {
  const { isPast, status, userParticipant: own } = competition;
  if (status === CompetitionStatus.Cancelled) return standing('common:cancelled', Colors.RED);
  if (!own) return null;
  if (own.isAdmin) return standing('common:admin', Colors.MEDIUMGREEN);
  if (own.isReferee) return standing('common:referee', Colors.MEDIUMGREEN);
  const { FreeAgent, Spectator } = CompetitionParticipantRole;
  if (own.role === Spectator) return standing('common:spectator', Colors.MEDIUMGREEN);
  if (own.role === FreeAgent) return standing('common:free_agent', Colors.MEDIUMGREEN);
  switch (own.status) {
    case CompetitionParticipantStatus.Approved:
      return standing(isPast ? 'common:joined' : 'common:joining', Colors.GREEN);
    case CompetitionParticipantStatus.Invited:
      return standing('common:invited', Colors.ORANGE);
    case CompetitionParticipantStatus.Requested:
      return standing('meets:requested', Colors.BLUE);
    case CompetitionParticipantStatus.Declined:
      return standing('common:cantGo', Colors.RED);
    default:
      return null;
  }
}

/** How a match went for the user, or whether they can play in it. */
export function matchStanding(match: CompetitionMatch): Standing | null {
  const { competition, status, team1Id, team2Id, UIResult, userParticipant } = match;
  const { Draw, Team1Winner, Team2Winner } = CompetitionMatchResultUIStatus;
  const teamId = competition?.userTeam?.id;
  const winnerId = UIResult === Team1Winner ? team1Id : UIResult === Team2Winner ? team2Id : null;
  if (winnerId && teamId && (teamId === team1Id || teamId === team2Id))
    return teamId === winnerId
      ? standing('matches:winner', Colors.MEDIUMGREEN)
      : standing('matches:losses', Colors.RED);
  if (UIResult === Draw) return standing('matches:draw', Colors.MEDIUMGRAY);
  if (status === CompetitionMatchStatus.Completed) return standing('matches:finalized', Colors.BLUE);
  if (status === CompetitionMatchStatus.Cancelled) return standing('common:cancelled', Colors.BLUE);
  switch (userParticipant?.status) {
    case CompetitionMatchParticipantStatus.Available:
      return standing('common:going', Colors.MEDIUMGREEN);
    case CompetitionMatchParticipantStatus.Maybe:
      return standing('common:maybe', Colors.ORANGE);
    case CompetitionMatchParticipantStatus.Unavailable:
      return standing('common:cant_go', Colors.RED);
    default:
      return null;
  }
}

/** The user has not said yet whether they can play, and it still matters. */
export function isAnswerWanted({
  reference,
  startDateTime,
  status,
  userParticipant,
}: CompetitionMatch): boolean {
  const { Open, Started } = CompetitionStatus;
  const isRunning = reference?.status === Open || reference?.status === Started;
  const answer = userParticipant?.status ?? CompetitionMatchParticipantStatus.Unknown;
  return (
    isRunning &&
    answer === CompetitionMatchParticipantStatus.Unknown &&
    status === CompetitionMatchStatus.Pending &&
    (!startDateTime || startDateTime * 1000 > Date.now())
  );
}
