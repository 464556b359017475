import { reaction, runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import type { ModelClass, Wire } from './model';
import { PendingChanges } from './PendingChanges';

interface ChangeOptions {
  /** The caller tells the person itself. */
  silent?: boolean;
  /** Takes over what the answer says beyond yes. */
  merge?: (response: APIResponse) => void;
}

/** An answer with the model that it brings; a failure brings none. */
export type WithModel<M> = APIResponse & { model?: M };
export type WithModels<M> = APIResponse & { models?: M[] };

/** The operations of one domain. It calls its API class, merges the reply into its state and never throws to views. */
export class BaseService {
  readonly services: StoresServices;
  readonly states: StoresStates;

  constructor(services: StoresServices, states: StoresStates) {
    this.services = services;
    this.states = states;
  }

  async init(): Promise<void> {}

  /** Acts each time that the way to the server has opened again, or somebody has come back to the app. */
  protected whenOnline(act: () => unknown): void {
    const { app, auth } = this.states;
    reaction(
      () => auth.isLoggedIn && app.appState === 'active' && app.connectionStatus === 'connected',
      (isOnline) => isOnline && act(),
    );
  }

  /**
   * Shows a change before the server has agreed to it. On a refusal the object goes back to what was agreed last, and
   * the person is told. Its `hash` goes too: the copy may no longer equal the server's, and with a hash the next load
   * would answer "unchanged" and never heal it. Changes to one object are sent one after another.
   */
  protected async optimistic<T extends object>(
    held: T,
    values: Partial<T>,
    send: () => Promise<APIResponse>,
    { silent = false, merge }: ChangeOptions = {},
  ): Promise<APIResponse> {
    const pending = PendingChanges.of(held);
    runInAction(() => pending.show(values));
    const response = await pending.inTurn(send);
    if (response.isOutdated) {
      PendingChanges.forget(held);
      return response;
    }
    runInAction(() => {
      if (response.isSuccess) return pending.agree(values, () => merge?.(response));
      pending.refuse(values);
      if ('hash' in held) (held as { hash: string }).hash = '';
    });
    return silent ? response : this.showFailure(response);
  }

  /** For what no state holds: the model belongs to the caller. */
  protected async withModel<M>(Model: ModelClass<M>, asked: Promise<APIResponse>): Promise<WithModel<M>> {
    const response = await asked;
    if (!response.isSuccess || !response.body) return response;
    return Object.assign(response, { model: new Model(this.states, response.body) });
  }

  protected async withModels<M>(Model: ModelClass<M>, asked: Promise<APIResponse>): Promise<WithModels<M>> {
    const response = await asked;
    if (!response.isSuccess) return response;
    const records: Wire[] = response.body ?? [];
    return Object.assign(response, { models: records.map((record) => new Model(this.states, record)) });
  }

  /** Tells the person that something has failed, and hands the answer on. */
  protected showFailure<Answer extends APIResponse>(response: Answer): Answer {
    if (!response.isSuccess && !response.isOutdated) this.services.app.ui.indicateError();
    return response;
  }
}
