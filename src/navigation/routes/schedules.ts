/*
 * Binds the schedule paths to overlays for editing, participants, details, confirmation and
 * sharing. Only the two detail pages are addressable.
 */
import { overlay } from './rows';

/**
 * `/overlays/schedules/upsert-schedule/c/7` leaves `scheduleId` out, and a further `/9` sets it to
 * "9". `meetIds` is a single segment, so its page receives one string and not an array. A new row
 * with a parameter right after `schedules` could take the paths of rows below it, so its place in
 * the list matters.
 */
export default [
  overlay(
    '/overlays/schedules/upsert-schedule/:context/:contextId(/:scheduleId)',
    () => import('~/overlays/schedules/editor/UpsertScheduleOverlay'),
  ),
  overlay(
    '/overlays/schedules/upsert-schedule-participants/:contextId(/:scheduleId)',
    () => import('~/overlays/schedules/participants/UpsertScheduleParticipantsOverlay'),
  ),
  overlay(
    '/overlays/schedules/schedule-detail/:scheduleId',
    () => import('~/overlays/schedules/detail/ScheduleDetailOverlay'),
    {
      addressable: true,
    },
  ),
  overlay(
    '/overlays/schedules/scheduled-meet-detail/:scheduleId/:timestamp',
    () => import('~/overlays/schedules/detail/ScheduledMeetDetailOverlay'),
    { addressable: true },
  ),
  overlay(
    '/overlays/schedules/meet-becomes-past/:meetIds',
    () => import('~/overlays/schedules/confirm/MeetBecomesPastOverlay'),
  ),
  overlay(
    '/overlays/schedules/confirm-schedule-meets/:scheduleId',
    () => import('~/overlays/schedules/confirm/ConfirmScheduleMeetsOverlay'),
  ),
  overlay('/overlays/schedules/:scheduleId/share', () => import('~/overlays/schedules/ShareScheduleOverlay')),
];
