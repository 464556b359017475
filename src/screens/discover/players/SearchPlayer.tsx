import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Storage } from '~/common/storage';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { levelName } from '~/components/sports/sportNames';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';

/** A suggested player, with their level in the given sport. */
export const SearchPlayer = observer(({ player, sportId }: { player: Player; sportId: number | null }) => {
  const sport = sportId === null ? undefined : Storage.sports.getSportById(sportId);
  const level = sport?.levels.find(({ id }) => player.sportLevelIds.includes(id));
  return (
    <Touchable
      onPress={() => stores.services.navigation.post(`/overlays/players/${player.userId}`)}
      style={styles.row}
    >
      <View aria-hidden>
        <PlayerAvatar player={player} size={44} disabled />
        <PlayerActiveAvatarBox player={player} />
      </View>
      <View style={styles.texts}>
        <Text type="item" numberOfLines={1}>
          {player.name}
        </Text>
        {sport && level && (
          <View style={styles.level}>
            <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={12} color={Colors.DARKGRAY} />
            <Text type="note">{levelName(sport, level)}</Text>
          </View>
        )}
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingLeft: scale(16) },
  texts: {
    flex: 1,
    minHeight: scale(62),
    justifyContent: 'center',
    paddingRight: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  level: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
});
