import { currencyDecimals } from 'contract';
import { LOCALE_CONFIG } from '../i18n';

const RADIANS = Math.PI / 180;
const EARTH_DIAMETER_IN_MILES = 7917.5;

type Degrees = number | null | undefined;

/** Rounded to one decimal. Null if a coordinate is missing or 0, which also means unknown. */
export function calculateDistance(
  unit: string,
  latitude1: Degrees,
  longitude1: Degrees,
  latitude2: Degrees,
  longitude2: Degrees,
): number | null {
  if (!latitude1 || !longitude1 || !latitude2 || !longitude2) return null;
  const { asin, cos, sqrt } = Math;
  const haversine =
    0.5 -
    cos((latitude2 - latitude1) * RADIANS) / 2 +
    (cos(latitude1 * RADIANS) * cos(latitude2 * RADIANS) * (1 - cos((longitude2 - longitude1) * RADIANS))) /
      2;
  const miles = EARTH_DIAMETER_IN_MILES * asin(sqrt(haversine));
  return Math.round((unit === 'km' ? miles * 1.6 : miles) * 10) / 10;
}

const formatters = new Map<string, Intl.NumberFormat>();

function amountFormatter(locale: string | undefined, decimals: number): Intl.NumberFormat {
  const key = `${locale} ${decimals}`;
  const formatter =
    formatters.get(key) ??
    new Intl.NumberFormat(locale, { minimumFractionDigits: decimals, maximumFractionDigits: decimals });
  formatters.set(key, formatter);
  return formatter;
}

const foreignAmount = (locale: string, amount: number, currency: string, decimals: number): string =>
  new Intl.NumberFormat(locale, {
    style: 'currency',
    currency,
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
  }).format(amount);

/**
 * "$7.50" or "120.000 ₫", by a community's `locale`. Without one, the number is formatted in the device's
 * locale with no symbol, because the device's currency may differ from the community's. A fee in the currency
 * of another country names it.
 */
export function currencyFormat(
  locale: string | null | undefined,
  amount: number,
  code?: string | null,
): string {
  const currency = locale ? LOCALE_CONFIG[locale] : undefined;
  const decimals = Number.isInteger(amount) ? 0 : currencyDecimals(code ?? currency?.currency);
  if (code && currency && code !== currency.currency) return foreignAmount(locale!, amount, code, decimals);
  const digits = amountFormatter(locale || undefined, decimals).format(Math.abs(amount));
  const sign = amount < 0 ? '-' : '';
  if (!currency) return sign + digits;
  const { currency_symbol: symbol, currency_location_before: isBefore } = currency;
  return isBefore ? `${sign}${symbol}${digits}` : `${sign}${digits} ${symbol}`;
}
