import { type UserActivityRecord, UserActivityScopes, UserActivityTypes } from 'contract';
import { computed } from 'mobx';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponent } from '~/components/base';
import { LoadingRows } from '~/components/loading';
import { Colors, EmptyState, ErrorState, FailedLine, FlashList, Images, scale, Text } from '~/components/ui';
import { activityKey, type ActivityRow, rowsByMonth } from './managedActivities';
import { ManageUserActivityCard } from './ManageUserActivityCard';

interface Props {
  userId: number;
  name: string;
}

const renderRow = ({ item }: { item: ActivityRow }) =>
  'month' in item ? (
    <Text type="groupLabel" role="heading" style={styles.month}>
      {item.month.format(i18n.s('datetime:month_year_long_format'))}
    </Text>
  ) : (
    <ManageUserActivityCard activity={item.activity} />
  );

/** Every meet and competition that a user has replied or been invited to, by month. */
export class ManageUserActivities extends BaseComponent<Props> {
  private readonly list = new PagedList<UserActivityRecord>({
    pageSize: 10,
    keyOf: activityKey,
    load: async ({ offset, limit }) => {
      const { isSuccess, body } = await this.stores.services.user.getUserActivities({
        userId: this.props.userId,
        types: Object.values(UserActivityTypes),
        scopes: [UserActivityScopes.USER_PARTICIPANT],
        fields: ['name', 'community_id', 'start_datetime', 'end_datetime'],
        skip: offset,
        limit,
      });
      return isSuccess ? body.activities : null;
    },
  });

  @computed private get rows(): ActivityRow[] {
    return rowsByMonth(this.list.items);
  }

  override async init() {
    await this.list.load();
  }

  override template({ name }: Props) {
    const { list, rows } = this;
    if (list.state === 'loading') return <LoadingRows />;
    if (list.state === 'failed') return <ErrorState onRetry={list.retry} />;
    if (list.state === 'empty')
      return (
        <EmptyState
          picture={Images.personRun()}
          title={i18n.s('activity:player_not_joined_activities', { name })}
        />
      );
    const failed = <FailedLine text={i18n.s('kit:more_failed')} onRetry={list.retry} />;
    return (
      <FlashList
        data={rows}
        renderItem={renderRow}
        keyExtractor={({ key }) => key}
        getItemType={(row) => ('month' in row ? 'month' : 'activity')}
        stickyHeaderIndices={rows.flatMap((row, index) => ('month' in row ? index : []))}
        onEndReached={list.loadMore}
        onEndReachedThreshold={0.5}
        onRefresh={list.refresh}
        refreshing={list.isRefreshing}
        ListFooterComponent={list.more === 'failed' ? failed : list.more === 'none' ? null : <LoadingRows />}
      />
    );
  }
}

const styles = StyleSheet.create({
  month: {
    paddingTop: scale(16),
    paddingBottom: scale(8),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
