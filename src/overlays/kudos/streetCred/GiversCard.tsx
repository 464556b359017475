/*
 * Draws a card with a header supplied by the caller and a sideways strip of givers below it. Each
 * giver is looked up in the players store by id, so callers pass ids and not players. The column
 * observes the store and fills in if the player turns up later.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Card, Colors, scale, Text } from '~/components/ui';
import stores from '~/stores';

interface Giver {
  userId: number;
  /** In place of the giver's name. */
  label?: string;
  /**
   * Counts as 1 when absent. The count is shown from 2 on, as in `x2`.
   */
  kudos?: number;
}

const GiverColumn = observer(({ giver: { userId, label, kudos = 1 } }: { giver: Giver }) => {
  const player = stores.states.players.getByUserId(userId);
  // An unknown player leaves no column, though the entry stays in the list's data.
  if (!player) return null;
  return (
    <View style={styles.giver}>
      <PlayerAvatar player={player} size={42} />
      <Text size={10.5} weight={700} align="center" numberOfLines={label ? 2 : 1} style={styles.label}>
        {label ?? player.name}
      </Text>
      {kudos > 1 && (
        <Text size={11} weight={800} color={Colors.BLUE}>
          {`x${kudos}`}
        </Text>
      )}
    </View>
  );
});

/** A header row above a strip of those who gave the kudos. */
export const GiversCard = ({ givers, children }: { givers: readonly Giver[]; children: ReactNode }) => (
  <Card style={styles.card}>
    <View style={styles.header}>{children}</View>
    <FlatList
      horizontal
      data={givers}
      keyExtractor={({ userId, label }) => `${userId} ${label}`}
      renderItem={({ item }) => <GiverColumn giver={item} />}
      windowSize={3}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.strip}
    />
  </Card>
);

const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginBottom: scale(12) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    padding: scale(12),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  strip: { paddingHorizontal: scale(6), paddingVertical: scale(10) },
  giver: { width: scale(68), alignItems: 'center' },
  label: { alignSelf: 'stretch', marginTop: scale(3), paddingHorizontal: scale(2) },
});
