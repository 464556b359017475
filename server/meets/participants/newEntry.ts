import { MeetParticipantStatus, MeetParticipantType, type Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { nextNumber } from '../../core/data/db.ts';
import type { EntryChange } from '../rules/entries.ts';
import type { EntryDocument } from '../stored.ts';

/** Only reserved spots and guests have an `external_reference`. Users have their own profile. */
export const describedOnly = <
  E extends Pick<EntryDocument, 'reference_type' | 'reference_id' | 'external_reference'>,
>(
  entry: E,
): E => (entry.reference_type === MeetParticipantType.User ? { ...entry, external_reference: null } : entry);

export function newEntry(
  wish: EntryChange & { reference_type: MeetParticipantType },
  added_by: Id | null,
  device_id: string | null = null,
): EntryDocument {
  const now = clock.now();
  return describedOnly({
    status: MeetParticipantStatus.Invited,
    external_reference: null,
    is_host: false,
    is_coach: false,
    is_referee: false,
    is_payment_collector: false,
    tags: [],
    team_id: null,
    position_id: null,
    payment_type: null,
    slot: null,
    jersey: null,
    sublocation: null,
    ...wish,
    reference_id: wish.reference_id ?? null,
    id: nextNumber('meet_entries'),
    device_id,
    added_by,
    last_seen: wish.reference_id === added_by ? now : null,
    created_at: now,
    updated_at: null,
    last_status_updated_at: now,
  });
}
