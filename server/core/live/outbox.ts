import { clock } from '../clock.ts';
import { collection } from '../data/db.ts';
import { isPlaceholder, type User } from '../data/users.ts';
import { deliverMail } from '../delivery/index.ts';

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

/** All outgoing messages: emails, push notifications and user feedback for the staff. */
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
  // Feedback is stored nowhere else, so it is never pruned.
  if (old && old.kind !== 'feedback') outbox.remove(old.id);
}

type Addressee = Pick<User, 'id' | 'email'>;

/** After `until` it is not sent any more. */
export function sendMail({ id, email: to }: Addressee, title: string, body: string, until?: number): void {
  if (isPlaceholder(to)) return;
  send('mail', to, title, body, { user_id: id });
  deliverMail({ to, title, body }, until);
}

/** Also those to an earlier address. Older ones don't say to whom they went. */
export function forgetMails(user: Addressee): void {
  for (const { id, to, data } of outbox.where({ kind: 'mail' }))
    if (data?.user_id === user.id || to === user.email) outbox.remove(id);
}
