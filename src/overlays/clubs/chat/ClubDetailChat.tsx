/*
 * Shows the chat of a club to its members and a locked screen to others. The group and its channel
 * are looked up in the stores on every access, and the component itself remembers just whether the
 * last load failed.
 */
import { ChannelType } from 'contract';
import { observable } from 'mobx';
import { BaseComponent } from '~/components/base';
import { ErrorState } from '~/components/ui';
import { ChannelModelState } from '~/stores/channels';
import { Chat } from '~/components/chat/Chat';
import { ChatContext } from '~/components/chat/ChatContext';
import { ChatLoading } from '~/components/chat/list/ChatLoading';
import { GroupChatNotAccessComponent } from './GroupChatNotAccessComponent';

interface Props {
  groupId: number | string;
  /** See `isShown` of `Chat`. */
  isShown?: boolean;
}

/** A club's chat, for its members. */
export class ClubDetailChat extends BaseComponent<Props> {
  @observable accessor hasFailed = false;

  get group() {
    return this.stores.states.groups.getByGroupId(Number(this.props.groupId));
  }

  get groupChannel() {
    return this.stores.states.channels.findChannelByReference(ChannelType.Group, String(this.props.groupId));
  }

  /**
   * Covers a mount that happens when the page is already active, for example on switching to the
   * chat pane.
   */
  override async init(): Promise<void> {
    await this.onActive();
  }

  /** The parent page calls this after the club has loaded, and whenever the page is on top again. */
  override readonly onActive = async (): Promise<void> => {
    if (!this.group?.isUserInGroup || this.groupChannel?.state === ChannelModelState.LOADED) return;
    // Clearing the flag first swaps the error for the loading view during a retry.
    this.hasFailed = false;
    await this.stores.services.channels.loadChannelByGroupIds([Number(this.props.groupId)]);
    // Success is judged by the channel being in the store afterwards, not by what the call
    // returns.
    this.hasFailed = !this.groupChannel;
  };

  override template({ groupId, isShown }: Props) {
    if (!this.group?.isUserInGroup) return <GroupChatNotAccessComponent groupId={groupId} />;
    const { groupChannel } = this;
    // A channel that is in the store but not yet loaded already shows its chat, while onActive
    // fetches the rest.
    if (groupChannel)
      return (
        <Chat
          key={groupChannel.id}
          channelId={groupChannel.id}
          context={ChatContext.GroupDetail}
          isShown={isShown}
        />
      );
    return this.hasFailed ? <ErrorState onRetry={this.onActive} /> : <ChatLoading />;
  }
}
