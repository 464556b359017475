/*
 * Loads, saves and changes one competition through the HTTP API and brings the cached copy in line
 * with the replies. A load takes a request number before it is sent, and hands that number with
 * the record to `take` in the parent service, which decides whether the reply is still new enough
 * to merge. Changes either merge the reply, set a known value on the cached object, or load the
 * competition again. A successful load also requests the players, chats and club that the cached
 * competition refers to.
 */
import {
  type AccessLinkRecord,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  type CompetitionRecord,
  CompetitionStatus,
  type DenormalizedCompetitionScope,
  FULL_DENORMALIZED_COMPETITION_SCOPE as ALL_SCOPES,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, cancelled } from '~/common/http';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime } from '~/common/timings';
import { attachModel, changesOf, type Wire, type WithModel, type WriteOptions } from '../base';
import type { Competition } from './Competition';
import { CompetitionAPI, type ThemeNames } from './CompetitionAPI';
import { CompetitionChangeServices } from './CompetitionChangeServices';
import { competitionRequest, DEPENDENT_SETTINGS } from './competitionRequest';
import type { CompetitionParticipant } from './participants/CompetitionParticipant';

/** Seconds for which the chats of an ended competition stay open. */
const CHAT_OPEN_SECONDS = 7 * 86_400;

/** Operations on a competition as a whole. */
export class CompetitionServices extends CompetitionChangeServices {
  readonly api = new CompetitionAPI();

  /**
   * Looked up on each use, because the parent creates this object in its own field initialisers
   * and is not complete at that time.
   */
  private get root() {
    return this.services.competitions;
  }

  /**
   * Loads a whole competition, or the given scopes of a cached one. The caller handles a 403, which means
   * that the competition is private.
   */
  @asyncTime()
  async loadCompetitionById(
    competitionId: string,
    accessToken?: string,
    scopes: readonly DenormalizedCompetitionScope[] = ALL_SCOPES,
  ): Promise<WithModel<Competition>> {
    const held = this.find(competitionId);
    // With nothing cached there is no copy to merge a part into, so the request is widened to all
    // scopes, as it is for an empty list. One scope for an uncached competition therefore becomes
    // a full load.
    const isWhole = !held || !scopes.length || ALL_SCOPES.every((scope) => scopes.includes(scope));
    const wanted = isWhole ? ALL_SCOPES : scopes;
    const { competitions, user } = this.states;
    // Taken before the request is sent, so that whatever is applied while it is in flight counts
    // as newer than this reply.
    const asked = competitions.responses.startRequest();
    // The hash stands for the whole record, so it goes along only with a full request.
    const hash = isWhole ? held?.hash : undefined;
    const response = await this.api.getCompetition(competitionId, wanted, user.userId, accessToken, hash);
    // Not awaited: the caller gets the 404 without waiting for the pages to close.
    if (response.status === 404) void this.root.unloadCompetition(competitionId);
    // The user has lost access, so drop the cached copy.
    else if (response.status === 403) competitions.remove(competitionId);
    else if (response.isSuccess) this.onLoadCompetition(competitionId, response.body, asked);
    // The model is looked up after the merge, so callers get the cached object and not a new one.
    // It is missing when nothing was cached and `take` skipped the record.
    return response.isSuccess ? Object.assign(response, { model: this.find(competitionId) }) : response;
  }

  /** Merges a competition, and loads its players, chats and clubs. */
  onLoadCompetition(competitionId: string, record: Wire | null, asked: number): void {
    // A success without a body merges nothing, but the steps below still run for the cached copy.
    if (record) this.root.take([record], asked);
    // The competition can be absent even after `take`, which passes over a record while responses
    // for its id are deferred.
    const competition = this.find(competitionId);
    if (!competition) return;
    this.loadCompetitionPlayers(competition.participants);
    this.followChats(competition);
    const club = competition.groupReference;
    // A club is requested only when the competition has a link and that link does not lead to a
    // cached group.
    if (club && !club.reference) void this.services.groups.loadGroupsByIds([Number(club.referenceId)]);
  }

  /**
   * Participants that are not users and those without an id are left out, and each id is requested
   * once: 7, null, 9, 7 becomes 7, 9. Without any id left, nothing is requested.
   */
  loadCompetitionPlayers(participants: readonly CompetitionParticipant[]): void {
    const userIds = participants.filter(({ isUser }) => isUser).map(({ referenceId }) => referenceId);
    const known = userIds.filter((id) => id !== null);
    if (known.length) this.services.players.getPlayersByUserIds([...new Set(known)]);
  }

