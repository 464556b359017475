import type { Destination, Scene } from './Scene';

export interface NotificationRow extends Destination {
  /** The kind's name in the server's `notices.ts`, or "chat" for the push about a message. */
  kind: string;
  /** Distinguishes several rows of one kind. */
  state?: string;
  /** Identifies the notification among those that the reader gets. */
  title: RegExp;
  /** Makes the back end send it. Absent where the demo world has one for the reader. */
  cause?(scene: Scene): Promise<unknown>;
}
