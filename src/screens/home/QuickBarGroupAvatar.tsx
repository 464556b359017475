/*
 * Layers two optional marks over a club's avatar: the badge at the top right and the pin at the
 * bottom right, so that both fit at once.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Badge, SvgIcon } from '~/components/ui';
import type { Group } from '~/stores/groups';

/** A club's avatar, with a badge for join requests that the user can approve, and a pin when it is pinned. */
export const QuickBarGroupAvatar = observer(({ group }: { group: Group }) => {
  // Zero for a club that isn't user-gated, whatever its count. The comparison below yields false
  // rather than 0, which React Native would try to render as text outside a `Text`.
  const requests = group.isUserGated ? group.counts.newRequests : 0;
  return (
    <View>
      <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} />
      {requests > 0 && <Badge count={requests} style={styles.badge} />}
      {group.user?.isPinned && (
        <View style={styles.pin}>
          <SvgIcon name="ico-thumbtack" size={12} color={Colors.BLUE} />
        </View>
      )}
    </View>
  );
});

/**
 * The badge's ring has the home page's background colour, so it looks cut out of the avatar.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -scale(4),
    right: -scale(5),
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.LIGHTBLUE}`,
  },
  pin: {
    position: 'absolute',
    right: -scale(6),
    bottom: -scale(2),
    width: scale(20),
    height: scale(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(10),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(1)}px ${scale(4)}px rgba(10, 32, 120, 0.2)`,
  },
});
