/*
 * Shows, picks and clears the start of a match. The start is kept as Unix seconds, with null for
 * an unscheduled match, and both changes go through one save function. Display and picker use the
 * competition's time zone.
 */
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { pickDate } from '~/components/dates/pickDate';
import stores from '~/stores';
import type { MatchProps } from '../matches/card/sides';

/** In the time zone of the competition. Null for a match that is not scheduled. */
export const startText = ({ competition, match }: MatchProps) =>
  match.startDateTime
    ? formatDateFromUnix(
        match.startDateTime,
        competition.community?.timezone,
        i18n.s('matches:match_start_datetime_format'),
      )
    : null;

const saveStart = ({ competition, match }: MatchProps, startDateTime: number | null) =>
  stores.services.competitions.match.scheduleMatch(competition.id, match, { startDateTime });

export function pickStart(props: MatchProps): void {
  const { startDateTime } = props.match;
  const now = new Date();
  pickDate({
    mode: 'datetime',
    minimumDate: now,
    timezone: props.competition.community?.timezone,
    date: startDateTime ? new Date(startDateTime * 1000) : now,
    // Cuts the time to a whole minute and turns milliseconds into seconds: 125,000 ms gives 2
    // minutes, hence 120.
    onConfirm: (date) => void saveStart(props, Math.floor(date.getTime() / 60_000) * 60),
  });
}

export function askToClearStart(props: MatchProps): void {
  stores.services.app.ui.confirm({
    body: i18n.s('matches:clear_schedule_alert'),
    no: i18n.s('common:dismiss'),
    yes: i18n.s('matches:clear'),
    // Null, not 0, is what marks the match as unscheduled when saving.
    onConfirm: () => saveStart(props, null),
  });
}
