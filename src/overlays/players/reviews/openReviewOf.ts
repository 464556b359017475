import stores from '~/stores';

/** Opens the signed-in user's review of this player, or the form for one. */
export const openReviewOf = (userId: number, onReturn?: () => void): Promise<void> =>
  stores.services.navigation.post(`/overlays/view-player-review/${userId}`, { isReviewing: true }, onReturn);
