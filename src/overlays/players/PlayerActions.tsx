import { UserRelationsType, UserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Player } from '~/stores/players';

/** The favorite, invite and chat buttons, or a note on why there are none. */
export const PlayerActions = observer(({ player: { userId, status } }: { player: Player }) => {
  const { user } = stores.states;
  const { players, user: own } = stores.services;
  if (userId === user.userId) return <Note text="common:viewing_own_profile" color={Colors.LIGHTGREEN} />;
  // Their profile says that they have left.
  if (status === UserStatus.Deleted || status === UserStatus.Deleting) return null;
  if (status === UserStatus.Blocked) return <Note text="common:banned_player" color={Colors.LIGHTRED} />;
  if (user.blockedUserIds.includes(userId) || user.blockedByUserIds.includes(userId)) return null;

  const isFavorited = user.favoriteUserIds.includes(userId);
  const toggleFavorite = () =>
    isFavorited
      ? own.relations.removeRelation(UserRelationsType.Favorite, userId)
      : own.relations.addRelation(UserRelationsType.Favorite, userId);
  return (
    <View style={styles.row}>
      <Action
        icon={isFavorited ? 'ico-bookmark-fill' : 'ico-bookmark'}
        label={isFavorited ? 'common:favorited' : 'common:favorite'}
        onPress={toggleFavorite}
      />
      <Action icon="ico-calendar" label="common:invite" onPress={() => players.ui.onInvite(userId)} />
      <Action icon="ico-chat" label="common:chat" onPress={() => players.ui.onChat(userId)} />
    </View>
  );
});

interface ActionProps {
  icon: IconName;
  label: string;
  onPress: () => unknown;
}

const Action = ({ icon, label, onPress }: ActionProps) => (
  <Touchable onPress={() => void onPress()} style={styles.action}>
    <SvgIcon name={icon} size={20} color={Colors.BLUE} />
    <Text size={12} weight={700} align="center" color={Colors.BLUE} keepsSize>
      {i18n.s(label)}
    </Text>
  </Touchable>
);

const Note = ({ text, color }: { text: string; color: string }) => (
  <View style={[styles.note, { backgroundColor: color }]}>
    <Text size={13}>{i18n.s(text)}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8), marginTop: verticalScale(10) },
  action: {
    flex: 1,
    alignItems: 'center',
    gap: verticalScale(4),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(2),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  note: {
    marginTop: verticalScale(10),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(12),
    borderRadius: scale(12),
  },
});
