import {
  activityRank,
  GetMeetsScopes,
  MeetParticipantType,
  MeetPrivacy,
  type MeetRecord,
  type MeetSummaryRecord,
  MeetType,
  MOST_IDS,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, notFound, nothingToSend } from '~/common/http';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import {
  attachModel,
  BaseService,
  forgetUnknown,
  hashesOf,
  IdBatches,
  readToEnd,
  requestWithRetry,
  type Wire,
  type WithModel,
  type WithModels,
} from '../base';
import { MeetMatchesServices } from './matches/MeetMatchesServices';
import { MeetMediaServices } from './media/MeetMediaServices';
import { Meet } from './Meet';
import { MeetsAPI } from './MeetsAPI';
import { MeetServices } from './MeetServices';
import { MeetSummary } from './MeetSummary';
import { MeetParticipantServices } from './participants/MeetParticipantServices';

/** How many days after its end a meet's chat stays open. */
const CHAT_DAYS = 14;
/** In milliseconds. Nobody waits for a second attempt to open a meet after one that has timed out. */
const PATIENCE = 10_000;

/** Loads meets and their related data. */
export class MeetsServices extends BaseService {
  readonly api = new MeetsAPI();
  readonly meet = new MeetServices(this.services, this.states);
  readonly participant = new MeetParticipantServices(this.services, this.states);
  readonly media = new MeetMediaServices(this.services, this.states);
  readonly matches = new MeetMatchesServices(this.services, this.states);
  loadingUserMeets = false;
  private readonly batches = new IdBatches<number>({
    within: 300,
    size: MOST_IDS,
    load: (ids) => this.loadBatch(ids),
  });

  private get state() {
    return this.states.meets;
  }

  override async init(): Promise<void> {
    this.whenOnline(() => {
      this.batches.retry();
      // During the start, the meets are still being read.
      if (this.states.app.initialized) this.participant.status.sendUnsent();
    });
  }

  /** Loads the user's current and upcoming meets. Does nothing while the same load is in flight. */
  @asyncTime()
  async loadUserMeets(): Promise<APIResponse> {
    if (this.loadingUserMeets) return nothingToSend();
    this.loadingUserMeets = true;
    const now = getCurrentTimestamp();
    const ahead = inServerOrder(this.state.meets.filter((meet) => meet.endDateTime > now));
    let asked = 0;
    const response = await readToEnd(
      (skip) => {
        asked = this.state.responses.startRequest();
        return this.api.loadMeets({
          minEndDateTime: now,
          filter: 'related',
          scope: GetMeetsScopes.DENORMALIZED,
          // Each part comes with the hashes of what it probably holds.
          hashes: hashesOf(ahead.slice(skip, skip + MOST_IDS)),
          skip,
          limit: MOST_IDS,
        });
      },
      ({ body }) =>
        runInAction(() => {
          this.take(body?.meets, asked);
          this.state.lastUserRetrieved = getCurrentTimestamp();
        }),
    );
    this.loadingUserMeets = false;
    if (response.isSuccess) this.loadMeetsWithoutHash(ahead);
    return response;
  }

  /** The meets that match the filters. They are not cached. */
  @asyncTime()
  async getFilteredMeetSummaries(
    minStartDateTime = getCurrentTimestamp(),
    maxStartDateTime?: number,
    sportIds: readonly number[] = this.states.filters.filterSportIds,
  ): Promise<WithModels<MeetSummary>> {
    const { filters, app } = this.states;
    const { activeCommunityId, appliedMaxDistance, distanceUnit, notFull, times } = filters;
    const found = new Map<number, MeetSummary>();
    const load = (skip: number) =>
      this.api.loadMeets({
        communityIds: activeCommunityId === null ? [] : [activeCommunityId],
        sportIds,
        minStartDateTime,
        maxStartDateTime,
        scope: GetMeetsScopes.SUMMARY,
        maxDistance: (appliedMaxDistance ?? 0) * (distanceUnit === 'mi' ? 1.6 : 1),
        times,
        notFull,
        latitude: app.ui.coords.latitude,
        longitude: app.ui.coords.longitude,
        skip,
      });
    const response = await readToEnd(load, ({ body }) => {
      for (const record of body?.meets ?? []) found.set(record.id, new MeetSummary(this.states, record));
    });
    if (!response.isSuccess) return response;
    void filters.offlineSave();
    return Object.assign(response, { models: [...found.values()] });
  }

