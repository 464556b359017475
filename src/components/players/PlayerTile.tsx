/*
 * Draws a player as a tile that can be pressed, with a ringed picture above the name and an
 * optional status. The tile holds no selection of its own: it reports presses through `onPress`
 * and shows whatever `isSelected` says.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Tappable, Tick, verticalScale } from '~/components/ui';
import type { Player } from '~/stores/players';
import { PlayerAvatar } from './PlayerAvatar';
import { TileName } from './TileName';
import { type PlayerStatus, StatusText } from './StatusText';

/**
 * Also the radius of the ring, which is 60 wide with its padding and border. Anything above 30
 * gives a full circle.
 */
export const TILE_AVATAR_SIZE = 52;

interface Props {
  player: Player;
  onPress: () => void;
  /** Makes the tile a check box. */
  isSelected?: boolean;
  disabled?: boolean;
  status?: PlayerStatus;
  /**
   * Gives way to blue while the tile is selected.
   */
  ringColor?: string;
  /** A mark on the picture. */
  children?: ReactNode;
}

/** A player in a `TileGrid`. */
export const PlayerTile = observer((props: Props) => {
  // The transparent default keeps the ring's width in the layout, so nothing shifts when a tile is
  // selected.
  const { player, onPress, isSelected, disabled, status, ringColor = Colors.TRANSPARENT, children } = props;
  // Undefined and false differ here: undefined makes a button, false an unchecked box.
  return (
    <Tappable
      role={isSelected === undefined ? 'button' : 'checkbox'}
      aria-checked={isSelected}
      disabled={disabled}
      onPress={onPress}
      style={[styles.tile, disabled && styles.dimmed]}
    >
      <View aria-hidden style={[styles.ring, { borderColor: isSelected ? Colors.BLUE : ringColor }]}>
        <PlayerAvatar player={player} size={TILE_AVATAR_SIZE} disabled />
        {isSelected && <Tick size={18} style={styles.tick} />}
        {children}
      </View>
      <TileName name={player.name} />
      {status && <StatusText status={status} size={11} />}
    </Tappable>
  );
});

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: verticalScale(2) },
  dimmed: { opacity: 0.5 },
  ring: { padding: scale(2), borderWidth: scale(2), borderRadius: scale(TILE_AVATAR_SIZE) },
  tick: { position: 'absolute', top: 0, right: 0, boxShadow: `0 0 0 ${scale(1.5)}px ${Colors.WHITE}` },
});
