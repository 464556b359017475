/*
 * Renders one attendance record as a pressable row with its date, status and name, and a trophy
 * for a competition. The context field decides both the trophy and the page a press opens, and the
 * caller passes the zone in which the date is shown.
 */
import type { ClubAttendanceRecord } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { openCompetition } from '~/components/competitions/openCompetition';
import { BaseStyles, Colors, Image, Images, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { attendanceColors } from './attendanceColors';

/** One meet or competition in a member's attendance. */
export function GroupUserActivityCard({ item, zone }: { item: ClubAttendanceRecord; zone?: string }) {
  // The record holds seconds and getMoment is given milliseconds, hence the factor: 1,000 seconds
  // become 1,000,000. The zone decides the day, as 23:30 in Los Angeles is already the next day in
  // New York.
  const start = getMoment(item.start_datetime * 1000, zone);
  const isCompetition = item.context === 'competition';
  // Any context other than competition opens a meet, so such a record needs a meet_id, just as a
  // competition needs its competition_id.
  const open = () =>
    isCompetition
      ? openCompetition(item.competition_id!)
      : stores.services.navigation.post(`/overlays/meet-detail/${item.meet_id}`);
  // A status without a colour of its own gets a grey dot, but its label is still looked up as a
  // translation key, so a new status needs a text under meets. Cancellation is a separate flag,
  // shown beside the status and not instead of it.
  return (
    <Touchable style={styles.row} onPress={open}>
      <View style={styles.date}>
        <Text type="note">{start.format('ddd')}</Text>
        <Text size={12} weight={800}>
          {start.format(i18n.s('datetime:attendance_day_format'))}
        </Text>
      </View>
      <View style={BaseStyles.flex1}>
        <View style={styles.status}>
          <View
            style={[styles.dot, { backgroundColor: attendanceColors[item.status] ?? Colors.MEDIUMGRAY }]}
          />
          <Text type="badge" uppercase>
            {i18n.s(`meets:${item.status}`)}
          </Text>
          {item.is_cancelled && (
            <Text type="badge" uppercase color={Colors.RED}>{`• ${i18n.s('meets:cancelled')}`}</Text>
          )}
        </View>
        <Text type="item" numberOfLines={1}>
          {item.name}
        </Text>
      </View>
      {isCompetition && (
        <Image source={Images.trophy()} resizeMode="contain" loadingDisabled style={styles.trophy} />
      )}
    </Touchable>
  );
}

/**
 * The date column has a minimum width so that names line up from row to row. The dot is 7 wide,
 * and a radius of 4 exceeds half of that, which makes it a full circle.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    marginHorizontal: scale(16),
    paddingVertical: scale(10),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  date: { minWidth: scale(52) },
  status: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  dot: { width: scale(7), height: scale(7), borderRadius: scale(4) },
  trophy: { width: scale(28), height: scale(28) },
});
