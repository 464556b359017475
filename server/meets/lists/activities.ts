import {
  ActivityContext,
  UserActivityScopes,
  UserActivityTypes,
  type Id,
  type MeetRecord,
  type UserActivityListRecord,
  type UserActivityRecord,
} from '../../../contract/index.ts';
import { hook } from '../../core/events.ts';
import type { Call } from '../../core/http/call.ts';
import { notFound } from '../../core/http/errors.ts';
import { links } from '../../core/data/links.ts';
import { users, type User } from '../../core/data/users.ts';
import { isSelf, managesUsers, need } from '../../core/auth/permissions.ts';
import { meetRecord, ownEntryRecord } from '../records.ts';
import { MEET, meets, type Meet } from '../stored.ts';

const Scope = UserActivityScopes;

/** A query over a user's meets and competitions. */
export interface ActivityQuery {
  person: User;
  viewer: User;
  scopes: ReadonlySet<string>;
  fields: ReadonlySet<string>;
  /** Filters by the user's participant status. Empty means all. */
  status: readonly number[];
  sportId: Id | null;
  minStart: number | null;
  minEnd: number | null;
  maxEnd: number | null;
}

interface Found {
  end: number;
  id: Id | string;
  /** Lazy, so that only the records on the requested page are built. */
  record(): UserActivityRecord;
}

export const competitionsOfPerson = hook<[wish: ActivityQuery], Found[]>(() => []);

type Received = { source_id: Id; kudo_dimension_id: Id }[];
export const kudosReceivedIn = hook<[meetId: Id, userId: Id], Received>(() => []);

function record(meet: Meet, { person, viewer, scopes, fields }: ActivityQuery): UserActivityRecord {
  const whole = meetRecord(meet, viewer);
  const shown = new Set<string>(['id', 'status', 'type', 'privacy', ...fields]);
  if (scopes.has(Scope.PARTICIPANTS)) shown.add('participants');
  if (scopes.has(Scope.REFERENCES)) shown.add('groups');
  if (scopes.has(Scope.STAT_LINE)) shown.add('stat_line');
  if (scopes.has(Scope.HAS_GIVEN_KUDOS)) shown.add('has_given_kudos').add('show_give_kudos');
  const asked = Object.fromEntries(Object.entries(whole).filter(([key]) => shown.has(key)));
  return {
    ...(asked as Pick<MeetRecord, 'id' | 'status' | 'type' | 'privacy'>),
    context: ActivityContext.Meet,
    ...(scopes.has(Scope.USER_PARTICIPANT) && { user_participant: ownEntryRecord(meet, person) }),
    ...(fields.has('received_kudos') && { received_kudos: kudosReceivedIn(meet.id, person.id) }),
  };
}

function meetsOfPerson(wish: ActivityQuery): Found[] {
  const { person, status, sportId, minStart, minEnd, maxEnd } = wish;
  const bounds = { min: minEnd ?? undefined, max: maxEnd ?? undefined };
  const own = links.of<Id>(person.id, MEET, { ...bounds, status: status.length ? status : undefined });
  return meets
    .all(own.map(({ object_id }) => object_id))
    .filter(
      (meet) =>
        (sportId == null || meet.sport_id === sportId) &&
        (minStart == null || meet.start_datetime >= minStart) &&
        (!wish.fields.has('received_kudos') || kudosReceivedIn(meet.id, person.id).length > 0),
    )
    .map((meet) => ({ end: meet.end_datetime, id: meet.id, record: () => record(meet, wish) }));
}

const latestFirst = (a: Found, b: Found) =>
  b.end - a.end || String(a.id).localeCompare(String(b.id), 'en', { numeric: true });

/** A user's past and upcoming activities, latest end first. */
export function activitiesOf(call: Call): UserActivityListRecord {
  const { input, viewer } = call;
  need(isSelf(viewer, call.id()) || managesUsers(viewer));
  const person = users.get(call.id());
  if (!person) throw notFound();
  const wish = {
    person,
    viewer,
    scopes: new Set(input.texts('scopes')),
    fields: new Set(input.texts('fields')),
    sportId: input.integer('sport_id'),
    minStart: input.integer('min_start_datetime'),
    minEnd: input.integer('min_end_datetime'),
    maxEnd: input.integer('max_end_datetime'),
  };
  const types = input.texts('types');
  const has = (type: string) => !types.length || types.includes(type);
  const found = {
    meets: has(UserActivityTypes.Meets)
      ? meetsOfPerson({ ...wish, status: input.integers('meet_participant_status') })
      : [],
    competitions: has(UserActivityTypes.Competitions)
      ? competitionsOfPerson({ ...wish, status: input.integers('competition_participant_status') })
      : [],
  };
  const { offset, limit } = input.page(20);
  const page = [...found.meets, ...found.competitions].toSorted(latestFirst).slice(offset, offset + limit);
  return {
    activities: page.map((activity) => activity.record()),
    ...(wish.scopes.has(Scope.TOTAL_COUNT) && {
      total_meets: found.meets.length,
      total_competitions: found.competitions.length,
    }),
  };
}
