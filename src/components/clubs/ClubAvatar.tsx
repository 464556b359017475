/*
 * Draws a club as a disc in a square frame: its picture if it has one, otherwise the icon of its
 * sport on a coloured disc. A private club gets a lock badge over the lower right corner in either
 * case. The caller's style is applied after the frame's own, so it can position the avatar or
 * override its size.
 */
import { GroupVisibility } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Image, SvgIcon } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { discUrl } from '~/stores/media';
import { SportDisc } from '../sports/SportDisc';

/**
 * Unscaled, because the styles scale it themselves. The picture's corner radius is half of it, 25,
 * which makes the square a circle.
 */
const SIZE = 50;

/**
 * A club's avatar in a list: green when the user is connected to the club, with a lock when it is private.
 */
export const ClubAvatar = observer(({ club, style }: { club?: Group; style?: StyleProp<ViewStyle> }) => {
  // Without a club not even the frame is drawn, so no space is reserved.
  if (!club) return null;
  // The colour shows only on the disc that replaces a missing picture. Any status except null
  // makes it green, which includes a user who is merely invited or has asked to join.
  return (
    <View style={[styles.frame, style]}>
      {club.imageUrl ? (
        <Image source={discUrl(club.imageUrl, SIZE)} loadingDisabled containStyles={styles.picture} />
      ) : (
        <SportDisc
          sportId={club.sportId}
          size={SIZE}
          iconSize={24}
          color={club.userStatus === null ? Colors.YELLOW : Colors.GREEN}
        />
      )}
      {club.visibility === GroupVisibility.Private && (
        <View style={styles.lock}>
          <SvgIcon name="ico-lock" size={11} color={Colors.BLUE} />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { width: scale(SIZE), height: scale(SIZE) },
  picture: { height: '100%', borderRadius: scale(SIZE / 2), backgroundColor: Colors.BLUE },
  lock: {
    position: 'absolute',
    right: -scale(2),
    bottom: -scale(2),
    width: scale(20),
    height: scale(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(10),
    backgroundColor: Colors.WHITE,
  },
});
