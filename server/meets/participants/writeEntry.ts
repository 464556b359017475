import { MeetParticipantStatus, MeetParticipantType, type Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import { setStatus } from '../changes.ts';
import { describedOnly } from './newEntry.ts';
import type { EntryWish } from '../rules/entries.ts';
import type { EntryDocument, MeetDocument } from '../stored.ts';

/** Lays the wish over an entry of the meet. The status must have been decided before. */
export function writeEntry(meet: MeetDocument, id: Id, wish: EntryWish): EntryDocument {
  const place = meet.participants.findIndex((entry) => entry.id === id);
  const { status, ...fields } = wish;
  if (fields.slot != null && !meet.slots.includes(fields.slot)) throw invalid();
  const entry = describedOnly({ ...meet.participants[place]!, ...fields, updated_at: clock.now() });
  meet.participants[place] = entry;
  if (status != null) setStatus(entry, status);
  if (wish.is_payment_collector) onlyCollector(meet, id);
  return entry;
}

/** Whose entry it is stays. Only a spot that is kept for somebody may become that person's own, and the other way. */
export function ofSamePerson(
  held: Pick<EntryDocument, 'reference_id' | 'reference_type'>,
  { reference_id: _whose, reference_type, ...wish }: EntryWish,
): EntryWish {
  const { PlusOne } = MeetParticipantType;
  const mayTurn = held.reference_id != null && held.reference_type !== PlusOne && reference_type !== PlusOne;
  return reference_type && mayTurn ? { ...wish, reference_type } : wish;
}

/** Fees go to one person. */
export function onlyCollector(meet: Pick<MeetDocument, 'participants'>, id: Id): void {
  for (const entry of meet.participants) if (entry.id !== id) entry.is_payment_collector = false;
}

const { Hold, Waitlist } = MeetParticipantStatus;

/** A host who makes somebody wait does not want to see that person promoted at once. */
export const keptBackBy = (entry: { id: Id }, status: MeetParticipantStatus | undefined) =>
  new Set(status === Waitlist || status === Hold ? [entry.id] : []);
