import { reaction, runInAction } from 'mobx';
import { type APIResponse, notFound } from '~/common/http';
import { generateUUID } from '~/common/utilities';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { failureText } from './failureText';
import type { ModelClass, Wire } from './model';
import { PendingChanges } from './PendingChanges';
import { attachModel, attachModels, type WithModel, type WithModels } from './responses';

export interface WriteOptions {
  /** Shows no error: the caller does, usually under a form field. */
  silent?: boolean;
  /** For a creation: what stays the same however often the user tries, such as the form. See `createOnce`. */
  draft?: object;
}

interface Attempt {
  requestId: string;
  /** The server may have created it: the response was lost. */
  isUnanswered: boolean;
}

/** By draft, until its creation succeeds. */
const attempts = new WeakMap<object, Attempt>();

interface OptimisticOptions<Body> extends WriteOptions {
  /** Applies the body of a successful response. */
  merge?: (response: APIResponse<Body>) => void;
}

/**
 * Base class of a domain's service. It calls its API class, merges responses into its state and never throws
 * to views.
 */
export class BaseService {
  readonly services: StoresServices;
  readonly states: StoresStates;

  constructor(services: StoresServices, states: StoresStates) {
    this.services = services;
    this.states = states;
  }

  async init(): Promise<void> {}

  /** Runs `act` whenever the app reconnects or returns to the foreground while signed in. */
  whenOnline(act: () => unknown): void {
    const { app, auth } = this.states;
    reaction(
      () => auth.isLoggedIn && app.appState === 'active' && app.connectionStatus === 'connected',
      (isOnline) => isOnline && act(),
    );
  }

  /**
   * An optimistic update: applies `values` before the server responds. On failure it rolls back to the last
   * confirmed values and shows an error. It also clears the object's `hash`: the cached copy may now differ
   * from the server's, and with a hash the next load would report "unchanged" and never correct it. Updates
   * to the same object are sent in sequence.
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
      if (response.isSuccess) return pending.confirm(values, () => merge?.(response));
      pending.refuse(values);
      if ('hash' in held) (held as { hash: string }).hash = '';
    });
    return this.showFailure(response, { silent });
  }

  /**
   * Creates something from a draft, once. After a lost response nobody knows whether the server has created it, so the
   * next attempt sends the same id, and the server answers with what it created then. The draft may have changed since:
   * `update` saves its current values.
   */
  protected async createOnce<Body>(
    draft: object,
    create: (requestId: string) => Promise<APIResponse<Body>>,
    update: (created: Body) => Promise<APIResponse<Body>>,
  ): Promise<APIResponse<Body>> {
    const attempt = attempts.get(draft) ?? { requestId: generateUUID(), isUnanswered: false };
    attempts.set(draft, attempt);
    let response = await create(attempt.requestId);
    if (response.isSuccess && attempt.isUnanswered) response = await update(response.body);
    else attempt.isUnanswered ||= response.isWorthRetrying;
    // What an earlier attempt created may have been deleted since. The next one creates it anew.
    if (response.isSuccess || response.status === 404) attempts.delete(draft);
    return response;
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

  /**
   * The outcome of a write to an object that is no longer cached: nothing is sent, and the user sees an
   * error.
   */
  protected showNotFound(options?: WriteOptions): APIResponse<never> {
    return this.showFailure(notFound(), options);
  }
}
