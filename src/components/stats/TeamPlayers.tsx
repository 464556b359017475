import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Text } from '~/components/ui';
import type { Player } from '~/stores/players';
import { PlayerAvatar } from '../players/PlayerAvatar';

/** Larger teams show only their names. */
const MAX_PICTURES = 7;

const SIZINGS: Record<number, { teamWidth: number; pictureSize: number }> = {
  1: { teamWidth: 120, pictureSize: 40 },
  2: { teamWidth: 140, pictureSize: 36 },
  3: { teamWidth: 170, pictureSize: 28 },
};

/** The width of a table's team column and the size of its pictures, for teams of this many players. */
export const teamSizing = (numUsers: number | null) =>
  SIZINGS[numUsers ?? 0] ?? { teamWidth: 180, pictureSize: 24 };

export const playerNames = (players: readonly Player[]) =>
  players.map(({ name, hasName }) => (hasName ? name : '…')).join(', ');

interface Props {
  players: readonly Player[];
  pictureSize: number;
  opensProfiles?: boolean;
}

/** The pictures of a stats team. Those of three or more players overlap. */
export function TeamPictures({ players, pictureSize, opensProfiles }: Props) {
  const spacing = { marginLeft: scale(players.length > 2 ? -pictureSize / 3 : 2) };
  return (
    <View style={styles.pictures}>
      {players.map((player, index) => (
        <PlayerAvatar
          key={index}
          player={player}
          size={pictureSize}
          disabled={!opensProfiles}
          style={[styles.ring, index > 0 && spacing]}
        />
      ))}
    </View>
  );
}

/** A stats team in a table: its pictures over its names. */
export const TeamPlayers = observer(({ nameLines, ...props }: Props & { nameLines: number }) => (
  <View style={styles.team}>
    {props.players.length <= MAX_PICTURES && <TeamPictures {...props} />}
    <Text size={11.5} weight={700} numberOfLines={nameLines}>
      {playerNames(props.players)}
    </Text>
  </View>
));

const styles = StyleSheet.create({
  team: { flexShrink: 1, gap: scale(3) },
  pictures: { flexDirection: 'row' },
  ring: { boxShadow: `0 0 0 ${scale(1.5)}px ${Colors.WHITE}` },
});
