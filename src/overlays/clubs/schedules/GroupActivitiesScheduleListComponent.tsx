import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { weekdayName, WEEKDAYS } from '~/components/dates/weekdays';
import {
  Badge,
  BaseStyles,
  Bone,
  Colors,
  FailedLine,
  IconButton,
  Image,
  Images,
  scale,
  SectionTitle,
  Skeleton,
  Text,
  Touchable,
} from '~/components/ui';
import type { Group } from '~/stores/groups';
import type { Schedule } from '~/stores/schedules';
import { isPaused, openClubSchedules, openSchedule, stackedStartTime } from './clubSchedules';

const minuteOf = ({ startTime }: Schedule) => Math.floor(startTime / 60);

/** The schedules of one weekday at one time. */
const ScheduleItem = observer(({ schedules }: { schedules: Schedule[] }) => {
  const [first] = schedules;
  if (!first) return <View style={styles.cell} />;
  const isShared = schedules.length > 1;
  return (
    <Touchable
      style={styles.cell}
      accessibilityHint={weekdayName(first.frequencyUnit, 'dddd')}
      onPress={() => (isShared ? openClubSchedules(first.contextId) : openSchedule(first))}
    >
      <View style={styles.fill}>
        {!schedules.every(isPaused) && <View style={styles.active} />}
        {schedules.some(isPaused) && <View style={styles.paused} />}
      </View>
      <Text size={10.5} weight={700} align="center" keepsSize>
        {stackedStartTime(first)}
      </Text>
      {isShared && <Badge count={schedules.length} style={styles.badge} />}
    </Touchable>
  );
});

const Timetable = observer(({ schedules }: { schedules: readonly Schedule[] }) => (
  <View style={styles.table}>
    <View style={styles.row}>
      {WEEKDAYS.map((day) => (
        <Text key={day} size={11} color={Colors.DARKGRAY} align="center" style={BaseStyles.flex1}>
          {weekdayName(day, 'ddd')}
        </Text>
      ))}
    </View>
    {[...new Set(schedules.map(minuteOf))]
      .toSorted((a, b) => a - b)
      .map((minute) => (
        <View key={minute} style={styles.row}>
          {WEEKDAYS.map((day) => (
            <ScheduleItem
              key={day}
              schedules={schedules.filter((one) => one.frequencyUnit === day && minuteOf(one) === minute)}
            />
          ))}
        </View>
      ))}
  </View>
));

/** The club's week, from Monday to Sunday. */
export const GroupActivitiesScheduleListComponent = observer(
  ({ group, loader }: { group: Group; loader: Loader<readonly Schedule[]> }) => {
    const { state, value: schedules = [] } = loader;
    if (state === 'private' || state === 'gone') return null;
    return (
      <View style={styles.block}>
        <SectionTitle title={i18n.s('groups:schedule')}>
          {schedules.length > 0 && (
            <IconButton
              icon="ico-bullet-list"
              size={18}
              color={Colors.BLUE}
              label={i18n.s('GroupSchedulesOverlay:club_schedules')}
              onPress={() => openClubSchedules(group.id)}
              style={styles.list}
            />
          )}
        </SectionTitle>
        {state === 'loading' && (
          <Skeleton style={styles.table}>
            <Bone width={318} height={42} radius={8} />
          </Skeleton>
        )}
        {state === 'failed' && <FailedLine text={i18n.s('kit:failed.text')} onRetry={loader.load} />}
        {schedules.length > 0 && <Timetable schedules={schedules} />}
        {state === 'loaded' && !schedules.length && (
          <View style={styles.empty}>
            <Text type="note" style={BaseStyles.flex1}>
              {i18n.s('groups:schedule_empty')}
            </Text>
            <Image source={Images.emptyCourt()} resizeMode="contain" loadingDisabled style={styles.picture} />
          </View>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  block: { paddingTop: scale(4), paddingBottom: scale(16), backgroundColor: Colors.WHITE },
  list: { marginRight: -scale(10) },
  table: { gap: scale(5), paddingHorizontal: scale(16) },
  row: { flexDirection: 'row', gap: scale(5) },
  cell: {
    flex: 1,
    minHeight: scale(42),
    justifyContent: 'center',
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  fill: { ...StyleSheet.absoluteFill, borderRadius: scale(8), overflow: 'hidden' },
  active: { flex: 1, backgroundColor: Colors.PALEGREEN },
  paused: { flex: 1, backgroundColor: Colors.LIGHTERGRAY },
  badge: { position: 'absolute', top: -scale(6), right: -scale(4), backgroundColor: Colors.BLUE },
  empty: { flexDirection: 'row', gap: scale(12), paddingHorizontal: scale(16) },
  picture: { width: scale(84), height: scale(64), marginTop: -scale(24) },
});
