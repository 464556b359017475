import {
  MeetParticipantStatus,
  PAYING_STATUSES,
  PaymentMethod,
  PaymentMethodReferenceType,
  paysFee,
  safePayLink,
  MAX_LENGTH,
  type Id,
  type PaymentMethodRecord,
} from '../../contract/index.ts';
import { collection } from '../core/data/db.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { Input, oneOf } from '../core/http/input.ts';
import { links } from '../core/data/links.ts';
import { isActive, type User } from '../core/data/users.ts';
import { areBlocked, isSelf, need } from '../core/auth/permissions.ts';
import { publish } from '../core/live/publish.ts';
import { entryOf, MEET, meets, payeeOf, type Meet } from '../meets/index.ts';
import { accountErased, paymentMethodsOf } from '../users/index.ts';

interface Method extends PaymentMethodRecord {
  user_id: Id;
}

const { Declined, Invited } = MeetParticipantStatus;
const MOST = 20;

/** Users' payment methods. They include bank details, so only those who owe the user a fee see them, or would once they are in. */
const methods = collection<Method>('payment_methods', { indexes: ['user_id'] });

export const methodsOf = (user_id: Id): PaymentMethodRecord[] =>
  methods.where({ user_id }).map(({ id, method, reference_type, reference_id, method_data }) => ({
    id,
    method,
    reference_type,
    reference_id,
    method_data,
  }));
paymentMethodsOf.implement(methodsOf);

accountErased.on(({ id: user_id }) => {
  for (const { id } of methods.where({ user_id })) methods.remove(id);
});

const MONTH = 30 * 86400;

/** The latest meets of the same schedule, with this one. */
const seriesOf = ({ schedule_id, start_datetime }: Meet): Meet[] =>
  meets.where({ schedule_id, start_datetime: { min: start_datetime - MONTH } });

/**
 * Whoever others have entered or invited shows nothing before they have opened the meet or accepted. Of a weekly meet they
 * are told once, so that they may have opened only one.
 */
function collectsFor(meet: Meet, userId: Id): boolean {
  if (payeeOf(meet)?.reference_id !== userId) return false;
  const knows = (one: Meet): boolean => {
    const payee = payeeOf(one);
    const hasSeen = payee?.reference_id === userId && payee.last_seen != null;
    return hasSeen && payee.status !== Invited && payee.status !== Declined;
  };
  return (
    knows(meet) || meet.created_by === userId || (meet.schedule_id != null && seriesOf(meet).some(knows))
  );
}

export function mayReadMethods(viewer: User, ownerId: Id): boolean {
  if (isSelf(viewer, ownerId)) return true;
  if (!isActive(ownerId) || areBlocked(viewer.id, ownerId)) return false;
  const own = links.of<Id>(viewer.id, MEET, { status: PAYING_STATUSES }).map((link) => link.object_id);
  return meets
    .all(own)
    .some((meet) => paysFee(meet.fee_type, entryOf(meet, viewer.id)!.tags) && collectsFor(meet, ownerId));
}

const DETAILS = {
  account_id: 'text',
  account_name: 'text',
  account_number: 'text',
  bank_name: 'text',
  email_address: 'text',
  phone_number: 'text',
  url: 'text',
} as const satisfies Record<keyof PaymentMethodRecord['method_data'], 'text'>;

function detailsIn(input: Input): PaymentMethodRecord['method_data'] {
  const details = new Input(input.record('method_data') ?? {}).fields(DETAILS);
  if (Object.values(details).some((value) => (value?.length ?? 0) > MAX_LENGTH.paymentDetail))
    throw invalid();
  if (details.url?.trim() && !safePayLink(details.url)) throw invalid();
  return details;
}

export function saveMethod(owner: User, input: Input): PaymentMethodRecord {
  const id = input.text('id');
  const held = id == null ? null : methods.get(id);
  if (id != null && !held) throw notFound();
  need(!held || held.user_id === owner.id);
  if (!held && methods.count({ user_id: owner.id }) >= MOST) throw invalid('too_many');
  const saved = methods.add({
    ...(held && { id: held.id }),
    user_id: owner.id,
    method: oneOf(PaymentMethod, input.text('method') ?? held?.method),
    reference_type: PaymentMethodReferenceType.User,
    reference_id: String(owner.id),
    method_data: input.has('method_data') ? detailsIn(input) : (held?.method_data ?? {}),
  });
  publish('load_user', {}, { users: [owner.id] });
  return methodsOf(owner.id).find((method) => method.id === saved.id)!;
}

export function deleteMethod(owner: User, id: string): void {
  const held = methods.get(id);
  if (!held) return;
  need(held.user_id === owner.id);
  methods.remove(id);
  publish('load_user', {}, { users: [owner.id] });
}
