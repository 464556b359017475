import { SiteOverlay } from './SiteOverlay';

export default class FAQsOverlay extends SiteOverlay<{ slug?: string }> {
  override componentName = 'FAQsOverlay';
  protected readonly titleKey = 'help:faqs';
  protected readonly path = '/faq';

  /** Other pages lead to the answer that belongs to them. */
  protected override get query(): string {
    return `slug=${this.route.data.slug ?? 'clubs'}`;
  }
}
