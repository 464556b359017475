import { useAnnouncement } from './announce';

/** Screen readers say the text whenever it changes. It is not on the screen. */
export function Announcement({ text }: { text: string }) {
  useAnnouncement(text, true);
  return null;
}
