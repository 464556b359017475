/*
 * Keeps the unsent text, the cursor and the open pane, and turns taps and typing into messages.
 * Typing and mentions go through write, which also stores the text per channel so that a new
 * instance can start from it. Sends go through trackSend, which blocks further ones while a new
 * channel is being created. The area below the row is shared by the keyboard and the drawer:
 * openHeight tells how tall it is, and a drag can override that until the finger lifts.
 */
import { ChannelAttachmentType, type Mentioned } from 'contract';
import { actionBound, computed, observable, observableRef, runInAction } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { BottomArea, Colors, IconButton, scale, verticalScale } from '~/components/ui';
import { type Channel, ChannelAttachment, ChannelModelState } from '~/stores/channels';
import { ChatDrawer } from '../drawer/ChatDrawer';
import { DrawerPanes } from '../drawer/DrawerPanes';
import { sendMessage } from '../sendMessage';
import { ChatInputAttachment } from './ChatInputAttachment';
import { ChatMentionSuggestions } from './ChatMentionSuggestions';
import { Fold } from './Fold';
import { FoldDrag } from './FoldDrag';
import { KeyboardSpace } from '~/components/ui/layout/KeyboardSpace';
import { MentionField } from './MentionField';
import { MentionText } from './MentionText';
import { ReplyingTo } from './ReplyingTo';
import { SendButton } from './SendButton';

/** After a send, so that the second tap of a double tap does not send the quick sticker. */
const PAUSE = 1000;
/**
 * The least height of the drawer; openDrawer uses the keyboard's height when that is larger.
 */
const DRAWER = verticalScale(262);
/** How long to wait for an on-screen keyboard to replace the drawer before closing it anyway. */
const KEYBOARD_WAIT = 100;

/** Keeps unsent text for the next visit to the chat. */
const unsent = new WeakMap<Channel, MentionText>();

/** The message composer: a text field, a send button and the attachment drawer. */
export class ChatInput extends BaseComponent<{ channel: Channel }> {
  /**
   * Must be initialised before the cursor, which starts at the end of this text.
   */
  @observableRef accessor text = unsent.get(this.props.channel) ?? MentionText.EMPTY;
  @observable accessor cursor = this.text.shown.length;
  /** What the drawer shows; null while it is closed. */
  @observable accessor pane: DrawerPanes | null = null;
  @observable accessor isCreatingChannel = false;

  private readonly area = createRef<ComponentRef<typeof View>>();
  private readonly field = createRef<ComponentRef<typeof TextInput>>();
  private readonly keyboard = new KeyboardSpace(this.area);
  /**
   * Not observable: openDrawer sets it just before the pane, and the change of pane is what
   * triggers the render.
   */
  private drawerHeight = DRAWER;
  private readonly drag = new FoldDrag();
  /**
   * Minus infinity lets the first sticker through, since the time passed is then infinite and
   * never below PAUSE.
   */
  private lastSend = -Infinity;
  private stopHearing?: () => void;

  @computed get hasText(): boolean {
    // Spaces and line breaks alone count as empty, so the send button then sends the sticker.
    return this.text.shown.trim() !== '';
  }

  override async init(): Promise<void> {
    this.keyboard.follow(this.closeDrawer);
    const event = `channels.${this.props.channel.id}.reply`;
    // A reply event for this channel focuses the field, so the user can type the answer straight
    // away.
    this.stopHearing = this.stores.states.app.bus.on(event, () => this.field.current?.focus());
  }

  override async destroy(): Promise<void> {
    this.keyboard.stop();
    this.stopHearing?.();
  }

  private write(text: MentionText, cursor: number): void {
    // Text and cursor change in one action, so no render sees the new text with the old cursor,
    // which would give keywordAt a wrong position.
    runInAction(() => {
      this.text = text;
      this.cursor = cursor;
    });
    unsent.set(this.props.channel, text);
  }

  /**
   * Both arguments are worked out from the old text before write replaces it; cursorAfter needs
   * that old text to compare with.
   */
  private readonly onType = (shown: string) =>
    this.write(this.text.typed(shown), this.text.cursorAfter(shown));

  private readonly onMoveCursor = (cursor: number) => (this.cursor = cursor);

  private readonly onMention = (person: Mentioned) => {
    const text = this.text.mention(person, this.cursor);
    // Moves the cursor by as much as the text grew, which keeps it in place relative to the words
    // after it. With the cursor at 6 and a text that grows from 10 to 14 characters, it lands at
    // 10.
    this.write(text, this.cursor + text.shown.length - this.text.shown.length);
    this.field.current?.focus();
  };

  /** Sends the text, or the quick sticker when the field is empty. */
  readonly onSend = async (): Promise<void> => {
    const { channel } = this.props;
    if (this.isCreatingChannel) return;
    if (!this.hasText) return this.sendSticker();
    // Read before the field is cleared on the next line. The encoded form is sent, not the shown
    // one.
    const content = this.text.encoded.trim();
    this.write(MentionText.EMPTY, 0);
    await this.trackSend(sendMessage(channel, { content, takesAlong: true, animation: 'fadeInRight' }));
  };

  /** Enter in an empty field must not send the sticker. */
  private readonly onReturn = () => void (this.hasText && this.onSend());

