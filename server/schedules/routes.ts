/*
 * Maps the schedule URLs to handlers that load a schedule, check the viewer and pass the work on
 * to the modules for changes, leaving and publishing. Rights come in steps: participants may
 * remove themselves, hosts may also edit, and club admins may also delete, publish early and
 * remove others. Reads go through `maySeeSchedule` and return records built for the viewer. Links
 * to the next meet are worked out on each request, so a shared link keeps up with changes.
 */
import {
  clubPath,
  isoWeekAt,
  MeetStatus,
  MOST_IDS,
  ScheduleStatus,
  UserRole,
  type NextMeetRecord,
  type Uuid,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { forbidden, invalid, notFound } from '../core/http/errors.ts';
import { atMost, oneOf } from '../core/http/input.ts';
import { isSelf, need } from '../core/auth/permissions.ts';
import { redirect } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { clubs, clubAccessOrNull } from '../groups/index.ts';
import { maySeeMeet, meets } from '../meets/index.ts';
import { changeStatus, createSchedule, deleteSchedule, saveSchedule } from './changes.ts';
import { leaveSchedule } from './leaving.ts';
import { publishSchedule } from './live.ts';
import { clubOf, makeMeet, meetOfWeek, zoneOf } from './publish.ts';
import { isScheduleAdmin, maySeeSchedule, ownPart, scheduledMeetRecord, scheduleRecord } from './records.ts';
import { startInWeek } from './rules.ts';
import { schedules, type Schedule } from './stored.ts';

/**
 * Runs before the permission checks, so an unknown id ends as not found and later code can rely on
 * a schedule.
 */
function existingSchedule(id: Uuid): Schedule {
  const schedule = schedules.get(id);
  if (!schedule) throw notFound();
  return schedule;
}

/**
 * Being a host is not enough here; the viewer must be an admin of the schedule's club.
 */
function administeredSchedule(call: Call): Schedule {
  const schedule = existingSchedule(call.param('id'));
  need(isScheduleAdmin(call.viewer, schedule));
  return schedule;
}

const mayEdit = (viewer: Call['viewer'], schedule: Schedule) =>
  isScheduleAdmin(viewer, schedule) || (ownPart(schedule, viewer)?.is_host ?? false);

/**
 * When ids are given, `context_id` is ignored. Schedules picked by id are not checked for access
 * here, so the caller must filter them. An unknown or closed club gives an empty list, not an
 * error.
 */
function requestedSchedules({ input, viewer }: Call): Schedule[] {
  const ids = atMost(input.texts('ids'), MOST_IDS);
  if (ids.length) return schedules.all(new Set(ids));
  const club = clubs.get(input.integer('context_id') ?? 0);
  return club && clubAccessOrNull(viewer, club) ? schedules.where({ context_id: club.id }) : [];
}

/** Schedules that the client has cached unchanged are returned as ids only. */
function listSchedules(call: Call) {
  const hashes = new Set(call.input.texts('hashes'));
  // Records are built in full before the comparison, because the hash belongs to the finished
  // record. An id in neither resulting list is gone or hidden from the viewer.
  const records = requestedSchedules(call)
    .filter((schedule) => maySeeSchedule(call.viewer, schedule))
    .map((schedule) => scheduleRecord(schedule, call.viewer));
  return {
    schedules: records.filter(({ hash }) => !hashes.has(hash)),
    cached: records.filter(({ hash }) => hashes.has(hash)).map(({ id }) => id),
  };
}

function meetsIn(call: Call) {
  const { input, viewer } = call;
  const schedule = existingSchedule(call.param('id'));
  if (!maySeeSchedule(viewer, schedule, input.text('group_access_token'))) throw forbidden();
  const [min, max] = [input.integer('min_start_datetime'), input.integer('max_start_datetime')];
  const order = input.integer('sort_dir') === -1 ? '-start_datetime' : 'start_datetime';
  // A missing bound becomes undefined, which leaves that side of the range open.
  const start_datetime = { min: min ?? undefined, max: max ?? undefined };
  // Of past meets only those that the viewer can open. A week to come has its meet in any case.
  const isPast = min == null && max != null;
  const { offset, limit } = input.page(200);
  // Filtering comes before slicing, so hidden meets take no place on a page: with offset 0 and
  // limit 2, if the first of four is hidden, the second and third are returned.
  return meets
    .where({ schedule_id: schedule.id, start_datetime }, { order })
    .filter((meet) => !isPast || maySeeMeet(viewer, meet))
    .slice(offset, offset + limit)
    .map((meet) => scheduledMeetRecord(meet, viewer));
}

/** Publishes a meet early, or recreates a deleted one. There is at most one meet per week. */
function publishNow(call: Call) {
  const schedule = administeredSchedule(call);
  const wanted = call.input.timestamp('start_datetime');
  if (wanted == null || schedule.status !== ScheduleStatus.Active) throw invalid();
  const zone = zoneOf(schedule);
  // The timestamp only picks the week, in the club's timezone; the start comes from the schedule.
  // Sunday 23:30 UTC already counts as the next week in a UTC+1 zone.
  const week = isoWeekAt(wanted, zone);
  const start = startInWeek(schedule, zone, week);
  // `weeks_done` is not consulted, unlike in `publishDueMeets`, which is what lets a deleted meet
  // be made again. A held meet is returned as it is, so repeating the request creates nothing.
  const held = meetOfWeek(schedule, week);
  if (!held && start <= clock.now()) throw invalid('start_datetime_in_past');
  const meet = held ?? makeMeet(schedule, start, call.viewer.id);
  if (!held) publishSchedule('load_schedule', schedule);
  return { meet: scheduledMeetRecord(meet, call.viewer) };
}

/** The shared link of the schedule's next meet, or of its club. */
function nextLink(schedule: Schedule): string {
  // Ascending order makes the first remaining meet the nearest. If tomorrow's is cancelled, the
  // link leads to the one after it.
  const [meet] = meets
    .where({ schedule_id: schedule.id, start_datetime: { min: clock.now() } }, { order: 'start_datetime' })
    .filter(({ status }) => status !== MeetStatus.Cancelled);
  return meet ? `/m/${meet.reference_code}` : clubPath(clubOf(schedule).slug);
}

/** A permanent link. Without the installed app, the site redirects it; the app says so if the schedule is gone. */
function redirectToNextMeet(call: Call) {
  const id = call.param('id');
  const schedule = schedules.get(id);
  // The id is unchecked text from the URL when no schedule matches, so it is encoded to stay a
  // single path segment.
  return redirect(schedule ? nextLink(schedule) : `/s/${encodeURIComponent(id)}`);
}

export function schedulesRoutes(on: Routes): void {
  // Uses POST because the ids and hashes may not fit in a URL.
  on.post('/schedules/post_workaround', listSchedules);
  on.post('/schedules', (call) => scheduleRecord(createSchedule(call.viewer, call.input), call.viewer));
  on.put('/schedules/:id', (call) => {
    const schedule = existingSchedule(call.param('id'));
    need(mayEdit(call.viewer, schedule));
    const saved = saveSchedule(schedule, call.viewer, call.input);
    // Uses the schedule that the save returned, since the one loaded above may be outdated.
    return { schedule: scheduleRecord(saved.schedule, call.viewer), errors: saved.errors };
  });
  on.put('/schedules/:id/status', (call) => {
    const schedule = existingSchedule(call.param('id'));
    // A viewer with the `UserRole.Admin` role may change the status without hosting the schedule
    // or running its club.
    need(mayEdit(call.viewer, schedule) || call.viewer.role === UserRole.Admin);
    changeStatus(schedule, oneOf(ScheduleStatus, call.input.integer('status')), call.viewer.id);
  });
  on.del('/schedules/:id', (call) => {
    // Deleting a schedule that is already gone succeeds without doing anything; rights are checked
    // only when it exists.
    if (schedules.get(call.param('id'))) deleteSchedule(administeredSchedule(call), call.viewer.id);
  });
  on.del('/schedules/:id/participants/:type/:reference', (call) => {
    const [schedule, userId] = [existingSchedule(call.param('id')), call.id('reference')];
    need(isSelf(call.viewer, userId) || isScheduleAdmin(call.viewer, schedule));
    leaveSchedule(schedule, userId);
  });
  on.get('/schedules/:id/meets', meetsIn);
  on.post('/schedules/:id/meets', publishNow);
  on.get('/schedules/:id/next', (call): NextMeetRecord => ({
    link: nextLink(existingSchedule(call.param('id'))),
  }));

  on.web.get('/s/:id/next', redirectToNextMeet);
  on.web.get('/vi/s/:id/next', redirectToNextMeet);
}
