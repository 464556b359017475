import stores from '~/stores';
import type { Content } from '~/stores/content';

/** The panes of the post detail; also the last segment of its route. */
export const Panel = { Reactions: 'reactions', Comments: 'comments', Channel: 'channel' } as const;
export type Panel = (typeof Panel)[keyof typeof Panel];

export interface PostDetailOptions {
  /** Repeats the post above the panes. */
  showContent?: boolean;
  visiblePanels?: readonly Panel[];
}

/**
 * Opens the detail on the caller's own object, so that what happens there shows on the card. Without a pane it opens at
 * the top of the post.
 */
export function openPost(content: Content, panel: Panel | null, options?: PostDetailOptions): void {
  const uri = `/overlays/content-detail/${content.contentId}${panel ? `/${panel}` : ''}`;
  void stores.services.navigation.post(uri, { showContent: false, content, ...options });
}
