/*
 * Lists the schedule pages to open as `marcus`. Nearly all addresses derive from one schedule,
 * which `sunriseDrills` looks up anew for each row that asks; the last row uses a meet instead.
 * Pages that belong on top of the schedule editor also name it in `over`.
 */
import type { ApiUser } from '../api/user';
import { clubNamed, meetNamed } from './find';
import type { Row } from './Row';

async function sunriseDrills(api: ApiUser) {
  const club = await clubNamed(api, 'Venice Dink Club');
  const { schedules } = await api.send('POST', '/schedules/post_workaround', { context_id: club.id });
  // Destructuring throws when no schedule has this name, so a change in the demo data fails here
  // and not later, on an address that contains `undefined`.
  const { id } = schedules.find(({ name }: { name: string }) => name === 'Sunrise drills');
  return {
    id,
    clubId: club.id,
    detail: `/overlays/schedules/schedule-detail/${id}`,
    editor: `/overlays/schedules/upsert-schedule/group/${club.id}/${id}`,
  };
}

/**
 * In Unix seconds, not the milliseconds of `Date.now()`: at 1,700,000,000 it gives 1,702,592,000.
 * Being relative to now, the time stays in the future whenever the rows run.
 */
const inAMonth = () => Math.floor(Date.now() / 1000) + 30 * 86400;

export default [
  {
    route: '/overlays/schedules/schedule-detail/:scheduleId',
    user: 'marcus',
    find: async (api) => ({ uri: (await sunriseDrills(api)).detail }),
    text: 'You host every week',
  },
  {
    route: '/overlays/schedules/scheduled-meet-detail/:scheduleId/:timestamp',
    user: 'marcus',
    find: async (api) => ({
      uri: `/overlays/schedules/scheduled-meet-detail/${(await sunriseDrills(api)).id}/${inAMonth()}`,
    }),
    text: 'Scheduled meet',
  },
  {
    route: '/overlays/schedules/:scheduleId/share',
    user: 'marcus',
    find: async (api) => ({ uri: `/overlays/schedules/${(await sunriseDrills(api)).id}/share` }),
    text: 'Next meet',
  },
  {
    route: '/overlays/schedules/upsert-schedule/:context/:contextId(/:scheduleId)',
    user: 'marcus',
    find: async (api) => ({ uri: (await sunriseDrills(api)).editor }),
    text: 'Edit schedule',
  },
  {
    route: '/overlays/schedules/upsert-schedule-participants/:contextId(/:scheduleId)',
    user: 'marcus',
    async find(api) {
      // One lookup supplies both addresses, so the editor underneath and the participants page
      // concern the same schedule.
      const { id, clubId, editor } = await sunriseDrills(api);
      return { over: editor, uri: `/overlays/schedules/upsert-schedule-participants/${clubId}/${id}` };
    },
    text: 'Admins',
  },
  {
    route: '/overlays/schedules/confirm-schedule-meets/:scheduleId',
    user: 'marcus',
    async find(api) {
      const { id, editor } = await sunriseDrills(api);
      // The single entry in `fms` is what the "1 meet" in the expected text counts; another entry
      // would need another text.
      const data = { isUpdate: true, fms: [{ refStartDateTime: inAMonth() }] };
      return { over: editor, uri: `/overlays/schedules/confirm-schedule-meets/${id}`, data };
    },
    text: "We'll create 1 meet",
  },
  {
    route: '/overlays/schedules/meet-becomes-past/:meetIds',
    user: 'marcus',
    find: async (api) => ({
      uri: `/overlays/schedules/meet-becomes-past/${(await meetNamed(api, 'Saturday doubles')).id}`,
    }),
    text: 'Saved, but these meets keep their time',
  },
] satisfies Row[];
