import { MOST_PICTURES, type ClubMediaRecord } from '../../contract/index.ts';
import { conflict, forbidden, invalid } from '../core/http/errors.ts';
import type { User } from '../core/data/users.ts';
import { need } from '../core/auth/permissions.ts';
import { media } from '../media/index.ts';
import { requireClubInside, type ClubAccess } from './access.ts';
import { patchClub } from './changes.ts';
import { isIn, type Club } from './clubs.ts';
import { mediaRecords } from './records.ts';

/** Members add photos to the library, administrators the cover. */
export function addMedia(access: ClubAccess, id: string, is_cover: boolean): ClubMediaRecord[] {
  const { club, viewer, isAdmin, own } = access;
  need(isAdmin || (isIn(own) && !is_cover));
  const picture = media.get(id);
  if (!picture) throw invalid('nothing_uploaded');
  if (picture.created_by !== viewer.id) throw forbidden();
  const held = club.media.some((item) => item.id === id);
  if (!held && club.media.length >= MOST_PICTURES) throw conflict('too_many_pictures');
  const added = { id, is_cover };
  // The first cover is the one displayed.
  const list = is_cover ? [added, ...club.media] : [...club.media, added];
  const saved = held ? club : patchClub(club, { media: list });
  return mediaRecords(saved).filter((record) => record.media.id === id);
}

export function removeMedia(viewer: User, club: Club, id: string): void {
  const { isAdmin } = requireClubInside(viewer, club);
  if (!club.media.some((item) => item.id === id)) return;
  need(isAdmin || media.get(id)?.created_by === viewer.id);
  patchClub(club, { media: club.media.filter((item) => item.id !== id) });
}
