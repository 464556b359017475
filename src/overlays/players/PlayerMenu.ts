import { UserPermissions, UserRole, UserStatus, PICKLEBALL_SPORT_ID, UserRelationsType } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { reportPlayer } from '~/components/players/reportPlayer';
import type { ActionSheetOption } from '~/stores/app';
import type { Player } from '~/stores/players';
import { askForPassword } from './askForPassword';

/** The options of a profile's menu, by role and relation. */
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

  /** The menu of the player's page of one sport. */
  sportOptions(sportId: number): ActionSheetOption[] {
    const support = sportId === PICKLEBALL_SPORT_ID ? [this.duprSupport()] : [];
    if (this.player.userId === this.stores.states.user.userId) return [this.editSport(sportId), ...support];
    return [
      ...support,
      this.favorite(),
      this.invite(),
      this.share(),
      { ...this.report(), textColor: Colors.RED },
      this.block(),
    ];
  }

  private editSport(sportId: number): ActionSheetOption {
    return {
      key: 'edit_profile',
      icon: 'ico-pen',
      text: i18n.s('common:edit_profile'),
      action: () => this.post(`/overlays/manage-sport-levels/${sportId}/account`),
    };
  }

  private duprSupport(): ActionSheetOption {
    return {
      key: 'dupr_support',
      icon: 'ico-dupr',
      text: i18n.s('dupr:get_support'),
      textColor: Colors.DUPRBLUE,
      action: () => this.post(`/overlays/dupr/support/${this.player.userId}`),
    };
  }

  private favorite(): ActionSheetOption {
    const { userId } = this.player;
    const isFavorited = this.stores.states.user.favoriteUserIds.includes(userId);
    const change = isFavorited ? 'removeRelation' : 'addRelation';
    return {
      key: 'favorite',
      icon: isFavorited ? 'ico-bookmark-fill' : 'ico-bookmark',
      text: i18n.s(isFavorited ? 'common:unfavorite' : 'common:favorite'),
      textColor: isFavorited ? Colors.BLACK : Colors.BLUE,
      action: () => void this.services.user.relations[change](UserRelationsType.Favorite, userId),
    };
  }

  private invite(): ActionSheetOption {
    return {
      key: 'invite',
      icon: 'ico-calendar',
      text: i18n.s('common:invite'),
      action: () => void this.services.players.ui.onInvite(this.player.userId),
    };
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
    return {
      key: 'report_player',
      icon: 'ico-flag',
      text: i18n.s('common:report_player'),
      action: () => reportPlayer(this.player),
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
      action: () => askForPassword(i18n.s('common:update_password'), this.changePassword),
    };
  }

  private readonly changePassword = async (password: string): Promise<void> => {
    const { isSuccess } = await this.services.user.updateUserPassword(this.player.userId, password);
    if (isSuccess) this.services.app.ui.indicate(i18n.s('common:updated'));
  };
}
