import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { CompetitionCard } from '../competitions/CompetitionCard';

export const CompetitionAttachment = ({ attachment, style }: AttachmentProps) => (
  <CompetitionCard
    competitionId={attachment.reference}
    accessToken={attachment.accessToken}
    style={[attachmentStyle, style]}
  />
);
