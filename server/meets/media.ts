import { MOST_PICTURES } from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { need } from '../core/auth/permissions.ts';
import { media } from '../media/index.ts';
import { entryOf, isHostOf } from './people.ts';
import { mediaRecords } from './records.ts';
import { meets, type Meet } from './stored.ts';
import { publishMeet } from './live.ts';

/** Each picture with where it was posted. */
export const pictureRecords = (meet: Meet, viewer: User) => ({
  media: mediaRecords(meet, viewer).map(({ media: picture, origin }) => ({ ...picture, origin })),
});

export function addPicture(meet: Meet, viewer: User, id: string) {
  need(entryOf(meet, viewer.id) != null);
  const picture = media.get(id);
  if (!picture) throw invalid();
  need(picture.created_by === viewer.id);
  if (meet.media.some((held) => held.id === id)) return pictureRecords(meet, viewer);
  if (meet.media.length >= MOST_PICTURES) throw conflict('too_many_pictures');
  const saved = meets.edit(meet.id, (draft) => void draft.media.push({ id, added_by: viewer.id }));
  publishMeet('load_meet_media', saved);
  return pictureRecords(saved, viewer);
}

export function removePicture(meet: Meet, viewer: User, id: string): void {
  const picture = meet.media.find((held) => held.id === id);
  if (!picture) return;
  need(picture.added_by === viewer.id || isHostOf(meet, viewer));
  const saved = meets.edit(meet.id, (draft) => {
    draft.media = draft.media.filter((held) => held.id !== id);
  });
  publishMeet('load_meet_media', saved);
}
