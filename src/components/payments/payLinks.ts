import { PaymentMethod, safePayLink } from 'contract';
import { Configuration } from '~/common/configuration';
import { urlEncoded } from '~/common/utilities';
import type { PaymentMethodInfo } from '~/stores/user';

/** What a pay link is prefilled with. An amount of 0 is left out. */
export interface Transfer {
  amount: number;
  currency: string;
  note: string;
}

/** The address that opens a payment to this method, or null when its details have to be copied. */
export function payLink(
  { method, methodData }: Pick<PaymentMethodInfo, 'method' | 'methodData'>,
  { amount, currency, note }: Transfer,
): string | null {
  if (method === PaymentMethod.Other) return safePayLink(methodData?.url ?? '');
  const typed = methodData?.accountId ?? '';
  // Some personal pages don't name an id.
  if (/^https:/i.test(typed)) return typed;
  // Both services show ids with an "@" that their links do not take.
  const account = urlEncoded(typed.replace(/^@/, ''));
  if (!account) return null;
  const { PAYPAL_BASE_URL, VENMO_BASE_URL } = Configuration.settings;
  if (method === PaymentMethod.Paypal)
    return `${PAYPAL_BASE_URL}/${account}${amount ? `/${amount}${urlEncoded(currency)}` : ''}`;
  if (method !== PaymentMethod.Venmo) return null;
  // Its links have no currency: the service reads every amount as dollars.
  const isInDollars = currency === 'USD';
  const query = [
    'txn=pay',
    isInDollars && amount && `amount=${amount}`,
    'audience=private',
    `note=${urlEncoded(note)}`,
  ];
  return `${VENMO_BASE_URL}/${account}?${query.filter(Boolean).join('&')}`;
}
