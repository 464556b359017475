import type { MeetParticipantTeam } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { verticalScale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { Text } from '~/components/ui';

/** A team's bib with its number of players on it. */
export const CountBib = ({ teamId, count }: { teamId: MeetParticipantTeam; count: number }) => (
  <View style={styles.bib}>
    <TeamBib teamId={teamId} size={32} />
    <Text
      aria-hidden
      size={12}
      weight={800}
      color={DARK_TEAMS.has(teamId) ? Colors.WHITE : Colors.BLACK}
      style={styles.count}
    >
      {count}
    </Text>
  </View>
);

const DARK_TEAMS = new Set<MeetParticipantTeam>([
  'red_team',
  'blue_team',
  'black_team',
  'purple_team',
  'brown_team',
  'teal_team',
]);

const styles = StyleSheet.create({
  bib: { alignItems: 'center' },
  count: { position: 'absolute', bottom: verticalScale(4) },
});
