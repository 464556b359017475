import { DenormalizedCompetitionScope } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { BaseService, type Wire, type WriteOptions } from '../base';
import type { Competition } from './Competition';

const { Matches, Results, Teams } = DenormalizedCompetitionScope;

/** What the services that change a held competition have in common. */
export abstract class CompetitionChangeServices extends BaseService {
  protected find(competitionId: string | null | undefined): Competition | undefined {
    return this.states.competitions.getCompetitionById(competitionId ?? '');
  }

  /**
   * Sends a change of a held competition. Until it is answered, loads of this competition are not taken over, since
   * they may not know of the change. Of a refused or unanswered one the person is told here; it leaves open what the
   * server has, so everything is loaded again, which also brings back what a caller has changed beforehand.
   */
  protected async sendChange<Body>(
    competition: Competition | undefined,
    send: () => Promise<APIResponse<Body>>,
    options?: WriteOptions,
  ): Promise<APIResponse<Body>> {
    if (!competition) return this.showFailure(await send(), options);
    const { responses } = this.states.competitions;
    // Should the app end now, the stored copy does not claim to be the server's.
    competition.hash = '';
    return responses.change(
      competition.id,
      async () => this.showFailure(await send(), options),
      () => void this.services.competitions.competition.loadCompetitionById(competition.id),
    );
  }

  /** Sends a change, and takes over what the answer brings in the same step. */
  protected async change<Body>(
    competition: Competition | undefined,
    send: () => Promise<APIResponse<Body>>,
    merge: (response: APIResponse<Body>) => void,
    options?: WriteOptions,
  ): Promise<APIResponse<Body>> {
    const response = await this.sendChange(competition, send, options);
    if (response.isSuccess) runInAction(() => merge(response));
    return response;
  }

  /** A whole competition, as some changes are answered. */
  protected takeReply(record: Wire): void {
    this.services.competitions.take([record], this.states.competitions.responses.startRequest());
  }

  /** What a change of teams or matches may have moved. */
  protected reload(competitionId: string): Promise<APIResponse> {
    const scopes = [Teams, Matches, Results];
    return this.services.competitions.competition.loadCompetitionById(competitionId, undefined, scopes);
  }
}
