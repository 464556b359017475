import { MeetStatus, ScheduleStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { Colors, Image, Images, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { ScheduleMeets } from './ScheduleMeets';
import type { Week } from './upcomingWeeks';

interface Props extends Week<Meet> {
  meets: ScheduleMeets;
}

const label = (text: string, backgroundColor: string, color: string = Colors.BLACK) => (
  <View style={[styles.foot, { backgroundColor }]}>
    <Text size={12} weight={700} align="center" color={color}>
      {text}
    </Text>
  </View>
);

const Foot = observer(({ meets, start, meet, movedMeet, date }: Props & { date: string }) => {
  const { schedule } = meets;
  // The week is off, also if its meet was planned for another day.
  if ((meet ?? movedMeet)?.status === MeetStatus.Cancelled)
    return label(i18n.s('meets:cancelled'), Colors.LIGHTRED, Colors.RED);
  if (meet) return label(i18n.s('ScheduleDetailOverlay:created'), Colors.GREEN);
  if (movedMeet) return label(i18n.s('ScheduleDetailOverlay:moved'), Colors.WHITEGRAY);
  if (schedule.status === ScheduleStatus.Suspended)
    return label(i18n.s('ScheduleDetailOverlay:paused'), Colors.WHITEGRAY);
  if (!schedule.group?.isUserAdmin) return label(i18n.s('ScheduleDetailOverlay:scheduled'), Colors.PALEGREEN);
  const isBusy = meets.creating.has(start);
  const text = i18n.s('ScheduleDetailOverlay:create_now');
  return (
    <Touchable
      aria-label={`${text}: ${date}`}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => meets.createNow(start)}
      style={[styles.foot, styles.button]}
    >
      {isBusy ? (
        <Image source={Images.loaderBlue()} loadingDisabled align="center" style={styles.loader} />
      ) : (
        <Text size={12} weight={700} align="center" color={Colors.BLUE}>
          {text}
        </Text>
      )}
    </Touchable>
  );
});

/** One week of a schedule: its meet, or a dashed placeholder for it. */
export const WeekTile = observer((props: Props) => {
  const { start, meet, movedMeet } = props;
  const opened = meet ?? movedMeet;
  const { schedule } = props.meets;
  const day = getMoment(start * 1000, schedule.community?.timezone);
  const isCancelled = opened?.status === MeetStatus.Cancelled;
  const uri = opened
    ? `/overlays/meet-detail/${opened.id}`
    : `/overlays/schedules/scheduled-meet-detail/${schedule.id}/${start}`;
  return (
    <View style={[styles.tile, !meet && styles.placeholder]}>
      <Touchable
        onPress={opened?.notAuthorized ? undefined : () => stores.services.navigation.post(uri)}
        style={styles.date}
      >
        <Text size={11} weight={800} uppercase color={Colors.BLUE}>
          {day.format('MMM')}
        </Text>
        <Text
          size={26}
          weight={800}
          color={isCancelled ? Colors.MEDIUMGRAY : Colors.BLACK}
          style={isCancelled && styles.struck}
        >
          {day.format('D')}
        </Text>
        <Text size={11} align="center" color={Colors.DARKGRAY}>
          {day.format(`${i18n.s('datetime:day_only')}, ${i18n.s('datetime:time_format')}`)}
        </Text>
      </Touchable>
      <Foot {...props} date={day.format(i18n.s('datetime:short_date_format'))} />
    </View>
  );
});

const styles = StyleSheet.create({
  tile: { flex: 1, overflow: 'hidden', borderRadius: scale(16), backgroundColor: Colors.WHITE },
  placeholder: { borderWidth: 1, borderStyle: 'dashed', borderColor: Colors.GRAY },
  date: { flexGrow: 1, alignItems: 'center', paddingVertical: scale(10) },
  struck: { textDecorationLine: 'line-through' },
  foot: { minHeight: scale(36), justifyContent: 'center', paddingHorizontal: scale(4) },
  button: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  loader: { width: scale(20), height: scale(20) },
});
