import { notBuiltYet } from '../NotBuiltYet';
import { overlay } from './rows';

export default [
  overlay(
    '/overlays/schedules/upsert-schedule/:context/:contextId(/:scheduleId)',
    notBuiltYet('UpsertScheduleOverlay'),
  ),
  overlay(
    '/overlays/schedules/upsert-schedule-participants/:contextId(/:scheduleId)',
    notBuiltYet('UpsertScheduleParticipantsOverlay'),
  ),
  overlay('/overlays/schedules/schedule-detail/:scheduleId', notBuiltYet('ScheduleDetailOverlay'), {
    addressable: true,
  }),
  overlay(
    '/overlays/schedules/scheduled-meet-detail/:scheduleId/:timestamp',
    notBuiltYet('ScheduledMeetDetailOverlay'),
    { addressable: true },
  ),
  overlay('/overlays/schedules/meet-becomes-past/:meetIds', notBuiltYet('MeetBecomesPastOverlay')),
  overlay(
    '/overlays/schedules/confirm-schedule-meets/:scheduleId',
    notBuiltYet('ConfirmScheduleMeetsOverlay'),
  ),
  overlay('/overlays/schedules/:scheduleId/share', notBuiltYet('ShareScheduleOverlay')),
];
