/*
 * Lays out a player as a list row: picture with activity badge, name, level, and the caller's own
 * content at the end. With `onPress` the player's part becomes a button, without it a plain view
 * of the same style. The children sit beside that part and not in it, so a control there handles
 * its own presses.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { levelName } from '~/components/sports/sportNames';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import type { Player } from '~/stores/players';

import { PlayerActiveAvatarBox } from './PlayerActiveAvatarBox';
import { PlayerAvatar } from './PlayerAvatar';

interface Props {
  player: Player;
  /** Shows the player's level in this sport below the name. */
  sport?: Sport | null;
  /** For a player who can't be chosen. */
  isDimmed?: boolean;
  /** A tap on the player, not on the row's end. */
  onPress?: () => void;
  /** The row's end. */
  children?: ReactNode;
}

/** A player in a list. */
export const PlayerRow = observer(({ player, sport, isDimmed, onPress, children }: Props) => {
  // The player's level ids cover several sports, so they are matched against the levels of this
  // one. With levels 4, 5 and 6 and ids [2, 5] the result is level 5. Without a sport or a match
  // it is undefined, and the line below the name is left out.
  const level = sport?.levels.find(({ id }) => player.sportLevelIds.includes(id));
  // The avatar is disabled so that touches reach the row, and hidden from screen readers because
  // the name stands next to it. The badge stays outside the hidden view, so its "active now" label
  // can still be read out, and it isn't dimmed with the picture.
  const content = (
    <>
      <View>
        <View aria-hidden>
          <PlayerAvatar player={player} size={44} disabled style={isDimmed && styles.dimmed} />
        </View>
        <PlayerActiveAvatarBox player={player} />
      </View>
      <View style={styles.words}>
        <Text type="item" numberOfLines={2} {...(isDimmed && { weight: 500, color: Colors.DARKGRAY })}>
          {player.name}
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
    </>
  );
  return (
    <View style={styles.row}>
      {onPress ? (
        <Touchable onPress={onPress} style={styles.player}>
          {content}
        </Touchable>
      ) : (
        <View style={styles.player}>{content}</View>
      )}
      {children}
      <View style={styles.hairline} />
    </View>
  );
});

/**
 * The hairline starts where the words do: 16 of padding, 44 of avatar and 12 of gap make 72.
 * Change one of these and `left` has to follow.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16) },
  player: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(58),
  },
  dimmed: { opacity: 0.5 },
  words: { flex: 1 },
  level: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  hairline: {
    position: 'absolute',
    left: scale(72),
    right: scale(16),
    bottom: 0,
    height: 1,
    backgroundColor: Colors.WHITEGRAY,
  },
});
