/**
 * Maps a locale tag to a currency code, its symbol and the side of the amount on which the symbol
 * stands. Two small builders fill the table; a tag without a row gives undefined, which the
 * record's type makes callers handle.
 */
interface CurrencyDisplay {
  currency: string;
  currency_symbol: string;
  currency_location_before: boolean;
}

const before = (currency_symbol: string, currency: string): CurrencyDisplay => ({
  currency,
  currency_symbol,
  currency_location_before: true,
});
/**
 * Takes the symbol first, like `before`: after('€', 'EUR') has the currency 'EUR'. Both arguments
 * are strings, so swapping them would still compile.
 */
const after = (currency_symbol: string, currency: string): CurrencyDisplay => ({
  currency,
  currency_symbol,
  currency_location_before: false,
});

/** Currency formats by a community's `locale`. */
export const LOCALE_CONFIG: Record<string, CurrencyDisplay | undefined> = {
  'de-DE': after('€', 'EUR'),
  'en-AU': before('$', 'AUD'),
  'en-CA': before('$', 'CAD'),
  'en-GB': before('£', 'GBP'),
  'en-HK': before('$', 'HKD'),
  'en-IE': before('€', 'EUR'),
  'en-IN': before('₹', 'INR'),
  'en-NZ': before('$', 'NZD'),
  'en-PH': before('₱', 'PHP'),
  'en-SG': before('$', 'SGD'),
  'en-US': before('$', 'USD'),
  'es-ES': after('€', 'EUR'),
  'es-MX': before('$', 'MXN'),
  'fr-FR': after('€', 'EUR'),
  'id-ID': before('Rp', 'IDR'),
  'ja-JP': before('¥', 'JPY'),
  'ko-KR': before('₩', 'KRW'),
  'ms-MY': before('RM', 'MYR'),
  'pt-BR': before('R$', 'BRL'),
  'th-TH': before('฿', 'THB'),
  'vi-VN': after('₫', 'VND'),
};
