import { BaseStyles } from '../layout/BaseStyles';
import type { LinkRule } from './findLinks';

/** Plain runs of digits that are long enough for a phone number. */
export const MinNumPhoneMatcher: LinkRule = {
  pattern: /\b\d{6,14}\b/g,
  type: 'min-num-phone',
  getLinkUrl: ([digits]) => `tel:${digits}`,
  style: BaseStyles.colorBlue,
};
