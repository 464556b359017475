import { NotificationReferenceType, type NotificationRecord } from '../../contract/index.ts';
import type { Frozen } from '../core/data/db.ts';
import { notices } from '../core/live/notify.ts';
import type { Routes } from '../core/http/routes.ts';
import { announcementsFor, dismissAnnouncements } from './announcements.ts';

const MOST = 1000;
const { Group, Meet, Player } = NotificationReferenceType;
/** The reference types with numeric ids. All others have string ids. */
const NUMBERED: readonly NotificationReferenceType[] = [Group, Meet, Player];

type Stored = NonNullable<ReturnType<typeof notices.get>>;

function noticeRecord({ user_id: _user, ...notice }: Stored): Frozen<NotificationRecord> {
  const { reference_type, reference_id } = notice;
  return { ...notice, reference_id: NUMBERED.includes(reference_type) ? Number(reference_id) : reference_id };
}

export function notificationsRoutes(on: Routes): void {
  on.get('/notifications', ({ viewer, input }) =>
    notices
      .where(
        { user_id: viewer.id, timestamp: { min: input.integer('min_timestamp') ?? 0 } },
        { order: '-timestamp', limit: MOST },
      )
      .map(noticeRecord),
  );

  on.put('/notifications/read', ({ viewer, input }) => {
    for (const { id, user_id, read } of notices.all(input.texts('notification_ids')))
      if (user_id === viewer.id && !read) notices.patch(id, { read: true });
  });

  on.get('/announcements', ({ viewer }) => announcementsFor(viewer.id));
  on.del('/announcements', ({ viewer, input }) => dismissAnnouncements(viewer.id, input.texts('ids')));
}
