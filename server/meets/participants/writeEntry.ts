import { MeetParticipantStatus, MeetParticipantType, type Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import { setStatus } from '../changes.ts';
import { entryOf } from '../people.ts';
import type { EntryChange } from '../rules/entries.ts';
import type { EntryDocument, MeetDocument } from '../stored.ts';
import { describedOnly, newEntry } from './newEntry.ts';

const { Declined, Hold, Invited, Spectator, Waitlist } = MeetParticipantStatus;

/** Applies a change to an entry. The caller must already have validated the status. */
export function writeEntry(meet: MeetDocument, id: Id, wish: EntryChange): EntryDocument {
  const index = meet.participants.findIndex((entry) => entry.id === id);
  const { status, ...fields } = wish;
  if (fields.slot != null && !meet.slots.includes(fields.slot)) throw invalid();
  const entry = describedOnly({ ...meet.participants[index]!, ...fields, updated_at: clock.now() });
  meet.participants[index] = entry;
  if (status != null) setStatus(entry, status);
  if (wish.is_payment_collector) makeOnlyCollector(meet, id);
  return entry;
}

/**
 * An entry's user never changes. Its type can only switch between a user's reserved spot and regular entry.
 */
export function ofSamePerson(
  held: Pick<EntryDocument, 'reference_id' | 'reference_type'>,
  { reference_id: _whose, reference_type, ...wish }: EntryChange,
): EntryChange {
  const { PlusOne } = MeetParticipantType;
  const mayTurn = held.reference_id != null && held.reference_type !== PlusOne && reference_type !== PlusOne;
  return reference_type && mayTurn ? { ...wish, reference_type } : wish;
}

/** A meet has at most one payment collector. */
export function makeOnlyCollector(meet: Pick<MeetDocument, 'participants'>, id: Id): void {
  for (const entry of meet.participants) if (entry.id !== id) entry.is_payment_collector = false;
}

/** Somebody who was not in the meet is added without taking a spot. */
export function makeHost(meet: MeetDocument, userId: Id): void {
  const held = entryOf(meet, userId);
  const host = { reference_type: MeetParticipantType.User, reference_id: userId, is_host: true };
  if (!held) meet.participants.push(newEntry({ ...host, status: Spectator }, userId));
  else {
    if (held.status === Declined || held.status === Invited) setStatus(held, Spectator);
    held.is_host = true;
  }
}

/** An entry that a host waitlists must not be promoted straight back. */
export const keptBackBy = (entry: { id: Id }, status: MeetParticipantStatus | undefined) =>
  new Set(status === Waitlist || status === Hold ? [entry.id] : []);
