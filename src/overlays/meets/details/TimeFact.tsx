import { MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { teeTime } from '~/components/participants';
import { IconButton } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { DateLeaf } from '~/components/dates/DateLeaf';
import { Fact } from '~/components/details/Fact';
import { hoursOf } from './hoursOf';

function timeNote(meet: Meet): string {
  const [first] = meet.slots;
  const own = meet.userParticipant;
  if (meet.isGolfTeeTime && own?.isConfirm && own.slot !== null)
    return i18n.s('MeetDetailOverlay:own_tee', { time: teeTime(Number(own.slot)) });
  if (meet.isGolfTeeTime && first !== undefined)
    return i18n.s('MeetDetailOverlay:first_tee', { time: teeTime(first) });
  const time = meet.startDateTimeLocalMoment.format(i18n.s('datetime:time_format'));
  return `${time} · ${i18n.s('datetime:duration_hours', { duration: hoursOf(meet.duration) })}`;
}

export const TimeFact = observer(({ meet }: { meet: Meet }) => {
  const start = meet.startDateTimeLocalMoment;
  const hasBegun = meet.startDateTime < getCurrentTimestamp();
  const isOff = meet.status === MeetStatus.Cancelled;
  const pattern = hasBegun
    ? i18n.s('MeetDetailOverlay:format_datetime_year')
    : i18n.s('MeetDetailOverlay:format_datetime');
  return (
    <Fact
      mark={<DateLeaf day={start} />}
      text={capitalize(start.format(pattern))}
      note={timeNote(meet)}
      isOff={isOff}
      isStruck={isOff}
      action={!isOff && <CalendarButton meet={meet} />}
    />
  );
});

/** Adds the meet to the device's calendar, or removes it. */
const CalendarButton = observer(({ meet }: { meet: Meet }) => {
  const isWorking = useRef(false);
  const isAdded = meet.calendarEventId !== null;
  const onToggleCalendarEvent = async () => {
    if (isWorking.current) return;
    isWorking.current = true;
    const { calendar } = stores.services.app;
    await (isAdded ? calendar.removeMeetCalendarEvent(meet) : calendar.saveMeetCalendarEvent(meet));
    isWorking.current = false;
  };
  return (
    <IconButton
      icon={isAdded ? 'ico-check-circle' : 'ico-calendar'}
      size={22}
      color={isAdded ? Colors.MEDIUMGREEN : Colors.BLUE}
      label={i18n.s(isAdded ? 'MeetDetailOverlay:remove_from_calendar' : 'MeetDetailOverlay:add_to_calendar')}
      onPress={() => void onToggleCalendarEvent()}
      style={styles.flush}
    />
  );
});

/** Aligns the icon itself, not its padding, with the text above and below. */
const styles = StyleSheet.create({ flush: { marginRight: -10 } });
