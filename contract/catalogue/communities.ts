export interface Community {
  id: number;
  /** The part before the first "," is the short name. */
  name: string;
  subname?: string;
  /** The same in Vietnamese, where it differs. `formal` is only searched. */
  vietnamese?: { name: string; subname?: string; formal?: string };
  latitude: number;
  longitude: number;
  /** Three letters (ISO 3166). */
  country_code: string;
  timezone: string;
  region: string;
  /** Used to format money. The UI language comes from the user. */
  locale: string;
  currency: string;
}

type Country = Pick<Community, 'country_code' | 'locale' | 'currency'> & {
  country?: string;
  vietnamese?: string;
};

const AUSTRALIA: Country = {
  country: 'Australia',
  vietnamese: 'Úc',
  country_code: 'AUS',
  locale: 'en-AU',
  currency: 'AUD',
};
const BRAZIL: Country = { country: 'Brazil', country_code: 'BRA', locale: 'pt-BR', currency: 'BRL' };
const CANADA: Country = { country: 'Canada', country_code: 'CAN', locale: 'en-CA', currency: 'CAD' };
const FRANCE: Country = {
  country: 'France',
  vietnamese: 'Pháp',
  country_code: 'FRA',
  locale: 'fr-FR',
  currency: 'EUR',
};
const GERMANY: Country = {
  country: 'Germany',
  vietnamese: 'Đức',
  country_code: 'DEU',
  locale: 'de-DE',
  currency: 'EUR',
};
const HONG_KONG: Country = { country_code: 'HKG', locale: 'en-HK', currency: 'HKD' };
const INDIA: Country = {
  country: 'India',
  vietnamese: 'Ấn Độ',
  country_code: 'IND',
  locale: 'en-IN',
  currency: 'INR',
};
const INDONESIA: Country = { country: 'Indonesia', country_code: 'IDN', locale: 'id-ID', currency: 'IDR' };
const IRELAND: Country = { country: 'Ireland', country_code: 'IRL', locale: 'en-IE', currency: 'EUR' };
const JAPAN: Country = {
  country: 'Japan',
  vietnamese: 'Nhật Bản',
  country_code: 'JPN',
  locale: 'ja-JP',
  currency: 'JPY',
};
const KOREA: Country = {
  country: 'South Korea',
  vietnamese: 'Hàn Quốc',
  country_code: 'KOR',
  locale: 'ko-KR',
  currency: 'KRW',
};
const MALAYSIA: Country = { country: 'Malaysia', country_code: 'MYS', locale: 'ms-MY', currency: 'MYR' };
const MEXICO: Country = { country: 'Mexico', country_code: 'MEX', locale: 'es-MX', currency: 'MXN' };
const NEW_ZEALAND: Country = {
  country: 'New Zealand',
  country_code: 'NZL',
  locale: 'en-NZ',
  currency: 'NZD',
};
const PHILIPPINES: Country = {
  country: 'Philippines',
  country_code: 'PHL',
  locale: 'en-PH',
  currency: 'PHP',
};
const SINGAPORE: Country = { country_code: 'SGP', locale: 'en-SG', currency: 'SGD' };
const SPAIN: Country = {
  country: 'Spain',
  vietnamese: 'Tây Ban Nha',
  country_code: 'ESP',
  locale: 'es-ES',
  currency: 'EUR',
};
const THAILAND: Country = {
  country: 'Thailand',
  vietnamese: 'Thái Lan',
  country_code: 'THA',
  locale: 'th-TH',
  currency: 'THB',
};
const UK: Country = {
  country: 'United Kingdom',
  vietnamese: 'Vương quốc Anh',
  country_code: 'GBR',
  locale: 'en-GB',
  currency: 'GBP',
};
const USA: Country = {
  country: 'USA',
  vietnamese: 'Hoa Kỳ',
  country_code: 'USA',
  locale: 'en-US',
  currency: 'USD',
};
const VIETNAM: Country = { country: 'Vietnam', country_code: 'VNM', locale: 'vi-VN', currency: 'VND' };

