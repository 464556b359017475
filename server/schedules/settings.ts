import {
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetType,
  ScheduleContext,
  ScheduleFrequencyType,
  ScheduleParticipantType,
  ScheduleStatus,
  type ScheduleParticipantRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { Input, kept, oneOf, type Readers } from '../core/http/input.ts';
import { feeCurrency } from '../core/money.ts';
import { isActive, languageOf, users, type User } from '../core/data/users.ts';
import { isIn, membershipOf, type Club } from '../groups/index.ts';
import { consistent, formatOf, initialSettings, settingsIn } from '../meets/index.ts';
import { defaultNameOf } from './sport.ts';
import { type ScheduleOnlySettings, type Schedule, type ScheduleDraft } from './stored.ts';

type Participant = Schedule['participants'][number];

const DAY = 86400;
const LONGEST_LEAD = 60 * DAY;
const MOST_PEOPLE = 200;

/**
 * A request has all participants, or with `removed_participants` those that were added or changed: two admins may edit
 * them at the same time.
 */
function participantsIn(input: Input, club: Club, before: readonly Participant[]): Participant[] {
  const sent = sentParticipants(input, club, before);
  if (!input.has('removed_participants')) return sent;
  const removed = input.integers('removed_participants');
  const people = new Map(before.map((held) => [held.reference_id, held]));
  for (const id of removed) people.delete(id);
  // The other admin may have chosen another collector, and there is only one.
  if (sent.some((person) => person.is_payment_collector))
    for (const [id, held] of people) people.set(id, { ...held, is_payment_collector: false });
  for (const person of sent) {
    // The first host collects the fees, so a new one comes after the others.
    if (person.is_host && !people.get(person.reference_id)?.is_host) people.delete(person.reference_id);
    people.set(person.reference_id, person);
  }
  if (people.size > MOST_PEOPLE) throw invalid('too_many');
  // Each of them may have removed the host that the other has kept.
  const hasHost = (list: readonly Participant[]) => list.some(({ is_host }) => is_host);
  if (hasHost(before) && !hasHost([...people.values()])) throw conflict('last_admin');
  return [...people.values()];
}

/** Only club members are allowed, because they are added to each week's meet without being asked. */
function sentParticipants(
  input: Input,
  club: Club,
  before: readonly Participant[],
): ScheduleParticipantRecord[] {
  const added = new Set<number>();
  return input.records('participants').flatMap((sent) => {
    const person = new Input(sent);
    const reference_id = person.integer('reference_id');
    if (reference_id == null || !users.get(reference_id)) throw invalid();
    if (added.size >= MOST_PEOPLE) throw invalid('too_many');
    const isKnown =
      // A closed account stays a member, for when it is restored.
      (isActive(reference_id) && isIn(membershipOf(club.id, reference_id))) ||
      before.some((held) => held.reference_id === reference_id);
    if (added.has(reference_id) || !isKnown) return [];
    added.add(reference_id);
    return [
      {
        reference_type: ScheduleParticipantType.User,
        reference_id,
        status: oneOf(MeetParticipantStatus, person.integer('status') ?? MeetParticipantStatus.Invited),
        is_host: person.flag('is_host') ?? false,
        is_coach: person.flag('is_coach') ?? false,
        is_payment_collector: person.flag('is_payment_collector') ?? false,
        tags: person
          .texts('tags')
          .map((tag) => oneOf(MeetParticipantTag, tag))
          .join(),
      },
    ];
  });
}

/** Drops unknown tags. If none remain the request is rejected, since an empty list means all members. */
function tagsIn(input: Input, club: Club): string {
  const wanted = input.texts('context_data');
  const tags = club.tags.map(({ id }) => id).filter((id) => wanted.includes(id));
  if (wanted.length && !tags.length) throw invalid('tags_deleted');
  return tags.join();
}

const requiredWithin = (value: number | null, least: number, most: number): number => {
  if (value == null || value < least || value > most) throw invalid();
  return value;
};

const scheduleOnlySettings = (club: Club, before: readonly Participant[]): Readers<ScheduleOnlySettings> => ({
  meet_type: (input, key) => oneOf(MeetType, input.integer(key)),
  context_data: (input) => tagsIn(input, club),
  frequency_unit: (input, key) => requiredWithin(input.integer(key), 1, 7),
  start_time: kept('integer'),
  publish_lead_time: (input, key) => requiredWithin(input.integer(key), 1, LONGEST_LEAD),
  notifications: (input, key) => input.flag(key) ?? true,
  participants: (input) => participantsIn(input, club, before),
});

type Settings = Omit<ScheduleDraft, 'id'>;

export const settingsSent = (
  input: Input,
  club: Club,
  { participants }: Settings | Schedule,
): Partial<Settings> => ({
  ...settingsIn(input),
  ...input.read(scheduleOnlySettings(club, participants)),
});

export function mergeSettings(sent: Partial<Settings>, club: Club, held: Settings): Settings {
  const next = consistent(club.sport_id, { ...held, ...sent });
  return {
    ...next,
    // Golf begins with the first tee time.
    start_time: requiredWithin(next.slots[0] ?? next.start_time, 0, DAY - 1),
    name: next.name ?? defaultNameOf(next, club.sport_id, languageOf(users.get(held.created_by)!)),
    fee_currency: feeCurrency(sent, held, club.community_id),
  };
}

export function newSchedule(club: Club, by: User): Settings {
  return {
    ...initialSettings(formatOf(club.sport_id, null)),
    meet_type: MeetType.Managed,
    context: ScheduleContext.Group,
    context_id: club.id,
    context_data: '',
    frequency_type: ScheduleFrequencyType.Weekly,
    frequency_unit: 1,
    start_time: -1,
    publish_lead_time: 0,
    status: ScheduleStatus.Active,
    notifications: true,
    participants: [],
    weeks_done: [],
    versions: {},
    created_at: clock.now(),
    created_by: by.id,
  };
}
