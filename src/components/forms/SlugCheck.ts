import { isSlug, slugKey, type SlugRecord } from 'contract';
import { action, observable } from 'mobx';
import stores from '~/stores';

const PAUSE_IN_TYPING = 300;

export type SlugStatus = 'free' | 'taken' | 'impossible';

/** Checks the availability of a username or club slug while it is being typed. */
export class SlugCheck {
  /** Null when the text is empty or unchanged, or the server has not responded. */
  @observable accessor verdict: SlugStatus | null = null;
  /** The check of the current text is still pending. */
  @observable accessor isPending = false;
  private timer?: ReturnType<typeof setTimeout>;
  private newestCheck = 0;
  private readonly ownSlug: () => string | null;
  private readonly isOwn: (holder: SlugRecord) => boolean;

  /** `isOwn` tells whether the one who is being edited holds a slug: a club also keeps its previous one. */
  constructor(ownSlug: () => string | null, isOwn: (holder: SlugRecord) => boolean = () => false) {
    this.ownSlug = ownSlug;
    this.isOwn = isOwn;
  }

  get isRefused(): boolean {
    return this.verdict === 'taken' || this.verdict === 'impossible';
  }

  @action check(slug: string): void {
    this.stop();
    this.verdict = slug && !isSlug(slug) ? 'impossible' : null;
    this.isPending = isSlug(slug) && slugKey(slug) !== slugKey(this.ownSlug() ?? '');
    if (this.isPending) this.timer = setTimeout(() => void this.request(slug), PAUSE_IN_TYPING);
  }

  /** Cancels the debounced request, and ignores the response to one in flight. */
  stop(): void {
    clearTimeout(this.timer);
    this.newestCheck += 1;
  }

  private async request(slug: string): Promise<void> {
    const check = this.newestCheck;
    const { model, status } = await stores.services.slugs.onGetSlug(slug);
    if (check !== this.newestCheck) return;
    // After a failure there is no verdict, and the server decides on saving.
    if (model) this.verdict = this.isOwn(model) ? 'free' : 'taken';
    else if (status === 404) this.verdict = 'free';
    this.isPending = false;
  }
}
