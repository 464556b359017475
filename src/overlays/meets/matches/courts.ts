import i18n from '~/common/i18n';
import { courtLabel } from '~/components/sports/courtLabel';
import type { Meet } from '~/stores/meets';

export const COURT_COUNT = 16;

export const courtOf = ({ sport }: Meet, index: number): string =>
  sport ? courtLabel(sport, index) : String(index + 1);

/** The sport's word for a court, such as "Pitch" or "Tables". */
export const courtWord = ({ sport }: Meet, count = 1): string =>
  i18n.s(`sports:${sport?.key}.${count === 1 ? 'sublocation' : 'sublocations'}`);
