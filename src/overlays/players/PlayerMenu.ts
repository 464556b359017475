import { FeedbackAttachmentType, UserPermissions, UserRole, UserStatus, SHORTEST_PASSWORD } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { systemAlert } from '~/platform/system-alert';
import type { ActionSheetOption } from '~/stores/app';
import type { Player } from '~/stores/players';

/** The server takes no shorter one. */

/** What else can be done with somebody, or with the own page. */
export class PlayerMenu extends BaseComponentModel {
  private readonly player: Player;

  constructor(player: Player) {
    super();
    this.player = player;
  }

  private get services() {
    return this.stores.services;
  }

  readonly open = (): void =>
    this.services.app.ui.showActionSheet({ title: this.player.name, options: this.options });

  get options(): ActionSheetOption[] {
    const { userId, status } = this.player;
    const { blockedByUserIds, blockedUserIds, permissions, role, userId: ownId } = this.stores.states.user;
    if (status === UserStatus.Blocked) return [];
    const isOwn = userId === ownId;
    const isBlocked = blockedUserIds.includes(userId);
    const isApart = isBlocked || blockedByUserIds.includes(userId);
    const options = [
      !isOwn && permissions.includes(UserPermissions.ManageUsers) && this.manage(),
      !isOwn && !isApart && this.share(),
      !isOwn && this.report(),
      permissions.includes(UserPermissions.Developer) && this.rebuild(),
      !isOwn && !isBlocked && this.block(),
      isOwn && this.updateProfile(),
      role === UserRole.Admin && this.updatePassword(),
    ];
    return options.filter((option) => option !== false);
  }

  private post(uri: string, data?: object): void {
    void this.services.navigation.post(uri, data);
  }

  private manage(): ActionSheetOption {
    return {
      key: 'manage_user',
      icon: 'ico-admin',
      text: i18n.s('settings:manage_user'),
      action: () => this.post(`/overlays/players/${this.player.userId}/manage`),
    };
  }

  private share(): ActionSheetOption {
    return {
      key: 'share_chat',
      icon: 'ico-share',
      text: i18n.s('Chat:share_in_chat'),
      action: () => this.post(`/overlays/share-chat/player-profile/${this.player.userId}`),
    };
  }

  private report(): ActionSheetOption {
    const { userId, username, name } = this.player;
    // A block hides the user name, too.
    const attachments = [{ type: FeedbackAttachmentType.Player, referenceId: username ?? userId, name }];
    return {
      key: 'report_player',
      icon: 'ico-flag',
      text: i18n.s('common:report_player'),
      action: () => this.post('/overlays/help/send-feedback/report_objectionable', { attachments }),
    };
  }

  private rebuild(): ActionSheetOption {
    return {
      key: 'rebuild_profile',
      icon: 'ico-reset',
      text: i18n.s('help:rebuild_profile'),
      action: () => void this.services.players.ui.onBuildProfile(this.player.userId),
    };
  }

  private block(): ActionSheetOption {
    return {
      key: 'block_player',
      icon: 'ico-cancel',
      text: i18n.s('common:block_player'),
      textColor: Colors.RED,
      action: () => this.services.players.ui.onBlockPlayer(this.player.userId),
    };
  }

  private updateProfile(): ActionSheetOption {
    return {
      key: 'update_profile',
      icon: 'ico-pen',
      text: i18n.s('common:update_profile'),
      action: () => this.post('/screens/account'),
    };
  }

  private updatePassword(): ActionSheetOption {
    return {
      key: 'update_password',
      icon: 'ico-lock',
      text: i18n.s('common:update_password'),
      action: this.askForPassword,
    };
  }

  private readonly askForPassword = (): void =>
    this.services.app.ui.prompt({
      title: i18n.s('common:update_password'),
      body: i18n.s('settings:update_password.warning'),
      includeInput: true,
      secure: true,
      buttons: [
        { key: 'cancel', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY },
        {
          key: 'change',
          text: i18n.s('common:change'),
          textColor: Colors.BLUE,
          action: (typed) => void this.changePassword(typed?.trim() ?? ''),
        },
      ],
    });

  private async changePassword(password: string): Promise<void> {
    const { app, user } = this.services;
    if (password.length < SHORTEST_PASSWORD) return systemAlert('', i18n.s('AuthOverlays:minPw'));
    app.ui.toggleLoader(true);
    const { isSuccess } = await user.updateUserPassword(this.player.userId, password);
    app.ui.toggleLoader(false);
    if (isSuccess) app.ui.indicate(i18n.s('common:updated'));
  }
}
