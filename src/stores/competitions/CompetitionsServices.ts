/*
 * Loads lists of competitions page by page into the shared cache, and creates the services that
 * work on single competitions. Both list loads run through `loadToEnd`, which numbers the request
 * of each page, and then `take`, which merges, skips, reloads or unloads each record. Loads of a
 * single competition end in `take` too, so the same rules on stale replies hold for them. Hashes
 * of cached competitions go along with the list requests, and a record whose hash is unchanged is
 * not merged again.
 */
import {
  ChannelType,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionStatus,
  type DenormalizedCompetitionScope,
  FULL_DENORMALIZED_COMPETITION_SCOPE as ALL_SCOPES,
  MOST_IDS,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, nothingToSend } from '~/common/http';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import { asyncTime, time } from '~/common/timings';
import { BaseService, forgetUnknown, hashesOf, readToEnd, type Wire } from '../base';
import type { Channel } from '../channels/channel/Channel';
import { Competition } from './Competition';
import { CompetitionsAPI, type CompetitionsQuery } from './CompetitionsAPI';
import { CompetitionServices } from './CompetitionServices';
import { CompetitionUIServices } from './CompetitionUIServices';
import { CompetitionMatchServices } from './matches/CompetitionMatchServices';
import { CompetitionMediaServices } from './media/CompetitionMediaServices';
import { CompetitionParticipantServices } from './participants/CompetitionParticipantServices';
import { CompetitionScoreServices } from './scores/CompetitionScoreServices';
import { CompetitionStatServices } from './stats/CompetitionStatServices';
import { CompetitionTeamMemberServices } from './teams/CompetitionTeamMemberServices';
import { CompetitionTeamServices } from './teams/CompetitionTeamServices';

type Chat = 'general' | 'staff' | 'captains' | 'team';

/** Loads competition lists, and exposes the other competition services. */
export class CompetitionsServices extends BaseService {
  readonly api = new CompetitionsAPI();
  readonly competition = new CompetitionServices(this.services, this.states);
  readonly match = new CompetitionMatchServices(this.services, this.states);
  readonly score = new CompetitionScoreServices(this.services, this.states);
  readonly team = new CompetitionTeamServices(this.services, this.states);
  readonly teamMember = new CompetitionTeamMemberServices(this.services, this.states);
  readonly stat = new CompetitionStatServices(this.services, this.states);
  readonly media = new CompetitionMediaServices(this.services, this.states);
  readonly participant = new CompetitionParticipantServices(this.services, this.states);
  readonly ui = new CompetitionUIServices(this.services, this.states);
  /**
   * True while `loadUserCompetitions` runs. It is reset in `finally`, since a load that threw
   * would otherwise block the later ones.
   */
  loadingUserCompetitions = false;

  private get state() {
    return this.states.competitions;
  }

  override async init(): Promise<void> {
    await this.score.init();
  }

  /** Does nothing while the same load is in flight. */
  @asyncTime()
  async loadUserCompetitions(activeOnly = false, includeDeclined = false): Promise<APIResponse> {
    // The flag does not look at the arguments, so a call with other filters is turned away as
    // well.
    if (this.loadingUserCompetitions) return nothingToSend();
    this.loadingUserCompetitions = true;
    try {
      // Cut here to the number that the API sends, so that `unnamed` holds exactly the
      // competitions whose hash is not sent. If the limit were 100, then 120 competitions with a
      // hash would give 100 known and 20 unnamed.
      const known = this.state.currentCompetitions.filter(({ hash }) => hash).slice(0, MOST_IDS);
      const unnamed = this.state.currentCompetitions.filter((competition) => !known.includes(competition));
      const query = { userId: this.states.user.userId, activeOnly, includeDeclined, scopes: ALL_SCOPES };
      // Collects the ids of all pages, because an unnamed competition may turn up on any of them.
      const found = new Set<string>();
      const response = await this.loadToEnd({ ...query, hashes: hashesOf(known) }, (records, asked) => {
        for (const { id } of records) found.add(id);
        this.loadCompetitionsPlayers(this.take(records, asked));
        this.state.lastUserRetrieved = getCurrentTimestamp();
      });
      // An outdated response starts no further loads; the flag is still reset.
      if (response.isOutdated) return response;
      // The response covers every competition whose hash was sent. Others may be missing, so they are loaded by id.
      if (response.isSuccess)
        for (const { id } of unnamed) if (!found.has(id)) void this.competition.loadCompetitionById(id);
      // Runs after a failed load too, for the competitions that are already cached.
      this.loadClubs();
      return response;
    } finally {
      this.loadingUserCompetitions = false;
    }
  }

