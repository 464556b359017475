import { MEET_PARTICIPANT_TEAMS, type MeetParticipantTeam, TEAM_COLORS } from 'contract';

/** The teams of a meet, in display order. */
export const MEET_PARTICIPANT_TEAM_UI = Object.fromEntries(
  MEET_PARTICIPANT_TEAMS.map((id, idx) => [id, { color: TEAM_COLORS[id], idx }]),
) as Record<MeetParticipantTeam, { color: string; idx: number }>;
