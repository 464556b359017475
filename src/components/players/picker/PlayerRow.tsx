/*
 * Draws one player as a checkbox: avatar, name and a round box that is filled and ticked when
 * selected. It keeps no state, so the parent passes isSelected and changes it in onPress.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { PlayerActiveAvatarBox } from '~/components/players/PlayerActiveAvatarBox';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, SvgIcon, Tappable, Text, verticalScale } from '~/components/ui';
import type { Player } from '~/stores/players';

interface Props {
  player: Player;
  /**
   * A press does not tick the box by itself; that waits until the parent passes true.
   */
  isSelected: boolean;
  onPress: () => void;
}

/** A selectable player row. */
export const PlayerRow = observer(({ player, isSelected, onPress }: Props) => (
  <Tappable role="checkbox" aria-checked={isSelected} onPress={onPress} style={styles.row}>
    <View>
      <PlayerAvatar player={player} size={40} disabled />
      <PlayerActiveAvatarBox player={player} />
    </View>
    <View style={styles.content}>
      <Text type="item" numberOfLines={1} style={styles.name}>
        {player.name}
      </Text>
      <View style={[styles.box, isSelected && styles.checked]}>
        {isSelected && <SvgIcon name="ico-checkmark" size={12} color={Colors.WHITE} />}
      </View>
    </View>
  </Tappable>
));

/**
 * The box's radius is half its side, 11 of 22, which makes it a circle. The name takes the free
 * width, so a long one is cut and the box stays at the right edge. The bottom border belongs to
 * the content and so begins after the avatar.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingHorizontal: scale(16) },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: verticalScale(58),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  name: { flex: 1 },
  box: {
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(11),
    borderWidth: scale(2),
    borderColor: Colors.BLUE,
  },
  checked: { backgroundColor: Colors.BLUE },
});
