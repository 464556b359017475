import { when } from 'mobx';
import { Loader } from '~/common/loading';
import { Panel, type PostDetailOptions } from '~/components/content/post/openPost';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { Platform } from 'react-native';
import type { Content } from '~/stores/content';
import { ContentInteractingPanel } from './ContentInteractingPanel';

interface RouteData extends PostDetailOptions {
  contentId: string;
  panel?: string;
  /** The caller's own object, which is refreshed in place. */
  content?: Content;
}

/** A post or a comment in a sheet, with its reactions, its comments and its options. */
export default class ContentDetailOverlay extends BaseBottomSheet<RouteData> {
  private readonly contentId = this.route.data.contentId;
  private readonly given =
    this.route.data.content?.contentId === this.contentId ? this.route.data.content : undefined;

  private readonly post: Loader<Content> = new Loader<Content>({
    // What is being written below the post belongs to the object that is shown.
    load: () => this.stores.services.content.getContent(this.contentId, this.post.value),
    cached: this.given && (() => this.given),
  });

  private stopWatching?: () => void;

  override async init(): Promise<void> {
    const { deletedIds } = this.stores.states.content;
    // A link to a post that was deleted earlier says so instead of closing at once.
    if (!deletedIds.has(this.contentId))
      this.stopWatching = when(
        () => deletedIds.has(this.contentId),
        () => void this.close(),
      );
    await super.init();
  }

  override async onActive(): Promise<void> {
    await this.post.load();
  }

  override async destroy(): Promise<void> {
    this.stopWatching?.();
  }

  override template() {
    const { panel, showContent = true, visiblePanels } = this.route.data;
    return (
      <BottomSheetUI
        bare
        snapPoints={[this.stores.states.ads.thirdParty.hasTopBanner ? '95%' : '85%']}
        keyboardBehavior={Platform.OS === 'ios' ? 'extend' : 'interactive'}
        onClose={this.close}
      >
        <ContentInteractingPanel
          loader={this.post}
          showContent={showContent}
          panel={Object.values(Panel).find((name) => name === panel)}
          panels={visiblePanels}
        />
      </BottomSheetUI>
    );
  }
}
