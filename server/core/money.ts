import { communitiesById, type Id } from '../../contract/index.ts';

/** As the community writes it: "$7.50", "80.000 ₫". */
export function moneyText(amount: number, communityId: Id): string {
  const { locale, currency } = communitiesById.get(communityId)!;
  const digits = Number.isInteger(amount) ? { minimumFractionDigits: 0, maximumFractionDigits: 0 } : {};
  return new Intl.NumberFormat(locale, { style: 'currency', currency, ...digits }).format(amount);
}
