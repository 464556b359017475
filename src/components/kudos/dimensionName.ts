import type { KudoDimension, Sport } from 'contract';
import i18n from '~/common/i18n';

/** Empty for a sport or dimension that this version of the app doesn't know. */
export const dimensionName = (
  sport: Pick<Sport, 'key'> | null | undefined,
  dimension: Pick<KudoDimension, 'key'> | undefined,
) => (sport && dimension ? i18n.s(`sports:${sport.key}.kudo_dimensions.${dimension.key}`) : '');
