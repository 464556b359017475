import { randomUUID } from 'node:crypto';
import {
  MediaContext,
  MeetParticipantTag,
  MeetParticipantType,
  MOST_PAYMENTS,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
  PaymentTransactionStatus,
  type Id,
  type PaymentTransactionRecord,
  type Uuid,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, sql, type Frozen } from '../core/data/db.ts';
import { conflict, invalid, notFound } from '../core/http/errors.ts';
import type { Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { storePicture, type Picture } from '../core/pictures.ts';
import { need } from '../core/auth/permissions.ts';
import { media, mediaItems, removeMedia } from '../media/index.ts';
import {
  changeMeet,
  isCollectorOf,
  isHostOf,
  meets,
  publishMeet,
  transactionsOf,
  type Entry,
  type Meet,
  hasPaymentFor,
  hasPayments,
  meetSaved,
} from '../meets/index.ts';
import { accountErased } from '../users/index.ts';

interface Transaction {
  id: Uuid;
  meet_id: Id;
  /** The meet entry that is paid for. */
  entry_id: Id;
  payment_method_id: Uuid | null;
  external_id: string | null;
  status: PaymentTransactionStatus;
  last_status_at: number | null;
  last_status_by: Id | null;
  receipt_id: Uuid | null;
  created_at: number;
}
type Held = Frozen<Transaction>;

/** No money is processed: a player uploads a receipt, and the organiser sees it. */
const transactions = collection<Transaction>('payment_transactions', { indexes: ['meet_id'] });
const STATUSES: readonly PaymentTransactionStatus[] = [-1, 0, 1, 2];

const transactionRecord = (held: Held): PaymentTransactionRecord => ({
  id: held.id,
  payment_method_id: held.payment_method_id,
  external_id: held.external_id,
  context_type: PaymentTransactionContextType.Meet,
  context_id: String(held.meet_id),
  reference_type: PaymentTransactionReferenceType.MeetParticipant,
  reference_id: held.entry_id,
  status: held.status,
  last_status_at: held.last_status_at,
  last_status_by: held.last_status_by,
  created_at: held.created_at,
  media: held.receipt_id == null ? [] : mediaItems([held.receipt_id]),
});

const seesAll = (meet: Meet, viewer: User) => isHostOf(meet, viewer) || isCollectorOf(meet, viewer);
/** The viewer's own entry, or their guest's. */
const isOwn = (entry: Entry | undefined, viewer: User) => entry?.reference_id === viewer.id;
const entryIn = (meet: Meet, id: Id) => meet.participants.find((entry) => entry.id === id);

function visibleTransactionsIn(meet: Meet, viewer: User): PaymentTransactionRecord[] {
  const all = transactions.where({ meet_id: meet.id });
  const visible = seesAll(meet, viewer)
    ? all
    : all.filter((held) => isOwn(entryIn(meet, held.entry_id), viewer));
  return visible
    .toSorted((a, b) => b.created_at - a.created_at || a.id.localeCompare(b.id))
    .map(transactionRecord);
}
transactionsOf.implement(visibleTransactionsIn);

const isOfMeet = (input: Input) => input.integer('context_type') === PaymentTransactionContextType.Meet;

export function transactionsIn(viewer: User, input: Input): PaymentTransactionRecord[] {
  const meet = isOfMeet(input) ? meets.get(input.integer('context_id') ?? 0) : null;
  const wanted = new Set(input.integers('reference_ids'));
  if (!meet) return [];
  return visibleTransactionsIn(meet, viewer).filter(
    ({ reference_id }) => !wanted.size || wanted.has(reference_id),
  );
}

/** The transaction and its meet. Throws unless the viewer may see it. */
function visibleTransaction(viewer: User, id: Uuid): { held: Held; meet: Meet } {
  const held = transactions.get(id);
  const meet = held && meets.get(held.meet_id);
  if (!held || !meet) throw notFound();
  need(seesAll(meet, viewer) || isOwn(entryIn(meet, held.entry_id), viewer));
  return { held, meet };
}

export const transactionOf = (viewer: User, id: Uuid) =>
  transactionRecord(visibleTransaction(viewer, id).held);

/** The payments stay in the organisers' lists. */
accountErased.on(({ id: user_id }) => {
  const own = sql(
    `SELECT payment.id FROM payment_transactions AS payment JOIN media ON media.id = payment.doc ->> 'receipt_id'
     WHERE media.doc ->> 'created_by' = ?`,
  ).all(user_id);
  for (const { id, receipt_id } of transactions.all(own.map((row) => String(row.id)))) {
    removeMedia(receipt_id!);
    transactions.patch(id, { receipt_id: null });
  }
});

/** A picture that is already stored, or is rendered on demand. */
export interface Receipt {
  id: Uuid;
  size: number;
}

export function storedReceipt(sizes: readonly Picture[]): Receipt {
  const id = randomUUID();
  storePicture(id, sizes);
  return { id, size: Math.max(...sizes.map(({ bytes }) => bytes.length)) };
}

function keepReceipt({ id, size }: Receipt, viewer: User, meet: Meet, type: string | null): Uuid {
  const context = { context: MediaContext.Meet, context_id: String(meet.id) };
  media.add({ id, created_by: viewer.id, created_at: clock.now(), type, size, ...context });
  return id;
}

const ofEntry = (meetId: Id, entryId: Id): Held[] =>
  transactions.where({ meet_id: meetId }).filter((held) => held.entry_id === entryId);

/** Once the organisers have confirmed a payment, only they may change what proves it. */
function checkNotConfirmed(meet: Meet, entryId: Id, viewer: User): void {
  const isConfirmed = ofEntry(meet.id, entryId).some(
    ({ status }) => status === PaymentTransactionStatus.Completed,
  );
  if (isConfirmed && !seesAll(meet, viewer)) throw conflict('payment_confirmed');
}

function statusIn(input: Input): PaymentTransactionStatus | null {
  const status = input.integer('status');
  if (status != null && !STATUSES.includes(status as PaymentTransactionStatus)) throw invalid();
  return status as PaymentTransactionStatus | null;
}

/** With "unpaid", hosts refuse a receipt. Nobody has looked yet at the new one, which is also for the player's guests. */
function clearUnpaid(meet: Meet, payer: Entry, by: User): void {
  const isPlayer = payer.reference_type === MeetParticipantType.User;
  const isToClear = ({ id, reference_id, tags }: Entry) =>
    tags.includes(MeetParticipantTag.Unpaid) &&
    (id === payer.id || (isPlayer && reference_id === payer.reference_id));
  if (!meet.participants.some(isToClear)) return;
  changeMeet(meet.id, { by: by.id }, ({ participants }) => {
    for (const entry of participants.filter(isToClear))
      entry.tags = entry.tags.filter((tag) => tag !== MeetParticipantTag.Unpaid);
  });
}

export function saveTransaction(viewer: User, input: Input, receipt: Receipt | null) {
  const id = input.text('id');
  const known = id == null ? null : visibleTransaction(viewer, id);
  const meet = known?.meet ?? (isOfMeet(input) ? meets.get(input.integer('context_id') ?? 0) : null);
  if (!meet) throw invalid();
  const entry = entryIn(meet, known?.held.entry_id ?? input.integer('reference_id') ?? 0);
  const isOrganiser = seesAll(meet, viewer);
  need(isOrganiser || isOwn(entry, viewer));
  if (!entry) throw invalid();
  checkNotConfirmed(meet, entry.id, viewer);

  const held = known?.held;
  if (!held && ofEntry(meet.id, entry.id).length >= MOST_PAYMENTS) throw conflict('too_many');
  const status = (isOrganiser ? statusIn(input) : null) ?? held?.status ?? PaymentTransactionStatus.Pending;
  const hasNewStatus = status !== held?.status;
  const { payment_method_id, external_id } = input.fields({ payment_method_id: 'key', external_id: 'key' });
  const saved = transactions.add({
    ...(held && { id: held.id }),
    meet_id: meet.id,
    entry_id: entry.id,
    payment_method_id:
      payment_method_id === undefined ? (held?.payment_method_id ?? null) : payment_method_id,
    external_id: external_id === undefined ? (held?.external_id ?? null) : external_id,
    status,
    last_status_at: hasNewStatus ? clock.now() : held.last_status_at,
    last_status_by: hasNewStatus ? viewer.id : held.last_status_by,
    receipt_id: receipt
      ? keepReceipt(receipt, viewer, meet, input.key('receipt_file_type'))
      : (held?.receipt_id ?? null),
    created_at: held?.created_at ?? clock.now(),
  });
  if (receipt && held?.receipt_id) removeMedia(held.receipt_id);
  if (receipt) clearUnpaid(meet, entry, viewer);
  publishMeet('load_meet', meet);
  return transactionRecord(saved);
}

function remove({ id, receipt_id }: Held): void {
  if (receipt_id) removeMedia(receipt_id);
  transactions.remove(id);
}

/** Whoever comes back after a refund owes the fee again, so the earlier receipt proves nothing. */
meetSaved.on((meet, before) => {
  for (const { id, status, tags } of before?.participants ?? []) {
    const entry = tags.includes(MeetParticipantTag.Refunded) ? entryIn(meet, id) : undefined;
    if (!entry || entry.status === status || entry.tags.includes(MeetParticipantTag.Refunded)) continue;
    for (const held of ofEntry(meet.id, id)) remove(held);
  }
});

export function deleteTransaction(viewer: User, id: Uuid): void {
  if (!transactions.get(id)) return;
  const { held, meet } = visibleTransaction(viewer, id);
  checkNotConfirmed(meet, held.entry_id, viewer);
  remove(held);
  publishMeet('load_meet', meet);
}

hasPayments.implement((meet_id) => transactions.count({ meet_id }) > 0);
hasPaymentFor.implement((meetId, entryId) => ofEntry(meetId, entryId).length > 0);
