import { MeetType, ScheduleErrorCode, ScheduleParticipantStatus } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { sendDraft } from '~/components/activityForm';
import stores from '~/stores';
import { failureText } from '~/stores/base/failureText';
import { type Schedule, ScheduleParticipant } from '~/stores/schedules';
import { suggestedName } from './scheduleTexts';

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

/**
 * Who is left after the save. Nobody plays in a listing, so a schedule that becomes one keeps only its hosts and
 * coaches, as spectators. That waits for the save, since the user may still change the type back.
 */
export function remainingPeople({ id, meetType, participants, states }: Schedule): ScheduleParticipant[] {
  const before = states.schedules.getByScheduleId(id)?.meetType ?? MeetType.Managed;
  if (meetType !== MeetType.Listing || before === MeetType.Listing) return participants;
  const status = ScheduleParticipantStatus.Spectator;
  return participants
    .filter(({ isHost, isCoach }) => isHost || isCoach)
    .map((entry) => new ScheduleParticipant(states, { ...entry.toJSON(), status }));
}

/** Creates or updates the schedule. After a failure it shows the reason and resolves to null. */
export async function saveDraft(draft: Schedule, isUpdate: boolean): Promise<SavedDraft | null> {
  const { app, schedules } = stores.services;
  // The error of an earlier attempt would hide the outcome of this one.
  app.ui.cancelIndicate();
  const name = draft.name.trim() ? draft.name : suggestedName(draft);
  const values = { name, participants: remainingPeople(draft) };
  const response = await sendDraft(draft, values, async () =>
    isUpdate
      ? schedules.schedule.saveSchedule(draft, { silent: true })
      : schedules.schedule.createSchedule(draft, { silent: true }),
  );
  if (response.isOutdated) return null;
  if (!response.isSuccess) {
    app.ui.indicateError(refusalText(response));
    return null;
  }
  const errors = 'errors' in response.body ? response.body.errors : [];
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
