/** The systems' own rules for a list that changes, which browsers lack. */
import { act, fireEvent, render, screen } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import { StyleSheet } from 'react-native';
import type { TestInstance } from 'test-renderer';
import { ChatMessages } from '~/components/chat/list/ChatMessages';
import { Conversation } from '~/components/chat/list/Conversation';
import stores from '~/stores';
import { ChannelModelState } from '~/stores/channels';

const ROW = 80;

const textOf = (node: TestInstance | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

/** What iOS and Android do with a scroll view of equally high rows: they hold the first one in view where it is. */
class NativeScroll {
  /**
   * How far the view is scrolled away from the newest message, which lies at 0 on the lower edge.
   */
  offset = 0;

  private get view(): TestInstance {
    return screen.container.queryAll(({ type }) => type === 'RCTScrollView')[0]!;
  }

  /**
   * Nothing is laid out here, so the rows are stacked by their declared heights, or by ROW where a
   * style has none. The newest message comes first, so tops grow towards the older ones.
   */
  private get rows() {
    let end = 0;
    return (this.view.children.at(-1) as TestInstance).children.map((child) => {
      const { position, height = ROW } = StyleSheet.flatten((child as TestInstance).props.style) ?? {};
      // An absolutely placed child takes no room and must not push the rows after it.
      const top = position === 'absolute' ? 0 : end;
      if (position !== 'absolute') end += height;
      return { name: textOf(child), top, bottom: top + height };
    });
  }

  private row(name: string) {
    return this.rows.find((row) => row.name.includes(name))!;
  }

  /** How far the row is above the lower edge. */
  placeOf(text: string): number {
    return this.row(text).top - this.offset;
  }

  async scrollTo(offset: number): Promise<void> {
    this.offset = offset;
    await fireEvent.scroll(this.view, { nativeEvent: { contentOffset: { x: 0, y: offset } } });
  }

  /**
   * The row to hold has to be found before the change, since its old top is compared with its new
   * one afterwards. It is recognised by its whole text, which the change must therefore leave
   * alone.
   */
  async update(change: () => void): Promise<void> {
    const { minIndexForVisible, autoscrollToTopThreshold = -1 } =
      this.view.props.maintainVisibleContentPosition;
    const held = this.rows.slice(minIndexForVisible).find(({ bottom }) => bottom > this.offset)!;
    await act(change);
    const shift = this.row(held.name).top - held.top;
    // If a row of 80 arrives at offset 0, the held row shifts by 80. Within the threshold the view
    // goes to 0 and shows the new message; otherwise it goes to 80 and the held row stays in
    // place. The default of -1 is below any offset used here, so it turns the jump to 0 off.
    if (shift) await this.scrollTo(this.offset <= autoscrollToTopThreshold ? 0 : this.offset + shift);
  }
}

test('new messages come into view, but not while an older one is read', async () => {
  const record = (number: number) => ({
    message_id: `m${number}`,
    type_id: 1,
    user_id: 2,
    content: `Point ${number}.`,
    created_at: Date.UTC(2027, 0, 7) + number * 1000,
  });
  const channel = stores.states.channels.getChannelById('chat', {
    state: ChannelModelState.LOADED,
    messages: Array.from({ length: 12 }, (_, number) => record(number)),
  });
  await render(createElement(ChatMessages, { conversation: new Conversation(channel) }));
  const list = new NativeScroll();
  const arrive = (number: number) => list.update(() => void channel.mergeMessagesJson([record(number)]));

  for (const number of [12, 13]) {
    await arrive(number);
    expect(list.placeOf(`Point ${number}.`)).toBe(0);
  }
  await list.scrollTo(4.5 * ROW);
  // With message rows alone, Point 9 is the fifth, at 320, and the view at 360 cuts it, so its
  // place is -40. Message 14 moves the row to 400 and the view to 440, which gives -40 again.
  const before = list.placeOf('Point 9.');
  await arrive(14);
  expect(list.placeOf('Point 9.')).toBe(before);
});
