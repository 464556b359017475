import { isSlug, slugKey } from 'contract';
import { action, observable } from 'mobx';
import stores from '~/stores';

const PAUSE_IN_TYPING = 300;

export type SlugStatus = 'free' | 'taken' | 'impossible';

/** Asks whether a username or a club's address is free, while it is being typed. */
export class SlugCheck {
  /** Null while there is nothing to say: the text is empty or the owner's own, or the server has not said. */
  @observable accessor verdict: SlugStatus | null = null;
  /** The current text has not been answered yet. */
  @observable accessor isPending = false;
  private timer?: ReturnType<typeof setTimeout>;
  private newestCheck = 0;
  private readonly ownSlug: () => string | null;

  constructor(ownSlug: () => string | null) {
    this.ownSlug = ownSlug;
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

  /** Cancels the waiting request, and ignores the response to one in flight. */
  stop(): void {
    clearTimeout(this.timer);
    this.newestCheck += 1;
  }

  private async request(slug: string): Promise<void> {
    const check = this.newestCheck;
    const { isSuccess, status } = await stores.services.slugs.onGetSlug(slug);
    if (check !== this.newestCheck) return;
    // After a failure there is no verdict, and the server decides on saving.
    if (isSuccess) this.verdict = 'taken';
    else if (status === 404) this.verdict = 'free';
    this.isPending = false;
  }
}
