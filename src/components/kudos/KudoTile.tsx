import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TONES } from '~/components/players/StatusText';
import { Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { openPlayer } from '../players/openPlayer';

interface Props {
  userId: number;
  /** In green below the name: a count or a dimension. */
  caption?: string;
  /** For six to a row in place of four. */
  isSmall?: boolean;
  /** The user gave or picked a kudo for this player. */
  isRinged?: boolean;
  /** Opens the profile by default. */
  onPress?: () => void;
}

/** A player who received kudos, or may receive them. */
export const KudoTile = observer(({ userId, caption, isSmall, isRinged, onPress }: Props) => {
  const { players, user } = stores.states;
  const player = players.getByUserId(userId);
  if (!player) return null;
  const openProfile = () => openPlayer(userId);
  return (
    <Touchable onPress={onPress ?? openProfile} style={styles.tile}>
      <View aria-hidden style={styles.picture}>
        <PlayerAvatar
          player={player}
          size={isSmall ? 40 : 58}
          disabled
          imageStyle={isRinged && styles.ring}
        />
      </View>
      <Text size={isSmall ? 10.5 : 12} weight={700} align="center" numberOfLines={2} keepsSize={isSmall}>
        {userId === user.userId ? i18n.s('common:you_') : player.name}
      </Text>
      {caption ? (
        // In larger type, a long dimension would break within the word.
        <Text size={isSmall ? 10 : 11} weight={700} align="center" color={TONES.green} keepsSize>
          {caption}
        </Text>
      ) : null}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  tile: { paddingTop: verticalScale(10), paddingHorizontal: scale(1) },
  picture: { alignSelf: 'center', marginBottom: verticalScale(5) },
  ring: { boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}, 0 0 0 ${scale(4.5)}px ${Colors.GREEN}` },
});
