import { reaction, runInAction } from 'mobx';
import { type APIResponse, notFound } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { failureText } from './failureText';
import type { ModelClass, Wire } from './model';
import { PendingChanges } from './PendingChanges';
import { attachModel, attachModels, type WithModel, type WithModels } from './responses';

export interface WriteOptions {
  /** Shows no error: the caller does, usually under a form field. */
  silent?: boolean;
}

interface OptimisticOptions<Body> extends WriteOptions {
  /** Applies the body of a successful response. */
  merge?: (response: APIResponse<Body>) => void;
}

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
  protected async optimistic<T extends object, Body>(
    held: T,
    values: Partial<T>,
    send: () => Promise<APIResponse<Body>>,
    { silent, merge }: OptimisticOptions<Body> = {},
  ): Promise<APIResponse<Body>> {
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
    return this.showFailure(response, { silent });
  }

  /** Builds a model that no state caches: it belongs to the caller. */
  protected async withModel<M, Body extends Wire>(
    Model: ModelClass<M>,
    request: Promise<APIResponse<Body>>,
  ): Promise<WithModel<M, Body>> {
    return attachModel(await request, (record) => new Model(this.states, record));
  }

  protected async withModels<M, Body extends readonly Wire[]>(
    Model: ModelClass<M>,
    request: Promise<APIResponse<Body>>,
  ): Promise<WithModels<M, Body>> {
    return attachModels(await request, (records) => records.map((record) => new Model(this.states, record)));
  }

  /** Shows an error message if the write failed, and returns the response. */
  protected showFailure<Response extends APIResponse>(
    response: Response,
    { silent }: WriteOptions = {},
  ): Response {
    const hasFailed = !response.isSuccess && !response.isOutdated && !response.isCancelled;
    if (!hasFailed || silent) return response;
    this.services.app.ui.indicateError(failureText(response));
    return response;
  }

  /** The outcome of a write to an object that is no longer cached: nothing is sent, and the user sees an error. */
  protected showNotFound(options?: WriteOptions): APIResponse<never> {
    return this.showFailure(notFound(), options);
  }
}
