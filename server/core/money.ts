import { communitiesById, type Id } from '../../contract/index.ts';

const currencies = new Set([...communitiesById.values()].map(({ currency }) => currency));

export const knownCurrency = (code: string | null): string | undefined =>
  code !== null && currencies.has(code) ? code : undefined;

interface Fee {
  fee_amount: number | null;
  fee_currency: string | null;
}

/** A fee keeps its currency when its meet or club moves to another country. New ones are in the community's. */
export function feeCurrency(sent: Partial<Fee>, held: Fee, communityId: Id): string {
  const isNew = sent.fee_amount !== undefined && sent.fee_amount !== held.fee_amount;
  return (
    sent.fee_currency ?? (isNew ? null : held.fee_currency) ?? communitiesById.get(communityId)!.currency
  );
}

/** As the community writes it: "$7.50", "80.000 ₫". */
export function moneyText(amount: number, communityId: Id, feeCurrency: string | null): string {
  const { locale, currency: own } = communitiesById.get(communityId)!;
  const currency = feeCurrency ?? own;
  const digits = Number.isInteger(amount) ? { minimumFractionDigits: 0, maximumFractionDigits: 0 } : {};
  const text = new Intl.NumberFormat(locale, { style: 'currency', currency, ...digits }).format(amount);
  // Japanese locales use the full-width sign, which looks odd in other languages.
  return text.replace('￥', '¥');
}
