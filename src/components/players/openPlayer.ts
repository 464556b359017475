/*
 * Opens a player's profile as an overlay, without waiting for the navigation.
 */
import stores from '~/stores';

export const openPlayer = (userId: number): void =>
  void stores.services.navigation.post(`/overlays/players/${userId}`);
