import { GetPlayerScopes } from 'contract';
import { BaseService } from '../base';
import type { Player } from './Player';

export class PlayersServices extends BaseService {
  async getPlayersByUserId(
    _userId: number,
    _force = true,
    _scopes: readonly GetPlayerScopes[] = [GetPlayerScopes.BASIC_PROFILE],
  ): Promise<Player | null> {
    return null;
  }

  /** Queues the players for the next load. */
  getPlayersByUserIds(
    _userIds: readonly number[],
    _force = false,
    _scopes: readonly GetPlayerScopes[] = [GetPlayerScopes.BASIC_PROFILE],
  ): void {}

  /** Loads the people whom the held activities and the user's favourites mention. */
  syncReferenceUserIds(): void {}
}
