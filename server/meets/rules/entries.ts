import {
  EXCLUSIVE_PARTICIPANT_TAGS,
  isUuid,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantTeam,
  MeetParticipantType,
  PlayerAgeGroup,
  PlayerGender,
  MAX_LENGTH,
  type ExternalReferenceRecord,
  type MeetParticipantRecord,
} from '../../../contract/index.ts';
import { sportOfLevel, sportOfPosition } from '../../core/catalogue.ts';
import { invalid } from '../../core/http/errors.ts';
import { Input, orNull, oneOf, recordIn, shortLine } from '../../core/http/input.ts';
import { given } from '../../core/objects.ts';

/** A requested change to an entry. Absent fields keep their values. */
export type EntryChange = Partial<
  Omit<MeetParticipantRecord, 'id' | 'created_at' | 'updated_at' | 'last_status_updated_at'>
>;

/** Within each group of exclusive tags, the last one wins. */
export function settledTags(tags: readonly MeetParticipantTag[]): MeetParticipantTag[] {
  const isOutdone = (tag: MeetParticipantTag, index: number) => {
    const group = EXCLUSIVE_PARTICIPANT_TAGS.find((each) => each.includes(tag)) ?? [tag];
    return tags.slice(index + 1).some((later) => group.includes(later));
  };
  return tags.filter((tag, index) => !isOutdone(tag, index));
}

/** Reads the details of a reserved spot or guest. Null if there are none. */
function externalIn(sent: unknown): ExternalReferenceRecord | null {
  const record = typeof sent === 'string' ? recordIn(sent) : new Input({ sent }).record('sent');
  if (!record) return null;
  const { name, gender, age, level } = new Input(record).fields({
    name: 'text',
    gender: 'text',
    age: 'text',
    level: 'integer',
  });
  if (level && !sportOfLevel(level)) throw invalid();
  const person = {
    name: shortLine(name, MAX_LENGTH.name),
    gender: orNull(PlayerGender, gender),
    age: orNull(PlayerAgeGroup, age),
    level: level || null,
  };
  return Object.values(person).some((value) => value != null) ? person : null;
}

/**
 * Reads an entry in either format: that of the participant endpoints, or that inside a saved meet. `tags` are those of
 * the existing entry.
 */
export function entryIn(
  sent: Record<string, unknown>,
  tags: readonly MeetParticipantTag[] = [],
): EntryChange {
  const input = new Input({
    ...sent,
    reference_type: sent.ref_type === undefined ? sent.reference_type : sent.ref_type,
    reference_id: sent.ref_id === undefined ? sent.reference_id : sent.ref_id,
    external_reference: sent.external_ref === undefined ? sent.external_reference : sent.external_ref,
  });
  const plain = input.fields({
    reference_type: 'integer',
    reference_id: 'integer',
    status: 'integer',
    is_host: 'flag',
    is_coach: 'flag',
    is_referee: 'flag',
    is_payment_collector: 'flag',
    team_id: 'text',
    position_id: 'integer',
    payment_type: 'text',
    slot: 'integer',
    jersey: 'text',
    sublocation: 'integer',
  });
  if (plain.position_id && !sportOfPosition(plain.position_id)) throw invalid();
  const chosen = <T extends string | number>(table: Record<string, T>, value: unknown) =>
    value == null ? undefined : oneOf(table, value);
  const orCleared = <T extends string | number>(table: Record<string, T>, value: unknown) =>
    value === undefined ? undefined : orNull(table, value);
  return given({
    reference_type: chosen(MeetParticipantType, plain.reference_type),
    reference_id: plain.reference_id,
    status: chosen(MeetParticipantStatus, plain.status),
    external_reference: input.has('external_reference')
      ? externalIn(input.raw.external_reference)
      : undefined,
    is_host: plain.is_host ?? undefined,
    is_coach: plain.is_coach ?? undefined,
    is_referee: plain.is_referee ?? undefined,
    is_payment_collector: plain.is_payment_collector ?? undefined,
    tags: input.has('tags')
      ? settledTags(
          input.changedList('texts', 'tags', [...tags]).map((tag) => oneOf(MeetParticipantTag, tag)),
        )
      : undefined,
    team_id: orCleared(MeetParticipantTeam, plain.team_id),
    position_id: plain.position_id === 0 ? null : plain.position_id,
    payment_type: orCleared(MeetParticipantTag, plain.payment_type),
    slot: plain.slot,
    jersey: plain.jersey === undefined ? undefined : shortLine(plain.jersey, MAX_LENGTH.jersey),
    sublocation: plain.sublocation === 0 ? null : plain.sublocation,
  });
}

/** The client-generated id of a new entry. */
export const deviceIdIn = (input: Input) => (isUuid(input.raw.id) ? (input.raw.id as string) : null);

const ROLES = ['is_host', 'is_coach', 'is_referee', 'is_payment_collector'] as const;

/**
 * What players may change on their own or their guest's entry: the RSVP, and dropping (not taking) a role.
 */
export function byPlayer(wish: EntryChange): EntryChange {
  const { status, slot, jersey, external_reference } = wish;
  const givenUp = ROLES.filter((role) => wish[role] === false).map((role) => [role, false]);
  return given({ status, slot, jersey, external_reference, ...Object.fromEntries(givenUp) }) as EntryChange;
}

export const byCollector = ({ tags }: EntryChange): EntryChange => given({ tags });
