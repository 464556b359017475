/*
 * Checks that ids match only in full, while words may continue.
 */
import { matchesWholeSegment } from './matchesWholeSegment';

// In "meet.57;meet.5" the first hit fails at the 7, and the search goes on to the second. A hyphen
// doesn't end an id, so "5e1f" is not found in "5e1f-2".
test.each([
  ['meet.5', 'meet.5', true],
  ['meet.57', 'meet.5', false],
  ['meet.57;meet.5', 'meet.5', true],
  ['/overlays/clubs/12/members', '/overlays/clubs/1', false],
  ['/overlays/clubs/12/members', '/overlays/clubs/12', true],
  ['/overlays/clubs/12?at=1a', '/overlays/clubs/12', true],
  ['/overlays/meets/142', '42', false],
  ['/overlays/meets/42', '42', true],
  ['/overlays/chats/8', '/overlays/chat', true],
  ['/overlays/meets/create-meet', 'create-meet', true],
  ['channels.5e1f-2', 'channels.5e1f', false],
])('%s has %s: %s', (text, fragment, found) => expect(matchesWholeSegment(text, fragment)).toBe(found));
