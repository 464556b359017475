/*
 * Shows the activities pane of a club as a single list with a header, a placeholder, a footer and
 * a create button. One ClubActivities model per mount holds the tab, the filter and the loaded
 * pages, and the list feeds scrolling, pulling and retrying back into it. The rendered parts
 * observe the model, so no result is passed along by hand.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ActivitiesList } from '~/components/clubs/activities/ActivitiesList';
import {
  Colors,
  EmptyState,
  ErrorState,
  FailedLine,
  FloatingButton,
  Images,
  PrivateState,
  RowSkeleton,
  Skeleton,
} from '~/components/ui';
import stores from '~/stores';
import type { ClubPaneProps } from '../ClubPage';
import { useRefresh } from '../useRefresh';
import { ActivitiesHeader } from './ActivitiesHeader';
import { ClubActivities } from './ClubActivities';

/**
 * Stands in for the rows while the model has no days.
 */
const Placeholder = observer(({ model }: { model: ClubActivities }) => {
  switch (model.placeholder) {
    case 'loading':
      return (
        <Skeleton>
          <RowSkeleton />
          <RowSkeleton width={190} />
          <RowSkeleton width={130} />
        </Skeleton>
      );
    case 'failed':
      // The same retry serves the footer: the model picks the past list if there is one, and the
      // upcoming loader otherwise.
      return <ErrorState onRetry={model.retry} />;
    case 'private':
      return <PrivateState />;
    case 'empty':
      return (
        <EmptyState
          picture={Images.emptyCalendar()}
          title={i18n.s(model.past ? 'groups:noPastActivity' : 'groups:noUpcomingActivity')}
        />
      );
    // The placeholder is null when a past list has no visible rows but is not finished, for
    // instance after a later page failed. The footer then shows the failure, and claiming that
    // there are no activities would be premature.
    default:
      return null;
  }
});

/** The club's weekly schedules and its upcoming and past activities, in one list. */
export const GroupActivitiesComponent = observer(({ page, group }: ClubPaneProps) => {
  // The initializer runs once per mount, so the tab and the filter survive renders. The model also
  // keeps the page and group it was created with, and a different club therefore needs a new
  // mount.
  const [model] = useState(() => new ClubActivities({ page, group }));
  useRefresh({ page, group }, model.load);
  const { past } = model;
  const create = () => {
    // Admins go to the club's own creation page, while other users who may create go straight to a
    // new meet for this group.
    if (group.isUserAdmin) page.open('/create-activity');
    else void stores.services.navigation.post(`/overlays/create-meet/group/${group.id}`);
  };
  return (
    <View style={styles.pane}>
      <ActivitiesList
        activitiesByDays={model.days}
        context={past ? 'group-past-activity' : 'group-upcoming-activity'}
        loadingMore={past?.more === 'loading'}
        onEndReached={model.loadMore}
        onRefresh={model.refresh}
        refreshing={model.isRefreshing}
        // The server counts no activities for somebody who may not see them.
        ListHeaderComponent={
          model.placeholder === 'private' ? undefined : <ActivitiesHeader model={model} group={group} />
        }
        ListEmptyComponent={<Placeholder model={model} />}
        ListFooterComponent={
          past?.more === 'failed' ? (
            <FailedLine text={i18n.s('kit:more_failed')} onRetry={model.retry} />
          ) : null
        }
      />
      {group.canUserCreateMeet && (
        <FloatingButton icon="ico-plus" label={i18n.s('common:create')} onPress={create} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({ pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
