import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { Text } from '~/components/ui';
import { namifyTeam } from '~/stores/competitions';
import type { Meet, MeetMatch } from '~/stores/meets';
import { namesOf } from '../sides';
import { byesOf } from './rounds';

export const MeetMatchesByes = observer(
  ({ meet, matches }: { meet: Meet; matches: readonly MeetMatch[] }) => {
    const { teams, players } = byesOf(meet, matches);
    if (!teams.length && !players.length) return null;
    return (
      <View style={styles.line}>
        <Text size={10.5} weight={700} uppercase color={Colors.DARKGRAY}>
          {i18n.s('MeetMatches:byes')}
        </Text>
        {teams.map((teamId) => (
          <View key={teamId} style={styles.team}>
            <TeamBib teamId={teamId} size={14} align="center" />
            <Text size={12}>{namifyTeam(teamId)}</Text>
          </View>
        ))}
        <Text size={12} style={styles.names}>
          {namesOf(meet, players).join(', ')}
        </Text>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(8),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(4),
  },
  team: { flexDirection: 'row', alignItems: 'center', gap: scale(3) },
  names: { flexShrink: 1 },
});
