import i18n from '~/common/i18n';

/** Which members of the hosting club see the activity. Nobody signs up for a listing. */
export const clubAudience = (hasTags: boolean, isListing: boolean): string =>
  i18n.s(`groups:auto_invited${hasTags ? '.tags' : ''}${isListing ? '.listing' : ''}`);
