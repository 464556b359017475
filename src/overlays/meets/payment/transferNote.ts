import i18n from '~/common/i18n';
import { removeDiacriticsAccents } from '~/common/utilities';
import type { Meet } from '~/stores/meets';

/** Empty for a name in another script, of which only fragments would be left. */
function inPlainLetters(name: string): string {
  const plain = removeDiacriticsAccents(name);
  return /\p{L}/u.test(plain.replace(/[a-z]/gi, '')) ? '' : plain;
}

/** What the payer writes on the transfer. Banks drop or refuse accented letters and other scripts. */
export function transferNote(meet: Meet, payerName: string): string {
  const day = meet.startDateTimeLocalMoment.format(i18n.s('datetime:short_date_format'));
  const date = day.charAt(0).toUpperCase() + day.slice(1).toLowerCase();
  const [payer, name] = [payerName, meet.name].map(inPlainLetters);
  // The code identifies the meet where a name can't.
  const code = payer && name ? '' : meet.referenceCode;
  return ['ZUMARO', payer, removeDiacriticsAccents(date), name, code].filter(Boolean).join(' - ');
}
