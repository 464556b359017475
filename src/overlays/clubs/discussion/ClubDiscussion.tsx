import { ContentChannelType } from 'contract';
import i18n from '~/common/i18n';
import { CommonContentEmptyView, ContentPostList } from '~/components/content';
import { BaseStyles } from '~/components/ui';
import type { Group } from '~/stores/groups';

/** The club's posts. */
export const ClubDiscussion = ({ group, scrollEnabled }: { group: Group; scrollEnabled?: boolean }) => (
  <ContentPostList
    type={ContentChannelType.Group}
    groupId={group.id}
    scrollEnabled={scrollEnabled}
    containerStyle={scrollEnabled === false ? undefined : BaseStyles.pb96}
    ListEmptyComponent={<CommonContentEmptyView text={i18n.s('content:no_discussion')} />}
  />
);
