import { SiteOverlay } from './SiteOverlay';

export default class FAQsOverlay extends SiteOverlay<{ slug?: string }> {
  protected readonly titleKey = 'help:faqs';
  protected readonly path = '/faq';

  /** The slug opens the FAQ at one topic. */
  protected override get query(): string {
    return `slug=${this.route.data.slug ?? 'clubs'}`;
  }
}
