import { ErrorCode, type FeatureFlags, type UserPermissions, type UserRecord, UserStatus } from 'contract';
import { computed, observableRef } from 'mobx';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { toggled } from '~/common/utilities';
import { BaseComponentModel } from '~/components/base';
import type { ActionSheetOption } from '~/stores/app';
import { askForPassword } from '../askForPassword';

/** Every result is reported by this page's own toast. */
const SILENT = { silent: true };

const ERRORS: Record<string, string | undefined> = {
  [ErrorCode.MissingParameters]: 'UpdateAccountOverlay:fillRequired',
  email_already_exists: 'common:email_taken',
  not_authorized: 'UpdateAccountOverlay:notAuthorized',
};

/** Another user's account, and what staff may do with it. */
export class ManageUserModel extends BaseComponentModel {
  readonly userId: number;
  readonly loader = new Loader({ load: () => this.services.user.getUser(this.userId) });
  /** What was changed here since the record was loaded. */
  @observableRef private accessor changes: Partial<UserRecord> = {};

  constructor(userId: number) {
    super();
    this.userId = userId;
  }

  private get services() {
    return this.stores.services;
  }

  /** Only for use once the loader has a value. */
  @computed get user(): UserRecord {
    return { ...this.loader.value!, ...this.changes };
  }

  readonly updateFeatureLocks = (featureFlag: FeatureFlags) =>
    this.toggle(
      () => this.change({ feature_flags: toggled(this.user.feature_flags ?? [], featureFlag) }),
      this.services.user.updateFeatureLocks({ userId: this.userId, featureFlag }, SILENT),
    );

  readonly updateSpecialPermissions = (permission: UserPermissions) =>
    this.toggle(
      () => this.change({ permissions: toggled(this.user.permissions, permission) }),
      this.services.user.updatePermissions({ userId: this.userId, permission }, SILENT),
    );

  readonly onChangeEmail = () =>
    this.askForText('help:change_email', this.user.email, async (email) => {
      if (this.report(await this.services.user.updatePlayer(this.userId, email, undefined, SILENT)))
        this.change({ email });
    });

  readonly onChangePassword = () =>
    askForPassword(i18n.s('help:change_password'), async (password) => {
      this.report(await this.services.user.updatePlayer(this.userId, undefined, password, SILENT));
    });

  readonly onSendResetPasswordEmail = async () => {
    const response = await this.services.auth.sendPasswordResetInstructions(this.user.email);
    this.report(response, 'settings:manage_user.reset_sent');
  };

  readonly onShowMore = () => {
    const { status, profile } = this.user;
    const options: ActionSheetOption[] = [
      { icon: 'ico-pen', text: i18n.s('help:change_name'), action: this.onEditName },
    ];
    if (status === UserStatus.Deleting)
      options.push({
        icon: 'ico-reset',
        text: i18n.s('settings:manage_user.restore'),
        action: this.onRestore,
      });
    // One that is deleted has been erased and can't be restored.
    else if (status !== UserStatus.Deleted)
      options.push({
        icon: 'ico-trash',
        text: i18n.s('settings:manage_user.delete'),
        textColor: Colors.RED,
        action: this.onDelete,
      });
    this.services.app.ui.showActionSheet({ title: profile.name, options });
  };

  private readonly onEditName = () =>
    this.askForText('help:change_name', this.user.profile.name, async (name) => {
      if (this.report(await this.services.user.updateUserName(this.userId, name, SILENT)))
        this.change({ profile: { ...this.user.profile, name } });
    });

  private readonly onRestore = async () => {
    const status = UserStatus.Active;
    if (this.report(await this.services.user.updateStatus({ userId: this.userId, status }, SILENT)))
      this.change({ status });
  };

  private readonly onDelete = () =>
    this.services.app.ui.confirm({
      title: i18n.s('settings:manage_user.delete_title'),
      body: i18n.s('settings:manage_user.delete_body', { name: this.user.profile.name }),
      yes: i18n.s('common:delete'),
      onConfirm: async () => {
        if (!this.report(await this.services.user.deleteAccount(this.userId, SILENT))) return;
        this.change({ status: UserStatus.Deleting });
        await this.services.players.reloadChanged(this.userId);
      },
    });

  private change(changes: Partial<UserRecord>): void {
    this.changes = { ...this.changes, ...changes };
  }

  /** The server flips the value too, so flipping again is a rollback whatever else is in flight. */
  private async toggle(flipLocally: () => void, request: Promise<APIResponse>): Promise<void> {
    flipLocally();
    const response = await request;
    if (response.isSuccess) return;
    flipLocally();
    this.report(response);
  }

  private askForText(title: string, value: string, save: (text: string) => Promise<void>): void {
    this.services.app.ui.ask({ title: i18n.s(title), value, onAnswer: (text) => text && save(text) });
  }

  /** Shows the result as a toast and returns whether it was a success. */
  private report(
    { isSuccess, errorCode, isWorthRetrying }: APIResponse,
    success = 'common:updated',
  ): boolean {
    // The code of a client error helps staff; that of a server error does not.
    const key = isSuccess
      ? success
      : errorCode && !isWorthRetrying
        ? ERRORS[errorCode]
        : 'common:error_occurs';
    this.services.app.ui.toast({
      message: key ? i18n.s(key) : errorCode!,
      replacesCurrent: true,
      backgroundColor: isSuccess ? Colors.GREEN : Colors.RED,
      color: isSuccess ? Colors.BLACK : Colors.WHITE,
    });
    return isSuccess;
  }
}
