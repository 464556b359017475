import { Language, type PlayerAgeGroup, type PlayerGender, type UserNotificationKey } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import { StaffServices } from './StaffServices';
import { languageOf } from './userRecord';

/** Changes to the signed-in user's profile, account and settings. */
export abstract class ProfileServices extends StaffServices {
  protected get userId(): number {
    return this.states.user.userId!;
  }

  abstract loadUser(): Promise<APIResponse>;

  /** Omitted values are left unchanged. The caller shows any error. */
  async updateUserProfile(
    name?: string,
    bio?: string,
    gender?: PlayerGender | null,
    ageGroup?: PlayerAgeGroup | null,
  ): Promise<APIResponse> {
    const { user } = this.states;
    const shown = {
      name: name || user.name,
      bio: bio ?? user.bio,
      gender: gender || user.gender,
      ageGroup: ageGroup || user.ageGroup,
    };
    const send = () => this.api.updateUserProfile(this.userId, { name, bio, gender, age_group: ageGroup });
    const response = await this.optimistic(user, shown, send, { silent: true });
    await this.loadUser();
    await this.saveAndReloadPlayer();
    return response;
  }

  /** Empty values are left unchanged. The caller shows any error, such as an email that is taken. */
  async updateUserAccount(email?: string, password?: string, username?: string): Promise<APIResponse> {
    const { user } = this.states;
    const shown = { email: email?.trim() || user.email, username: username || user.username };
    const send = () => this.api.updateUserAccount(this.userId, { email, password, username });
    const response = await this.optimistic(user, shown, send, { silent: true });
    await this.saveAndReloadPlayer();
    return response;
  }

  async updateGender(gender: PlayerGender): Promise<APIResponse> {
    const send = () => this.api.updateUserProfile(this.userId, { gender });
    const response = await this.optimistic(this.states.user, { gender }, send);
    void this.saveAndReloadPlayer();
    return response;
  }

  async updateAgeGroup(ageGroup: PlayerAgeGroup): Promise<APIResponse> {
    const send = () => this.api.updateUserProfile(this.userId, { age_group: ageGroup });
    const response = await this.optimistic(this.states.user, { ageGroup }, send);
    await this.saveAndReloadPlayer();
    return response;
  }

  /** Takes the image as Base64, and its local URI, which is shown immediately. Null removes the image. */
  async updateUserImage(data: string | null = null, localUrl: string | null = null): Promise<APIResponse> {
    const send = () => this.api.updateUserAvatar(this.userId, data);
    const response = await this.optimistic(this.states.user, { imageUrl: localUrl }, send);
    await this.saveAndReloadPlayer();
    return response;
  }

  /** The language applies locally even if the request fails. */
  async updateUserLocale(locale: string = Language.English): Promise<APIResponse> {
    runInAction(() => (this.states.user.locale = languageOf(locale)));
    void this.states.user.offlineSave();
    return this.api.updateUserLocale(this.userId, locale);
  }

  /**
   * Not rolled back, so that an offline user can continue. If the request never arrives, they are asked again
   * later.
   */
  async acceptTerms(): Promise<APIResponse> {
    runInAction(() => (this.states.user.termsAcceptedAt = getCurrentTimestamp()));
    const response = await this.api.acceptTerms(this.userId);
    void this.states.user.offlineSave();
    return response;
  }

  async toggleNotification(key: UserNotificationKey): Promise<APIResponse> {
    const { user } = this.states;
    const isOn = user.notifications.includes(key);
    const notifications = isOn
      ? user.notifications.filter((other) => other !== key)
      : [...user.notifications, key];
    const response = await this.optimistic(user, { notifications }, () =>
      isOn
        ? this.api.removeUserNotification(this.userId, key)
        : this.api.addUserNotification(this.userId, key),
    );
    void user.offlineSave();
    return response;
  }

  protected async saveAndReloadPlayer(): Promise<void> {
    const { user } = this.states;
    void user.offlineSave();
    if (user.userId !== null) await this.services.players.reloadChanged(user.userId);
  }
}
