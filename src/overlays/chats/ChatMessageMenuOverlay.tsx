/*
 * Shows a full-page menu for one chat message, with the reactions and actions that its state and
 * the user's role allow. The route carries the ids and the message's height on the screen, while
 * the message itself is looked up in the store at each use. Layout callbacks measure the page, the
 * block and the menu, and the block's top is worked out from those sizes. The handlers pass the
 * choice to the messaging service; a watcher closes the page if the message disappears.
 */
import { ChannelType, ChannelUserRole, withoutMentionIds } from 'contract';
import { actionBound, observable, reaction } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace, safeTopSpace } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { UserMessage } from '~/components/chat/message/UserMessage';
import { scale, verticalScale, window } from '~/components/ui';
import { CloseArea } from '~/components/ui/dialogs/CloseArea';
import { copyText } from '~/platform/clipboard';
import type { ChannelReactionTypes } from 'contract';
import { ChannelMessageStatus } from '~/stores/channels';
import { MenuActions, type MenuAction } from './MenuActions';
import { ReactionButtons } from './ReactionButtons';

const GAP = verticalScale(8);

interface RouteData {
  channelId: string;
  messageId: string;
  /**
   * The message's top edge in window coordinates. Without it the block ends up at the top of the
   * screen, menu first.
   */
  y?: number;
}

