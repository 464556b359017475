import type { UserProvider } from 'contract';
import { observable, reaction, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { BaseState } from '../base';

const { AccessToken, AppleUser } = LocalsStorageKeys;

/** The current session. */
export class AuthState extends BaseState {
  @observable accessor token: string | null = null;
  /** Apple's id for the user, used to detect a revoked sign-in. */
  @observable accessor appleUser: string | null = null;
  /** Set after a Facebook sign-in. Not persisted. */
  @observable accessor provider: UserProvider | null = null;
  /** Until the first request for the third-party sign-ins has ended, also if it fails. */
  @observable accessor isLoadingProviders = true;
  /** The third-party sign-ins to offer. */
  @observable accessor hasApple = false;
  @observable accessor hasFacebook = false;
  /** Identifies the session's device to the server. */
  context = '';

  get isLoggedIn(): boolean {
    return this.token !== null;
  }

  override async init(): Promise<void> {
    const { deviceId, uniqueId } = this.states.app.device;
    this.context = `${deviceId}-${uniqueId}`;
    await this.offlineLoad();
    reaction(
      () => this.token,
      (token) => Storage.locals.put(AccessToken, token),
    );
  }

  override async offlineLoad(): Promise<void> {
    runInAction(() => {
      this.token = Storage.locals.peek<string>(AccessToken);
      this.appleUser = Storage.locals.peek<string>(AppleUser);
    });
    this.offlineLoaded = true;
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.put(AccessToken, this.token);
    Storage.locals.put(AppleUser, this.token === null ? null : this.appleUser);
  }
}
