import { observable, observableRef, runInAction } from 'mobx';
import { generateZumaroIdStr } from '~/common/utilities';
import { AsyncAction } from '~/components/forms';
import type { PickedImage } from '~/platform/photos';
import stores from '~/stores';
import type { Content } from '~/stores/content';
import { uploadPhotos } from '../uploadPhotos';

/** The comment that is being written below a post. It survives a failed request. */
export class CommentDraft {
  @observable accessor text = '';
  @observableRef accessor photos: readonly PickedImage[] = [];

  readonly post: Content;
  /** Kept until success: a retry after a timeout must not make a second comment. */
  private contentId?: string;

  constructor(post: Content) {
    this.post = post;
  }

  get isEmpty(): boolean {
    return !this.text.trim() && !this.photos.length;
  }

  readonly send = new AsyncAction(async () => {
    const { post, text, photos } = this;
    const { content } = stores.services;
    const isRetry = this.contentId !== undefined;
    const contentId = (this.contentId ??= await generateZumaroIdStr());
    const words = { body: text, attachments: await uploadPhotos(photos, contentId) };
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
      post.addChild(model);
      this.photos = [];
      // What was typed while the request ran is the start of the next comment.
      this.text = this.text.startsWith(text) ? this.text.slice(text.length) : this.text;
    });
  });
}