const VIETNAMESE: Record<number, Community['vietnamese']> = {
  1: { name: 'TP. Hồ Chí Minh, Việt Nam', subname: 'Sài Gòn, TPHCM', formal: 'Thành phố Hồ Chí Minh' },
  2: { name: 'Hà Nội, Việt Nam' },
  3: { name: 'Đà Nẵng, Việt Nam' },
};

function community(
  id: number,
  city: string,
  { country, vietnamese: countryInVietnamese, ...money }: Country,
  region: string,
  latitude: number,
  longitude: number,
  timezone: string,
  subname?: string,
): Community {
  const name = country ? `${city}, ${country}` : city;
  const vietnamese =
    VIETNAMESE[id] ?? (countryInVietnamese && { name: `${city}, ${countryInVietnamese}`, subname });
  return {
    id,
    name,
    latitude,
    longitude,
    timezone,
    region,
    ...money,
    ...(subname && { subname }),
    ...(vietnamese && { vietnamese }),
  };
}

/** The regions whose Vietnamese names differ. */
export const VIETNAMESE_REGIONS: Readonly<Record<string, string | undefined>> = {
  'Central USA': 'Miền Trung Hoa Kỳ',
  'East Asia': 'Đông Á',
  'Eastern USA': 'Miền Đông Hoa Kỳ',
  Europe: 'Châu Âu',
  'Latin America': 'Mỹ Latinh',
  Oceania: 'Châu Đại Dương',
  'South Asia': 'Nam Á',
  'Southeast Asia': 'Đông Nam Á',
  Vietnam: 'Việt Nam',
  'Western USA': 'Miền Tây Hoa Kỳ',
};

/** Everything that people call it, for searching. */
export const namesOfCommunity = ({ name, subname, vietnamese }: Community): string[] =>
  [name, subname, ...Object.values(vietnamese ?? {})].filter((each) => each !== undefined);

