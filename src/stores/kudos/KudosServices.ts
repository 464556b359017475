import { type KudoRecord, KudoReferenceType } from 'contract';
import { runInAction } from 'mobx';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { attachModels, BaseService, type Wire, type WithModels } from '../base';
import { Kudo } from './Kudo';
import { KudosAPI, type KudoRequest } from './KudosAPI';
import { UserKudo } from './UserKudo';

const PALE_GREEN = '#D9F3E4';

/** Praise that players give each other after an activity. */
export class KudosServices extends BaseService {
  readonly api = new KudosAPI();

  /** Saves the kudos, then closes the page that called this. */
  @asyncTime()
  async saveKudos(
    referenceType: KudoReferenceType,
    referenceId: number | string,
    kudos: readonly KudoRequest[],
  ): Promise<APIResponse> {
    // Captured now, because another page may be on top when the response arrives.
    const page = this.states.navigation.top;
    const response = await this.api.saveKudos(referenceType, referenceId, kudos);
    if (response.errorCode === 'kudos_given') {
      // An earlier response was lost, or another device was first. No further attempt would succeed.
      await this.loadKudosByReference(referenceType, referenceId);
      this.markGiven(referenceType, referenceId);
      if (page) void this.services.navigation.pop(page.componentId);
    }
    if (!response.isSuccess) return this.showFailure(response);
    this.takeOver(referenceType, referenceId, response);
    const isStillThere = page === this.states.navigation.top;
    if (page) void this.services.navigation.pop(page.componentId);
    if (!isStillThere || !(await this.services.app.ui.requestAppReview())) this.thank();
    return response;
  }

  private takeOver(
    type: KudoReferenceType,
    referenceId: number | string,
    { body }: APIResponse<KudoRecord[]>,
  ): void {
    runInAction(() => {
      const activity = this.find(type, referenceId);
      const given = this.build(body);
      const others = activity?.kudos.filter(({ id }) => !given.some((kudo) => kudo.id === id)) ?? [];
      if (activity) activity.kudos = [...others, ...given];
      this.markGiven(type, referenceId);
    });
  }

  private markGiven(type: KudoReferenceType, referenceId: number | string): void {
    const meet = type === KudoReferenceType.Meet && this.states.meets.getByMeetId(referenceId);
    if (meet) runInAction(() => Object.assign(meet, { hasGivenKudos: true, canGiveKudos: false }));
  }

  private thank(): void {
    const message = i18n.s('GiveKudosOverlay:send_kudos_success');
    this.services.app.ui.toast(
      { message, backgroundColor: PALE_GREEN, color: Colors.BLACK, isShowIcon: true },
      undefined,
      1000,
    );
  }

  /** Loads the kudos given in a meet or competition, and caches them on it. */
  @asyncTime()
  async loadKudosByReference(
    referenceType: KudoReferenceType,
    referenceId: number | string,
  ): Promise<WithModels<Kudo>> {
    const response = attachModels(await this.api.getKudosByReference(referenceType, referenceId), this.build);
    const activity = this.find(referenceType, referenceId);
    if (response.models && activity) activity.kudos = response.models;
    return response;
  }

  /** What a player was praised for, and by whom, in a month ("2027-03") or year. */
  @asyncTime()
  async loadUserKudosByUser(
    userId: number,
    timeframe: string,
    communityId = this.states.filters.activeCommunityId,
  ): Promise<WithModels<UserKudo>> {
    const response = await this.api.getUserKudosByUser(userId, communityId, timeframe);
    return attachModels(response, (body) => (body ?? []).map((record) => new UserKudo(this.states, record)));
  }

  private find(type: KudoReferenceType, id: number | string): { kudos: readonly Kudo[] } | undefined {
    const { competitions, meets } = this.states;
    return type === KudoReferenceType.Meet
      ? meets.getByMeetId(id)
      : competitions.getCompetitionById(String(id));
  }

  private build = (records: Wire[] | null) => (records ?? []).map((record) => new Kudo(this.states, record));
}
