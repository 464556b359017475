import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { StatusText } from '~/components/players/StatusText';
import { levelName } from '~/components/sports/sportNames';
import {
  Colors,
  scale,
  SPORT_ICON_MAP,
  SvgIcon,
  Tappable,
  Text,
  Tick,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';
import type { Invitation } from '../Invitation';

interface Props {
  player: Player;
  invitation: Invitation;
}

/** A tap on the player opens their profile; the control at the end picks them. */
export const RowPlayer = observer(({ player, invitation }: Props) => {
  const { userId, name, sportLevelIds } = player;
  const { target } = invitation;
  const isPicked = invitation.isPicked(userId);
  const isIn = invitation.isUnavailable(userId);
  const sport = target.showsLevels ? target.scope?.sport : undefined;
  const level = sport?.levels.find(({ id }) => sportLevelIds.includes(id));
  const status = level && target.statusOf(userId);
  const action = i18n.s(target.rowActionKey);
  return (
    <View style={styles.row}>
      <Touchable
        onPress={() => stores.services.navigation.post(`/overlays/players/${userId}`)}
        style={styles.player}
      >
        <View aria-hidden>
          <PlayerAvatar player={player} size={44} disabled style={isIn && styles.dimmed} />
          <PlayerActiveAvatarBox player={player} />
        </View>
        <View style={styles.words}>
          <Text type="item" numberOfLines={2} {...(isIn && { weight: 500, color: Colors.DARKGRAY })}>
            {name}
          </Text>
          {sport && level && (
            <View style={styles.level}>
              <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={13} color={Colors.DARKGRAY} />
              <Text type="note" numberOfLines={1}>
                {levelName(sport, level)}
              </Text>
            </View>
          )}
        </View>
      </Touchable>
      {status && <StatusText status={status} />}
      {(isPicked || !isIn) && (
        <Tappable
          role="checkbox"
          aria-checked={isPicked}
          aria-label={`${action} ${name}`}
          onPress={() => invitation.togglePlayer(player)}
          style={styles.control}
        >
          {isPicked ? (
            <Tick />
          ) : (
            <Text size={12} color={Colors.BLUE} align="center" style={styles.action}>
              {action}
            </Text>
          )}
        </Tappable>
      )}
      <View style={styles.hairline} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16) },
  player: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(60),
  },
  dimmed: { opacity: 0.5 },
  words: { flex: 1 },
  level: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  control: { minWidth: scale(58), minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
  action: {
    minWidth: scale(58),
    paddingVertical: scale(5),
    paddingHorizontal: scale(8),
    borderWidth: scale(1.4),
    borderRadius: scale(8),
    borderColor: Colors.BLUE,
  },
  hairline: {
    position: 'absolute',
    left: scale(72),
    right: scale(16),
    bottom: 0,
    height: 1,
    backgroundColor: Colors.WHITEGRAY,
  },
});
