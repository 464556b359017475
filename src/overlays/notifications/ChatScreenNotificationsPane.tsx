/*
 * Loads the notifications and shows them as one flat list in which day headings and notifications
 * alternate. The loader can start from the notifications already in the store and provides the
 * refresh state for the list. `LoaderPane` hands the result to the template, `byDays` turns it
 * into items, and `renderItem` draws each as a heading or a row. An empty result gets a message in
 * place of the list.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { EmptyState, FlashList, Images, Text } from '~/components/ui';
import { ChatNotificationItem } from './ChatNotificationItem';
import { byDays, type NotificationsItem } from './days';
import { NotificationsLoading } from './NotificationsLoading';

/** The notifications, grouped by day. */
export class ChatScreenNotificationsPane extends BaseComponent {
  private readonly loader = new Loader({
    load: () => this.stores.services.notifications.getNotifications(),
    // Reads the store, so notifications fetched earlier can be used while `load` runs.
    cached: () => this.stores.states.notifications.notifications,
  });

  override async init(): Promise<void> {
    await this.loader.load();
  }

  override template() {
    return (
      <LoaderPane loader={this.loader} skeleton={<NotificationsLoading />}>
        {(notifications) =>
          notifications.length ? this.renderList(byDays(notifications)) : <NoNotifications />
        }
      </LoaderPane>
    );
  }

  /**
   * An item without a `notification` is a day heading. The type lets the list recycle headings and
   * rows separately, and the sticky indices are the positions of the headings: for day, row, row,
   * day, row they are 0 and 3.
   */
  private renderList(items: NotificationsItem[]) {
    return (
      <FlashList
        data={items}
        renderItem={renderItem}
        keyExtractor={({ key }) => key}
        getItemType={({ notification }) => (notification ? 'notification' : 'day')}
        stickyHeaderIndices={items.flatMap(({ notification }, index) => (notification ? [] : [index]))}
        refreshing={this.loader.isRefreshing}
        onRefresh={this.loader.refresh}
        contentContainerStyle={styles.list}
      />
    );
  }
}

const NoNotifications = () => (
  <View style={styles.message}>
    <EmptyState picture={Images.bell()} title={i18n.s('NotificationsOverlay:no_recent_notifications')} />
  </View>
);

/**
 * Defined outside the class, so the list gets the same function on every render.
 */
const renderItem = ({ item }: { item: NotificationsItem }) =>
  item.notification ? (
    <ChatNotificationItem notification={item.notification} />
  ) : (
    <Text type="section" role="heading" color={item.isToday ? Colors.BLUE : Colors.BLACK} style={styles.day}>
      {item.label}
    </Text>
  );

/**
 * `day` needs a background because a sticky heading has rows scrolling beneath it.
 */
const styles = StyleSheet.create({
  list: { paddingBottom: safeBottomSpace + verticalScale(24) },
  message: { flex: 1, justifyContent: 'center' },
  day: {
    paddingTop: verticalScale(12),
    paddingBottom: verticalScale(6),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
