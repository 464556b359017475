/*
 * Turns the fee fields of a meet or a schedule into one translated line.
 */
import { MeetFeeType } from 'contract';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import type { Meet } from '~/stores/meets';
import type { Schedule } from '~/stores/schedules';

/** Null when no fee is set. */
export function feeText({ community, feeAmount, feeCurrency, feeType }: Meet | Schedule): string | null {
  // Has to come before the amount check, which would otherwise turn a free activity without an
  // amount into null.
  if (feeType === MeetFeeType.Free) return i18n.s('common:free');
  // An amount of 0 counts as not set, too.
  if (feeType === MeetFeeType.None || !feeAmount) return null;
  const amount = currencyFormat(community?.locale, feeAmount, feeCurrency);
  return feeType === MeetFeeType.PerPax
    ? i18n.s('MeetDetailOverlay:fee_per_player', { amount })
    : i18n.s('MeetDetailOverlay:fee_total', { amount });
}