  /** Loads the community's competitions that can be joined or watched, in the filtered sports. */
  @asyncTime()
  async loadFilteredCompetitions(
    scopes: readonly DenormalizedCompetitionScope[] = ALL_SCOPES,
  ): Promise<APIResponse> {
    const query = {
      communityId: this.states.filters.activeCommunityId,
      sportIds: this.states.filters.filterSportIds,
      status: [CompetitionStatus.Open, CompetitionStatus.Started],
      scopes,
      hashes: hashesOf(this.state.competitions),
    };
    // Unlike the user's own list, this one does not load the players of the merged competitions.
    return this.loadToEnd(query, (records, asked) => {
      this.take(records, asked);
      this.state.lastFilteredRetrieved = getCurrentTimestamp();
    });
  }

  private loadToEnd(
    query: CompetitionsQuery,
    take: (records: readonly Wire[], asked: number) => void,
  ): Promise<APIResponse> {
    const { responses } = this.state;
    // Shared by both callbacks: each page stores its number here and the merge reads it. This
    // holds only while a page is merged before the next one is requested.
    let asked = 0;
    return readToEnd(
      (skip) => {
        asked = responses.startRequest();
        return this.api.loadCompetitions({ ...query, skip });
      },
      ({ body }) => runInAction(() => take(body ?? [], asked)),
    );
  }

  /**
   * Merges the records of the request numbered `asked`. Deleted competitions are unloaded and their pages
   * closed.
   */
  take(records: readonly Wire[], asked: number): Competition[] {
    const { responses } = this.state;
    const news: Wire[] = [];
    // The order of the checks matters. A deleted competition is unloaded whatever its hash. An
    // unchanged or deferred one is skipped. If something newer has been applied, the record is not
    // used and the competition is loaded again. The rest are merged without the parts that are
    // older than the cached ones.
    for (const record of forgetUnknown(records, this.state.competitions)) {
      // A record without a hash never counts as unchanged.
      const { id, hash, deleted_at } = record;
      if (deleted_at) void this.unloadCompetition(id);
      else if ((hash && hash === this.state.getCompetitionById(id)?.hash) || responses.defers(id)) continue;
      else if (responses.isStale(id, asked)) void this.competition.loadCompetitionById(id);
      else news.push(responses.freshParts(record, asked));
    }
    // A match that had its own update after this request was sent is loaded again. The merge below
    // follows without a pause, so the reply to that load is handled after it and has the last
    // word.
    for (const { matches = [] } of news)
      for (const { id } of matches) if (responses.isMatchStale(id, asked)) void this.match.loadMatchById(id);
    return this.state.merge(news, true);
  }

  loadCompetitionsPlayers(competitions: readonly Competition[]): void {
    this.competition.loadCompetitionPlayers(competitions.flatMap(({ participants }) => participants));
  }

  private loadClubs(): void {
    const links = this.state.currentCompetitions.map(({ groupReference }) => groupReference);
    // Keeps only links whose group is not cached; competitions without a club drop out.
    const unknown = links.filter((link) => link && !link.reference).map((link) => Number(link!.referenceId));
    void this.services.groups.loadGroupsByIds(unknown);
  }

  /** A draft with the user's default settings. It is not cached. */
  @time()
  generateNewCompetition(): Competition {
    // It has no id, which is how `saveCompetition` knows that it must create it. The sport stays
    // undefined if the user has no competitive sport.
    return new Competition(this.states, {
      sport_id: this.states.user.competitiveSports[0]?.id,
      privacy: CompetitionPrivacy.Public,
      participant_type: CompetitionParticipantType.Team,
      status: CompetitionStatus.Draft,
      participant_max_count: 8,
      participant_min_size: 2,
      participant_max_size: 5,
      reveal_draw: true,
      show_groups: true,
      registration_start: getMoment().startOf('day').unix(),
      community_id: this.states.filters.activeCommunityId ?? undefined,
      participants: [],
    });
  }

  /** The cached chats of a competition. The team chat is that of the user's own team. */
  findChats(competitionId: string): Record<Chat, Channel | null> {
    // Three chats are found by the competition's id. The team chat comes from the cached
    // competition, so it is null once that has been removed.
    const { channels } = this.states;
    const find = (type: ChannelType) => channels.findChannelByReference(type, competitionId);
    return {
      general: find(ChannelType.CompetitionGeneral),
      staff: find(ChannelType.CompetitionStaff),
      captains: find(ChannelType.CompetitionCaptains),
      team: this.state.getCompetitionById(competitionId)?.teamChannel ?? null,
    };
  }

  /** Closes the competition's pages and removes it from the cache. */
  @asyncTime()
  async unloadCompetition(competitionId: string): Promise<void> {
    // Collected before the first wait, because the team chat can be found only while the
    // competition is cached.
    const chats = Object.values(this.findChats(competitionId)).map((chat) => chat?.id);
    // Pages close before the competition leaves the cache, so that none of them is left showing a
    // removed one.
    await this.services.navigation.closePagesOf(`/overlays/competitions/competition-detail/${competitionId}`);
    await this.services.channels.unloadChannelsByIds(chats);
    this.state.remove(competitionId);
  }
}
