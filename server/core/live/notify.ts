import {
  MOST_NOTIFICATIONS,
  UserNotificationKey,
  UserStatus,
  type NotificationReferenceType,
} from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { collection, forgetWithDatabase, sql } from '../data/db.ts';
import { languageOf, users, type User } from '../data/users.ts';
import { push } from './push.ts';
import { blockedFor } from '../auth/permissions.ts';
import { publish } from './publish.ts';

const DAY = 86400;

interface NoticeDocument {
  id: string;
  user_id: number;
  title: string;
  body: string;
  read: boolean;
  timestamp: number;
  uri: string;
  reference_type: NotificationReferenceType;
  reference_id: string;
}

/** Users' in-app notifications. */
export const notices = collection<NoticeDocument>('notices', {
  indexes: [
    ['user_id', 'timestamp'],
    ['user_id', 'read', 'timestamp'],
    ['reference_type', 'reference_id'],
  ],
});

type Words = readonly [title: string, body: string];

/** A notification type: `export const invitedNotice = notice<{ name: string; meet_id: number }>({ … })`. */
export interface Notice<Data> {
  /**
   * The setting that disables its push. It still appears in the in-app list. Essential ones also reach those who have
   * blocked the actor, so they must not name them.
   */
  key: UserNotificationKey;
  en: (data: Data) => Words;
  vi: (data: Data) => Words;
  about: (data: Data) => About;
}

interface About {
  type: NotificationReferenceType;
  id: number | string;
  /** The route that a tap opens. */
  uri: string;
  /** Such as "meet.57". */
  context: string;
  uri_reference?: string;
}

export const notice = <Data>(kind: Notice<Data>) => kind;

/** The notifications that users have caused today, by sender and recipient. */
const caused = { day: 0, counts: new Map<string, number>() };
forgetWithDatabase(() => caused.counts.clear());

function countsOfToday(): Map<string, number> {
  const day = Math.floor(clock.now() / DAY);
  if (caused.day !== day) caused.counts.clear();
  caused.day = day;
  return caused.counts;
}

/** Adds to a count of today, unless that would exceed `most`. Returns whether it did. */
function countToday(key: string, more: number, most: number): boolean {
  const count = (countsOfToday().get(key) ?? 0) + more;
  if (count > most) return false;
  caused.counts.set(key, count);
  return true;
}

/**
 * Stores and pushes a notification for each active user, except the actor `by` and, unless it is essential, anyone
 * blocked with them. Nobody may flood others by joining and leaving, or with ever new names and times, so repetitions
 * are merged and the rest counted.
 */
export function notify<Data>(
  people: Iterable<number>,
  kind: Notice<Data>,
  data: Data,
  by: number | null,
): void {
  const about = kind.about(data);
  const { uri, context, uri_reference } = about;
  const isEssential = kind.key === UserNotificationKey.Essential;
  const informed = peopleInformedOf(about);
  const recipients = recipientsAmong(people, by, isEssential).filter(
    ({ id }) => by == null || countNotification(by, id, isEssential ? uri : null),
  );
  for (const [language, readers] of Map.groupBy(recipients, languageOf)) {
    const [title, body] = kind[language](data);
    const noticeIds = new Map<number, string>();
    for (const user of readers) {
      const { id, isRepetition } = mergeNotice(user.id, about, [title, body], informed.has(user.id));
      if (!isRepetition || isEssential) noticeIds.set(user.id, id);
    }
    const content = { title, body, context, uri, ...(uri_reference && { uri_reference }) };
    push(noticeIds.keys(), kind.key, content, noticeIds);
  }
}

function recipientsAmong(people: Iterable<number>, by: number | null, isEssential: boolean): User[] {
  const blocked = by == null || isEssential ? new Set() : blockedFor(by);
  return users
    .all(new Set(people))
    .filter(({ id, status }) => status === UserStatus.Active && id !== by && !blocked.has(id));
}

/** Who has a notification about the same object. News for a large club has none, so nobody's need to be searched. */
const peopleInformedOf = ({ type, id }: About): Set<number> =>
  new Set(
    sql('SELECT user_id FROM notices WHERE reference_type = ? AND reference_id = ?')
      .all(type, String(id))
      .map((row) => row.user_id as number),
  );

/**
 * Returns false if the sender has notified the recipient too often today. Essential notifications are counted for each
 * page: whoever cancels a whole season must reach everybody, but nobody has to change one meet hundreds of times.
 */
const countNotification = (by: number, userId: number, essentialPage: string | null): boolean =>
  countToday(`${by} ${userId} ${essentialPage ?? ''}`, 1, MOST_NOTIFICATIONS);

/** The notifications of a user among which a repetition is looked for. */
const LATEST = 20;

/**
 * Stores a notification in place of an unread one of the last day that says the same. It is a repetition only if
 * nothing else was said about the page since: after "Ben is playing" and "Ben can't make it", the first is news again.
 */
function mergeNotice(
  user_id: number,
  { type, id: reference_id, uri }: About,
  [title, body]: Words,
  isInformed: boolean,
): { id: string; isRepetition: boolean } {
  const now = clock.now();
  const latest = isInformed
    ? notices.where({ user_id, timestamp: { min: now - DAY } }, { order: '-timestamp', limit: LATEST })
    : [];
  const samePage = latest.filter((held) => held.uri === uri);
  const repeated = samePage.find((held) => !held.read && held.title === title && held.body === body);
  if (repeated) dropNotices(user_id, [repeated.id]);
  const { id } = notices.add({
    user_id,
    title,
    body,
    read: false,
    timestamp: now,
    uri,
    reference_type: type,
    reference_id: String(reference_id),
  });
  const isRepetition =
    repeated != null && samePage.every((held) => held === repeated || held.timestamp < repeated.timestamp);
  return { id, isRepetition };
}

function dropNotices(userId: number, notification_ids: string[]): void {
  for (const id of notification_ids) notices.remove(id);
  publish('delete_notifications', { notification_ids }, { users: [userId] });
}

/** Deletes a user's notification whose reason is gone. `data` is what it was sent with. */
export function withdrawNotice<Data>(userId: number, kind: Notice<Data>, data: Data): void {
  const { type: reference_type, id, uri } = kind.about(data);
  const own = notices
    .where({ reference_type, reference_id: String(id) })
    .filter((notice) => notice.user_id === userId && notice.uri === uri);
  if (own.length)
    dropNotices(
      userId,
      own.map((notice) => notice.id),
    );
}

/** Deletes the notifications about a deleted object. Each of `informed` keeps their latest, without its link. */
export function forgetNotices(
  type: NotificationReferenceType,
  id: number | string,
  informed: ReadonlySet<number> = new Set(),
): void {
  const all = notices.where({ reference_type: type, reference_id: String(id) });
  for (const [userId, own] of Map.groupBy(all, ({ user_id }) => user_id)) {
    const [latest, ...earlier] = own.toSorted((a, b) => b.timestamp - a.timestamp);
    if (informed.has(userId)) notices.patch(latest!.id, { uri: '' });
    const gone = informed.has(userId) ? earlier : own;
    if (gone.length)
      dropNotices(
        userId,
        gone.map((each) => each.id),
      );
  }
}
