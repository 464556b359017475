import { PUBLISH_LEAD_TIMES } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { pickDate } from '~/components/dates/pickDate';
import { DurationRow, PlaceRow, TeeTimes } from '~/components/activityForm';
import { RowGroup, Setting } from '~/components/forms';
import { teeTime } from '~/components/participants/teeTimes';
import { ChoicePill, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { Schedule } from '~/stores/schedules';
import { formatPublished } from '../scheduleTexts';
import type { ScheduleEditor } from './ScheduleEditor';
import { WeekdayPicker } from './WeekdayPicker';

const DAY = 86400;

function leadTimeText(seconds: number): string {
  if (!PUBLISH_LEAD_TIMES.includes(seconds)) return formatPublished(seconds);
  const days = seconds / DAY;
  if (days >= 7) return i18n.s('UpsertScheduleOverlay:publish_week', { time: days / 7 });
  if (days > 1) return i18n.s('UpsertScheduleOverlay:publish_day', { time: days });
  return i18n.s('UpsertScheduleOverlay:publish_hour', { time: 24 });
}

const pickLeadTime = (schedule: Schedule) =>
  stores.services.app.ui.showActionSheet({
    title: i18n.s('UpsertScheduleOverlay:choose_publish_time'),
    options: PUBLISH_LEAD_TIMES.map((seconds) => ({
      key: String(seconds),
      text: leadTimeText(seconds),
      selected: seconds === schedule.publishLeadTime,
      delay: 0,
      action: () => (schedule.publishLeadTime = seconds),
    })),
  });

function pickStartTime(schedule: Schedule, timezone: string | undefined): void {
  const now = getMoment(Date.now(), timezone);
  pickDate({
    mode: 'time',
    timezone,
    date: (schedule.startTime ? now.atTimeOfDay(schedule.startTime) : now.startOf('hour')).toDate(),
    onConfirm(date) {
      schedule.startTime = getMoment(date, timezone).startOf('minute').timeOfDay();
      if (!schedule.startTime)
        stores.services.app.ui.indicateError(i18n.s('UpsertScheduleOverlay:no_midnight'));
    },
  });
}

/** Weekday, format, start or tee times, duration, place and lead time. Times are those of the club's community. */
export const UpsertScheduleWeeklyScheduleComponent = observer(({ editor }: { editor: ScheduleEditor }) => {
  const { schedule, club } = editor;
  const { sport } = club;
  const timezone = club.community?.timezone;
  return (
    <>
      <Text type="groupLabel" role="heading" style={styles.title}>
        {i18n.s('UpsertScheduleOverlay:weekly_schedule')}
      </Text>
      <WeekdayPicker
        value={schedule.frequencyUnit}
        onChange={(weekday) => (schedule.frequencyUnit = weekday)}
      />
      <Text type="groupLabel" role="heading" style={styles.title}>
        {i18n.s('UpsertScheduleOverlay:meet_details')}
      </Text>
      {sport && (
        <View role="radiogroup" aria-label={i18n.s('matches:format')} style={styles.formats}>
          <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={22} />
          {sport.formats.map((format) => (
            <ChoicePill
              key={format.id}
              label={capitalize(i18n.s(`sports:${sport.key}.formats.${format.key}`))}
              isChosen={format.id === schedule.sportFormatId}
              onPress={() => editor.selectFormat(format)}
            />
          ))}
        </View>
      )}
      <RowGroup>
        {schedule.isGolfTeeTime ? (
          <TeeTimes
            slots={schedule.slots}
            timezone={timezone}
            hasError={editor.hasError('teeTimes')}
            onChange={(slots) => (schedule.slots = slots)}
          />
        ) : (
          <Setting
            icon="ico-timer"
            placeholder={i18n.s('UpsertScheduleOverlay:select_start_time')}
            name={schedule.startTime ? teeTime(schedule.startTime) : null}
            isValidError={editor.hasError('start')}
            action={() => pickStartTime(schedule, timezone)}
          />
        )}
        <DurationRow
          value={schedule.duration}
          hasError={editor.hasError('duration')}
          onChange={(seconds) => (schedule.duration = seconds)}
        />
        <PlaceRow
          communityId={club.communityId}
          location={schedule.location}
          isToBeDetermined={schedule.locationId === null}
          onChange={editor.setPlace}
        />
        <Setting
          icon="ico-weekend"
          placeholder={i18n.s('UpsertScheduleOverlay:choose_time_create_meet')}
          name={schedule.publishLeadTime ? leadTimeText(schedule.publishLeadTime) : null}
          isValidError={editor.hasError('leadTime')}
          action={() => pickLeadTime(schedule)}
        />
      </RowGroup>
    </>
  );
});

const styles = StyleSheet.create({
  title: { marginTop: scale(4), marginBottom: -scale(4), marginHorizontal: scale(4) },
  formats: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(4),
  },
});
