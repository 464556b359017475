import i18n from '~/common/i18n';
import { getMoment, type ZonedTime } from '~/common/time';
import { sportName } from '~/components/sports/sportNames';
import type { Meet } from '~/stores/meets';

/** "this Friday at 7:00 PM", as long as a weekday is enough to know the day. */
function whenOf(start: ZonedTime): string {
  const now = getMoment(start.zone);
  const kind = start.isSame(now, 'week')
    ? 'datetime:date_time.current_week'
    : start.isSame(now.add(1, 'week'), 'week')
      ? 'datetime:date_time.next_week'
      : 'datetime:full_date_time.time_first';
  return start.format(i18n.s(kind));
}

/** The title and body of the notification. */
export function noticeOf(meet: Meet, host: string): { title: string; body: string } {
  const { approvedParticipants, location, name, numPlayers, sport, startDateTimeLocalMoment } = meet;
  return {
    title: sport ? `${sportName(sport)}: ${name}` : name,
    body: i18n.s('PromoteMeetOverlay:notification.body', {
      name: host,
      num: Math.max(0, numPlayers - approvedParticipants.length),
      datetime: whenOf(startDateTimeLocalMoment),
      location: location?.name || i18n.s('PromoteMeetOverlay:notification.no_place'),
    }),
  };
}
