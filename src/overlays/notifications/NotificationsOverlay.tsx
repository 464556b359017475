import { StyleSheet, View } from 'react-native';
import { Notifications } from '~/common/device';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { OverlayHeader } from '~/components/ui';
import { ChatScreenNotificationsPane } from './ChatScreenNotificationsPane';

/** The notifications of the last 30 days. Opening the page clears their badge. */
export default class NotificationsOverlay extends BaseOverlay {
  override async init(): Promise<void> {
    this.stores.states.user.badges.clear('notifications');
  }

  /** Browsers get no pushes, so the list misses what arrived in the background, also if another page was in front. */
  override async onActive(): Promise<void> {
    this.stores.states.user.badges.clear('notifications');
    await this.stores.services.notifications.getNotifications();
  }

  private get unreadIds(): string[] {
    const { notifications } = this.stores.states.notifications;
    return notifications.filter(({ read }) => !read).map(({ id }) => id);
  }

  private readonly onSetNotificationReadAll = async () => {
    const { app, notifications, user } = this.stores.services;
    const response = await notifications.setNotificationsRead(this.unreadIds);
    if (response && !response.isSuccess) return app.ui.indicateError();
    app.ui.indicate(i18n.s('NotificationsOverlay:read_all_notifications'));
    void Notifications.reset();
    user.clearBadge();
  };

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('NotificationsOverlay:notifications')}
          showBackButton
          onBack={this.close}
          buttons={[
            this.unreadIds.length > 0 && {
              icon: 'ico-check-list',
              label: i18n.s('NotificationsOverlay:read_all'),
              style: styles.readAll,
              action: this.onSetNotificationReadAll,
            },
            {
              icon: 'ico-settings',
              label: i18n.s('settings:settings'),
              action: () => this.stores.services.navigation.post('/overlays/settings/notifications'),
            },
          ]}
        />
        <ChatScreenNotificationsPane />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  readAll: { color: Colors.BLUE },
});
