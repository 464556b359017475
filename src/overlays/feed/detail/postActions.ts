import { FeedbackAttachmentType } from 'contract';
import i18n from '~/common/i18n';
import { shareText } from '~/platform/share';
import stores from '~/stores';
import { type Content, ContentOptions } from '~/stores/content';

async function share({ contentId, title, sourceChannel }: Content): Promise<void> {
  const link = `${stores.states.app.wwwRoot}/content/${contentId}`;
  const message = title ? `${title}\n${link}` : link;
  const outcome = await shareText({ title: title || sourceChannel?.title || 'Zumaro', message });
  // Browsers without a share sheet copy the text.
  if (outcome === 'copied') stores.services.app.ui.indicate(i18n.s('common:copied'));
}

function report(post: Content) {
  const attachment = {
    type: FeedbackAttachmentType.Content,
    referenceId: post.contentId,
    name: post.title,
    data: post,
  };
  return stores.services.navigation.post('/overlays/help/send-feedback/report_objectionable', {
    attachments: [attachment],
  });
}

/** Lists drop the post and its details close by themselves once the server confirms. */
function confirmDeletion({ contentId }: Content): void {
  const { app, content } = stores.services;
  app.ui.confirm({
    title: i18n.s('content:delete_post.prompt'),
    yes: i18n.s('common:delete'),
    async onConfirm() {
      app.ui.toggleLoader(true);
      await content.deleteContent(contentId);
      app.ui.toggleLoader(false);
    },
  });
}

export const POST_ACTIONS: Record<ContentOptions, (post: Content) => unknown> = {
  [ContentOptions.Share]: share,
  [ContentOptions.Report]: report,
  [ContentOptions.Edit]: (content) =>
    stores.services.navigation.post('/overlays/content-editor', { content }),
  [ContentOptions.Delete]: confirmDeletion,
};
