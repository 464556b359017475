/**
 * The copy of a section heading that stays at the top. Screen readers on phones read it, since they skip the heading in
 * the list: that one is transparent meanwhile.
 */
export { Fragment as StickyCopy } from 'react';
