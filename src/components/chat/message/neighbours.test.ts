/*
 * Runs a list of messages, newest first, through datedAbove and newDay, and checks which of them
 * get a date heading.
 */
import i18n from '~/common/i18n';
import stores from '~/stores';
import { ChannelMessage } from '~/stores/channels';
import { datedAbove, newDay } from './neighbours';

test('each day has a heading, also one that begins with somebody who joined', () => {
  i18n.init('en');
  const [USER, GATE] = [1, 3];
  const messages = [
    [USER, '2026-06-11T10:00'],
    [USER, '2026-06-11T09:00'],
    [GATE, '2026-06-11T08:00'],
    [GATE, '2026-06-11T07:00'],
    [USER, '2026-06-08T09:00'],
  ].map(
    ([type_id, time]) => new ChannelMessage(stores.states, { type_id, created_at: Date.parse(`${time}`) }),
  );
  // Index 1 looks past both gate lines and compares 11 June with 8 June, so it gets the heading.
  // The gate lines get none, and the last message gets one because nothing is above it.
  const headings = messages.map((message, index) => newDay(message, datedAbove(messages, index)) !== null);
  expect(headings).toEqual([false, true, false, false, true]);
});
