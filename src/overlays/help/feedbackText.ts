import { FeedbackAttachmentType } from 'contract';

/** What a message is about, as the page that offered it hands it over. */
export interface Attachment {
  type: FeedbackAttachmentType;
  /** By which the thing is known in links: a code, a slug, a user name or an id. */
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

/** Whoever reads the message finds what it is about by this text alone. */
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
