/*
 * Connects the award requests with the competitions held in state, where the awards are shown.
 * Each write waits for the server before it touches that state, so a failure leaves the list as it
 * was and only shows an error. Additions and deletions replace the competition's list through
 * `show`, while other changes are parsed into the existing `Award` by `takeOver`.
 */
import type { AwardRecord, AwardStatus } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModel, BaseService, type Wire, type WithModel, type WriteOptions } from '../base';
import { Award } from './Award';
import { AwardsAPI, settingsOf } from './AwardsAPI';

/** Loads single awards, and edits the awards of competitions. */
export class AwardsServices extends BaseService {
  readonly api = new AwardsAPI();

  @asyncTime()
  async loadAwardById(awardId: string): Promise<WithModel<Award>> {
    const response = await this.api.loadAward(awardId);
    // An empty list gives an undefined `record`, and then no `Award` is built.
    return attachModel(response, ([record]) => record && new Award(this.states, record));
  }

  /** Creates the award, sets its id and adds it to its competition. */
  @asyncTime()
  async addAward(award: Award, options?: WriteOptions): Promise<APIResponse> {
    // Retries are recognised by the draft object, so the caller must pass the same draft, or the
    // same award, each time. The update returns a list, which is unwrapped to match the single
    // record of a creation.
    const response = await this.createOnce(
      options?.draft ?? award,
      (requestId) => this.api.addAward(award, requestId),
      async ({ id }) => (await this.api.updateAward(id, settingsOf(award))).withBody(([saved]) => saved!),
    );
    if (!response.isSuccess) return this.showFailure(response, options);
    runInAction(() => {
      // Must come first: it sets the id that the next line filters by. An award already listed
      // under that id is replaced, not shown twice.
      award.parseJson(response.body);
      const others = this.awardsOf(award.competitionId).filter(({ id }) => id !== award.id);
      this.show(award.competitionId, [...others, award]);
    });
    return response;
  }

  /** Saves only the given fields: another organiser may have changed others. */
  @asyncTime()
  async saveAward(competitionId: string, awardId: string, changes: Wire): Promise<APIResponse> {
    const response = await this.api.updateAward(awardId, changes);
    if (!response.isSuccess) return this.showFailure(response);
    this.takeOver(competitionId, awardId, response);
    return response;
  }

  @asyncTime()
  async updateStatus(competitionId: string, awardId: string, status: AwardStatus): Promise<APIResponse> {
    const response = await this.api.updateStatus(awardId, status);
    if (!response.isSuccess) return this.showFailure(response);
    this.takeOver(competitionId, awardId, response);
    return response;
  }

  @asyncTime()
  async deleteAward(competitionId: string, awardId: string): Promise<APIResponse> {
    const response = await this.api.deleteAward(awardId);
    if (!response.isSuccess) return this.showFailure(response);
    this.show(
      competitionId,
      this.awardsOf(competitionId).filter(({ id }) => id !== awardId),
    );
    return response;
  }

  private takeOver(competitionId: string, awardId: string, { body }: APIResponse<AwardRecord[]>): void {
    const awards = this.awardsOf(competitionId);
    // If the competition or the award is not held in state, nothing is changed, though the server
    // has saved the update.
    runInAction(() => awards.find(({ id }) => id === awardId)?.parseJson(body[0]));
  }

  private awardsOf(competitionId: string | null): readonly Award[] {
    // A null or unknown competition id yields an empty list, so callers need no check of their
    // own.
    return this.states.competitions.getCompetitionById(competitionId ?? '')?.awards ?? [];
  }

  private show(competitionId: string | null, awards: readonly Award[]): void {
    const { competitions } = this.states;
    const competition = competitions.getCompetitionById(competitionId ?? '');
    if (!competition) return;
    runInAction(() => (competition.awards = awards));
    void competitions.offlineSave();
  }
}