  /**
   * Creates a competition, which gets its id, or saves the settings of one: for an editable copy only the changed
   * ones.
   */
  @asyncTime()
  async saveCompetition(
    competition: Competition,
    options?: WriteOptions,
  ): Promise<APIResponse<CompetitionRecord>> {
    // Built once, before anything is awaited. On creation the same settings serve both the create
    // call and the update call in `create`.
    const request = changesOf(competition, competitionRequest, DEPENDENT_SETTINGS);
    if (!competition.id) return this.create(competition, request, options);
    const { id } = competition;
    const send = () => this.api.updateCompetition(id, request);
    // `competition` may be an editable copy, so the cached object is looked up by id and the reply
    // is merged there.
    return this.change(this.find(id), send, ({ body }) => this.mergeResponse(body), options);
  }

  /**
   * Hands `createOnce` two calls: one that creates and carries a request id, and one that updates
   * a record that already has an id, with the same settings.
   */
  private async create(
    draft: Competition,
    request: Wire,
    options?: WriteOptions,
  ): Promise<APIResponse<CompetitionRecord>> {
    const created = await this.createOnce(
      options?.draft ?? draft,
      (requestId) => this.api.createCompetition(request, requestId),
      ({ id }) => this.api.updateCompetition(id, request),
    );
    const response = this.showFailure(created, options);
    if (response.isSuccess) {
      // This must come first, because the draft takes its id from the reply and the lookup below
      // needs that id.
      runInAction(() => draft.parseJson(response.body));
      // A live update may have cached it already.
      if (this.find(draft.id)) this.mergeResponse(response.body);
      else this.states.competitions.add(draft);
    }
    // Runs after a failure too, and is not awaited.
    void this.services.app.refreshHome();
    return response;
  }

  /**
   * Publishes, starts, ends, reopens or cancels the competition. `message` is sent to the participants. A start waits for
   * all changes that are being saved, because the draw is made of what the server has.
   */
  @asyncTime()
  async updateCompetitionStatus(
    status: CompetitionStatus,
    competitionId: string,
    message?: string,
  ): Promise<APIResponse> {
    const starts = status === CompetitionStatus.Started;
    // When `settle` gives false, no status is sent; the user sees an error and the caller gets a
    // cancelled response.
    if (starts && !(await this.states.competitions.responses.settle(competitionId))) {
      this.services.app.ui.indicateError(i18n.s('competitions:errors.unsaved_changes'));
      return cancelled();
    }
    return this.changeAndLoad(competitionId, () => this.api.updateStatus(competitionId, status, message));
  }

  @asyncTime()
  async onSwitchCompetitionLockRegistration(
    competitionId: string,
    lockRegistration: boolean,
  ): Promise<APIResponse> {
    // Without a cached competition there is no object to set the flag on, so no request is sent.
    const held = this.find(competitionId);
    if (!held) return this.showNotFound();
    const send = () => this.api.lockRegistration(competitionId, lockRegistration);
    // The flag is set from the argument and not read from the reply.
    return this.change(held, send, () => (held.lockRegistration = lockRegistration));
  }

  /** Returns the competition to registration and resets its matches. */
  @asyncTime()
  async onCompetitionRestart(competitionId: string): Promise<APIResponse> {
    return this.changeAndLoad(competitionId, () => this.api.restart(competitionId));
  }

  /** Makes the server recompute standings and brackets. */
  @asyncTime()
  async onResolveCompetition(competitionId: string): Promise<APIResponse> {
    // Unlike `changeAndLoad`, this does not wait for the load, so the caller may continue before
    // the new standings are cached.
    const response = await this.sendChange(this.find(competitionId), () => this.api.resolve(competitionId));
    if (response.isSuccess) void this.loadCompetitionById(competitionId);
    return response;
  }

  /** The link that opens a private competition. */
  @asyncTime()
  async getCompetitionAccessUri(competitionId: string): Promise<WithModel<string, AccessLinkRecord>> {
    // A failure is not passed to `showFailure`, as it is when the link is renewed, so the caller
    // has to deal with it.
    const response = await this.api.getAccessUri(competitionId);
    return attachModel(response, ({ access_uri }) => access_uri);
  }

