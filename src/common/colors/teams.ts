import { MEET_PARTICIPANT_TEAMS, type MeetParticipantTeam } from 'contract';
import { Colors } from './Colors';

const shirts: Record<MeetParticipantTeam, string> = {
  white_team: Colors.WHITE,
  red_team: Colors.RED,
  blue_team: Colors.BLUE,
  black_team: Colors.BLACK,
  yellow_team: Colors.YELLOW,
  green_team: Colors.GREEN,
  orange_team: Colors.ORANGE,
  purple_team: Colors.PURPLE,
  pink_team: Colors.MEDIUMPINK,
  gray_team: '#b4b7bf',
  brown_team: '#8B5A2B',
  teal_team: Colors.TEAL,
};

/** The teams of a meet, in display order. */
export const MEET_PARTICIPANT_TEAM_UI = Object.fromEntries(
  MEET_PARTICIPANT_TEAMS.map((id, idx) => [id, { color: shirts[id], idx }]),
) as Record<MeetParticipantTeam, { color: string; idx: number }>;
