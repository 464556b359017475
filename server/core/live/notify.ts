import { randomUUID } from 'node:crypto';
import {
  MOST_NOTIFICATIONS,
  UserNotificationKey,
  UserStatus,
  type NotificationReferenceType,
} from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { collection, nextNumber } from '../data/db.ts';
import { languageOf, users, type User } from '../data/users.ts';
import { dailyCounter } from '../http/dailyLimits.ts';
import { jobs } from '../jobs.ts';
import { push } from './push.ts';
import { blockedFor } from '../auth/permissions.ts';
import { publish } from './publish.ts';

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
    'timestamp',
  ],
});

const DAY = 86_400;
/** The app lists the last 30 days. */
const KEPT = 30 * DAY;
/** Thousands at once would hold up the requests of others. */
const DELETED_AT_ONCE = 1000;

const deletion = jobs.define<number>('deletion of old notifications', (ref) => {
  const outdated = { timestamp: { max: clock.now() - KEPT } };
  const old = notices.where(outdated, { order: 'timestamp', limit: DELETED_AT_ONCE });
  for (const { id } of old) notices.remove(id);
  deletion.book(ref, clock.now() + (old.length < DELETED_AT_ONCE ? DAY : 1));
});

/** Runs daily, and earlier when an account is erased, because they name people. */
export const deleteOldNotices = () => deletion.book(0, clock.now());
jobs.planAtStart(deleteOldNotices);

type Words = readonly [title: string, body: string];

/** A notification type: `export const invitedNotice = notice<{ name: string; meet_id: number }>({ … })`. */
export interface Notice<Data> {
  /**
   * The setting that disables its push. It still appears in the in-app list. Essential ones also reach those who have
   * blocked the actor, so they must not name them, except to those who would come in vain.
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

/**
 * A UUID whose first 12 digits count down. The list sorts notifications of the same second by id, and the last one has to be
 * on top.
 */
const nextId = () =>
  (2 ** 48 - nextNumber('notices')).toString(16).replace(/^.{8}/, '$&-') + randomUUID().slice(13);

/** By sender and recipient. Later ones of the day are dropped. */
const addCaused = dailyCounter<string>(MOST_NOTIFICATIONS);

/**
 * Stores and pushes a notification for each active user, except the actor `by` and, unless it is essential, anyone
 * blocked with them.
 */
export function notify<Data>(
  people: Iterable<number>,
  kind: Notice<Data>,
  data: Data,
  by: number | null,
): void {
  const { type, id, uri, context, uri_reference } = kind.about(data);
  const isEssential = kind.key === UserNotificationKey.Essential;
  const recipients = recipientsAmong(people, by, isEssential).filter(
    (user) => by == null || addCaused(`${by} ${user.id}`),
  );
  for (const [language, readers] of Map.groupBy(recipients, languageOf)) {
    const [title, body] = kind[language](data);
    const about = { title, body, uri, reference_type: type, reference_id: String(id) };
    const noticeIds = new Map(
      readers.map((user) => [
        user.id,
        notices.add({ ...about, id: nextId(), user_id: user.id, read: false, timestamp: clock.now() }).id,
      ]),
    );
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
