import type { Wire } from '../base';
import type { Meet } from './Meet';

interface ParticipantChanges {
  /** New participants whole, and of changed ones what is new. */
  changed: Wire[];
  /** The ids of those who were taken out. */
  removed: number[];
}

/**
 * What an editor did to the participants, against the list it opened with. Only that is saved: whoever has joined or
 * left meanwhile stays as the server has them.
 */
export function participantChanges(draft: Meet): ParticipantChanges {
  const before: Wire[] = draft.brought('participants') ?? [];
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

/** A picker builds people anew, without the ids of their entries. */
function isSame(old: Wire, now: Wire): boolean {
  if (now.id) return old.id === now.id;
  return (
    old.reference_id != null &&
    old.reference_id === now.reference_id &&
    old.reference_type === now.reference_type
  );
}

const isLocal = (key: string) => key === 'id' || key === 'is_draft';

/** Tags are a list in replies and a text in copies; absent, null and no are the same. */
function written(value: unknown): string {
  if (Array.isArray(value)) return value.join();
  return typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value || '');
}
