import { UserStatus } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { collection } from '../data/db.ts';
import { users, type User } from '../data/users.ts';
import { event } from '../events.ts';
import { digest, secret } from './tokens.ts';

interface Session {
  /** The digest of the token. */
  id: string;
  user_id: number;
  /** Where the session was created, as reported by the app. */
  context: string | null;
  created_at: number;
  ended_at: number | null;
}

const sessions = collection<Session>('sessions', { indexes: ['user_id'] });

/** The broker closes the connection of an ended session, and its device gets no more pushes. */
export const sessionEnded = event<[id: string, userId: number]>();

export function openSession(user_id: number, context: string | null): string {
  const token = secret();
  sessions.add({ id: digest(token), user_id, context, created_at: clock.now(), ended_at: null });
  return token;
}

export interface Visitor {
  user: User;
  session: string;
}

export function visitor(token: string): Visitor | 'unknown' | 'ended' {
  const session = sessions.get(digest(token));
  if (!session) return 'unknown';
  const user = users.get(session.user_id);
  if (!user || session.ended_at != null || user.status !== UserStatus.Active) return 'ended';
  return { user, session: session.id };
}

export function endSession(id: string): void {
  const { user_id } = sessions.patch(id, { ended_at: clock.now() });
  sessionEnded.emit(id, user_id);
}

export function endSessions(user_id: number, except?: string): void {
  for (const session of sessions.where({ user_id }))
    if (session.ended_at == null && session.id !== except) endSession(session.id);
}

/** Sessions say on which device they were opened. */
export function forgetSessions(user_id: number): void {
  for (const { id } of sessions.where({ user_id })) sessions.remove(id);
}
