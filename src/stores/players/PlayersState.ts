import { BaseState } from '../base';
import type { Player } from './Player';

export class PlayersState extends BaseState {
  getByUserId(_userId: number | string | null): Player | null {
    return null;
  }
}
