import type { MeetParticipantTeam } from 'contract';
import { StyleSheet } from 'react-native';
import { MEET_PARTICIPANT_TEAM_UI } from '~/common/colors';

type ByTeam<Style> = Record<MeetParticipantTeam, Style>;

const teams = Object.entries(MEET_PARTICIPANT_TEAM_UI);

/** @public */
export const TeamsColorStyleMap = StyleSheet.create(
  Object.fromEntries(teams.map(([id, { color }]) => [id, { color }])) as ByTeam<{ color: string }>,
);

/** @public */
export const TeamsBgColorMap = StyleSheet.create(
  Object.fromEntries(teams.map(([id, { color }]) => [id, { backgroundColor: color }])) as ByTeam<{
    backgroundColor: string;
  }>,
);
