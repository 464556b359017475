/*
 * Builds rows of people: FaceRow splits the width into equal cells, and its child function fills
 * each cell, usually with a FaceTile. The tile asks the player service for its person and reads
 * the result from the player state, so it can be drawn before the data is there. MemberMark fits
 * the tile's `mark`, over the picture, and FaceNote fits its children, below the name.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { BaseStyles, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/**
 * Sets the cell width too: 4 gives 25%. Lists must cut their rows by this same number, or a row
 * overflows.
 */
export const FACES_PER_ROW = 4;

interface Props {
  userId: number;
  onPress: () => void;
  disabled?: boolean;
  /** Overlays the picture. */
  mark?: ReactNode;
  /** Lines below the name. */
  children?: ReactNode;
}

/** One person in a row of faces. */
export const FaceTile = observer(({ userId, onPress, disabled, mark, children }: Props) => {
  // Runs again only when the tile is given another user, not on each render.
  useEffect(() => stores.services.players.getPlayersByUserIds([userId]), [userId]);
  // May be undefined until the player is known; the observer then draws the tile again.
  const player = stores.states.players.getByUserId(userId);
  return (
    <Touchable disabled={disabled} onPress={onPress} style={[styles.tile, disabled && BaseStyles.opacity50]}>
      <View style={styles.picture}>
        <PlayerAvatar player={player} size={60} disabled />
        {mark}
      </View>
      <TileName name={player?.name} />
      {children}
    </Touchable>
  );
});

/**
 * A note with a color is also bolder, 700 instead of 500.
 */
export const FaceNote = ({ text, color }: { text: string; color?: string }) => (
  <Text type="note" size={11} weight={color ? 700 : 500} color={color} align="center" numberOfLines={2}>
    {text}
  </Text>
);

export const MemberMark = ({ kind }: { kind: 'admin' | 'mute' }) => (
  <View style={[styles.mark, kind === 'admin' ? BaseStyles.bgBlue : BaseStyles.bgYellow]}>
    {kind === 'admin' ? (
      <SvgIcon name="ico-admin" size={12} color={Colors.WHITE} label={i18n.s('common:admin')} />
    ) : (
      <SvgIcon name="ico-mute" size={12} label={i18n.s('GroupUserProfileOverlay:muting')} />
    )}
  </View>
);

/** Up to four tiles. */
export const FaceRow = <Item extends { userId: number }>({
  items,
  children,
}: {
  /**
   * User ids must differ within a row, as they are the keys. A last row of two fills only the left
   * half, since cells keep their width.
   */
  items: readonly Item[];
  children: (item: Item) => ReactNode;
}) => (
  <View style={styles.row}>
    {items.map((item) => (
      <View key={item.userId} style={styles.cell}>
        {children(item)}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: scale(8), paddingVertical: scale(6) },
  cell: { width: `${100 / FACES_PER_ROW}%`, paddingHorizontal: scale(2) },
  tile: { alignItems: 'center' },
  picture: { marginBottom: scale(5) },
  mark: {
    position: 'absolute',
    top: -scale(2),
    right: -scale(5),
    width: scale(22),
    height: scale(22),
    borderRadius: scale(11),
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
});
