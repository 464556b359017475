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

/** Currency formats by a community's `locale`. */
export const LOCALE_CONFIG: Record<string, CurrencyDisplay | undefined> = {
  'de-DE': after('€'),
  'en-AU': before('$'),
  'en-CA': before('$'),
  'en-GB': before('£'),
  'en-HK': before('$'),
  'en-IE': before('€'),
  'en-IN': before('₹'),
  'en-NZ': before('$'),
  'en-PH': before('₱'),
  'en-SG': before('$'),
  'en-US': before('$'),
  'es-ES': after('€'),
  'es-MX': before('$'),
  'fr-FR': after('€'),
  'id-ID': before('Rp'),
  'ja-JP': before('¥'),
  'ko-KR': before('₩'),
  'ms-MY': before('RM'),
  'pt-BR': before('R$'),
  'th-TH': before('฿'),
  'vi-VN': after('₫'),
};
