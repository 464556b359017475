/*
 * Shows the givers as a grid of avatars that scrolls once it reaches its maximum height, with a
 * sentence below that gives the total and the number of givers. A count such as "3x" appears only
 * from the second kudo on.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { UserKudo } from '~/stores/kudos';

/** Who gave the kudos of one dimension, and the total. */
export const KudoGivers = ({ userKudo: { sources, totalKudos } }: { userKudo: UserKudo }) => (
  <>
    <FlatList
      data={sources}
      numColumns={6}
      keyExtractor={({ userId }) => String(userId)}
      renderItem={({ item: { userId, kudos } }) => (
        <View style={styles.giver}>
          <PlayerAvatar userId={userId} size={39} />
          {kudos > 1 && (
            <Text size={12} weight={800} color={Colors.BLUE}>
              {`${kudos}x`}
            </Text>
          )}
        </View>
      )}
      style={styles.list}
    />
    <Text size={14} weight={700} align="center">
      {i18n.s('UserKudosSummaryOverlay:total_kudos_given_by', { num: totalKudos, people: sources.length })}
    </Text>
  </>
);

/**
 * Six cells of 16.6% fill 99.6% of the width. The fixed share keeps the avatars of a short last
 * row in their columns.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, maxHeight: verticalScale(220) },
  giver: { width: '16.6%', alignItems: 'center', paddingBottom: scale(8) },
});
