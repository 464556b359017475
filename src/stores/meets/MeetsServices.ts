import { GetMeetsScopes, MeetParticipantType, MeetPrivacy, MeetType, MOST_IDS } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { BaseService, hashesOf, IdBatches, type Wire } from '../base';
import { askUntilAnswered } from './askUntilAnswered';
import { MeetMatchesServices } from './matches/MeetMatchesServices';
import { MeetMediaServices } from './media/MeetMediaServices';
import { Meet } from './Meet';
import { MeetsAPI } from './MeetsAPI';
import { MeetServices } from './MeetServices';
import { MeetSummary } from './MeetSummary';
import { MeetParticipantServices } from './participants/MeetParticipantServices';
import { publicFace } from './publicFace';

/** How many days after its end a meet's chat stays open. */
const CHAT_DAYS = 14;

/** Loads meets, and what a loaded meet needs. */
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
    this.whenOnline(() => this.batches.retry());
  }

  /** The meets that concern the user and are not over. Undefined while such a load is under way. */
  @asyncTime()
  async loadUserMeets(): Promise<APIResponse | undefined> {
    if (this.loadingUserMeets) return undefined;
    this.loadingUserMeets = true;
    const now = getCurrentTimestamp();
    const ahead = this.state.meets.filter((meet) => meet.endDateTime > now);
    const asked = this.state.responses.startRequest();
    const response = await this.api.loadMeets({
      minEndDateTime: now,
      filter: 'related',
      scope: GetMeetsScopes.DENORMALIZED,
      hashes: hashesOf(ahead.toSorted((a, b) => a.startDateTime - b.startDateTime)),
    });
    this.loadingUserMeets = false;
    if (!response.isSuccess) return response;
    runInAction(() => {
      this.take(response.body?.meets, asked);
      this.state.lastUserRetrieved = getCurrentTimestamp();
    });
    this.askForUntold(ahead);
    return response;
  }

  /** The meets that the filters leave, for lists that are not held. Null when they could not be loaded. */
  @asyncTime()
  async getFilteredMeetSummaries(
    minStartDateTime = getCurrentTimestamp(),
    maxStartDateTime?: number,
    sportIds: readonly number[] = this.states.filters.filterSportIds,
  ): Promise<MeetSummary[] | null> {
    const { filters, app } = this.states;
    const { activeCommunityId, distanceUnit, maxDistance, notFull, times } = filters;
    const response = await this.api.loadMeets({
      communityIds: activeCommunityId === null ? [] : [activeCommunityId],
      sportIds,
      minStartDateTime,
      maxStartDateTime,
      scope: GetMeetsScopes.SUMMARY,
      maxDistance: (maxDistance ?? 0) * (distanceUnit === 'mi' ? 1.6 : 1),
      times,
      notFull,
      latitude: app.ui.coords.latitude,
      longitude: app.ui.coords.longitude,
    });
    if (!response.isSuccess) return null;
    void filters.offlineSave();
    return this.summariesOf(response);
  }

  async getMeetSummaryById(meetId: number): Promise<MeetSummary | null> {
    return this.summariesOf(await this.api.getMeetSummaryById(meetId))[0] ?? null;
  }

  async getMeetSummaryByRef(referenceCode: string): Promise<MeetSummary | null> {
    return this.summariesOf(await this.api.getMeetSummaryByRef(referenceCode))[0] ?? null;
  }

  /** Resolves at once; the meets come in a moment. */
  @asyncTime()
  async loadMeetsByIds(ids: readonly (number | string)[]): Promise<void> {
    this.batches.add(ids.map(Number));
  }

  /**
   * The held meet, loaded anew when it is not held or when that is asked for. Null when it is gone, undefined when
   * the server has not told.
   */
  @asyncTime()
  async loadMeetById(id: number, force = true, accessToken?: string): Promise<Meet | null | undefined> {
    const held = this.state.getByMeetId(id);
    if (!Number(id) || (held && !force)) return held ?? null;
    const asked = this.state.responses.startRequest();
    const response = await askUntilAnswered(() =>
      this.api.getMeetById(id, accessToken, held?.hash || undefined),
    );
    // Perhaps somebody has changed it meanwhile, and the page stands open.
    if (response.isWorthRetrying && !response.isOutdated) this.batches.postpone([Number(id)]);
    return this.takeOne(response, asked, () => this.state.getByMeetId(id));
  }

  /** Answers like `loadMeetById`. */
  @asyncTime()
  async loadMeetByRef(referenceCode: string, accessToken?: string): Promise<Meet | null | undefined> {
    const asked = this.state.responses.startRequest();
    const response = await this.api.getMeetByRef(referenceCode, accessToken);
    return this.takeOne(response, asked, () => this.state.getByMeetRef(referenceCode));
  }

  /** Loads the people, clubs and chats of these meets, where they are not held. */
  @asyncTime()
  async onMeetsLoaded(meets: readonly Meet[]): Promise<readonly Meet[]> {
    const { channels, groups } = this.services;
    this.loadMeetsPlayers(meets);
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
      .filter((entry) => entry.brought('reference_type') === MeetParticipantType.User)
      .map((entry) => entry.brought('reference_id') as number);
    if (users.length) this.services.players.getPlayersByUserIds([...new Set(users)]);
  }

  /** Closes the pages of the meet and forgets it. */
  @asyncTime()
  async unloadMeet(meetId: number): Promise<void> {
    await this.services.navigation.popByUrlFragment(`/overlays/meet-detail/${meetId}`);
    const chat = this.state.getByMeetId(meetId)?.chatChannel;
    if (chat) await this.services.channels.unloadChannelsByIds([chat.id]);
    this.state.remove(Number(meetId));
  }

  /** Puts a meet with the user's usual settings into the state, to be edited. */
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

  /** Takes over meets that came with the answer to a change. */
  takeReply(records: Wire[]): Meet[] {
    return this.take(records, this.state.responses.startRequest(), true);
  }

  /** Takes over what the server answered, and loads what the meets need. */
  private take(records: Wire[] | undefined, asked: number, force = false): Meet[] {
    const { responses } = this.state;
    const news: Wire[] = [];
    for (const record of records ?? []) {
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
    { status, body, isOutdated }: APIResponse,
    asked: number,
    find: () => Meet | undefined,
  ): Meet | null | undefined {
    if (isOutdated) return null;
    const held = find();
    if (status === 404) {
      if (held) this.state.remove(held.id);
      return null;
    }
    const record = status === 403 && body?.id ? publicFace(body) : status === 200 ? body : null;
    if (record) this.take([record], asked, true);
    return find();
  }

  private async loadBatch(ids: readonly number[]): Promise<APIResponse> {
    const held = ids.map((id) => this.state.getByMeetId(id)).filter((meet) => meet !== undefined);
    const asked = this.state.responses.startRequest();
    const response = await this.api.loadMeetsByIds(ids, hashesOf(held));
    if (response.isSuccess) {
      this.take(response.body?.meets, asked);
      this.askForUntold(held);
    }
    return response;
  }

  /** Lists speak of every meet that a hash names, and say nothing of another one that is gone. */
  private askForUntold(meets: readonly Meet[]): void {
    for (const { hash, id, notAuthorized } of meets)
      if (!hash && !notAuthorized && !this.state.responses.isChanging(id)) void this.loadMeetById(id);
  }

  private summariesOf({ isSuccess, body }: APIResponse): MeetSummary[] {
    const records: Wire[] = (isSuccess && body?.meets) || [];
    return records.map((record) => new MeetSummary(this.states, record));
  }
}

/** Whoever asked to join may talk to the hosts, too. */
function isChatOpen(meet: Meet): boolean {
  const own = meet.userParticipant;
  if (!own?.canChat && !own?.isRequested) return false;
  const now = getMoment(meet.community?.timezone);
  return now.diff(meet.endDateTime * 1000, 'day') <= CHAT_DAYS;
}
