import type { AnnouncementRecord, NotificationRecord } from '../../contract/index.ts';
import type { World } from '../world/World.ts';

const HOUR = 3600;
const AWAY = ['blocked', 'leaving', 'noah'];

/** Those with an account to sign in with looked at their phones this morning: what came since then is new. */
export function peopleReadTheirNotices(world: World): void {
  for (const person of world.people.filter(({ key }) => key && !AWAY.includes(key)))
    world.at(world.now - 9 * HOUR, async () => {
      const app = world.as(person);
      const [, ...read] = await app.get<NotificationRecord[]>('/notifications');
      await app.put('/notifications/read', { notification_ids: read.map(({ id }) => id) });
      const [, ...seen] = await app.get<AnnouncementRecord[]>('/announcements');
      await app.del('/announcements', { ids: seen.map(({ id }) => id) });
    });
}
