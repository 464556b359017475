import { familyName } from './familyName';

export const REGULAR_FONT_FAMILY = familyName('Regular');
export const BOLD_FONT_FAMILY = familyName('Bold');
/** The same everywhere: HTML bodies name it in their styles. */
export const REGULAR_FONT_FAMILY_ITALIC = 'SVN-Poppins-Italic';
