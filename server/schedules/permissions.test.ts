/*
 * Sets up one private schedule in a club, then returns rows of viewer, method, path and sometimes
 * a body for `permissionTable` to send. The rows cover creating, editing, changing status,
 * deleting, removing a participant, and publishing or listing meets.
 */
import { randomUUID } from 'node:crypto';
import {
  MeetPrivacy,
  ScheduleContext,
  ScheduleParticipantType,
  ScheduleStatus,
} from '../../contract/index.ts';
import { newClub } from '../testing.ts';
import { clock } from '../core/clock.ts';
import { ok, people, permissionTable } from '../permissionTable.ts';

permissionTable('schedules refuse whoever lacks the role', async (server) => {
  const [admin, host, member, outsider] = people(server, 'Admin', 'Host', 'Member', 'Outsider');
  // The host is a participant with `is_host` but did not create the club, so the host's delete row
  // tells hosting apart from running the club.
  const schedule = {
    context: ScheduleContext.Group,
    context_id: (await newClub(admin, [host, member])).id,
    start_time: 18 * 3600,
    publish_lead_time: 86400,
    privacy: MeetPrivacy.Private,
    participants: [admin, host].map(({ id }) => ({ reference_id: id, is_host: true })),
  };
  const path = `/schedules/${(await ok(admin.post('/schedules', { ...schedule, id: randomUUID() }))).id}`;
  return [
    [member, 'post', '/schedules', { ...schedule, id: randomUUID() }],
    [member, 'put', path, { name: 'Mine' }],
    [member, 'put', `${path}/status`, { status: ScheduleStatus.Suspended }],
    [host, 'del', path],
    [member, 'del', `${path}/participants/${ScheduleParticipantType.User}/${host.id}`],
    [member, 'post', `${path}/meets`, { start_datetime: clock.now() + 86400 }],
    [outsider, 'get', `${path}/meets`],
  ];
});
