const decimals = new Map<string, number>();

/** The decimals that amounts have: none in đồng, yen and won. */
export function currencyDecimals(currency: string | null | undefined): number {
  if (!currency) return 2;
  const known = decimals.get(currency);
  if (known !== undefined) return known;
  const { maximumFractionDigits } = new Intl.NumberFormat('en', {
    style: 'currency',
    currency,
  }).resolvedOptions();
  decimals.set(currency, maximumFractionDigits!);
  return maximumFractionDigits!;
}

/** What each of several people pays. Without decimals the share is rounded up, so that the total is covered. */
export function equalShare(total: number, people: number, currency: string | null): number {
  if (!people) return 0;
  const share = total / people;
  return currencyDecimals(currency) ? Math.round(share * 100) / 100 : Math.ceil(share);
}