  /** Invalidates the previous link. */
  @asyncTime()
  async renewCompetitionAccessUri(competitionId: string): Promise<WithModel<string, AccessLinkRecord>> {
    const response = this.showFailure(await this.api.renewAccessToken(competitionId));
    return attachModel(response, ({ access_uri }) => access_uri);
  }

  @asyncTime()
  async deleteCompetitionAccessToken(competitionId: string): Promise<APIResponse> {
    return this.showFailure(await this.api.deleteAccessToken(competitionId));
  }

  @asyncTime()
  async updateCompetitionHideRoster(competitionId: string, hideRoster: boolean): Promise<APIResponse> {
    const held = this.find(competitionId);
    if (!held) return this.showNotFound();
    // The new value is handed over together with the request and does not come from the reply.
    return this.changeAtOnce(held, held, { hideRoster }, () =>
      this.api.hideRoster(competitionId, hideRoster),
    );
  }

  /** Renames courts and stages. Omitted fields are left unchanged. */
  @asyncTime()
  async updateCompetitionTheme(
    competitionId: string,
    theme: ThemeNames,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    return this.sendChange(
      this.find(competitionId),
      () => this.api.updateTheme(competitionId, theme),
      options,
    );
  }

  /** Also closes the competition's pages. */
  @asyncTime()
  async deleteCompetition(competitionId: string): Promise<APIResponse> {
    // Pages and cache are touched only after the server has confirmed, so a failed deletion leaves
    // both as they were.
    const response = this.showFailure(await this.api.deleteCompetition(competitionId));
    if (response.isSuccess) {
      await this.root.unloadCompetition(competitionId);
      void this.services.app.refreshHome();
    }
    return response;
  }

  /**
   * Returns the response to the change, not to the load that follows. If that load fails, the
   * change still counts as successful, but the cache may hold the earlier state.
   */
  private async changeAndLoad(competitionId: string, send: () => Promise<APIResponse>): Promise<APIResponse> {
    const response = await this.sendChange(this.find(competitionId), send);
    if (response.isSuccess) await this.loadCompetitionById(competitionId);
    return response;
  }

  /** Loads the chats that the user belongs to, and unloads them a week after the competition ends. */
  private followChats(competition: Competition): void {
    const { channels } = this.services;
    const { id, participantType, userParticipant: own, userTeam, userTeamMember } = competition;
    // An entry is null while its chat is not cached. The checks below load only those, so calling
    // this after each load does not request cached chats again.
    const held = this.root.findChats(id);
    if (isLongOver(competition)) {
      void channels.unloadChannelsByIds(Object.values(held).map((chat) => chat?.id));
      return;
    }
    // A user who does not take part has no participant record and is never staff. Staff need no
    // approved status: a referee who is not approved gets the staff chat but not the general one.
    const isStaff = own !== undefined && (own.isAdmin || own.isReferee);
    const isTeams = participantType === CompetitionParticipantType.Team;
    const isIn = own?.status === CompetitionParticipantStatus.Approved;
    if (!held.general && isIn) void channels.loadCompetitionGeneralChannel(id);
    if (!held.staff && isStaff) void channels.loadCompetitionStaffChannel(id);
    // Staff get the captains' chat without being in a team, but only in team competitions.
    if (!held.captains && isTeams && (isStaff || userTeamMember?.isCaptain))
      void channels.loadCompetitionCaptainChannel(id);
    if (!held.team && isTeams && userTeam) void channels.loadCompetitionTeamChannel(id, userTeam.id);
  }
}

/**
 * The limit is the end entry's time plus `duration` plus seven days. With 1,000,000 and 3,600 that
 * gives 1,608,400: at that second the result is still false, one second later it is true.
 */
function isLongOver({ duration, status, statusHistory }: Competition): boolean {
  // A reopened competition no longer has the ended status, so its chats are loaded again.
  if (status !== CompetitionStatus.Ended) return false;
  // The first entry with the ended status counts. Without one the first entry of the history is
  // used, and an empty history gives false.
  const ended = statusHistory.find((entry) => entry.status === status) ?? statusHistory[0];
  return ended !== undefined && getCurrentTimestamp() - ended.createdAt - duration > CHAT_OPEN_SECONDS;
}
