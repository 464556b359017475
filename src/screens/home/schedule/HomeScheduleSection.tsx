/*
 * Runs the home list, in which one FlashList shows either the coming schedule or the past
 * activities. `schedule` lives as long as the section, while `past` exists just while the past tab
 * is chosen; whether it is null decides which of the two is refreshed and paged. Each render
 * flattens both into one array through `itemsOf`, and `renderItem` draws that as headings and
 * rows.
 */
import type { FlashListProps } from '@shopify/flash-list';
import { observableRef } from 'mobx';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import { verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { FlashList } from '~/components/ui';
import { HomeCollapsible } from '../HomeCollapsible';
import type { HomeModel } from '../HomeModel';
import { ActivitiesFilter } from './ActivitiesFilter';
import { DayHeading } from './DayHeading';
import { HomeRow } from './HomeRow';
import { HomeSchedule, type HomeTab } from './HomeSchedule';
import { type HomeItem, itemsOf } from './items';
import { PastActivities } from './PastActivities';

/** The render distance beyond the viewport: enough for a flick, with few enough rows to stay smooth. */
const RENDER_DISTANCE = 200;

/** The user's upcoming schedule, with sticky day headings. Clubs and banners scroll away above it. */
export class HomeScheduleSection extends BaseComponent<{ model: HomeModel }> {
  readonly schedule = new HomeSchedule();
  /**
   * Tracks the replacement of the model; what changes inside it is observed by the model itself.
   */
  @observableRef accessor past: PastActivities | null = null;

  override async init(): Promise<void> {
    await this.schedule.open();
  }

  /** Live updates reach only what is coming up. */
  override async onActive(): Promise<void> {
    await this.past?.list.refreshAll();
  }

  /**
   * Stops the refresh listener that `init` started, and cancels a reload still waiting in the
   * debouncer.
   */
  override async destroy(): Promise<void> {
    this.schedule.close();
  }

  readonly onChangeTab = (tab: HomeTab): void => {
    this.schedule.choose(tab);
    // Returning to the past tab starts again from its first page.
    this.past = tab === 'past' ? new PastActivities() : null;
    // Not awaited, so the tab changes at once and its rows follow.
    void this.past?.list.load();
  };

  private readonly onRefresh = async (): Promise<void> => {
    // Not awaited either: the spinner follows the list below, not the header's content.
    this.props.model.onActive();
    await (this.past ? this.past.list.refresh() : this.schedule.refresh());
  };

  override template({ model }: { model: HomeModel }) {
    const { schedule, past } = this;
    // The sticky indices are taken from this same array, so they match the rows: the types
    // competitions, day, activity, day give [1, 3]. `refreshing` falls back to the schedule when
    // `past` is null, and then there is no `onEndReached`, since the schedule has no pages.
    const items = itemsOf(schedule, past);
    return (
      <FlashList
        data={items}
        renderItem={renderItem}
        keyExtractor={({ key }) => key}
        getItemType={({ type }) => type}
        stickyHeaderIndices={items.flatMap(({ type }, index) => (type === 'day' ? [index] : []))}
        drawDistance={RENDER_DISTANCE}
        ListHeaderComponent={
          <>
            <HomeCollapsible model={model} />
            <ActivitiesFilter tabs={schedule.tabs} active={schedule.tab} onSelect={this.onChangeTab} />
          </>
        }
        ListHeaderComponentStyle={styles.ground}
        refreshing={past?.list.isRefreshing ?? schedule.isRefreshing}
        onRefresh={this.onRefresh}
        onEndReached={past?.list.loadMore}
        style={[styles.list, schedule.tab === 'suggested' && styles.ground]}
        contentContainerStyle={styles.content}
      />
    );
  }
}

/**
 * Defined once outside the class, so the list gets the same function on each render.
 */
const renderItem: FlashListProps<HomeItem>['renderItem'] = ({ item, target }) =>
  item.type === 'day' ? (
    <DayHeading label={item.label} isToday={item.isToday} isSticky={target === 'StickyHeader'} />
  ) : (
    <HomeRow item={item} />
  );

const styles = StyleSheet.create({
  list: { backgroundColor: Colors.WHITE },
  ground: { backgroundColor: Colors.LIGHTBLUE },
  content: { paddingBottom: verticalScale(24) },
});
