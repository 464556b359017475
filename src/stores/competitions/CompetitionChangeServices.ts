import { DenormalizedCompetitionScope } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { BaseService, type Wire, type WriteOptions } from '../base';
import type { Competition } from './Competition';

const { Matches, Results, Teams } = DenormalizedCompetitionScope;

/** Base class of the services that change a cached competition. */
export abstract class CompetitionChangeServices extends BaseService {
  protected find(competitionId: string | null | undefined): Competition | undefined {
    return this.states.competitions.getCompetitionById(competitionId ?? '');
  }

  /**
   * Sends a change to a cached competition. While it is in flight, loads of this competition are not merged,
   * because they may predate the change. On failure it shows an error and reloads the competition, since the
   * server's state is unknown. The reload also undoes any changes that the caller made beforehand.
   */
  protected async sendChange<Body>(
    competition: Competition | undefined,
    send: () => Promise<APIResponse<Body>>,
    options?: WriteOptions,
  ): Promise<APIResponse<Body>> {
    if (!competition) return this.showFailure(await send(), options);
    const { responses } = this.states.competitions;
    // Clear the hash, so that the offline copy is not taken as up to date if the app closes now.
    competition.hash = '';
    return responses.change(
      competition.id,
      async () => this.showFailure(await send(), options),
      () => void this.services.competitions.competition.loadCompetitionById(competition.id),
    );
  }

  /** Sends a change and merges its response in the same step. */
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

  /** An optimistic update of the competition or of something in it. It counts as in flight while it waits for its turn. */
  protected changeAtOnce<T extends object, Body>(
    competition: Competition | undefined,
    held: T,
    values: Partial<T>,
    send: () => Promise<APIResponse<Body>>,
    merge?: (response: APIResponse<Body>) => void,
  ): Promise<APIResponse<Body>> {
    return this.sendChange(competition, () => this.optimistic(held, values, send, { silent: true, merge }));
  }

  /** Merges a full competition record, which some writes return. */
  protected mergeResponse(record: Wire): void {
    this.services.competitions.take([record], this.states.competitions.responses.startRequest());
  }

  /** Reloads the scopes that a change to teams or matches can affect. */
  protected reload(competitionId: string): Promise<APIResponse> {
    const scopes = [Teams, Matches, Results];
    return this.services.competitions.competition.loadCompetitionById(competitionId, undefined, scopes);
  }
}
