import { ContentChannelParticipantRole, ContentChannelType } from '../feed.ts';

/** Whether a user with this role in a feed may comment there. Anyone may in the app's news feed. */
export const mayComment = (type: ContentChannelType, role: ContentChannelParticipantRole | null): boolean =>
  type === ContentChannelType.Zumaro || (role !== null && role <= ContentChannelParticipantRole.Contributor);
