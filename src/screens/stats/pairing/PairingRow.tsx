import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { levelName } from '~/components/sports/sportNames';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { Pairing } from '~/stores/statistics';
import { RankedPlayerRow } from '../RankedPlayerRow';

export const PairingRow = observer(({ pairing, place }: { pairing: Pairing; place: number }) => {
  const { player, numMatches, winPct } = pairing;
  const sport = stores.states.filters.activeSport;
  // A player who was loaded in a batch has only level ids, and no sport profiles.
  const level =
    player?.sports.find(({ sportId }) => sportId === sport?.id)?.sportLevel ??
    sport?.levels.find(({ id }) => player?.sportLevelIds.includes(id));
  return (
    <RankedPlayerRow
      place={place}
      player={player}
      detail={
        sport &&
        level && (
          <View style={styles.level}>
            <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={11} color={Colors.DARKGRAY} />
            <Text type="note" numberOfLines={2} style={styles.name}>
              {levelName(sport, level)}
            </Text>
          </View>
        )
      }
      figures={[
        { text: String(numMatches), isMain: false },
        { text: `${Math.round(winPct * 100)}%`, isMain: true },
      ]}
    />
  );
});

const styles = StyleSheet.create({
  level: { flexDirection: 'row', alignItems: 'center', gap: scale(3) },
  name: { flexShrink: 1 },
});
