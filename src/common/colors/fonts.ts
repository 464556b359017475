import { familyName } from './familyName';

/** @public */
export const REGULAR_FONT_FAMILY = familyName('Regular');
/** @public */
export const BOLD_FONT_FAMILY = familyName('Bold');
/** The same on every platform, because HTML bodies refer to it in their styles. */
export const REGULAR_FONT_FAMILY_ITALIC = 'SVN-Poppins-Italic';
