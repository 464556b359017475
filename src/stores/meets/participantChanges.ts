import type { Wire } from '../base';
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
    const news = Object.entries(now).filter(
      ([key, value]) => !isLocal(key) && written(value) !== written(old[key]),
    );
    const { id, reference_type, reference_id } = old;
    if (news.length) changed.push({ id, reference_type, reference_id, ...Object.fromEntries(news) });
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

const isLocal = (key: string) => key === 'id' || key === 'is_draft';

/**
 * Normalises a value for comparison. Tags are an array in responses and a string in copies; absent, null and
 * false are equal.
 */
function written(value: unknown): string {
  if (Array.isArray(value)) return value.join();
  return typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value || '');
}
