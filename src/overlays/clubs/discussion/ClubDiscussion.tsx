/*
 * Shows the club's posts and reloads them through the pane's refresh. The list is driven through a
 * ref, since loading is a method on it. Only an explicit scrollEnabled of false drops the bottom
 * padding; leaving the prop out keeps it.
 */
import { ContentChannelType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useCallback, useRef } from 'react';
import i18n from '~/common/i18n';
import { CommonContentEmptyView, ContentPostList } from '~/components/content';
import { BaseStyles } from '~/components/ui';
import type { ClubPaneProps } from '../ClubPage';
import { useRefresh } from '../useRefresh';

/** The club's posts. */
export const ClubDiscussion = observer(
  ({ page, group, scrollEnabled }: ClubPaneProps & { scrollEnabled?: boolean }) => {
    const list = useRef<ContentPostList>(null);
    // The empty dependency list keeps one function for the component's lifetime, and reading the
    // ref at call time finds the current list. Before mount or after unmount the call does
    // nothing.
    const load = useCallback(() => list.current?.loadOnReturn(), []);
    useRefresh({ page, group }, load);
    return (
      <ContentPostList
        ref={list}
        type={ContentChannelType.Group}
        groupId={group.id}
        disableAutoLoad
        scrollEnabled={scrollEnabled}
        containerStyle={scrollEnabled === false ? undefined : BaseStyles.pb96}
        ListEmptyComponent={
          <CommonContentEmptyView
            text={i18n.s(`content:no_discussion${group.mayPost ? '' : '.read_only'}`)}
          />
        }
      />
    );
  },
);
