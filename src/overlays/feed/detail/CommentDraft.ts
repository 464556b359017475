import { observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { generateZumaroIdStr } from '~/common/utilities';
import { AsyncAction } from '~/components/forms';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import type { Content } from '~/stores/content';
import { uploadPhotos } from '../uploadPhotos';

/** The comment that is being written below a post. It stays until it is sent, also when its page is closed. */
export class CommentDraft {
  @observable accessor text = '';
  @observableRef accessor photos: readonly PickedImage[] = [];

  /** As the newest page holds it. */
  post: Content;
  /** Kept until success: a retry after a timeout must not make a second comment. */
  private contentId?: string;
  /** The text when the page was last opened. */
  private textAtOpening?: string;

  private constructor(post: Content) {
    this.post = post;
  }

  static on(post: Content): CommentDraft {
    const { drafts } = stores.states.content;
    const key = `comment.${post.contentId}`;
    const draft = (drafts.get(key) as CommentDraft | undefined) ?? new CommentDraft(post);
    drafts.set(key, draft);
    draft.post = post;
    if (draft.contentId) draft.textAtOpening = draft.text;
    return draft;
  }

  get isEmpty(): boolean {
    return !this.text.trim() && !this.photos.length;
  }

  readonly send = new AsyncAction(async () => {
    const { post, text, photos } = this;
    const { app, content } = stores.services;
    // An attempt may have arrived without a response. Whoever has found it published writes another comment here.
    if (this.textAtOpening !== undefined && this.textAtOpening !== text) this.contentId = undefined;
    this.textAtOpening = undefined;
    const isRetry = this.contentId !== undefined;
    const contentId = (this.contentId ??= await generateZumaroIdStr());
    const attachments = await uploadPhotos(photos, contentId);
    if (!attachments) return app.ui.indicateError(i18n.s('common:error_uploading'));
    const words = { body: text, attachments };
    let { model } = await content.createContent({
      contentId,
      parentContentId: post.contentId,
      type: post.type,
      ...words,
    });
    // The server may have returned what an earlier attempt stored, without the changes made since.
    if (model && isRetry) ({ model } = await content.updateContent(contentId, words));
    if (!model) return;
    this.contentId = undefined;
    runInAction(() => {
      this.post.addChild(model);
      if (this.photos === photos) this.photos = [];
      // What was typed while the request ran is the start of the next comment.
      this.text = this.text.startsWith(text) ? this.text.slice(text.length) : this.text;
    });
  });
}
