import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { TeamPlayers } from '~/components/stats';
import { scale, Text } from '~/components/ui';
import type { TeamRanking } from '~/stores/statistics';

interface Props {
  team: TeamRanking;
  place: number;
  pictureSize: number;
  opensProfiles: boolean;
}

export const RankedTeam = observer(({ team, place, ...look }: Props) => (
  <View style={styles.team}>
    <Text size={place > 99 ? 12 : 18} weight={800} style={styles.place}>
      {place}
    </Text>
    <TeamPlayers players={team.players} {...look} nameLines={4} />
  </View>
));

const styles = StyleSheet.create({
  team: { flexDirection: 'row', alignItems: 'center' },
  place: { minWidth: scale(28), paddingRight: scale(2) },
});
