import i18n from '~/common/i18n';
import { removeDiacriticsAccents } from '~/common/utilities';
import type { Meet } from '~/stores/meets';

/** What the payer writes on the transfer. Banks drop or refuse accented letters. */
export function transferNote(meet: Meet, payerName: string): string {
  const day = meet.startDateTimeLocalMoment.format(i18n.s('datetime:short_date_format'));
  const date = day.charAt(0).toUpperCase() + day.slice(1).toLowerCase();
  return removeDiacriticsAccents(['ZUMARO', payerName, date, meet.name].join(' - '));
}
