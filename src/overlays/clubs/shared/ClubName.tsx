/*
 * Lays out a club's name as a level-one heading of at most two lines, followed by a lock for a
 * private club and a thumbtack for one the user has pinned.
 */
import { GroupVisibility } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';

/** The club's name, marked when it is private or pinned. */
export const ClubName = observer(({ group, size }: { group: Group; size: number }) => (
  <View style={styles.row}>
    <Text size={size} weight={900} numberOfLines={2} role="heading" aria-level={1} style={styles.name}>
      {group.name}
    </Text>
    {group.visibility === GroupVisibility.Private && (
      <SvgIcon name="ico-lock" size={14} color={Colors.BLUE} />
    )}
    {group.user?.isPinned && <SvgIcon name="ico-thumbtack" size={14} color={Colors.RED} />}
  </View>
));

/**
 * The name may shrink, so a long one wraps or is cut instead of pushing the icons out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  name: { flexShrink: 1, letterSpacing: scale(-0.3) },
});
