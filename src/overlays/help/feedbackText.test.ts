/*
 * Checks the exact text that is built from a message and three attachments, including line breaks.
 */
import { FeedbackAttachmentType } from 'contract';
import { withAttachments } from './feedbackText';

const { Club, Listing, Player } = FeedbackAttachmentType;

test('the feedback text includes a link to its subject', () => {
  const about = [
    { type: Club, referenceId: 'sao-mai', name: 'Sao Mai' },
    { type: Player, referenceId: 'linh.tran' },
    { type: Listing, referenceId: 'AB12CD', name: 'Sunday game' },
  ];
  // The player has no name, so its name line is absent. A listing has no entry in the link table,
  // so its block ends without a URL.
  expect(withAttachments('Rude', about, 'https://x.example')).toBe(
    'Rude\n\nType: Club (id=sao-mai)\nName: Sao Mai\nhttps://x.example/clubs/@sao-mai' +
      '\n\nType: Player (id=linh.tran)\nhttps://x.example/players/@linh.tran' +
      '\n\nType: Listing (id=AB12CD)\nName: Sunday game',
  );
});
