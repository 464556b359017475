import { GroupStatisticsDimensions } from 'contract';
import { observer } from 'mobx-react-lite';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { LoaderPane } from '~/components/loading';
import { Bone, ErrorState, FailedLine, IconButton, scale, Skeleton } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import type { ClubReports } from './ClubReports';
import { GroupInsightsLeaders } from './GroupInsightsLeaders';
import { GroupInsightsMostActiveComponent } from './GroupInsightsMostActiveComponent';
import { GroupInsightsNumbers } from './GroupInsightsNumbers';
import { TimeframePicker } from './TimeframePicker';

const ReportsLoading = () => (
  <Skeleton style={styles.skeleton}>
    {[0, 1, 2, 3].map((card) => (
      <Bone key={card} width={154} height={78} radius={16} />
    ))}
  </Skeleton>
);

/** Sums up a club's activity over a timeframe. The page that shows it runs `reports.loader.load`. */
export const GroupReports = observer(({ group, reports }: { group: Group; reports: ClubReports }) => {
  const { loader, timeframe } = reports;
  const section = { group, timeframe };
  const sections = (
    <>
      {loader.hasFailed && <FailedLine text={i18n.s('kit:failed.text')} onRetry={loader.load} />}
      <GroupInsightsNumbers group={group} />
      <GroupInsightsMostActiveComponent {...section} />
      <GroupInsightsLeaders {...section} dimension={GroupStatisticsDimensions.KudoRankings} />
      {Boolean(group.sport?.stats.length) && (
        <GroupInsightsLeaders {...section} dimension={GroupStatisticsDimensions.StatRankings} />
      )}
    </>
  );
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={
        <RefreshControl refreshing={loader.isRefreshing} onRefresh={() => void loader.refresh()} />
      }
    >
      <View style={styles.header}>
        <TimeframePicker value={timeframe} onChange={reports.changeTimeframe} />
        <IconButton
          icon="ico-info"
          label={i18n.s('GroupInsightsOverlay:about_reports')}
          onPress={() => stores.services.navigation.post('/overlays/help/popups/club-insights')}
        />
      </View>
      {reports.isMissing ? (
        <ErrorState onRetry={loader.load} />
      ) : (
        <LoaderPane loader={loader} skeleton={<ReportsLoading />}>
          {() => sections}
        </LoaderPane>
      )}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  content: { paddingBottom: scale(40) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: scale(6),
    paddingLeft: scale(16),
    paddingRight: scale(6),
  },
  skeleton: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: scale(10) },
});