  async getMeetSummaryById(meetId: number, accessToken?: string): Promise<WithModel<MeetSummary>> {
    return this.withSummary(await this.api.getMeetSummaryById(meetId, accessToken));
  }

  async getMeetSummaryByRef(referenceCode: string): Promise<WithModel<MeetSummary>> {
    return this.withSummary(await this.api.getMeetSummaryByRef(referenceCode));
  }

  /** Resolves immediately. The meets are loaded in the next batch. */
  @asyncTime()
  async loadMeetsByIds(ids: readonly (number | string)[]): Promise<void> {
    this.batches.add(ids.map(Number));
  }

  /** For lists that show the user's cached meets: their live updates may have been lost. */
  refreshUserMeets(ids: readonly number[]): void {
    void this.loadMeetsByIds(ids.filter((id) => this.state.getUserMeet(id)));
  }

  /**
   * Loads a meet into the cache; without `force` only if it is not cached. With a 403, `model` has the meet's
   * public fields.
   */
  @asyncTime()
  async loadMeetById(id: number, force = true, accessToken?: string): Promise<WithModel<Meet>> {
    const held = this.state.getByMeetId(id);
    if (!Number(id)) return notFound();
    if (held && !force) return Object.assign(nothingToSend(), { model: held });
    const asked = this.state.responses.startRequest();
    const response = await requestWithRetry(
      () => this.api.getMeetById(id, accessToken, held?.hash || undefined),
      PATIENCE,
    );
    // Retry later: the meet may have changed while its page is open.
    if (response.isWorthRetrying && !response.isOutdated) this.batches.postpone([Number(id)]);
    return this.takeOne(response, asked, () => this.state.getByMeetId(id));
  }

  /** Resolves like `loadMeetById`. */
  @asyncTime()
  async loadMeetByRef(referenceCode: string, accessToken?: string): Promise<WithModel<Meet>> {
    const asked = this.state.responses.startRequest();
    const response = await this.api.getMeetByRef(referenceCode, accessToken);
    return this.takeOne(response, asked, () => this.state.getByMeetRef(referenceCode));
  }

  /** Loads the players, clubs and chats of these meets that are not cached yet, and updates the device's calendar. */
  @asyncTime()
  async onMeetsLoaded(meets: readonly Meet[]): Promise<readonly Meet[]> {
    const { app, channels, groups } = this.services;
    this.loadMeetsPlayers(meets);
    for (const meet of meets) if (meet.calendarEventId && !meet.isPast) void app.calendar.followMeet(meet);
    const ofClubs = meets.filter((meet) => meet.groups.length);
    const open = ofClubs.filter(isChatOpen);
    const closed = ofClubs.filter((meet) => !open.includes(meet)).map((meet) => meet.chatChannel?.id);
    const unknown = ofClubs.filter((meet) => !meet.groupRef).map((meet) => meet.groups[0]!.groupId);
    const closedIds = closed.filter((id) => id !== undefined);
    if (closedIds.length) void channels.unloadChannelsByIds(closedIds);
    await Promise.all([
      groups.loadGroupsByIds(unknown),
      channels.loadChannelByMeetIds(
        open.map(({ id }) => id),
        false,
      ),
    ]);
    return meets;
  }

  loadMeetsPlayers(meets: readonly Meet[]): void {
    const users = meets
      .flatMap((meet) => meet.participants)
      .filter((entry) => entry.rawValue('reference_type') === MeetParticipantType.User)
      .map((entry) => entry.rawValue('reference_id') as number);
    if (users.length) this.services.players.getPlayersByUserIds([...new Set(users)]);
  }

  /** Closes the meet's pages and removes it from the cache. */
  @asyncTime()
  async unloadMeet(meetId: number): Promise<void> {
    await this.services.navigation.closePagesOf(`/overlays/meet-detail/${meetId}`);
    const chat = this.state.getByMeetId(meetId)?.chatChannel;
    if (chat) await this.services.channels.unloadChannelsByIds([chat.id]);
    this.state.remove(Number(meetId));
  }

