/*
 * Draws the card of up to three tappable figures at the top of the about pane: members, activities
 * and playing days. The numbers come from the counts of the group, and a press leads to the
 * matching pane or to the club's schedules.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { memberWord } from '~/components/clubs/memberCount';
import { weekdayName } from '~/components/dates/weekdays';
import { Card, Colors, scale, Text, Touchable } from '~/components/ui';
import type { ClubPaneProps } from '../ClubPage';
import { openClubSchedules } from '../schedules/clubSchedules';

/**
 * Seven days collapse into one word, which relies on the days being distinct. Otherwise two days
 * give two 'ddd' names, while five or six switch to the shorter 'dd' form to fit the narrow
 * column.
 */
function playingDays(days: readonly number[]): string {
  if (days.length === 7) return i18n.s('datetime:everyday');
  return days.map((day) => weekdayName(day, days.length > 4 ? 'dd' : 'ddd')).join(', ');
}

interface FigureProps {
  /**
   * The type also picks the text size: a number is drawn at 22, a string such as a list of days at
   * 13.
   */
  value: string | number;
  caption: string;
  onPress: () => void;
  isFirst?: boolean;
}

const Figure = ({ value, caption, onPress, isFirst }: FigureProps) => (
  <Touchable onPress={onPress} style={[styles.figure, !isFirst && styles.ruled]}>
    <View style={styles.value}>
      <Text size={typeof value === 'number' ? 22 : 13} weight={800} color={Colors.DARKBLUE} align="center">
        {value}
      </Text>
    </View>
    <Text type="note" align="center">
      {caption}
    </Text>
  </Touchable>
);

export const ClubHomeMetrics = observer(({ page, group }: ClubPaneProps) => {
  // Members show even at zero, the other two figures just when there is something to count. Keep
  // the comparisons with 0: a bare number before && would itself be rendered when it is 0, and
  // React Native does not accept text outside a Text.
  const { members, totalActivities, scheduleDays } = group.counts;
  return (
    <Card style={styles.card}>
      <Figure
        isFirst
        value={members ?? 0}
        caption={memberWord(group)}
        onPress={() => page.open('/detail/users')}
      />
      {totalActivities > 0 && (
        <Figure
          value={totalActivities}
          caption={i18n.s(totalActivities === 1 ? 'common:activity' : 'common:activities')}
          onPress={() => page.open('/detail/activities')}
        />
      )}
      {scheduleDays.length > 0 && (
        <Figure
          value={playingDays(scheduleDays)}
          caption={i18n.s('common:playing_on')}
          onPress={() => openClubSchedules(group.id)}
        />
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', marginHorizontal: scale(12), paddingVertical: scale(14) },
  figure: { flex: 1, paddingHorizontal: scale(4) },
  ruled: { borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
  value: { flexGrow: 1, justifyContent: 'center' },
});
