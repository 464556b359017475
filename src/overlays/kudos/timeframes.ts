import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';

export interface Timeframe {
  label: string;
  /** "2027-03", or "2027" for the year to date. */
  value: string;
  includesToday: boolean;
}

const MONTHS = 3;

/** This month, the two before it and the year to date. Not a constant: the app runs across months and languages. */
export function timeframeOptions(): Timeframe[] {
  const months = Array.from({ length: MONTHS }, (_, ago) => {
    const month = getMoment().subtract(ago, 'month');
    return {
      label: month.format(i18n.s('datetime:month_year_format')),
      value: month.format('YYYY-MM'),
      includesToday: ago === 0,
    };
  });
  return [...months, { label: 'YTD', value: getMoment().format('YYYY'), includesToday: true }];
}

/** Whether the month ("2027-03") is recent enough to be one of the options. */
export const hasLeaderboard = (month: string): boolean =>
  month >=
  getMoment()
    .subtract(MONTHS - 1, 'month')
    .format('YYYY-MM');