  /** Creates a draft meet in the state, with the user's default settings. */
  @time()
  generateNewMeet(): Meet {
    const [sport] = this.states.user.sports;
    const format = sport?.formats[0];
    const draft = new Meet(this.states, {
      type: MeetType.Managed,
      sport_id: sport?.id,
      sport_format_id: format?.id,
      duration: format?.default_duration,
      num_players: format?.default_player_count ?? 0,
      privacy: MeetPrivacy.Public,
      allow_plus_one: true,
      community_id: this.states.filters.activeCommunityId ?? undefined,
      participants: [],
    });
    runInAction(() => (this.state.draftMeet = draft));
    return draft;
  }

  /** Merges the meets that a write returned. */
  mergeResponse(records: Wire[]): Meet[] {
    return this.take(records, this.state.responses.startRequest(), true);
  }

  /** Merges server records, and loads their related data. */
  private take(records: Wire[] | undefined, asked: number, force = false): Meet[] {
    const { responses } = this.state;
    const news: Wire[] = [];
    for (const record of forgetUnknown(records ?? [], this.state.meets)) {
      const { id } = record;
      if (responses.defers(id)) continue;
      if (responses.isStale(id, asked)) {
        void this.loadMeetsByIds([id]);
        continue;
      }
      responses.accept(id, asked);
      news.push(record);
    }
    const meets = this.state.merge(news, force);
    if (meets.length) void this.onMeetsLoaded(meets);
    return meets;
  }

  private takeOne(
    response: APIResponse<MeetRecord>,
    asked: number,
    find: () => Meet | undefined,
  ): WithModel<Meet> {
    const { status, body } = response;
    const held = find();
    if (status === 404 && held) this.state.remove(held.id);
    // A 403 has the public fields.
    const record = status === 200 || (status === 403 && body?.id) ? body : null;
    if (record) this.take([record], asked, true);
    return record || response.isSuccess ? Object.assign(response, { model: find() }) : response;
  }

  private async loadBatch(ids: readonly number[]): Promise<APIResponse> {
    const held = ids.map((id) => this.state.getByMeetId(id)).filter((meet) => meet !== undefined);
    const asked = this.state.responses.startRequest();
    const response = await this.api.loadMeetsByIds(ids, hashesOf(held));
    if (response.isSuccess) {
      const found = this.take(response.body?.meets, asked);
      this.loadMeetsWithoutHash(held);
      // A list leaves out very large meets.
      const known = new Set([...found, ...held].map(({ id }) => id));
      if (response.hasMore) for (const id of ids) if (!known.has(id)) void this.loadMeetById(id);
    }
    return response;
  }

  /**
   * List responses report a deletion only for meets whose hash was sent, so meets without a hash are loaded
   * by id.
   */
  private loadMeetsWithoutHash(meets: readonly Meet[]): void {
    for (const { hash, id, notAuthorized } of meets)
      if (!hash && !notAuthorized && !this.state.responses.isChanging(id)) void this.loadMeetById(id);
  }

  /** The list endpoint leaves out a meet that is gone or private. */
  private withSummary(response: APIResponse<{ meets: MeetSummaryRecord[] }>): WithModel<MeetSummary> {
    if (response.isSuccess && !response.body?.meets.length) return notFound();
    return attachModel(response, ({ meets }) => new MeetSummary(this.states, meets[0]));
  }
}

const inServerOrder = (meets: readonly Meet[]): Meet[] =>
  meets.toSorted(
    (a, b) =>
      activityRank(a.userParticipant) - activityRank(b.userParticipant) || a.startDateTime - b.startDateTime,
  );

/** A user who has requested to join may also chat with the hosts. */
function isChatOpen(meet: Meet): boolean {
  const own = meet.userParticipant;
  if (!own?.canChat && !own?.isRequested) return false;
  const now = getMoment(meet.community?.timezone);
  return now.diff(meet.endDateTime * 1000, 'day') <= CHAT_DAYS;
}
