import type { PairingRecord } from 'contract';
import { model, number } from '../base';

/** A player's partner or opponent. */
export class Pairing extends model<PairingRecord>()({
  userId: number('user_id'),
  /** The share of their matches that the player has won, from 0 to 1. */
  winPct: number('win_pct'),
  numMatches: number('num_matches'),
}) {
  get player() {
    return this.states.players.getByUserId(this.userId);
  }
}
