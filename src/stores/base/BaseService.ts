import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { PendingChanges } from './PendingChanges';

interface ChangeOptions {
  /** The caller tells the person itself. */
  silent?: boolean;
  /** Takes over what the answer says beyond yes. */
  merge?: (response: APIResponse) => void;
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

  /**
   * Shows a change before the server has agreed to it. On a refusal the object goes back to what was agreed last, and
   * the person is told. Its `hash` goes too: the copy may no longer equal the server's, and with a hash the next load
   * would answer "unchanged" and never heal it. Changes to one object are sent one after another.
   */
  protected async changeFirst<T extends object>(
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
    return silent ? response : this.tellFailure(response);
  }

  /** Tells the person that something has failed, and hands the answer on. */
  protected tellFailure<Answer extends APIResponse>(response: Answer): Answer {
    if (!response.isSuccess && !response.isOutdated) this.services.app.ui.indicateError();
    return response;
  }
}
