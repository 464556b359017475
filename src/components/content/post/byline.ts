import { getMoment } from '~/common/time';
import stores from '~/stores';
import type { Content } from '~/stores/content';

/** Empty while the name is unknown. */
export function nameOfUser(userId: number): string {
  const player = stores.states.players.getByUserId(userId);
  return player?.hasName ? player.name : '';
}

export const authorOf = ({ createdBy }: Content): string => nameOfUser(createdBy);

export const ageOf = ({ createdAtDate }: Content): string => getMoment(createdAtDate).fromNow();
