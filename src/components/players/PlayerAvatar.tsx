/*
 * Draws a player as a disc with their initial and picture, or a lock when no player is found. The
 * player comes from the prop or, failing that, from the store by `userId`. The same content then
 * goes into a plain view when `disabled`, or else into a button that opens the profile. Sizes are
 * unscaled numbers, and the styles made from them are shared between avatars through a module-wide
 * map.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Image, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { discUrl } from '~/stores/media';
import type { Player } from '~/stores/players';
import { Initial } from './Initial';

interface Props {
  player?: Player | null;
  /** The player to show, loaded if not cached. A press opens their profile. */
  userId?: number | string | null;
  size?: number;
  /**
   * When false, the avatar remains a button but a press does nothing.
   */
  showProfile?: boolean;
  /** Passes presses through to the parent. */
  disabled?: boolean;
  /** A guest whom this player brings along. */
  plusOne?: boolean;
  /**
   * Has no effect while the lock is shown, as there is no name yet.
   */
  showName?: boolean;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Styles are cached by size, since a page may have hundreds of avatars. */
const looks = new Map<number, ReturnType<typeof lookOf>>();

/**
 * A radius of half the size makes the disc a circle, and the frame leaves room for a name wider
 * than the disc. Size 44 gives a disc of 44 with radius 22, in a frame of at most 66, all before
 * scaling.
 */
const lookOf = (size: number) =>
  StyleSheet.create({
    frame: { maxWidth: scale(size * 1.5), alignItems: 'center', borderRadius: scale(size / 2) },
    disc: { width: scale(size), height: scale(size), borderRadius: scale(size / 2) },
  });

/**
 * Avatars of one size get the same style objects. Entries are never removed, so the map grows by
 * one for each distinct size.
 */
function rememberedLook(size: number) {
  const look = looks.get(size) ?? lookOf(size);
  looks.set(size, look);
  return look;
}

/** A player's round avatar, or a lock for a reserved spot. */
export const PlayerAvatar = observer((props: Props) => {
  const { userId, size = 36, showProfile = true, disabled, plusOne, showName, style, children } = props;
  // A given `player` wins over `userId`, and the store isn't asked then. With neither, this is
  // null and the lock appears.
  const player = props.player ?? (userId ? stores.states.players.getByUserId(userId) : null);
  const look = rememberedLook(size);
  const content = (
    <>
      {player ? (
        <View style={[look.disc, styles.player, props.imageStyle]}>
          {player.hasName && !plusOne && <Initial name={player.name} size={size * 0.42} />}
          {player.imageUrl && (
            <Image source={discUrl(player.imageUrl, size)} loadingDisabled containStyles={styles.picture} />
          )}
        </View>
      ) : (
        <View style={[look.disc, styles.kept, props.imageStyle]}>
          <SvgIcon name="ico-lock" size={size / 2} />
        </View>
      )}
      {plusOne && (
        <View style={[look.disc, styles.guest]}>
          <Text size={size / 2} weight={800} color={Colors.WHITE}>
            +1
          </Text>
        </View>
      )}
      {showName && player && (
        <Text size={12} weight={700} numberOfLines={1}>
          {player.name}
        </Text>
      )}
      {children}
    </>
  );
  // There is no press handler here, so a surrounding row or tile gets the touch.
  if (disabled) return <View style={[look.frame, style]}>{content}</View>;

  // `userId` comes first so that a press works even before the player has loaded. With no id at
  // all, `open` does nothing.
  const openId = userId || player?.userId;
  const open = () => {
    if (showProfile && openId) void stores.services.navigation.post(`/overlays/players/${openId}`);
  };
  return (
    <Touchable aria-label={player?.name} onPress={open} style={[look.frame, style]}>
      {content}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  player: {
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLUE,
  },
  picture: StyleSheet.absoluteFill,
  kept: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.YELLOW },
  guest: {
    position: 'absolute',
    top: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLACK40,
  },
});
