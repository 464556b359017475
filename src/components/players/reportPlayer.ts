import { FeedbackAttachmentType } from 'contract';
import stores from '~/stores';
import type { Player } from '~/stores/players';

/** Opens the form for reporting abuse, which names the player to the staff. */
export function reportPlayer({ userId, username, name }: Player): void {
  // A block hides the user name, too.
  const attachments = [{ type: FeedbackAttachmentType.Player, referenceId: username ?? userId, name }];
  void stores.services.navigation.post('/overlays/help/send-feedback/report_objectionable', { attachments });
}
