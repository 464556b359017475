import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { scale, Text } from '~/components/ui';
import stores from '~/stores';

export const RANKED_AVATAR_SIZE = 52;

/** The content of a tile: a member, and the figure that ranks them. */
export const RankedMember = observer(({ userId, figure }: { userId: number; figure: string }) => {
  const player = stores.states.players.getByUserId(userId);
  return (
    <>
      <PlayerAvatar player={player} size={RANKED_AVATAR_SIZE} disabled style={styles.avatar} />
      <TileName name={player?.name} />
      <Text type="note" size={11} align="center" keepsSize>
        {figure}
      </Text>
    </>
  );
});

const styles = StyleSheet.create({ avatar: { marginBottom: scale(5) } });
