/*
 * Draws a line with the uploader's avatar and name and the relative upload time, looking the
 * player up in the store by the item's user ID.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { MediaItem } from '~/stores/media';

/** Who uploaded the picture, and when. */
export const Uploader = observer(({ item: { createdAt, createdBy } }: { item: MediaItem }) => {
  // Without a known player the avatar is left out and the name stays empty, but the time can still
  // show. createdAt is in seconds, hence the factor 1000, and zero hides the time.
  const player = createdBy ? stores.states.players.getByUserId(createdBy) : null;
  return (
    <View style={styles.row}>
      {player && <PlayerAvatar player={player} size={38} disabled />}
      <View style={styles.words}>
        <Text type="item" color={Colors.WHITE} numberOfLines={2}>
          {player?.name}
        </Text>
        {createdAt > 0 && (
          <Text type="note" color={Colors.LIGHTGRAY}>
            {getMoment(createdAt * 1000).fromNow()}
          </Text>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(10) },
  words: { flex: 1 },
});
