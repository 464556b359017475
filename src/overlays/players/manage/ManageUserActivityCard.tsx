import { ActivityContext, type UserActivityRecord } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { openCompetition } from '~/components/competitions/openCompetition';
import { Colors, scale, StatusPill, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { participationOf, startOf } from './managedActivities';

export function ManageUserActivityCard({ activity }: { activity: UserActivityRecord }) {
  const isMeet = activity.context === ActivityContext.Meet;
  const start = startOf(activity);
  const participation = participationOf(activity);
  const open = () =>
    isMeet
      ? stores.services.navigation.post(`/overlays/meet-detail/${activity.id}`)
      : openCompetition(activity.id);
  return (
    <Touchable onPress={open} style={styles.row}>
      <View style={styles.date}>
        <Text type="note">{start.format('ddd')}</Text>
        <Text size={12} weight={800}>
          {start.format(i18n.s('datetime:attendance_day_format'))}
        </Text>
      </View>
      <View style={styles.words}>
        <Text size={14} weight={700} numberOfLines={2}>
          {activity.name}
        </Text>
        <View style={styles.line}>
          {!isMeet && <SvgIcon name="ico-trophy" size={12} color={Colors.DARKGRAY} />}
          <Text size={11} weight={700} color={Colors.DARKGRAY}>
            {i18n.s(isMeet ? 'settings:manage_user.meet' : 'settings:manage_user.competition')}
          </Text>
          {participation && (
            <StatusPill outlined label={i18n.s(participation.i18nKey)} color={participation.color} />
          )}
        </View>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    marginHorizontal: scale(16),
    paddingVertical: scale(10),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  date: { minWidth: scale(58) },
  words: { flex: 1, gap: scale(3) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
});
