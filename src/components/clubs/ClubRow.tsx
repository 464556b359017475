/*
 * Lays out a club as a list row with a wide pressable part, holding avatar, name and details, and
 * a slot for an action at the end. The action is a sibling of the pressable part and not its
 * child, so pressing it does not also trigger the row's own handler. The line with sport and
 * member count appears only when the club's sport is known.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { sportName } from '../sports/sportNames';
import { ClubAvatar } from './ClubAvatar';
import { memberCount } from './memberCount';

interface Props {
  club: Group;
  /**
   * Covers the avatar and the words, but not the action.
   */
  onPress?: () => void;
  /** The action at the end of the row. */
  children?: ReactNode;
}

/** A club list row: avatar, details and one action. */
export const ClubRow = observer(({ club, onPress, children }: Props) => (
  <View style={styles.row}>
    <Touchable style={styles.club} onPress={onPress}>
      <ClubAvatar club={club} />
      <View style={styles.words}>
        <Text type="item" numberOfLines={2}>
          {club.name}
        </Text>
        {club.sport && (
          <Text type="note" numberOfLines={2}>
            {sportName(club.sport)} · {memberCount(club)}
          </Text>
        )}
      </View>
    </Touchable>
    {children}
  </View>
));

/**
 * The pressable part and the words in it take the width that the action leaves over, so a long
 * name wraps to a second line and is then cut off. The minimum height keeps rows without a details
 * line from collapsing.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(66),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  club: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(11),
    paddingVertical: verticalScale(8),
  },
  words: { flex: 1 },
});
