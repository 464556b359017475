/*
 * Maps an item of the home list to the component that draws it, choosing by `item.type`. It is
 * memoized on the item, so when the list renders again, a row whose item is the same object is
 * skipped. Later changes inside that item reach the screen through the observers below it.
 */
import { memo } from 'react';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { MeetRow } from '~/components/meets/MeetRow';
import { ScheduleHairline } from '~/components/meets/ScheduleRow';
import { ErrorState } from '~/components/ui';
import { AdRow } from '../rows/AdRow';
import { MatchRow } from '../rows/MatchRow';
import { SuggestedHome } from '../SuggestedHome';
import { AdBanner } from './AdBanner';
import { Competitions } from './Competitions';
import { EmptyActivities } from './EmptyActivities';
import { MyActivitiesLoading } from './MyActivitiesLoading';
import { MorePast, PastKinds, PastRow } from './PastHomeSection';
import type { HomeItem } from './items';

/** One line of the home list. Each observes only what it shows. */
export const HomeRow = memo(function HomeRow({ item }: { item: HomeItem }) {
  // Items of type `day` have no case here, because `HomeScheduleSection` draws them itself as
  // headings.
  switch (item.type) {
    case 'activity': {
      // Without `showsTime` the row gets no time format.
      const timeFormat = item.showsTime ? i18n.s('datetime:time_format') : undefined;
      return (
        <View>
          {item.meet ? (
            <MeetRow meet={item.meet} timeFormat={timeFormat} />
          ) : (
            <MatchRow match={item.match} timeFormat={timeFormat} />
          )}
          {!item.isFirst && <ScheduleHairline />}
        </View>
      );
    }
    case 'competitions':
      return <Competitions competitions={item.competitions} />;
    // The item's own fields become the props, so it must carry those of `PastActivity`.
    case 'past':
      return <PastRow {...item} />;
    case 'banner':
      return <AdBanner ad={item.ad} />;
    case 'offer':
      return <AdRow ad={item.ad} />;
    case 'kinds':
      return <PastKinds past={item.past} />;
    case 'more':
      return <MorePast past={item.past} />;
    case 'suggested':
      return <SuggestedHome />;
    case 'loading':
      return <MyActivitiesLoading />;
    // The item brings its own retry, so this row need not know which load failed.
    case 'failed':
      return <ErrorState onRetry={item.retry} />;
    case 'empty':
      return <EmptyActivities />;
  }
});