  private async sendSticker(): Promise<void> {
    // The pause applies to stickers only; a text typed within that second is still sent.
    if (performance.now() - this.lastSend < PAUSE) return;
    const victory = new ChannelAttachment(this.stores.states, {
      type_id: ChannelAttachmentType.Sticker,
      reference: 'victory',
      text: '✌️',
    });
    const message = { attachments: [victory], takesAlong: true, animation: 'fadeInRight' } as const;
    await this.trackSend(sendMessage(this.props.channel, message));
  }

  /** The first message creates the chat on the server; further sends are blocked until then. */
  private async trackSend(sent: Promise<void>): Promise<void> {
    // Stamped before and after the wait, so the pause covers a second tap during a slow send as
    // well as one just after it.
    this.lastSend = performance.now();
    // Further sends are blocked only for a channel that is still new; in an existing one, messages
    // may overlap.
    this.isCreatingChannel = this.props.channel.state === ChannelModelState.NEW;
    await sent;
    this.isCreatingChannel = false;
    this.lastSend = performance.now();
  }

  /** The height of the area below the row: the drawer's, the keyboard's or zero. */
  private get openHeight(): number {
    return this.pane === null ? this.keyboard.height : this.drawerHeight;
  }

  onDrag(pageY: number): void {
    this.drag.move(pageY, this.openHeight);
  }

  @actionBound onDragEnd(): void {
    // False means the finger did not end on its way down inside the area, so everything stays
    // open.
    if (!this.drag.release()) return;
    // Either the drawer or the keyboard may fill the area, so both are told to close.
    this.closeDrawer();
    Keyboard.dismiss();
  }

  @actionBound openDrawer(pane: DrawerPanes): void {
    // The keyboard's height has to be read before it is dismissed. Matching it keeps the row from
    // jumping when the drawer takes its place: a keyboard taller than DRAWER sets the height,
    // while a hidden one of height 0 gives DRAWER.
    this.drawerHeight = Math.max(DRAWER, this.keyboard.height);
    this.pane = pane;
    Keyboard.dismiss();
  }

  @actionBound closeDrawer(): void {
    this.pane = null;
  }

  /**
   * Closing at once would drop the row to the bottom before the keyboard lifts it again. If the
   * drawer is already closed by then, the call changes nothing.
   */
  private readonly onFocus = () => setTimeout(this.closeDrawer, KEYBOARD_WAIT);

  private readonly onToggleDrawer = () => {
    if (this.pane === null) this.openDrawer(DrawerPanes.Selection);
    else this.field.current?.focus();
  };

  private readonly onToggleStickers = () => {
    if (this.pane === DrawerPanes.Stickers) this.closeDrawer();
    else this.openDrawer(DrawerPanes.Stickers);
  };

  override template({ channel }: { channel: Channel }) {
    const { pane, text } = this;
    const isOpen = pane !== null;
    const hasStickers = pane === DrawerPanes.Stickers;
    // Uses ?? because a drag to the very bottom gives 0, which must count as a height; null means
    // no drag is in charge. At 0 the row may also get the padding that clears the home bar.
    const height = this.drag.height ?? this.openHeight;
    return (
      <BottomArea ref={this.area} style={styles.area}>
        <ReplyingTo channel={channel} />
        <ChatInputAttachment channel={channel} />
        <ChatMentionSuggestions
          channelId={channel.id}
          keyword={text.keywordAt(this.cursor)}
          onChoose={this.onMention}
        />
        <View style={[styles.row, !height && !this.keyboard.isBelow && styles.aboveHomeBar]}>
          <IconButton
            icon={isOpen ? 'ico-keyboard' : 'ico-dashboard-squares'}
            label={i18n.s(isOpen ? 'Chat:message.write' : 'common:attachments')}
            color={Colors.BLUE}
            onPress={this.onToggleDrawer}
          />
          <View style={styles.field}>
            <View style={styles.words}>
              <MentionField
                field={this.field}
                text={text}
                onType={this.onType}
                onMoveCursor={this.onMoveCursor}
                onSubmit={this.onReturn}
                onFocus={this.onFocus}
              />
            </View>
            <IconButton
              icon={hasStickers ? 'ico-ree-fill' : 'ico-ree-stroke'}
              label={i18n.s('Chat:drawer.stickers')}
              color={hasStickers ? Colors.YELLOW : Colors.DARKGRAY}
              onPress={this.onToggleStickers}
              style={styles.stickers}
            />
          </View>
          <SendButton hasText={this.hasText} isBusy={this.isCreatingChannel} onPress={this.onSend} />
        </View>
        <Fold height={height} isDragged={this.drag.height !== null}>
          {isOpen && (
            <ChatDrawer
              channel={channel}
              pane={pane}
              onChangePane={this.openDrawer}
              onCloseDrawer={this.closeDrawer}
            />
          )}
        </Fold>
      </BottomArea>
    );
  }
}

const styles = StyleSheet.create({
  area: {
    zIndex: 1,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(-4)}px ${scale(16)}px rgba(10, 32, 120, 0.06)`,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: scale(4),
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(8),
  },
  aboveHomeBar: { paddingBottom: Math.max(safeBottomSpace, verticalScale(8)) },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingLeft: scale(14),
    borderRadius: scale(23),
    backgroundColor: Colors.LIGHTBLUE,
  },
  words: { flex: 1 },
  stickers: { alignSelf: 'flex-end' },
});
