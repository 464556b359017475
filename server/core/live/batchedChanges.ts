import type { Id, Uuid } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { collection } from '../data/db.ts';
import { jobs } from '../jobs.ts';

const MINUTE = 60;

export interface BatchedChange<Before> {
  before: Before;
  /** Null if several users made the changes. */
  by: Id | null;
}

const changes = collection<BatchedChange<object> & { id: string }>('unreported_changes');

/**
 * Reports the changes of an object together, a minute after the first: an organiser who corrects a time three times
 * notifies everybody once, and of what is true in the end. Returns a function to call with the state before each
 * change. Of several changes to a field, the first one's state is kept. Urgent ones are reported at once.
 */
export function reportBatched<Before extends object, Ref extends Id | Uuid = Id>(
  kind: string,
  report: (ref: Ref, change: BatchedChange<Before>) => void,
) {
  const job = jobs.define<Ref>(kind, (ref) => {
    const change = changes.get(`${kind} ${ref}`);
    if (!change) return;
    changes.remove(change.id);
    report(ref, change as unknown as BatchedChange<Before>);
  });
  return (ref: Ref, before: Before, by: Id | null, isUrgent = false): void => {
    const id = `${kind} ${ref}`;
    const held = changes.get(id);
    changes.add({ id, before: { ...before, ...held?.before }, by: held && held.by !== by ? null : by });
    if (isUrgent || !held) job.book(ref, clock.now() + (isUrgent ? 0 : MINUTE));
  };
}
