import { PaymentMethod, safePayLink } from 'contract';
import i18n from '~/common/i18n';
import { isEmailValid } from '~/common/utilities';
import type { FormErrors } from '~/components/forms';
import type { PaymentMethodInfo } from '~/stores/user';

const { BankTransfer, MoMo, Other, Paypal, Venmo, Zelle } = PaymentMethod;

export type MethodField =
  | 'accountId'
  | 'accountName'
  | 'accountNumber'
  | 'bankName'
  | 'email'
  | 'phone'
  | 'url';
export type MethodValues = Record<MethodField, string> & { method: PaymentMethod };

/** The fields of each method, in the form's order. */
export const FIELDS: Record<PaymentMethod, readonly MethodField[]> = {
  [BankTransfer]: ['bankName', 'accountNumber', 'accountName'],
  [Zelle]: ['email', 'phone'],
  [Venmo]: ['accountId'],
  [Paypal]: ['accountId'],
  [MoMo]: ['phone'],
  [Other]: ['accountName', 'accountNumber', 'url'],
};

/** One field of the pair is enough. */
const EITHER: Partial<Record<PaymentMethod, readonly MethodField[]>> = {
  [Zelle]: ['email', 'phone'],
  [Other]: ['accountNumber', 'url'],
};

export function initialValues(info?: PaymentMethodInfo): MethodValues {
  const data = info?.methodData;
  return {
    method: info?.method ?? BankTransfer,
    accountId: data?.accountId ?? '',
    accountName: data?.accountName ?? '',
    accountNumber: data?.accountNumber ?? '',
    bankName: data?.bankName ?? '',
    email: data?.email ?? '',
    phone: data?.phone ?? '',
    url: data?.url ?? '',
  };
}

export function labelOf(method: PaymentMethod, field: MethodField): string {
  return {
    accountId: method === Venmo ? 'Venmo ID' : 'PayPal ID',
    accountName: i18n.s(method === Other ? 'payment:name' : 'payment:account_name'),
    accountNumber: i18n.s('payment:account_number'),
    bankName: i18n.s('payment:bank_name'),
    email: i18n.s('payment:email_address'),
    phone: i18n.s('payment:phone_number'),
    url: i18n.s('payment:link'),
  }[field];
}

/** The page of a Venmo QR code, "venmo.com/code?user_id=1", doesn't name its owner. */
const PERSONAL_PAGE = /(?:paypal\.me|paypalme|venmo\.com(?:\/u)?)\/(?!code\?)([^/?#]+)/i;

/** Services show their numbers in groups of digits, and their users know their page rather than their id. */
function tidied(method: PaymentMethod, field: MethodField, text: string): string {
  if (field === 'accountId') return PERSONAL_PAGE.exec(text)?.[1] ?? text;
  const isNumber = method === MoMo || (method === BankTransfer && field === 'accountNumber');
  return isNumber ? text.replace(/\s/g, '') : text;
}

/**
 * Only the chosen method's fields. A card shows and copies the first detail that is set, so an account number left
 * over from another method would take the place of the right one.
 */
export function methodDataOf(values: MethodValues): Partial<Record<MethodField, string>> {
  const { method } = values;
  const entries = FIELDS[method].map((field) => [field, tidied(method, field, values[field].trim())]);
  return Object.fromEntries(entries.filter(([, text]) => text));
}

/** An account number of much of Europe begins with the letters of its country. */
const IBAN = /^[a-z]{2}\d{2}[a-z\d]{11,}$/i;

export function validateMethod(values: MethodValues): FormErrors<MethodValues> {
  const { method } = values;
  const data = methodDataOf(values);
  const pair = EITHER[method] ?? [];
  const errorOf = (field: MethodField) => {
    const text = data[field] ?? '';
    if (!text && pair.includes(field) && pair.some((other) => data[other])) return null;
    if (field === 'email' && !isEmailValid(text)) return i18n.s('AuthOverlays:validEmail');
    if (!text) return i18n.s('payment:field_is_required');
    if (field === 'url' && !safePayLink(text)) return i18n.s('payment:invalid_link');
    const isNumeric =
      (field === 'accountNumber' && method === BankTransfer && !IBAN.test(text)) ||
      (field === 'phone' && method === MoMo);
    return isNumeric && Number.isNaN(Number(text)) ? i18n.s('common:is_NaN') : null;
  };
  return Object.fromEntries(FIELDS[method].map((field) => [field, errorOf(field)]));
}
