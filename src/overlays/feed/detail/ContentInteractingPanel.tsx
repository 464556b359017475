import type { ContentReaction } from 'contract';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { Loader } from '~/common/loading';
import { CommonContentEmptyView, ContentPost, LoadingContentPost, Panel } from '~/components/content';
import {
  Colors,
  EmptyState,
  ErrorState,
  FailedLine,
  Images,
  RowSkeleton,
  scale,
  Skeleton,
} from '~/components/ui';
import { BottomSheetFlatList, type BottomSheetFlatListMethods } from '~/components/ui/sheets';
import type { Content } from '~/stores/content';
import { ChannelMetaDataPanel } from './ChannelMetaDataPanel';
import { CommentContent } from './CommentContent';
import { CommentDraft } from './CommentDraft';
import { CommentInput } from './CommentInput';
import { PanelTabs } from './PanelTabs';
import { NoReactions, ReactionChoices, ReactionRow } from './ReactionPanel';
import { scrollInput } from './scrollInput';

interface Props {
  loader: Loader<Content>;
  showContent: boolean;
  /** The one to open, in view below the post. */
  panel?: Panel;
  panels?: readonly Panel[];
}

type Row =
  | { key: string; kind: 'post' | 'tabs' | 'channel' | 'choices' }
  | { key: string; kind: 'comment'; comment: Content }
  | { key: string; kind: 'reaction'; userId: number; reaction: ContentReaction };

const ALL_PANELS = [Panel.Reactions, Panel.Comments, Panel.Channel];

function rowsOf(post: Content, panel: Panel): Row[] {
  if (panel === Panel.Channel) return [{ key: 'channel', kind: 'channel' }];
  if (panel === Panel.Comments)
    return post.children.map((comment) => ({ key: comment.contentId, kind: 'comment', comment }));
  return [
    { key: 'choices', kind: 'choices' },
    ...post.allReactions.map((pair): Row => ({ key: String(pair.userId), kind: 'reaction', ...pair })),
  ];
}

/** The content of the post detail, with its loading, missing and failed states. */
export const ContentInteractingPanel = observer((props: Props) => {
  const { state, value, load } = props.loader;
  if (state === 'loaded') return <Panes {...props} post={value!} />;
  if (state === 'loading') return <LoadingContentPost style={styles.flat} />;
  if (state === 'failed') return <ErrorState onRetry={load} />;
  return <EmptyState picture={Images._404()} title={`${i18n.s('common:content_not_found')}.`} />;
});

const Panes = observer(
  ({ post, loader, showContent, panel: named, panels = ALL_PANELS }: Props & { post: Content }) => {
    const [panel, setPanel] = useState(named ?? Panel.Comments);
    const [draft] = useState(() => CommentDraft.on(post));
    const list = useRef<BottomSheetFlatListMethods>(null);
    /** What stays in view while rows are laid out, until the user scrolls. */
    const follows = useRef<'tabs' | 'end' | null>(showContent && named ? 'tabs' : null);
    const postHeight = useRef(0);
    const rows: Row[] = [{ key: 'tabs', kind: 'tabs' }, ...rowsOf(post, panel)];
    if (showContent) rows.unshift({ key: 'post', kind: 'post' });

    const follow = () => {
      if (follows.current === 'end') list.current?.scrollToEnd();
      else if (follows.current === 'tabs')
        list.current?.scrollToOffset({ offset: postHeight.current, animated: false });
    };

    const release = () => {
      follows.current = null;
    };

    const select = (next: Panel) => {
      release();
      setPanel(next);
    };

    const renderRow = ({ item }: { item: Row }) => {
      switch (item.kind) {
        case 'post':
          return (
            <View
              onLayout={({ nativeEvent }) => {
                postHeight.current = nativeEvent.layout.height;
                follow();
              }}
            >
              <ContentPost data={post} alwaysShowChannelInfo style={[styles.flat, styles.post]} />
            </View>
          );
        case 'tabs':
          return <PanelTabs post={post} panels={panels} selected={panel} onSelect={select} />;
        case 'channel':
          return <ChannelMetaDataPanel data={post} />;
        case 'choices':
          return <ReactionChoices post={post} />;
        case 'reaction':
          return <ReactionRow userId={item.userId} reaction={item.reaction} />;
        case 'comment':
          return (
            <CommentContent data={item.comment} onDidDeleteComment={() => post.removeChild(item.comment)} />
          );
      }
    };

    const scrollToEnd = () => {
      follows.current = 'end';
      follow();
    };

    return (
      <View style={styles.fill} {...scrollInput(release)}>
        <BottomSheetFlatList
          ref={list}
          data={rows}
          renderItem={renderRow}
          keyExtractor={({ key }: Row) => key}
          stickyHeaderIndices={[showContent ? 1 : 0]}
          ListFooterComponent={<PaneFooter post={post} panel={panel} loader={loader} />}
          onContentSizeChange={follow}
          onScrollBeginDrag={release}
          keyboardDismissMode="interactive"
          keyboardShouldPersistTaps="handled"
          style={styles.fill}
          contentContainerStyle={styles.content}
        />
        {panel === Panel.Comments && <CommentInput draft={draft} onPosted={scrollToEnd} />}
      </View>
    );
  },
);

const PaneFooter = observer(
  ({ post, panel, loader }: { post: Content; panel: Panel; loader: Loader<Content> }) => {
    if (panel === Panel.Reactions) return post.numOfReactions ? null : <NoReactions />;
    if (panel !== Panel.Comments) return null;
    if (loader.isLoading && !loader.outcome)
      return (
        <Skeleton>
          <RowSkeleton />
        </Skeleton>
      );
    if (loader.hasFailed) return <FailedLine text={i18n.s('kit:failed.title')} onRetry={loader.load} />;
    if (post.children.length) return null;
    const mayBeFirst = post.sourceChannel?.isAbleToComment ?? true;
    return <CommonContentEmptyView text={i18n.s(`content:no_comments${mayBeFirst ? '' : '.read_only'}`)} />;
  },
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: scale(16) },
  flat: { borderRadius: 0, boxShadow: 'none' },
  post: { borderBottomWidth: 1, borderBottomColor: Colors.WHITEGRAY },
});
