import { DenormalizedGroupScope } from 'contract';
import type { APIResponse } from '~/common/http';
import { Loader } from '~/common/loading';
import stores from '~/stores';
import type { Schedule } from '~/stores/schedules';

/** The schedule, and its club if that is not cached: sport, time zone and permissions come from the club. */
export async function loadScheduleWithClub(id: string): Promise<APIResponse> {
  const { schedules, groups } = stores.services;
  const response = await schedules.loadScheduleById(id);
  const schedule = response.model;
  if (!schedule || schedule.group) return response;
  return groups.group.loadGroupById(schedule.contextId, [DenormalizedGroupScope.User]);
}

/** Its value always has a `group` and a `community`. */
export const scheduleLoader = (id: string) =>
  new Loader<Schedule>({
    load: () => loadScheduleWithClub(id),
    cached() {
      const schedule = stores.states.schedules.getByScheduleId(id);
      return schedule?.community ? schedule : undefined;
    },
  });

/** The editor's draft, if it is the one that a route names. */
export function draftWithId(id: string | undefined): Schedule | null {
  const { draftSchedule } = stores.states.schedules;
  return draftSchedule?.id === id ? draftSchedule : null;
}
