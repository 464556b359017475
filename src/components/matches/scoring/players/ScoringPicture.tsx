/*
 * Draws the round picture of a player: an avatar if `userId` is set, otherwise a coloured disc
 * with an icon. The caller picks through `mark` which badge may hang over the bottom edge, the bib
 * or the role icons, and a badge without data is left out. The picture is hidden from screen
 * readers, so the name has to be given next to it.
 */
import { StyleSheet, View } from 'react-native';
import { TeamBib } from '~/components/participants/TeamBib';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, SvgIcon } from '~/components/ui';
import type { ScoringPlayer } from './sides';

interface Props {
  player: ScoringPlayer;
  size: number;
  /** The badge at the bottom of the picture. */
  mark: 'bib' | 'roles';
}

export function ScoringPicture({ player, size, mark }: Props) {
  const { userId, isGuest, isDroppin, isHidden, bib, roles } = player;
  // Used just for a spot without a user, and there `isHidden` wins over both icons.
  const spotIcon = isDroppin ? 'ico-ball-boy' : 'ico-lock';
  // A size of 42 gives a box of scale(42) with a radius of scale(21), a circle. The spot inside
  // reuses it to fill the outer view exactly.
  const disc = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  return (
    <View aria-hidden style={disc}>
      {userId === null ? (
        <View style={[disc, styles.spot, isHidden && styles.hidden]}>
          <SvgIcon name={isHidden ? 'ico-eyeslash' : spotIcon} size={16} />
        </View>
      ) : (
        <PlayerAvatar userId={userId} size={size} plusOne={isGuest} disabled />
      )}
      {mark === 'bib' && bib ? (
        <View style={styles.bib}>
          <TeamBib teamId={bib} size={12} />
        </View>
      ) : null}
      {mark === 'roles' && roles.length > 0 && (
        <View style={styles.roles}>
          {roles.map((icon) => (
            <SvgIcon key={icon} name={icon} size={8} color={Colors.WHITE} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  spot: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.YELLOW },
  hidden: { backgroundColor: Colors.LIGHTERGRAY },
  bib: {
    position: 'absolute',
    right: scale(-5),
    bottom: scale(-3),
    padding: scale(2),
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
  },
  roles: {
    position: 'absolute',
    bottom: scale(-5),
    alignSelf: 'center',
    flexDirection: 'row',
    gap: scale(2),
    padding: scale(3),
    borderRadius: scale(10),
    backgroundColor: Colors.BLUE,
    boxShadow: `0 0 0 ${scale(1.5)}px ${Colors.WHITE}`,
  },
});
