import {
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  MAX_LENGTH,
  UserRelationsType,
} from 'contract';
import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { reportPlayer } from '~/components/players/reportPlayer';
import type { ActionSheetOption } from '~/stores/app';
import type { Channel, ChannelUser } from '~/stores/channels';

const { Admin, Regular, Subscriber } = ChannelUserRole;
const { All, None } = ChannelUserNotifications;

const ROLES = [
  { role: Admin, text: 'channels:chat_settings.make_admin' },
  { role: Regular, text: 'channels:chat_settings.make_regular' },
  { role: Subscriber, text: 'channels:chat_settings.make_subscriber' },
];

/** Who is in a chat, and what the user may change about it. */
export class ChatSettingsModel extends BaseComponentModel {
  readonly channel: Channel;
  @observable accessor optionsVisible = false;

  constructor(channelId: string) {
    super();
    this.channel = this.stores.states.channels.getChannelById(channelId);
  }

  private get userService() {
    return this.stores.services.channels.user;
  }

  private get ui() {
    return this.stores.services.app.ui;
  }

  get isUserAdmin(): boolean {
    return this.channel.user?.role === Admin;
  }

  /** Only players may name and delete a chat; the others belong to a club, a meet or a competition. */
  get isDirect(): boolean {
    return this.channel.type === ChannelType.None;
  }

  /** The others are deleted with what they belong to. */
  get mayDelete(): boolean {
    return this.isDirect && this.isUserAdmin;
  }

  /** Admins first. */
  get members(): ChannelUser[] {
    return this.channel.users.toSorted((a, b) => a.role - b.role);
  }

  readonly loadUsers = () => this.userService.loadChannelUsers(this.channel.id);

  readonly toggleOptions = (optionsVisible: boolean) => (this.optionsVisible = optionsVisible);

  readonly onReport = () => {
    const { services, states } = this.stores;
    const others = this.isDirect ? this.channel.directIds.filter((id) => id !== states.user.userId) : [];
    const player = others.length === 1 ? states.players.getByUserId(others[0]) : null;
    if (player) reportPlayer(player);
    else void services.navigation.post('/overlays/help/send-feedback/report_objectionable');
  };

  readonly onToggleNotifications = async () => {
    const wanted = this.channel.user?.notifications === All ? None : All;
    const response = await this.userService.updateChannelUserNotifications(this.channel.id, wanted);
    if (!response.isSuccess) return;
    const state = wanted === All ? 'on' : 'off';
    this.ui.indicate(i18n.s(`channels:chat_notifications_turned_${state}`));
  };

  readonly onEditName = () =>
    this.ui.ask({
      title: i18n.s('channels:chat_settings.change_chat_name'),
      maxLength: MAX_LENGTH.name,
      value: this.channel.name ?? '',
      onAnswer: (name) => name && this.stores.services.channels.updateChannelName(this.channel.id, name),
    });

  readonly onInviteFriend = (onAdded: () => void) =>
    this.stores.services.navigation.post(
      `/overlays/invite-friends/channels/${this.channel.id}`,
      null,
      onAdded,
    );

  readonly onPressMember = (member: ChannelUser) => {
    if (member.userId === this.stores.states.user.userId) return;
    this.ui.showActionSheet({ title: member.user?.name, options: this.optionsFor(member) });
  };

  private optionsFor(member: ChannelUser): ActionSheetOption[] {
    const { services, states } = this.stores;
    const { userId } = member;
    const isBlocked = states.user.blockedUserIds.includes(userId);
    const options: ActionSheetOption[] = [
      {
        text: i18n.s('channels:chat_settings.view_profile'),
        action: () => void services.navigation.post(`/overlays/players/${userId}`),
      },
    ];
    if (this.isUserAdmin) {
      const others = ROLES.filter(({ role }) => role !== member.role);
      options.push(
        ...others.map(({ role, text }) => ({
          text: i18n.s(text),
          action: () => void this.userService.changeChannelUserRole(this.channel.id, userId, role),
        })),
        {
          text: i18n.s('channels:chat_settings.remove_member'),
          textColor: Colors.RED,
          action: () => this.onRemove(member),
        },
      );
    }
    options.push({
      text: i18n.s(isBlocked ? 'common:unblock' : 'common:block_player'),
      textColor: Colors.RED,
      action: () => (isBlocked ? void this.onUnblock(userId) : this.onBlock(userId)),
    });
    return options.map((option) => ({ ...option, key: option.text }));
  }

  /** Removing the only other member deletes a private chat, but not a group of which two are left. */
  private onRemove({ user, userId }: ChannelUser): void {
    const remove = () => void this.userService.deleteChannelUser(this.channel.id, userId);
    const isPrivate = this.isDirect && this.channel.reference2Id === null;
    if (!isPrivate || this.channel.users.length !== 2) return remove();
    this.ui.confirm({
      title: i18n.s('channels:chat_settings.title_delete_last_user', { name: user?.name ?? '' }),
      yes: i18n.s('channels:chat_settings.delete_chat_btn'),
      onConfirm: remove,
    });
  }

  private onBlock(userId: number): void {
    this.ui.confirm({
      title: i18n.s('common:blocked.title'),
      body: i18n.s('common:blocked.note'),
      no: i18n.s('common:dismiss'),
      yes: i18n.s('common:block'),
      onConfirm: () => this.block(userId),
    });
  }

  private async block(userId: number): Promise<void> {
    const { navigation, user } = this.stores.services;
    const { top } = this.stores.states.navigation;
    const response = await user.relations.addRelation(UserRelationsType.Block, userId);
    if (response && !response.isSuccess) return;
    this.ui.indicate(i18n.s('common:player_blocked'));
    if (top !== this.stores.states.navigation.top) return;
    await navigation.popByUrlFragment('/overlays/chat');
    await navigation.post('/overlays/settings/blocked-players');
  }

  private async onUnblock(userId: number): Promise<void> {
    const { isSuccess } = await this.stores.services.user.relations.removeRelation(
      UserRelationsType.Block,
      userId,
    );
    if (isSuccess) this.ui.indicate(i18n.s('common:player_unblocked'));
  }
}
