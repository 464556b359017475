import { GroupUserStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { SideScroll, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import type { HomeModel } from './HomeModel';
import { QuickBarGroupAvatar } from './QuickBarGroupAvatar';

const CLUB_WIDTH = window.width / 4;
/** A browser may enlarge text. A club then grows to its longest word, which would otherwise break in the middle. */
const CLUB_SIZE = (
  Platform.OS === 'web'
    ? { width: 'min-content', minWidth: CLUB_WIDTH, maxWidth: 2 * CLUB_WIDTH }
    : { width: CLUB_WIDTH }
) as ViewStyle;

/** The user's clubs: a press opens the club's conversation, a long press its actions. */
export const HomeQuickBar = observer(({ model }: { model: HomeModel }) => {
  const { banners, groups } = model;
  if (!groups.length) return null;
  return (
    <SideScroll
      alwaysBounceHorizontal={false}
      contentContainerStyle={[styles.row, !banners.length && styles.last]}
    >
      {groups.map((group) => (
        <Club key={group.id} club={group} />
      ))}
    </SideScroll>
  );
});

const Club = observer(({ club }: { club: Group }) => {
  const home = `/overlays/clubs/${club.id}`;
  const open = (uri: string) => () => void stores.services.navigation.post(uri);
  return (
    <Touchable
      style={styles.club}
      onPress={open(club.enableChat && club.isUserInGroup ? `${home}/detail/chat` : home)}
      onLongPress={open(`${home}/menu`)}
    >
      <QuickBarGroupAvatar group={club} />
      <Text size={11} align="center" numberOfLines={3} style={styles.name}>
        {club.name}
      </Text>
      <Waiting status={club.userStatus} />
    </Touchable>
  );
});

/** The label of a pending join request or invitation. */
function Waiting({ status }: { status: GroupUserStatus | null }) {
  const { Invited, Request } = GroupUserStatus;
  if (status !== Invited && status !== Request) return null;
  const isOwnRequest = status === Request;
  return (
    <View style={[styles.tag, { backgroundColor: isOwnRequest ? Colors.BLUE : Colors.YELLOW }]}>
      <Text size={9.5} weight={700} color={isOwnRequest ? Colors.WHITE : Colors.BLACK}>
        {i18n.s(isOwnRequest ? 'common:requested' : 'common:invited')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'flex-start', paddingTop: verticalScale(8), paddingHorizontal: scale(6) },
  /** Banners have their own spacing. */
  last: { paddingBottom: verticalScale(14) },
  club: { ...CLUB_SIZE, alignItems: 'center', paddingHorizontal: scale(5) },
  name: { marginTop: verticalScale(5) },
  /** Wider than the club above it, to fit the longer Vietnamese text. */
  tag: {
    marginTop: verticalScale(2),
    marginHorizontal: -scale(11),
    paddingHorizontal: scale(7),
    paddingVertical: scale(2),
    borderRadius: scale(24),
  },
});
