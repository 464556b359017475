import type { AnnouncementRecord } from '../../contract/index.ts';
import { notices } from '../core/live/notify.ts';
import type { World } from '../world/World.ts';

const UNREAD = 3;
const AWAY = ['blocked', 'leaving', 'noah'];

/** Every demo account starts with a few unread notifications and one announcement. */
export function seedNotifications(world: World): void {
  for (const person of world.people.filter(({ key }) => key && !AWAY.includes(key)))
    world.at(world.now, async () => {
      const app = world.as(person);
      const read = notices.where({ user_id: person.id }, { order: '-timestamp' }).slice(UNREAD);
      for (const { id } of read) notices.patch(id, { read: true });
      const [, ...seen] = await app.get<AnnouncementRecord[]>('/announcements');
      await app.del('/announcements', { ids: seen.map(({ id }) => id) });
    });
}