// Regions and communities appear in one list, so their names must differ. Ids are stored: never change them.
const communities: Community[] = [
  community(
    1,
    'Ho Chi Minh City',
    VIETNAM,
    'Vietnam',
    10.7769,
    106.7009,
    'Asia/Ho_Chi_Minh',
    'Saigon, TPHCM',
  ),
  community(2, 'Hanoi', VIETNAM, 'Vietnam', 21.0285, 105.8542, 'Asia/Ho_Chi_Minh'),
  community(3, 'Da Nang', VIETNAM, 'Vietnam', 16.0544, 108.2022, 'Asia/Ho_Chi_Minh'),

  community(4, 'Los Angeles', USA, 'Western USA', 34.0522, -118.2437, 'America/Los_Angeles'),
  community(5, 'San Diego', USA, 'Western USA', 32.7157, -117.1611, 'America/Los_Angeles'),
  community(6, 'San Francisco', USA, 'Western USA', 37.7749, -122.4194, 'America/Los_Angeles', 'Bay Area'),
  community(7, 'Seattle', USA, 'Western USA', 47.6062, -122.3321, 'America/Los_Angeles'),
  community(8, 'Phoenix', USA, 'Western USA', 33.4484, -112.074, 'America/Phoenix'),
  community(9, 'Denver', USA, 'Western USA', 39.7392, -104.9903, 'America/Denver'),
  community(10, 'Honolulu', USA, 'Western USA', 21.3069, -157.8583, 'Pacific/Honolulu', 'Oahu'),
  community(11, 'Austin', USA, 'Central USA', 30.2672, -97.7431, 'America/Chicago'),
  community(12, 'Chicago', USA, 'Central USA', 41.8781, -87.6298, 'America/Chicago'),
  community(13, 'New York', USA, 'Eastern USA', 40.7128, -74.006, 'America/New_York'),
  community(14, 'Boston', USA, 'Eastern USA', 42.3601, -71.0589, 'America/New_York'),
  community(15, 'Miami', USA, 'Eastern USA', 25.7617, -80.1918, 'America/New_York'),

  community(16, 'Toronto', CANADA, 'Canada', 43.6532, -79.3832, 'America/Toronto'),
  community(17, 'Montreal', CANADA, 'Canada', 45.5019, -73.5674, 'America/Toronto'),
  community(18, 'Calgary', CANADA, 'Canada', 51.0447, -114.0719, 'America/Edmonton'),
  community(19, 'Vancouver', CANADA, 'Canada', 49.2827, -123.1207, 'America/Vancouver'),

  community(20, 'Singapore', SINGAPORE, 'Southeast Asia', 1.3521, 103.8198, 'Asia/Singapore'),
  community(21, 'Kuala Lumpur', MALAYSIA, 'Southeast Asia', 3.139, 101.6869, 'Asia/Kuala_Lumpur'),
  community(22, 'Manila', PHILIPPINES, 'Southeast Asia', 14.5995, 120.9842, 'Asia/Manila'),
  community(23, 'Cebu', PHILIPPINES, 'Southeast Asia', 10.3157, 123.8854, 'Asia/Manila'),
  community(24, 'Bangkok', THAILAND, 'Southeast Asia', 13.7563, 100.5018, 'Asia/Bangkok'),
  community(25, 'Jakarta', INDONESIA, 'Southeast Asia', -6.2088, 106.8456, 'Asia/Jakarta'),

  community(26, 'Mumbai', INDIA, 'South Asia', 19.076, 72.8777, 'Asia/Kolkata'),
  community(27, 'Delhi', INDIA, 'South Asia', 28.6139, 77.209, 'Asia/Kolkata'),
  community(28, 'Bengaluru', INDIA, 'South Asia', 12.9716, 77.5946, 'Asia/Kolkata'),

  community(29, 'Tokyo', JAPAN, 'East Asia', 35.6762, 139.6503, 'Asia/Tokyo'),
  community(30, 'Osaka', JAPAN, 'East Asia', 34.6937, 135.5023, 'Asia/Tokyo'),
  community(31, 'Seoul', KOREA, 'East Asia', 37.5665, 126.978, 'Asia/Seoul'),
  community(32, 'Hong Kong', HONG_KONG, 'East Asia', 22.3193, 114.1694, 'Asia/Hong_Kong'),

  community(33, 'Sydney', AUSTRALIA, 'Oceania', -33.8688, 151.2093, 'Australia/Sydney'),
  community(34, 'Melbourne', AUSTRALIA, 'Oceania', -37.8136, 144.9631, 'Australia/Melbourne'),
  community(35, 'Brisbane', AUSTRALIA, 'Oceania', -27.4698, 153.0251, 'Australia/Brisbane'),
  community(36, 'Perth', AUSTRALIA, 'Oceania', -31.9523, 115.8613, 'Australia/Perth'),
  community(37, 'Auckland', NEW_ZEALAND, 'Oceania', -36.8509, 174.7645, 'Pacific/Auckland'),

  community(38, 'London', UK, 'Europe', 51.5074, -0.1278, 'Europe/London'),
  community(39, 'Manchester', UK, 'Europe', 53.4808, -2.2426, 'Europe/London'),
  community(40, 'Dublin', IRELAND, 'Europe', 53.3498, -6.2603, 'Europe/Dublin'),
  community(41, 'Berlin', GERMANY, 'Europe', 52.52, 13.405, 'Europe/Berlin'),
  community(42, 'Munich', GERMANY, 'Europe', 48.1351, 11.582, 'Europe/Berlin'),
  community(43, 'Paris', FRANCE, 'Europe', 48.8566, 2.3522, 'Europe/Paris'),
  community(44, 'Madrid', SPAIN, 'Europe', 40.4168, -3.7038, 'Europe/Madrid'),
  community(45, 'Barcelona', SPAIN, 'Europe', 41.3874, 2.1686, 'Europe/Madrid'),

  community(46, 'Mexico City', MEXICO, 'Latin America', 19.4326, -99.1332, 'America/Mexico_City', 'CDMX'),
  community(47, 'São Paulo', BRAZIL, 'Latin America', -23.5505, -46.6333, 'America/Sao_Paulo'),
  community(48, 'Rio de Janeiro', BRAZIL, 'Latin America', -22.9068, -43.1729, 'America/Sao_Paulo'),
];

export const CommunitiesCatalogue = { communities };
export const communitiesById: ReadonlyMap<number, Community> = new Map(
  communities.map((each) => [each.id, each]),
);
