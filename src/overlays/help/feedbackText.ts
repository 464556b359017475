import { FeedbackAttachmentType } from 'contract';

/** The subject of a report, passed in the route data. */
export interface Attachment {
  type: FeedbackAttachmentType;
  /** Its identifier in URLs: a reference code, a slug, a user name or an id. */
  referenceId: string | number;
  name?: string;
  /** The reported post, for its preview. */
  data?: unknown;
}

const LINKS: Partial<Record<FeedbackAttachmentType, string>> = {
  [FeedbackAttachmentType.Meet]: '/m/',
  [FeedbackAttachmentType.Content]: '/content/',
  [FeedbackAttachmentType.Club]: '/clubs/@',
  [FeedbackAttachmentType.Player]: '/players/@',
  [FeedbackAttachmentType.Competition]: '/c/',
};

/** Appends each attachment with a link, because staff receive only this text. */
export function withAttachments(body: string, attachments: readonly Attachment[], webRoot: string): string {
  const lines = attachments.map(({ type, referenceId, name }) => {
    const link = LINKS[type];
    return [
      `\n\nType: ${type} (id=${referenceId})`,
      name && `\nName: ${name}`,
      link && `\n${webRoot}${link}${referenceId}`,
    ]
      .filter(Boolean)
      .join('');
  });
  return body + lines.join('');
}
