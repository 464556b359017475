import type { KudoDimension } from '../catalogue/sport.ts';
import { KudoDimensionType } from '../sports.ts';

/** How somebody took part in a meet or competition. */
export interface KudosRole {
  isPlayer: boolean;
  isHost: boolean;
}

/** What people can be praised for: only hosts for hosting, and whoever did not play only for soft skills. */
export const kudosFor = <D extends Pick<KudoDimension, 'key' | 'type'>>(
  dimensions: readonly D[],
  { isPlayer, isHost }: KudosRole,
): D[] =>
  dimensions.filter(
    ({ key, type }) => (isPlayer || type === KudoDimensionType.Soft) && (isHost || key !== 'hosting'),
  );
