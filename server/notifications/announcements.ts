import {
  AnnouncementType,
  type Id,
  type KudosAnnouncementRecord,
  type Seconds,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { kudosGiven } from '../kudos/index.ts';

type Kudos = KudosAnnouncementRecord['data'];

interface AnnouncementDocument extends Omit<KudosAnnouncementRecord, 'type'> {
  id: Uuid;
  user_id: Id;
  timestamp: Seconds;
  data: Kudos;
}

/** Shown on the home page until the user dismisses them. */
const announcements = collection<AnnouncementDocument>('announcements', {
  indexes: [['user_id', 'timestamp']],
});

function oneMore(counts: Frozen<Kudos['kudos']>, kudo_dimension_id: Id): Frozen<Kudos['kudos']> {
  const isSame = (each: { kudo_dimension_id: Id }) => each.kudo_dimension_id === kudo_dimension_id;
  if (!counts.some(isSame)) return [...counts, { kudo_dimension_id, count: 1 }];
  return counts.map((each) => (isSame(each) ? { ...each, count: each.count + 1 } : each));
}

/** One announcement per recipient and activity, updated as more kudos arrive. */
kudosGiven.on((activity, given) => {
  for (const { target_user_id: user_id, source_id, kudo_dimension_id } of given) {
    const before = announcements
      .where({ user_id })
      .find((held) => held.reference_id === `${activity.type}` && held.reference2_id === activity.id);
    announcements.add({
      id: before?.id,
      user_id,
      timestamp: clock.now(),
      reference_id: `${activity.type}`,
      reference2_id: activity.id,
      data: {
        sport_id: activity.sport_id,
        context_name: activity.name || null,
        source_user_ids: [...new Set([...(before?.data.source_user_ids ?? []), source_id!])],
        kudos: oneMore(before?.data.kudos ?? [], kudo_dimension_id),
      },
    });
  }
});

/** The newest first. */
export const announcementsFor = (user_id: Id) =>
  announcements
    .where({ user_id }, { order: '-timestamp' })
    .map((held) => ({ ...held, type: AnnouncementType.KudoReceived }));

export function dismissAnnouncements(userId: Id, ids: readonly string[]): void {
  for (const { id, user_id } of announcements.all(ids)) if (user_id === userId) announcements.remove(id);
}
