/*
 * Checks how a prompt's text is split into title and body, and which button Escape presses.
 */
import { cancelButton, promptTexts } from './promptParts';

// A question mark inside a word, or in a later sentence, splits nothing, and a given title leaves
// the body whole.
test.each([
  [{ body: 'Leave this meet? Your spot may go.' }, { title: 'Leave this meet?', body: 'Your spot may go.' }],
  [{ title: '', body: 'Xóa ảnh này?' }, { title: 'Xóa ảnh này?' }],
  [{ body: 'It is full. Wait for a spot?' }, { body: 'It is full. Wait for a spot?' }],
  [{ body: 'Leave out / ? # and %' }, { body: 'Leave out / ? # and %' }],
  [{ body: 'Open example?id=1' }, { body: 'Open example?id=1' }],
  [
    { title: 'Block', body: 'Sure? They will not know.' },
    { title: 'Block', body: 'Sure? They will not know.' },
  ],
])('only an opening question becomes the title: %j', (options, shown) => {
  // toEqual ignores undefined properties, so a missing body or title may also be returned as
  // undefined.
  expect(promptTexts(options)).toEqual(shown);
});

test('Escape prefers a marked button, then one that does nothing, whatever their keys and order', () => {
  const cancelMeet = { key: 'cancel', text: 'Cancel meet', action() {} };
  const dismiss = { key: 'no', text: 'Not now' };
  const back = { text: 'Back', isCancel: true, action() {} };
  // The key "cancel" does not count, because that button has an action.
  expect(cancelButton([cancelMeet, dismiss])).toBe(dismiss);
  expect(cancelButton([cancelMeet, dismiss, back])).toBe(back);
});
