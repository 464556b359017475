import { changedFields } from '~/common/utilities';
import type { Wire } from '../base';
import { isSameValue } from '../base/editableCopy';
import type { Meet } from './Meet';

interface ParticipantChanges {
  /** Full records for new participants, and only the changed fields for existing ones. */
  changed: Wire[];
  /** The ids of the removed participants. */
  removed: number[];
}

/**
 * Diffs a draft's participants against the list that the editor opened with. Only the diff is saved, so that
 * anybody who joined or left meanwhile is unaffected.
 */
export function participantChanges(draft: Meet): ParticipantChanges {
  const before: Wire[] = draft.rawValue('participants') ?? [];
  const removed = new Set(before);
  const changed: Wire[] = [];
  for (const entry of draft.participants) {
    const now = entry.toJSON();
    const old = before.find((other) => isSame(other, now));
    if (!old) {
      changed.push(now);
      continue;
    }
    removed.delete(old);
    const { id: _id, is_draft: _isDraft, ...news } = changedFields(now, old, isSameValue);
    const { id, reference_type, reference_id } = old;
    if (Object.keys(news).length) changed.push({ id, reference_type, reference_id, ...news });
  }
  return { changed, removed: [...removed].map(({ id }) => id) };
}

/** Pickers create new participant models without ids, so those are matched by reference. */
function isSame(old: Wire, now: Wire): boolean {
  if (now.id) return old.id === now.id;
  return (
    old.reference_id != null &&
    old.reference_id === now.reference_id &&
    old.reference_type === now.reference_type
  );
}
