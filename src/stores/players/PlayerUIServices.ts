import { UserPermissions, UserRelationsType } from 'contract';
import i18n from '~/common/i18n';
import { BaseService } from '../base';
import { NavigationPushTypes } from '../navigation';

// oxlint-disable-next-line zumaro/known-route -- a fragment that matches both /chat/ and /chats/
const CHATS = '/overlays/chat';

/** User actions on another player, such as chatting and blocking. */
export class PlayerUIServices extends BaseService {
  private post = (uri: string) => this.services.navigation.post(uri);

  /** Staff who manage feedback choose between the direct chat and the feedback chat. */
  async onChat(userId: number): Promise<void> {
    if (!this.states.user.permissions.includes(UserPermissions.ManageProductFeedback))
      return this.onDirectChat(userId);
    this.services.app.ui.showActionSheet({
      title: i18n.s('common:chat'),
      options: [
        { text: i18n.s('Chat:feedback_chat'), action: () => void this.openFeedbackChat(userId) },
        { text: i18n.s('Chat:direct_chat'), action: () => void this.onDirectChat(userId) },
      ],
    });
  }

  private async openFeedbackChat(userId: number): Promise<void> {
    const { channels } = this.services;
    const { top } = this.states.navigation;
    const { model: channel } = await channels.loadFeedbackChannelByUserId(userId);
    if (channel) await channels.navigate(channel.id, top);
  }

  async onDirectChat(userId: number): Promise<void> {
    const own = this.states.user.userId;
    if (own === null) return;
    const uri = `/overlays/chats/by-participants/${own},${userId}`;
    await this.services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE);
  }

  /**
   * Opens a chat with those in charge of a meet, club or competition. It leaves out whoever has a block with the user,
   * because the server would refuse the whole chat. If nobody remains, it shows the text `refusal`.
   */
  async onChatOrganizers(
    organizers: readonly (number | null)[],
    refusal: string,
    data?: object,
  ): Promise<void> {
    const { blockedByUserIds, blockedUserIds, userId } = this.states.user;
    const excluded = new Set([null, userId, ...blockedByUserIds, ...blockedUserIds]);
    const others = [...new Set(organizers)].filter((id) => !excluded.has(id));
    if (others.length)
      await this.services.navigation.post(
        `/overlays/chats/by-participants/${[userId, ...others].join()}`,
        data,
      );
    else this.services.app.ui.prompt({ title: i18n.s(refusal) });
  }

  onInvite(userId: number): void {
    this.services.app.ui.showActionSheet({
      title: i18n.s('common:invite'),
      options: [
        {
          text: i18n.s('common:invite_group'),
          action: () => void this.post(`/overlays/invite-to-group/player/${userId}`),
        },
        {
          text: i18n.s('common:invite_activity'),
          action: () => void this.post(`/overlays/invite-to-activity/player/${userId}`),
        },
      ],
    });
  }

  onBlockPlayer(userId: number): void {
    this.services.app.ui.confirm({
      title: i18n.s('common:blocked.title'),
      body: i18n.s('common:blocked.note'),
      no: i18n.s('common:dismiss'),
      yes: i18n.s('common:block'),
      onConfirm: () => this.onConfirmBlockPlayer(userId),
    });
  }

  /** Closes the pages that show the player once they are blocked. */
  async onConfirmBlockPlayer(userId: number): Promise<void> {
    const { app, navigation, user } = this.services;
    const chats = navigation.getComponentsByUrlFragment(CHATS);
    const page = this.states.navigation.overlays.findLast((overlay) => !chats.includes(overlay));
    const { isSuccess } = await user.relations.addRelation(UserRelationsType.Block, userId);
    if (!isSuccess) return;
    app.ui.indicate(i18n.s('common:player_blocked'));
    // Only those that were open then: the answer may come late.
    for (const { componentId } of [...chats, ...(page ? [page] : [])]) await navigation.pop(componentId);
  }

  async onBuildProfile(userId: number): Promise<void> {
    const { ui } = this.services.app;
    ui.toggleLoader(true, i18n.s('help:rebuild_profile'));
    const { isSuccess } = await this.services.players.build(userId);
    ui.toggleLoader(false);
    if (isSuccess) ui.indicate(i18n.s('help:rebuild.success'));
  }
}
