import { observable, reaction } from 'mobx';
import type { ReactElement } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import {
  Button,
  ErrorState,
  FailedLine,
  FlashList,
  PrivateState,
  RowBoundary,
  scale,
  SideScroll,
} from '~/components/ui';
import type { Content } from '~/stores/content';
import { LiteContentPost } from './LiteContentPost';
import { ContentPost } from './post/ContentPost';
import { LoadingContentPost } from './post/LoadingContentPost';
import { PostList, type PostSource } from './PostList';

export const ContentPostDisplayType = { Lite: 0, Full: 1 } as const;
export type ContentPostDisplayType = (typeof ContentPostDisplayType)[keyof typeof ContentPostDisplayType];

interface Props extends PostSource {
  contentDisplayType?: ContentPostDisplayType;
  horizontal?: boolean;
  itemWidth?: number;
  alwaysShowChannelInfo?: boolean;
  /** The owner calls `load` itself. */
  disableAutoLoad?: boolean;
  refreshable?: boolean;
  /** False inside another scroll view. The list is then not virtualised. */
  scrollEnabled?: boolean;
  ListHeaderComponent?: ReactElement;
  ListEmptyComponent?: ReactElement;
  onDataChange?: (posts: readonly Content[]) => void;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

const BODY_LINES = 8;

/** The user's feed, or the posts of one channel, such as the discussion of a club or a competition. */
export class ContentPostList extends BaseComponent<Props> {
  readonly posts = new PostList(() => this.props);
  /** Reloads that the user did not ask for show no spinner. */
  @observable private accessor isPulled = false;
  private disposers: (() => void)[] = [];

  override async init(): Promise<void> {
    this.disposers = [
      this.posts.followChanges(),
      reaction(
        () => this.posts.pages.items,
        (items) => this.props.onDataChange?.(items),
      ),
    ];
    if (!this.props.disableAutoLoad) await this.load();
  }

  override async destroy(): Promise<void> {
    for (const dispose of this.disposers) dispose();
  }

  /** Loads the first page. The posts that are shown stay until it arrives, and when it fails. */
  readonly load = async () => {
    const hasLoaded = await this.posts.pages.refresh();
    if (hasLoaded) this.stores.states.user.badges.clear('feed');
    return hasLoaded;
  };

  /** For a page that is on top again. Whoever has loaded further pages would lose their place, so the badge stays. */
  readonly loadOnReturn = async () => {
    if (!this.posts.hasLaterPages) await this.load();
  };

  readonly onRefresh = async () => {
    this.isPulled = true;
    if (!(await this.load()) && this.posts.pages.items.length) this.stores.services.app.ui.indicateError();
    this.isPulled = false;
  };

  override template(props: Props) {
    const { horizontal, scrollEnabled = true, refreshable = true, style, containerStyle } = props;
    const { items, keyOf } = this.posts.pages;
    const footer = this.renderFooter();
    if (scrollEnabled && !horizontal)
      return (
        <View style={[styles.fill, style]}>
          <FlashList
            data={items}
            renderItem={this.renderRow}
            keyExtractor={keyOf}
            maxItemsInRecyclePool={1}
            onRefresh={refreshable ? this.onRefresh : undefined}
            refreshing={this.isPulled}
            ListHeaderComponent={props.ListHeaderComponent}
            ListFooterComponent={footer}
            contentContainerStyle={StyleSheet.flatten([styles.column, containerStyle])}
            automaticallyAdjustKeyboardInsets={Platform.OS === 'ios'}
          />
        </View>
      );
    const rows = (
      <>
        {props.ListHeaderComponent}
        {items.map((item) => (
          <RowBoundary key={item.contentId}>{this.renderRow({ item })}</RowBoundary>
        ))}
        {footer}
      </>
    );
    if (!horizontal) return <View style={[styles.column, style, containerStyle]}>{rows}</View>;
    return (
      <SideScroll
        scrollEnabled={scrollEnabled}
        style={style}
        contentContainerStyle={[styles.row, containerStyle]}
      >
        {rows}
      </SideScroll>
    );
  }

  // The key keeps a recycled row from taking over another post's expanded body or half-typed poll option.
  private readonly renderRow = ({ item }: { item: Content }) => {
    const { contentDisplayType, horizontal, itemWidth, alwaysShowChannelInfo } = this.props;
    return (
      <View key={item.contentId} style={[!horizontal && styles.spaced, { width: itemWidth }]}>
        {contentDisplayType === ContentPostDisplayType.Lite ? (
          <LiteContentPost data={item} />
        ) : (
          <ContentPost
            data={item}
            numberOfBodyLines={BODY_LINES}
            alwaysShowChannelInfo={alwaysShowChannelInfo}
            shouldShowDiscuss
            shouldShowReaction
          />
        )}
      </View>
    );
  };

  private renderFooter() {
    const { horizontal, itemWidth, ListEmptyComponent } = this.props;
    const { state, isPrivate, more, retry, loadMore } = this.posts.pages;
    if (state === 'loading' || more === 'loading')
      return <LoadingContentPost horizontal={horizontal} style={{ width: itemWidth }} />;
    if (state === 'failed') return isPrivate ? <PrivateState /> : <ErrorState onRetry={retry} />;
    if (more === 'failed') return <FailedLine text={i18n.s('kit:more_failed')} onRetry={retry} />;
    if (more === 'none') return state === 'empty' ? ListEmptyComponent : null;
    return (
      <Button
        type="blue-stroke"
        size="sm"
        label={i18n.s('common:load_more')}
        onPress={loadMore}
        style={styles.more}
      />
    );
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { paddingHorizontal: scale(12), paddingTop: scale(8), paddingBottom: scale(24) },
  row: { flexGrow: 1, gap: scale(8), paddingHorizontal: scale(12), paddingVertical: scale(8) },
  spaced: { paddingBottom: scale(12) },
  more: { alignSelf: 'center' },
});
