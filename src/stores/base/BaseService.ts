import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';

interface ChangeOptions {
  /** The caller tells the person itself. */
  silent?: boolean;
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
   * Shows a change before the server has agreed to it. On a refusal each value goes back, unless something newer has
   * replaced it by then, and the person is told. The object's `hash` goes too: the copy may no longer equal the
   * server's, and with a hash the next load would answer "unchanged" and never heal it.
   */
  protected async changeFirst<T extends object>(
    held: T,
    values: Partial<T>,
    send: () => Promise<APIResponse>,
    { silent = false }: ChangeOptions = {},
  ): Promise<APIResponse> {
    const before = runInAction(() => {
      const old: Partial<T> = {};
      for (const key in values) old[key] = held[key];
      Object.assign(held, values);
      return old;
    });
    const response = await send();
    if (response.isSuccess) return response;
    runInAction(() => {
      for (const key in values) if (held[key] === values[key]) held[key] = before[key] as T[typeof key];
      if ('hash' in held) (held as { hash: string }).hash = '';
    });
    if (!silent) this.services.app.ui.indicateError();
    return response;
  }
}
