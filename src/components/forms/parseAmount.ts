import { currencyDecimals } from 'contract';
import { LOCALE_CONFIG } from '~/common/i18n';

/** Digits grouped in threes or the Indian way, then up to two decimals after the other separator. */
const GROUPED = /^([1-9]\d{0,2}([.,])(?:\d{2,3}\2)*\d{3})(?:(?!\2\d)[.,](\d{0,2}))?$/;
const PLAIN = /^(\d*)(?:[.,](\d{0,2}))?$/;

/**
 * Reads a typed amount, or one written by `currencyFormat`; null for anything else. Keypads offer the phone's
 * separator, not the community's, so both are accepted: before three digits it groups, before fewer it is decimal.
 * In currencies without decimals any separator groups, also while somebody is deleting digits from "500.000".
 */
export function parseAmount(locale: string, text: string): number | null {
  const currency = LOCALE_CONFIG[locale];
  const compact = text.replace(currency?.currency_symbol ?? '', '').replace(/[\s'’]/g, '');
  if (currencyDecimals(currency?.currency)) return parseDecimal(compact);
  if (/^\d(?:[\d.]*|[\d,]*)$/.test(compact)) return Number(compact.replace(/\D/g, ''));
  const amount = parseDecimal(compact);
  return Number.isInteger(amount) ? amount : null;
}

function parseDecimal(compact: string): number | null {
  if (!/\d/.test(compact)) return null;
  const plain = PLAIN.exec(compact);
  if (plain) return Number(`${plain[1]}.${plain[2] ?? ''}0`);
  const grouped = GROUPED.exec(compact);
  return grouped && Number(`${grouped[1]!.replace(/\D/g, '')}.${grouped[3] ?? ''}0`);
}
