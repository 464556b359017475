/*
 * Shows a bottom sheet for one activity, with its matches below a header. The activity comes
 * complete with the route, so the header can be drawn at once, while the matches are fetched by
 * their IDs when the sheet initialises. The arrow button leaves the sheet for the match list of
 * the meet or competition itself.
 */
import { IndexPlayerActivityContextType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { formatDateFromUnix } from '~/common/time';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { LoaderPane } from '~/components/loading';
import { MatchHistory } from '~/components/matches/MatchHistory';
import { MatchHistoryLoading } from '~/components/matches/MatchHistoryLoading';
import { ActivityTitle, activitySize } from '~/components/stats';
import { Colors, IconButton, scale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import type { ActivitySummary } from '~/stores/statistics';

/**
 * Kept outside the class so that each render passes the same array.
 */
const SNAP_POINTS = ['70%'];

/** The user's matches in one past meet or competition. */
export default class PlayerActivityOverlay extends BaseBottomSheet<{ activity: ActivitySummary }> {
  /**
   * Read once, when the sheet is created; the loader and the header both work from this one
   * summary.
   */
  private readonly activity = this.route.data.activity;

  private readonly matches = new Loader({
    // Runs again on a reload, with the same match IDs.
    load: () => this.stores.services.statistics.getMatchSummaries(this.activity.matchIds),
  });

  override async init(): Promise<void> {
    await this.matches.load();
  }

  /**
   * An arrow function, so it keeps its this when handed to the button. Closing is started first
   * and not awaited, then the page is posted. For a context type other than these two the sheet
   * just closes.
   */
  private readonly openActivity = () => {
    const { contextType, contextId } = this.activity;
    const { navigation } = this.stores.services;
    void this.close();
    if (contextType === IndexPlayerActivityContextType.Meet)
      void navigation.post(`/overlays/meet-detail/${contextId}/matches`);
    else if (contextType === IndexPlayerActivityContextType.CompetitionV1)
      void navigation.post(`/overlays/competitions/competition-detail/${contextId}/matches`);
  };

  override template() {
    const { activity } = this;
    const { group, community, sportId, timestamp } = activity;
    // The community may be absent, in which case no timezone is passed on.
    const date = formatDateFromUnix(
      timestamp,
      community?.timezone,
      i18n.s('datetime:month_date_year_format'),
    );
    return (
      <BottomSheetUI snapPoints={SNAP_POINTS} bare hasHandle onClose={this.close}>
        <View style={styles.header}>
          <GroupAvatar imageUrl={group?.imageUrl} sportId={sportId} />
          <ActivityTitle activity={activity} facts={[date, activitySize(activity)]} />
          <IconButton
            icon="ico-arrow-right"
            color={Colors.BLUE}
            label={i18n.s('stats:open_matches')}
            onPress={this.openActivity}
          />
        </View>
        <LoaderPane loader={this.matches} skeleton={<MatchHistoryLoading />}>
          {(matches) => <MatchHistory data={matches} hideHeader />}
        </LoaderPane>
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingLeft: scale(16),
    paddingRight: scale(6),
    paddingTop: scale(4),
    paddingBottom: scale(12),
  },
});
