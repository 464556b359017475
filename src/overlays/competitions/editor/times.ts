/*
 * Works out which moments a picker offers for each time of a competition and stores the picked
 * one. `pickTime` gets its bounds from `pickerRange` and passes the result to `setTime`, which
 * itself rejects only a time in the past, so the order of the timeline rests on the bounds and on
 * the adjustments made when the start moves. The draft holds Unix seconds, with 0 or null for
 * unset, and the picker works with dates in milliseconds.
 */
import { action } from 'mobx';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { pickDate } from '~/components/dates/pickDate';
import { systemAlert } from '~/platform/system-alert';
import type { Competition } from '~/stores/competitions';

/** The times of a competition, by the name of their field. */
export const DatetimePickerType = {
  StartingTime: 'startDateTime',
  RegistrationOpen: 'registrationStart',
  EarlyBirdDeadline: 'registrationEarlyBirdDeadline',
  RegistrationDeadline: 'registrationDeadline',
} as const;
export type DatetimePickerType = (typeof DatetimePickerType)[keyof typeof DatetimePickerType];

/** In Unix seconds. */
interface Range {
  initial: number;
  earliest: number;
  latest?: number;
}

/**
 * The timeline runs from opening through early-bird deadline and deadline to start. A bound is the
 * nearest neighbour that is set: without an early-bird deadline, the opening is limited by the
 * deadline, and without that by the start.
 */
function preferredRange(draft: Competition, type: DatetimePickerType): Range {
  const {
    startDateTime: start,
    registrationStart: opens,
    registrationEarlyBirdDeadline: earlyBird,
    registrationDeadline: closes,
  } = draft;
  const moment = getMoment(draft.community?.timezone);
  const now = moment.unix();
  const tomorrow = moment.add(1, 'day').unix();
  switch (type) {
    case DatetimePickerType.RegistrationOpen:
      return {
        initial: opens || now + 15 * 60,
        earliest: moment.startOf('day').unix(),
        latest: earlyBird || closes || start || undefined,
      };
    case DatetimePickerType.EarlyBirdDeadline:
      return {
        initial: earlyBird || now + 3600,
        earliest: opens || now,
        latest: closes || start || undefined,
      };
    case DatetimePickerType.RegistrationDeadline:
      return { initial: closes || tomorrow, earliest: earlyBird || opens || now, latest: start || undefined };
    default:
      return { initial: start || tomorrow, earliest: now };
  }
}

/** The bounds that keep the timeline in order. They can cross, as an early-bird deadline stays when the start moves. */
export function pickerRange(draft: Competition, type: DatetimePickerType): Range {
  const { initial, earliest, latest } = preferredRange(draft, type);
  // With an earliest time on day 6 and a latest on day 3, both become day 3, so the minimum never
  // passes the maximum. Without a latest time nothing is capped.
  const cap = (time: number) => Math.min(time, latest ?? Infinity);
  return { initial: cap(initial), earliest: cap(earliest), latest };
}

/** Stores the picked minute. Returns false, and changes nothing, if it has begun already. */
export const setTime = action((draft: Competition, type: DatetimePickerType, date: Date): boolean => {
  const time = Math.floor(date.getTime() / 60_000) * 60;
  if (time < getMoment().unix()) return false;
  // Read before the assignment below, which may overwrite the start. Otherwise a deadline equal to
  // the old start could not be recognised.
  const { startDateTime: start, registrationDeadline: closes } = draft;
  draft[type] = time;
  if (type === DatetimePickerType.StartingTime) {
    // The deadline follows if it is unset, was the old start, or would fall after the new one.
    if (!closes || closes === start || closes > time) draft.registrationDeadline = time;
    // An unset opening becomes the start itself, and an earlier one stays.
    draft.registrationStart = Math.min(draft.registrationStart || time, time);
  }
  return true;
});

export function pickTime(draft: Competition, type: DatetimePickerType): void {
  const { initial, earliest, latest } = pickerRange(draft, type);
  pickDate({
    mode: 'datetime',
    title: i18n.s('common:select_datetime'),
    minuteInterval: 5,
    timezone: draft.community?.timezone,
    date: new Date(initial * 1000),
    minimumDate: new Date(earliest * 1000),
    maximumDate: latest ? new Date(latest * 1000) : undefined,
    onConfirm(date) {
      if (!setTime(draft, type, date))
        systemAlert('', i18n.s('UpsertCompetitionOverlay:competition_past_err'));
    },
  });
}
