import { ScheduleErrorCode } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { failureText } from '~/stores/base/failureText';
import type { Schedule } from '~/stores/schedules';

export interface SavedDraft {
  /** The server saved the schedule but could not update all of its meets. */
  hasErrors: boolean;
  /** The meets whose new time would lie in the past. */
  pastMeetIds: number[];
}

function refusalText(response: APIResponse): string {
  const { errorCode, status, isWorthRetrying } = response;
  if (errorCode === 'too_many') return i18n.s('UpsertScheduleOverlay:too_many');
  if (status === 403) return i18n.s('UpsertScheduleOverlay:not_allowed');
  return isWorthRetrying ? i18n.s('UpsertScheduleOverlay:save_failed') : failureText(response);
}

/** Creates or updates the schedule. After a failure it shows the reason and resolves to null. */
export async function saveDraft(draft: Schedule, isUpdate: boolean): Promise<SavedDraft | null> {
  const { app, schedules } = stores.services;
  // The error of an earlier attempt would hide the outcome of this one.
  app.ui.cancelIndicate();
  const update = isUpdate ? await schedules.schedule.saveSchedule(draft, { silent: true }) : null;
  const response = update ?? (await schedules.schedule.createSchedule(draft, { silent: true }));
  if (response.isOutdated) return null;
  if (!response.isSuccess) {
    app.ui.indicateError(refusalText(response));
    return null;
  }
  const errors = update?.body.errors ?? [];
  return {
    hasErrors: errors.length > 0,
    pastMeetIds: errors
      .filter(({ code }) => code === ScheduleErrorCode.MeetBecomesPast)
      .map(({ data }) => data.meet_id),
  };
}

export async function showPastMeets({ pastMeetIds }: SavedDraft): Promise<void> {
  if (!pastMeetIds.length) return;
  await stores.services.navigation.post(`/overlays/schedules/meet-becomes-past/${pastMeetIds.join(',')}`);
}
