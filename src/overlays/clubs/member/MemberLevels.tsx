/*
 * Works out which ratings or positions a member has in the sport of the club and shows them as
 * equal columns in one row. A plain function turns the group and its member into pairs of text key
 * and value, and the component translates the keys and draws one column for each pair. With no
 * pairs the row, its border included, is left out.
 */
import { PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { levelName, positionName } from '~/components/sports/sportNames';
import { BaseStyles, Colors, scale, Text } from '~/components/ui';
import type { Group, GroupUser } from '~/stores/groups';
import type { MemberProps } from './GroupUserOverlayBasicInfo';

/**
 * The result has three pairs at most: two DUPR ratings and a self rating. Without DUPR it is a
 * self rating, positions, or both.
 */
function levelsOf({ sport }: Group, { user }: GroupUser): [label: string, level: string][] {
  if (!sport || !user) return [];
  const profile = user.sports.find(({ sportId }) => sportId === sport.id);
  // Needs a profile as well as the sport, so a pickleball player without a profile can still get
  // the positions column below.
  const hasDupr = profile && sport.id === PICKLEBALL_SPORT_ID;
  // Filtering the list of the sport keeps its order, whatever the order of the user's ids.
  const positions = sport.positions.filter(({ id }) => user.sportPositionIds.includes(id));
  const levels: [string, string][] = [];
  if (hasDupr) {
    const { dupr } = profile.ratings;
    levels.push(
      ['groups:dupr_singles', String(dupr?.singles ?? 'NR')],
      ['groups:dupr_doubles', String(dupr?.doubles ?? 'NR')],
    );
  }
  if (profile?.sportLevel) levels.push(['common:self_rating', levelName(sport, profile.sportLevel)]);
  if (!hasDupr && positions.length)
    levels.push([
      'common:sport_positions',
      positions.map((position) => positionName(sport, position)).join(', '),
    ]);
  return levels;
}

/** A member's ratings in the club's sport. */
export const MemberLevels = observer(({ group, groupUser }: MemberProps) => {
  const levels = levelsOf(group, groupUser);
  if (!levels.length) return null;
  return (
    <View style={styles.row}>
      {levels.map(([label, level]) => (
        <View key={label} style={BaseStyles.flex1}>
          <Text type="note">{i18n.s(label)}</Text>
          {/* "Intermediate" is as wide as a third of the row. */}
          <Text type="section" size={14} keepsSize>
            {level}
          </Text>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: scale(8),
    marginHorizontal: scale(16),
    paddingVertical: scale(14),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
});
