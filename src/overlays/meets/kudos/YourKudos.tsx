import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { SideScroll, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

/** The kudos that the user received. */
export const YourKudos = observer(({ meet }: { meet: Meet }) => {
  const { players, user } = stores.states;
  const own = meet.kudos.filter((kudo) => kudo.targetUserId === user.userId && kudo.kudoDimension);
  if (!own.length) return null;
  return (
    <View style={styles.part}>
      <Text type="groupLabel" role="heading" style={styles.title}>
        {i18n.s('common:your_kudos')}
      </Text>
      <SideScroll contentContainerStyle={styles.row}>
        {own.map(({ id, kudoDimension, sourceId }) => {
          const praise = i18n.s(`sports:${meet.sport?.key}.kudo_dimensions.${kudoDimension!.key}`);
          const name = players.getByUserId(sourceId)?.name ?? '';
          return (
            <Touchable
              key={id}
              onPress={() => stores.services.navigation.post(`/overlays/players/${sourceId}`)}
              style={styles.pill}
            >
              <View aria-hidden>
                <PlayerAvatar userId={sourceId} size={26} disabled />
              </View>
              <View>
                <Text size={12.5} weight={700}>
                  {praise}
                </Text>
                <Text type="note" size={10.5} numberOfLines={1}>
                  {name}
                </Text>
              </View>
            </Touchable>
          );
        })}
      </SideScroll>
    </View>
  );
});

const styles = StyleSheet.create({
  part: {
    paddingVertical: verticalScale(11),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  title: { marginBottom: verticalScale(7), paddingHorizontal: scale(16) },
  row: { gap: scale(8), paddingHorizontal: scale(16) },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    padding: scale(4),
    paddingRight: scale(12),
    borderRadius: scale(24),
    backgroundColor: Colors.PALEGREEN,
  },
});