/** The menu of one message, beside a copy of the message at its original position. */
export default class ChatMessageMenuOverlay extends BaseOverlay<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN, 150);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 100);
  /** The heights of the whole block and of the menu alone; zero until the first layout. */
  @observable accessor height = 0;
  @observable accessor menuHeight = 0;
  /**
   * Where the page itself starts in the window. The block is placed relative to the page, so this
   * is subtracted from y.
   */
  @observable accessor pageTop = 0;

  private readonly page = createRef<ComponentRef<typeof View>>();
  /**
   * Disposes of the reaction set up in init; without it the watcher would outlive the page.
   */
  private stopWatching?: () => void;

  get channel() {
    return this.stores.states.channels.find(this.route.data.channelId);
  }

  get message() {
    return this.channel?.messagesMap.get(this.route.data.messageId);
  }

  private get messaging() {
    return this.stores.services.channels.messaging;
  }

  /**
   * fireImmediately also covers a message that is already gone when the page opens.
   */
  override async init(): Promise<void> {
    this.stopWatching = reaction(
      () => this.message === undefined,
      (isGone) => void (isGone && this.close()),
      { fireImmediately: true },
    );
  }

  override async destroy(): Promise<void> {
    this.stopWatching?.();
  }

  readonly onCopy = async () => {
    // Read before closing starts, since the message getter may find nothing afterwards.
    const text = withoutMentionIds(this.message!.content);
    void this.close();
    await copyText(text);
    this.stores.services.app.ui.indicate(i18n.s('channels:message_copied'));
  };

  readonly onReply = async () => {
    // Both are taken out before the await, because the getters look in the store again each time
    // and the message may have vanished by then.
    const [channel, { messageId }] = [this.channel!, this.message!];
    // The field can't take the focus while this page covers it.
    await this.close();
    this.messaging.startReply(channel, messageId);
  };

  readonly onRetry = () => void this.messaging.retryMessage(this.channel!.id, this.message!);

  readonly onDelete = () => {
    void this.messaging.deleteMessage(this.channel!.id, this.message!);
    void this.close();
  };

  readonly onUndelete = () => {
    void this.messaging.unDeleteMessage(this.channel!.id, this.message!);
    void this.close();
  };

  /**
   * A null kind takes the user's reaction back.
   */
  readonly onToggleReact = (kind: ChannelReactionTypes | null) => {
    void this.messaging.reactMessage(this.channel!.id, this.message!.messageId, kind);
    void this.close();
  };

  private get isOwn(): boolean {
    return this.message!.userId === this.stores.states.user.userId;
  }

  get actions(): MenuAction[] {
    // The assertions here and in the handlers hold because template builds the menu after checking
    // that channel and message exist.
    const { content, deletedAt, deletedBy, status } = this.message!;
    // A failed message gets this one action; copying, replying and deleting are not offered for
    // it.
    if (status === ChannelMessageStatus.Failed)
      return [{ text: 'Chat:retry', icon: 'ico-reset', isRed: true, action: this.onRetry }];
    const isThere = deletedAt === null;
    const { type, directIds, user } = this.channel!;
    // With directIds 4 and 9 and the user being 9, one id is left, so the chat is of two and an
    // admin may not delete the other's message. With 4, 7 and 9 two are left, and an admin may.
    const isOfTwo = type === ChannelType.None && directIds.filter((id) => id !== user?.userId).length <= 1;
    // A message that is still being sent would be delivered all the same.
    const mayDelete =
      status === ChannelMessageStatus.Ready &&
      (this.isOwn || (user?.role === ChannelUserRole.Admin && !isOfTwo));
    // Copy and delete need a message that still stands, and undelete goes to the person who
    // deleted it. Conditions that fail leave false in the list, filtered out at the end.
    const actions: (MenuAction | false)[] = [
      isThere && content !== '' && { text: 'common:copy', icon: 'ico-copy', action: this.onCopy },
      { text: 'common:reply', icon: 'ico-reply-fill', action: this.onReply },
      isThere &&
        mayDelete && { text: 'common:delete', icon: 'ico-trash', isRed: true, action: this.onDelete },
      !isThere &&
        deletedBy === this.stores.states.user.userId && {
          text: 'common:undelete',
          icon: 'ico-reset',
          isRed: true,
          action: this.onUndelete,
        },
    ];
    return actions.filter((action) => action !== false);
  }

  /** The menu goes on the side of the message that has more room. */
  private get isNearTop(): boolean {
    // In a window 800 high, y 300 puts the menu below the copy and y 600 puts it above. A missing
    // y counts as below the middle.
    return (this.route.data.y ?? Infinity) < window.height / 2;
  }

  /** As close to the message's position as fits on the screen. */
  private get top(): number {
    const { y = 0 } = this.route.data;
    const lowest = window.height - safeBottomSpace - this.height;
    // With the menu on top, the block must start higher for the copy to land on the original: y
    // 600, pageTop 0, a menu of 150 and a gap of 8 give 442.
    const wanted = y - this.pageTop - (this.isNearTop ? 0 : this.menuHeight + GAP);
    // The upper limit is applied last, so a block taller than the screen keeps its top visible and
    // runs off the bottom.
    return Math.max(safeTopSpace + GAP, Math.min(wanted, lowest));
  }

  private readonly onPageLayout = () => this.page.current?.measureInWindow((_x, y) => (this.pageTop = y));

  @actionBound onMeasure({ nativeEvent }: LayoutChangeEvent): void {
    this.height = nativeEvent.layout.height;
  }

  @actionBound onMeasureMenu({ nativeEvent }: LayoutChangeEvent): void {
    this.menuHeight = nativeEvent.layout.height;
  }

  /**
   * The block stays transparent until both heights are known, or it would show at a wrong place
   * first. Reversing the menu when it sits above keeps the reactions next to the copy on either
   * side.
   */
  override template() {
    const { channel, message } = this;
    if (!channel || !message) return null;
    const mayReact =
      !this.isOwn && message.status === ChannelMessageStatus.Ready && message.deletedAt === null;
    const copy = <UserMessage channel={channel} message={message} isInMenu />;
    const menu = [
      mayReact && <ReactionButtons key="reactions" message={message} onReact={this.onToggleReact} />,
      <MenuActions key="actions" actions={this.actions} />,
    ];
    return (
      <View ref={this.page} style={styles.page} onLayout={this.onPageLayout}>
        <CloseArea style={styles.tint} onPress={this.close} />
        <View
          onLayout={this.onMeasure}
          style={[styles.block, { top: this.top, opacity: this.height && this.menuHeight ? 1 : 0 }]}
        >
          {this.isNearTop && copy}
          <View onLayout={this.onMeasureMenu} style={this.isOwn ? styles.own : styles.other}>
            {this.isNearTop ? menu : menu.toReversed()}
          </View>
          {!this.isNearTop && copy}
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  tint: { backgroundColor: 'rgba(70, 55, 0, 0.8)' },
  block: {
    position: 'absolute',
    left: 0,
    right: 0,
    gap: GAP,
    paddingHorizontal: scale(12),
    pointerEvents: 'box-none',
  },
  own: { gap: GAP, alignItems: 'flex-end', pointerEvents: 'box-none' },
  other: { gap: GAP, alignItems: 'flex-start', marginLeft: scale(36), pointerEvents: 'box-none' },
});
