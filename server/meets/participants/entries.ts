import {
  MeetParticipantStatus,
  MeetParticipantType,
  MeetType,
  UserPermissions,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { conflict, forbidden, invalid, notFound } from '../../core/http/errors.ts';
import { isActive, type User } from '../../core/data/users.ts';
import { areBlocked, may, need } from '../../core/auth/permissions.ts';
import { given } from '../../core/objects.ts';
import { changeMeet, isFormerPlayer, NO_ROLE, updateAccessLink } from '../changes.ts';
import { notifyOfAnswer } from '../notifications/participants.ts';
import { entryOf, guestNameOf, isHostOf, isOwnAnswer, isPerson } from '../people.ts';
import { byCollector, byPlayer, type EntryChange } from '../rules/entries.ts';
import { admit, checkLeaving, statusOfGuest, takesNoSpot, wantsSpot } from '../rules/spots.ts';
import { meets, type Entry, type Meet } from '../stored.ts';
import { limitChange, limitNewEntry } from './consent.ts';
import { askerOf, gateForGuest } from './gates.ts';
import { newEntry } from './newEntry.ts';
import { keptBackBy, ofSamePerson, makeOnlyCollector, writeEntry } from './writeEntry.ts';

const { Approved, Declined, Hold, Invited, Requested, Waitlist } = MeetParticipantStatus;
const { PlusOne, Reserved, User: Player } = MeetParticipantType;

const existingEntry = (meet: Meet, id: Id): Entry => {
  const entry = meet.participants.find((held) => held.id === id);
  if (!entry) throw notFound();
  return entry;
};

/** Users only add a listing to their activities. They sign up with its organiser. */
const mayTakeStatus = (meet: Meet, status: MeetParticipantStatus) =>
  meet.type !== MeetType.Listing || takesNoSpot(status);

/** Handles a join request, a new guest, or a host adding someone. An existing entry is updated instead. */
export function addEntry(meet: Meet, viewer: User, wish: EntryChange, deviceId: string | null): Entry {
  const repeated = deviceId && meet.participants.find((entry) => entry.device_id === deviceId);
  if (repeated && repeated.added_by === viewer.id) return repeated;
  const { reference_type = Player, reference_id = null } = wish;
  if (reference_type === PlusOne) return addGuest(meet, viewer, { ...wish, reference_type }, deviceId);

  const held = reference_id == null ? null : entryOf(meet, reference_id);
  if (held) {
    // An invitation may arrive after they have joined or asked.
    const status = wish.status === Invited && wantsSpot(held.status) ? undefined : wish.status;
    return changeEntry(meet, viewer, held.id, { ...wish, reference_type, status });
  }
  const isHost = isHostOf(meet, viewer);
  if (!isHost) need(reference_type === Player && reference_id === viewer.id);
  if (reference_id == null && reference_type !== Reserved) throw invalid();
  if (reference_id != null && (!isActive(reference_id) || areBlocked(viewer.id, reference_id)))
    throw forbidden();

  const wanted = { status: wish.status ?? (isHost ? Invited : Requested), slot: wish.slot ?? null };
  if (!isHost) need(mayTakeStatus(meet, wanted.status));
  const asker = isHost ? { ...askerOf(meet, viewer, null), isHost } : askerOf(meet, viewer, null);
  const status = admit(meet, null, wanted, asker, clock.now());
  const allowed = isHost ? wish : byPlayer(wish);
  const entry = limitNewEntry(meet, { ...allowed, status, reference_type, reference_id }, viewer);
  return saveNewEntry(meet, viewer, entry, deviceId, wanted.status);
}

function addGuest(
  meet: Meet,
  viewer: User,
  wish: EntryChange & { reference_type: typeof PlusOne },
  deviceId: string | null,
): Entry {
  const isHost = isHostOf(meet, viewer);
  const reference_id = wish.reference_id ?? viewer.id;
  need(isHost || reference_id === viewer.id);
  const bringer = entryOf(meet, reference_id);
  const hasSpot = bringer != null && [Approved, Waitlist, Hold].some((status) => status === bringer.status);
  if (!isHost && !(meet.allow_plus_one && hasSpot)) throw forbidden();
  const wanted = { status: wish.status ?? Requested, slot: wish.slot ?? null };
  const gate = gateForGuest(meet, wish.external_reference ?? null);
  const asker = { ...askerOf(meet, viewer, bringer), isHost, gate };
  const admitted = admit(meet, null, wanted, asker, clock.now());
  // A guest doesn't get the spot for which the player who brings them waits.
  const status = isHost ? admitted : statusOfGuest({ status: admitted }, bringer!)!;
  const allowed = isHost ? wish : byPlayer(wish);
  return saveNewEntry(meet, viewer, { ...allowed, status, reference_type: PlusOne, reference_id }, deviceId);
}

/** The entry of this guest from before they left, if they had paid. Coming back, they don't owe the fee again. */
const formerEntryOf = (meet: Meet, guest: Entry) =>
  meet.participants.find(
    (held) =>
      held.reference_type === PlusOne &&
      guest.reference_type === PlusOne &&
      held.reference_id === guest.reference_id &&
      guestNameOf(held) === guestNameOf(guest) &&
      isFormerPlayer(meet, held),
  );

function saveNewEntry(
  meet: Meet,
  viewer: User,
  wish: EntryChange & { reference_type: MeetParticipantType },
  deviceId: string | null,
  wanted?: MeetParticipantStatus,
): Entry {
  if (wish.slot != null && !meet.slots.includes(wish.slot)) throw invalid();
  const entry = newEntry(wish, viewer.id, deviceId);
  const former = formerEntryOf(meet, entry);
  if (former) entry.id = former.id;
  const isHost = isHostOf(meet, viewer);
  const keptBack = isHost ? keptBackBy(entry, entry.status) : undefined;
  const saved = changeMeet(meet.id, { by: viewer.id, keptBack }, (draft) => {
    if (former) writeEntry(draft, former.id, wish).device_id = deviceId;
    else draft.participants.push(entry);
    if (entry.is_payment_collector) makeOnlyCollector(draft, entry.id);
  });
  const kept = existingEntry(saved, entry.id);
  notifyOfAnswer(saved, kept, null, viewer, wanted);
  return kept;
}

/** Reduces the requested change to what the viewer is permitted to do. */
function allowedChange(meet: Meet, viewer: User, entry: Entry, wish: EntryChange): EntryChange {
  const own = entryOf(meet, viewer.id);
  if (own?.is_host) return limitChange(meet, entry, wish, viewer);
  const asCollector = own?.is_payment_collector ? byCollector(wish) : null;
  if (!isOwnAnswer(entry, viewer)) {
    if (!asCollector) throw forbidden();
    return asCollector;
  }
  // A spot reserved for a user becomes a regular entry when they RSVP.
  const isTaken = entry.reference_type === Reserved && wish.status != null;
  return { ...byPlayer(wish), ...asCollector, ...(isTaken && { reference_type: Player }) };
}

export function changeEntry(meet: Meet, viewer: User, id: Id, wish: EntryChange): Entry {
  const entry = existingEntry(meet, id);
  const change = ofSamePerson(entry, allowedChange(meet, viewer, entry, wish));
  const isHost = isHostOf(meet, viewer);
  if (change.status != null || change.slot !== undefined) {
    const wanted = {
      status: change.status ?? entry.status,
      slot: change.slot === undefined ? entry.slot : change.slot,
    };
    if (!isHost && wanted.status !== entry.status) need(mayTakeStatus(meet, wanted.status));
    const asker = { ...askerOf(meet, viewer, entryOf(meet, viewer.id)), isHost };
    if (entry.reference_type === PlusOne)
      asker.gate = gateForGuest(meet, change.external_reference ?? entry.external_reference);
    change.status = admit(meet, entry, wanted, asker, clock.now());
  }
  const isDecision = isHost && change.status !== entry.status;
  const keptBack = isDecision ? keptBackBy(entry, change.status) : undefined;
  const saved = changeMeet(meet.id, { by: viewer.id, keptBack }, (draft) => {
    const written = writeEntry(draft, id, given(change));
    if (isOwnAnswer(entry, viewer) && change.status != null) written.last_seen = clock.now();
  });
  const kept = existingEntry(saved, id);
  // Whoever doesn't play is removed with the status that they have already.
  if (change.status === entry.status && isPerson(entry))
    updateAccessLink(meet.id, entry.reference_id!, { earlier: entry, entry: kept, by: viewer.id });
  notifyOfAnswer(saved, kept, entry, viewer, wish.status);
  return kept;
}

/** Idempotent: does nothing if the entry is already gone. */
export function removeEntry(meet: Meet, viewer: User, id: Id): void {
  const entry = meet.participants.find((held) => held.id === id);
  if (!entry) return;
  const isHost = isHostOf(meet, viewer);
  need(isHost || isOwnAnswer(entry, viewer));
  checkLeaving(meet, entry, isHost, clock.now());
  const saved = changeMeet(meet.id, { by: viewer.id }, (draft) => {
    draft.participants = draft.participants.filter((held) => held.id !== id);
  });
  notifyOfAnswer(saved, { ...entry, ...NO_ROLE, status: Declined }, entry, viewer);
}

/** Staff assign an anonymous reserved spot to a user. */
export function swapEntry(meet: Meet, viewer: User, id: Id, userId: Id | null): Entry {
  need(may(viewer, UserPermissions.AddFromCommunity));
  const entry = existingEntry(meet, id);
  if (userId == null || !isActive(userId) || entry.reference_type !== Reserved) throw invalid();
  if (areBlocked(viewer.id, userId)) throw forbidden();
  if (entryOf(meet, userId)) throw conflict('already_in');
  const saved = changeMeet(meet.id, { by: viewer.id }, (draft) => {
    writeEntry(draft, id, { reference_type: Player, reference_id: userId, external_reference: null });
  });
  const kept = existingEntry(saved, id);
  notifyOfAnswer(saved, kept, null, viewer);
  return kept;
}

/**
 * Bypasses `changeMeet`, because nothing that others see changes. Whoever is invited or out hasn't answered by opening the
 * meet.
 */
export function recordLastSeen(meet: Meet, viewer: User, id: Id): void {
  const entry = existingEntry(meet, id);
  need(isOwnAnswer(entry, viewer));
  if (entry.status === Invited || entry.status === Declined) return;
  meets.edit(meet.id, (draft) => {
    draft.participants.find((entry) => entry.id === id)!.last_seen = clock.now();
  });
}
