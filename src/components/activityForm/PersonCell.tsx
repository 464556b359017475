/*
 * Looks the player up by id and draws the avatar, role mark and name, with a placeholder until the
 * name is known. Pressing and removing are separate and optional. The remove badge lies beside the
 * touchable cell rather than inside it, so it has its own touch target.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RoleMark } from '~/components/participants/RoleMark';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { Bone, type IconName, scale, Touchable, VisuallyHidden } from '~/components/ui';
import stores from '~/stores';
import { RemoveBadge } from './RemoveBadge';

/**
 * Shared by the avatar, the role mark, the placeholder and the badge's corner, so that they stay
 * aligned.
 */
const SIZE = 56;

interface Props {
  userId: number;
  isHost?: boolean;
  isCoach?: boolean;
  /** Further roles, after host and coach. */
  moreIcons?: readonly IconName[];
  /**
   * Without it the cell is a plain view, and doesn't present itself as a button.
   */
  onPress?: (userId: number) => void;
  onRemove?: (userId: number) => void;
}

/** An avatar with name, role badge and remove badge, for a four-column grid. */
export const PersonCell = observer(
  ({ userId, isHost = false, isCoach = false, moreIcons, onPress, onRemove }: Props) => {
    const player = stores.states.players.getByUserId(userId);
    // An id that the store doesn't know takes up no content in the grid cell.
    if (!player) return null;
    // Built once for the pressable and the plain cell. The picture is hidden from screen readers.
    // While the name is missing, they get a hidden loading text in place of the gray bar.
    const content = (
      <>
        <View aria-hidden>
          <PlayerAvatar player={player} size={SIZE} disabled />
          <RoleMark participant={{ isHost, isCoach, isReferee: false }} moreIcons={moreIcons} size={SIZE} />
        </View>
        {player.hasName ? (
          <TileName name={player.name} />
        ) : (
          <View style={styles.noName}>
            <VisuallyHidden>{i18n.s('kit:loading')}</VisuallyHidden>
            <Bone width={SIZE} height={10} />
          </View>
        )}
      </>
    );
    return (
      <View>
        {onPress ? (
          <Touchable onPress={() => onPress(userId)} style={styles.cell}>
            {content}
          </Touchable>
        ) : (
          <View style={styles.cell}>{content}</View>
        )}
        {onRemove && (
          <View style={styles.corner}>
            <RemoveBadge name={player.name} onPress={() => onRemove(userId)} />
          </View>
        )}
      </View>
    );
  },
);

/**
 * The corner box covers the upper half of the avatar, 56 wide and 28 high before scaling. With
 * `box-none` the box itself takes no touches, so a tap beside the badge still reaches the cell
 * below.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'center', gap: scale(5), paddingTop: scale(6) },
  noName: { paddingVertical: scale(3) },
  corner: {
    position: 'absolute',
    top: scale(8),
    alignSelf: 'center',
    width: scale(SIZE),
    height: scale(SIZE / 2),
    pointerEvents: 'box-none',
  },
});
