interface CurrencyDisplay {
  currency_symbol: string;
  currency_location_before: boolean;
}

const before = (currency_symbol: string): CurrencyDisplay => ({
  currency_symbol,
  currency_location_before: true,
});
const after = (currency_symbol: string): CurrencyDisplay => ({
  currency_symbol,
  currency_location_before: false,
});

/** How an amount is written, by a community's `locale`. */
export const LOCALE_CONFIG: Record<string, CurrencyDisplay | undefined> = {
  'en-US': before('$'),
  'en-CA': before('$'),
  'en-SG': before('$'),
  'en-GB': before('£'),
  'en-AU': before('$'),
  'vi-VN': after('₫'),
};
