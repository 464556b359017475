import { PICKLEBALL_SPORT_ID } from 'contract';
import stores from '~/stores';
import type { PlayerSportProfileDUPR } from '~/stores/players';

/** The player's DUPR rating, or null without a linked account. */
export function linkedRating(userId: number | null): PlayerSportProfileDUPR | null {
  const player = stores.states.players.getByUserId(userId);
  const rating = player?.sports.find(({ sportId }) => sportId === PICKLEBALL_SPORT_ID)?.ratings.dupr;
  return rating?.duprId ? rating : null;
}
