import {
  FULL_SCOPE,
  GetPlayerScopes,
  MeetParticipantType,
  MOST_LAST_SEEN,
  MOST_USER_IDS,
  type PlayerRecord,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, notFound, nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { Debouncer, timeout } from '~/common/utilities';
import { shareText } from '~/platform/share';
import {
  attachModel,
  attachModels,
  BaseService,
  IdBatches,
  inParts,
  type WithModel,
  type WithModels,
} from '../base';
import { Player } from './Player';
import {
  type MissedMeet,
  PlayersAPI,
  type PlayersFilter,
  type PlayersSearch,
  type RecentActivity,
} from './PlayersAPI';
import { PlayerSportProfile } from './PlayerSportProfile';
import { PlayerUIServices } from './PlayerUIServices';

/** Milliseconds for which the ids that views look up are collected into one batch. */
const MENTIONING = 500;
/** Milliseconds for which the ids that services request are collected into one batch. */
const TOGETHER = 250;
/** Milliseconds after a write until the server returns the updated player. */
const CHANGED = 500;
/** Seconds for which a loaded player counts as up to date. */
const FRESH = 600;

type Scopes = readonly GetPlayerScopes[];

/** A participant of a meet or a competition. */
interface Entry {
  referenceType: number;
  referenceId: number | null;
}

/** Loads players, and keeps the displayed ones up to date. */
export class PlayersServices extends BaseService {
  readonly api = new PlayersAPI();
  readonly ui = new PlayerUIServices(this.services, this.states);
  private readonly batches = new IdBatches<number>({
    within: TOGETHER,
    size: MOST_USER_IDS,
    load: (userIds) => this.loadBatch(userIds),
  });
  private readonly lastSeenBatches = new IdBatches<number>({
    within: 0,
    size: MOST_LAST_SEEN,
    load: (userIds) => this.loadLastSeen(userIds),
  });
  /** The ids in flight, which views may request again while they load. */
  private readonly inFlight = new Set<number>();
  private readonly mentioning = new Debouncer(() => this.syncPendingUserIds(), MENTIONING);

  private get state() {
    return this.states.players;
  }

  override async init(): Promise<void> {
    this.states.app.bus.on('sync_pending_players', () => this.mentioning.call());
    this.whenOnline(() => this.batches.retry());
  }

  /** Loads the players that views have looked up in the state. */
  syncPendingUserIds(): void {
    const userIds = [...this.state.pendingUserIds];
    this.state.pendingUserIds.clear();
    this.getPlayersByUserIds(userIds);
  }

  /** Queues the players for the next batch. Without `force`, only those who are not loaded or are stale. */
  @time()
  getPlayersByUserIds(userIds: readonly number[], force = false): void {
    const old = getCurrentTimestamp() - FRESH;
    const isFresh = (player?: Player) => player?.loaded && player.lastRetrieved >= old;
    const wanted = force ? userIds : userIds.filter((id) => !isFresh(this.state.players.get(id)));
    this.batches.add(wanted.filter((id) => id && !this.inFlight.has(id)));
  }

  private async loadBatch(userIds: readonly number[]): Promise<APIResponse> {
    for (const userId of userIds) this.inFlight.add(userId);
    const hashes = userIds.flatMap((userId) => this.state.players.get(userId)?.basicHash || []);
    const response = await this.api.getPlayersByUserIds(userIds, undefined, hashes);
    for (const userId of userIds) this.inFlight.delete(userId);
    const players = playersIn(response);
    if (!players) return response;
    this.state.merge(players);
    const changed = new Set(players.map(({ user_id }) => user_id));
    this.state.confirm(userIds.filter((userId) => !changed.has(userId)));
    void this.state.offlineSave();
    return response;
  }

  /** Loads one player now. */
  async getPlayersByUserId(
    userId: number,
    scopes: Scopes = [GetPlayerScopes.BASIC_PROFILE],
  ): Promise<WithModel<Player>> {
    const response = await this.getPlayersByUserIdsSync([userId], scopes);
    if (!response.models) return response;
    return response.models.length ? Object.assign(response, { model: response.models[0] }) : notFound();
  }

  /** Reloads a player's full profile after a write has changed it. */
  async reloadChanged(userId: number): Promise<void> {
    await timeout(CHANGED);
    await this.getPlayersByUserId(userId, FULL_SCOPE);
  }

  /** Loads these players now. Those who do not exist are left out. */
  async getPlayersByUserIdsSync(
    userIds: readonly number[],
    scopes: Scopes = [GetPlayerScopes.BASIC_PROFILE],
  ): Promise<WithModels<Player>> {
    const requests = inParts(userIds, MOST_USER_IDS).map((some) =>
      this.api.getPlayersByUserIds(some, scopes),
    );
    const responses = await Promise.all(requests);
    const failure = responses.find(({ isSuccess }) => !isSuccess);
    if (failure) return failure;
    const models = this.state.merge(responses.flatMap((response) => playersIn(response) ?? []));
    return Object.assign(responses[0] ?? nothingToSend(), { models });
  }

  /** Loads now those of these players whose name is not cached. */
  loadMissingNames(userIds: readonly number[]): Promise<APIResponse> {
    return this.getPlayersByUserIdsSync(userIds.filter((id) => !this.state.players.get(id)?.hasName));
  }

  @asyncTime()
  async getPlayersByFilter(filter: PlayersFilter): Promise<WithModels<Player>> {
    const { user } = this.states;
    const communityIds = filter.communityIds ?? this.activeCommunities;
    const response = await this.api.getPlayersByFilter({ ...filter, communityIds });
    const blocked = new Set([...user.blockedUserIds, ...user.blockedByUserIds]);
    return attachModels(response, ({ players }) =>
      this.state.merge(players.filter(({ user_id }) => !blocked.has(user_id))),
    );
  }

  /** The players found are not cached. An empty keyword finds nobody. */
  @asyncTime()
  async getPlayersByKeyword(keyword: string, search: PlayersSearch = {}): Promise<WithModels<Player>> {
    if (!keyword) return attachModels(nothingToSend(), () => []);
    const communityId = search.communityId ?? this.activeCommunities[0];
    const response = await this.api.getPlayersByKeyword(keyword, { ...search, communityId });
    return attachModels(response, ({ players }) =>
      players.map((found) => new Player(this.states, { ...found, loaded: true })),
    );
  }

  private get activeCommunities(): number[] {
    const active = this.states.filters.activeCommunityId ?? this.states.user.activeCommunityId;
    return active === null ? [] : [active];
  }

  /** The players that the user has recently played with, by activity, latest first. */
  @asyncTime()
  async getRecentActivityPlayers(excludeIds?: readonly number[]): Promise<WithModels<RecentActivity>> {
    const response = await this.api.getRecentActivityPlayers(excludeIds);
    return attachModels(response, (body) => body);
  }

  @asyncTime()
  async getPlayerNoShowHistory(userId: number): Promise<WithModels<MissedMeet>> {
    const response = await this.api.getPlayerNoShowHistory(userId);
    return attachModels(response, (body) => body);
  }

  /** Refreshes the last-seen times of these players. */
  syncLastSeen(userIds: readonly number[]): void {
    const isHeld = (userId: number) => this.state.players.has(userId);
    this.getPlayersByUserIds(userIds.filter((userId) => !isHeld(userId)));
    this.lastSeenBatches.add(userIds.filter(isHeld));
  }

  private async loadLastSeen(userIds: readonly number[]): Promise<APIResponse> {
    const response = await this.api.getPlayerLastSeen(userIds);
    if (!response.isSuccess) return response;
    runInAction(() => {
      for (const { user_id, last_seen } of response.body) {
        const player = this.state.players.get(user_id);
        if (player) player.lastSeen = last_seen;
      }
    });
    void this.state.offlineSave();
    return response;
  }

  /** Makes the server recompute the profile. */
  @asyncTime()
  async build(userId: number): Promise<WithModel<Player>> {
    const response = this.showFailure(await this.api.build(userId));
    return attachModel(response, (record) => this.state.merge([record])[0]);
  }

  @asyncTime()
  async buildSportProfile(userId: number, sportId: number): Promise<WithModel<PlayerSportProfile>> {
    const response = await this.api.buildSportProfile(userId, sportId);
    const player = this.state.getByUserId(userId);
    if (!player) return response;
    return attachModel(response, (body) =>
      runInAction(() => {
        const held = player.sports.find((profile) => profile.sportId === sportId);
        if (held) return held.parseJson(body);
        const profile = new PlayerSportProfile(this.states, body);
        player.sports = [...player.sports, profile];
        return profile;
      }),
    );
  }

  /** Loads the players referenced by cached activities and by the user's favourites. */
  syncReferenceUserIds(): void {
    const { competitions, meets, user } = this.states;
    const held: readonly { participants: readonly Entry[] }[] = [
      ...meets.meets,
      ...competitions.competitions,
    ];
    const entries = held.flatMap(({ participants }) => participants);
    const users = entries.filter((entry) => entry.referenceType === MeetParticipantType.User);
    const mentioned = [...users.map(({ referenceId }) => Number(referenceId)), ...user.favoriteUserIds];
    this.getPlayersByUserIds([...new Set(mentioned)]);
  }

  async onInviteFriend(): Promise<void> {
    await this.shareInvitation(i18n.s('share:generic_copy'), this.states.user.referralUrl);
  }

  /** Opens the system share sheet. A cancelled or failed share is no error. */
  async shareInvitation(message: string, url?: string): Promise<void> {
    const outcome = await shareText({ title: message, message, url }).catch(() => null);
    if (outcome === 'copied')
      this.services.app.ui.indicate(i18n.s('ShareActionSheetOverlay:share_message.copied'));
  }
}

const playersIn = ({ isSuccess, body }: APIResponse<{ players: PlayerRecord[] }>): PlayerRecord[] | null =>
  isSuccess && body?.players ? body.players : null;
