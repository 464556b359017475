import { clock } from '../clock.ts';
import { collection } from '../data/db.ts';

interface Sent {
  id: number;
  kind: 'mail' | 'push' | 'feedback';
  /** An e-mail address or a user id; null for the staff. */
  to: string | number | null;
  title: string;
  body: string;
  data: Record<string, unknown> | null;
  at: number;
}

const KEPT = 5000;

/** Everything that would leave the building: mails, pushes, and what people write to the staff. */
export const outbox = collection<Sent>('outbox', { numbered: true, indexes: ['kind'] });

export function send(
  kind: Sent['kind'],
  to: Sent['to'],
  title: string,
  body: string,
  data: Sent['data'] = null,
) {
  const sent = outbox.add({ kind, to, title, body, data, at: clock.now() });
  const old = outbox.get(sent.id - KEPT);
  // Letters to the staff stand nowhere else.
  if (old && old.kind !== 'feedback') outbox.remove(old.id);
}
