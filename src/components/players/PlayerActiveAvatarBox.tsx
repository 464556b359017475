/*
 * Draws a badge on the lower right of an avatar. When it mounts or gets another player, an effect
 * asks the players service to sync that id. The render reads `lastSeen` and ends in one of three
 * ways: nothing, a dot, or a label with the time.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { getCurrentTimestamp, shortActiveTime, shortSpan } from '~/common/time';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';

interface Props {
  player?: Player | null;
  /** Moves the label. */
  style?: StyleProp<ViewStyle>;
  /** The size of the avatar beneath. */
  contextSize?: number;
  /** Counts days up to a month, not weeks: "20d". */
  inDays?: boolean;
}

/** A badge on an avatar: the time since the player was last active, or a dot while they are. */
export const PlayerActiveAvatarBox = observer(({ player, style, contextSize = 0, inDays }: Props) => {
  const userId = player?.userId;
  // Depends on the id and not on the player, so a new object for the same player causes no second
  // sync.
  useEffect(() => {
    if (userId) stores.services.players.syncLastSeen([userId]);
  }, [userId]);
  const time = shortActiveTime(player?.lastSeen);
  // Has to stay below the effect, because React needs the same hooks in the same order on each
  // render.
  if (!time) return null;
  // The dot ignores `style`. It grows from 12 to 14 above a `contextSize` of 60, so 60 itself
  // still gives the small one.
  if (time === 'active_now')
    return (
      <View
        role="img"
        aria-label={i18n.s('common:active_now')}
        style={[styles.dot, contextSize > 60 && styles.large]}
      />
    );
  // `shortSpan` gets the difference times 1000: 1,728,000 becomes 1,728,000,000, which is 20 days
  // in milliseconds.
  return (
    <View aria-hidden style={[styles.label, style]}>
      <Text size={8.5} weight={700}>
        {inDays ? shortSpan((getCurrentTimestamp() - player!.lastSeen!) * 1000) : time}
      </Text>
    </View>
  );
});

/**
 * A shadow with spread but no offset or blur makes an outline that takes no room in the layout.
 */
const ring = `0 0 0 ${scale(2)}px ${Colors.WHITE}`;

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: scale(12),
    height: scale(12),
    borderRadius: scale(7),
    backgroundColor: Colors.GREEN,
    boxShadow: ring,
  },
  large: { width: scale(14), height: scale(14) },
  label: {
    position: 'absolute',
    right: scale(-5),
    bottom: 0,
    paddingHorizontal: scale(4),
    borderRadius: scale(10),
    backgroundColor: Colors.GREEN,
    boxShadow: ring,
  },
});
