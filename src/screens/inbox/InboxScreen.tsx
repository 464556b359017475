import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseScreen } from '~/components/base';
import { Colors, scale, ScreenHeader } from '~/components/ui';
import { ChannelList } from './channels/ChannelList';
import { FilterOptions, FILTERS, isOffered } from './channels/FilterOptions';
import { CreateCta } from './CreateCta';
import { CurrentFilter } from './CurrentFilter';
import { InboxList } from './InboxList';
import { MarkAllRead } from './MarkAllRead';
import { UnreadPill } from './UnreadPill';

const { All, Unread } = FilterOptions;

/** The inbox tab. */
export default class InboxScreen extends BaseScreen {
  readonly model = new ChannelList();
  private stopHearing?: () => void;

  override async init(): Promise<void> {
    this.stopHearing = this.stores.states.app.bus.on('mqtt/load_channel', this.model.onArrival);
    await this.onActive();
  }

  override async destroy(): Promise<void> {
    this.stopHearing?.();
  }

  override async onActive(): Promise<void> {
    const { services, states } = this.stores;
    states.user.badges.clear('chat');
    services.user.clearBadge();
    void services.channels.syncUnread();
    await this.model.refresh();
  }

  readonly onFilter = () => {
    const { filterActive } = this.model;
    const unread = this.stores.states.channels.unread.length;
    const isListed = (key: FilterOptions) => key !== Unread || unread > 0 || filterActive === Unread;
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('common:filter_inbox'),
      options: FILTERS.filter((filter) => isOffered(filter) && isListed(filter.key)).map(({ key, text }) => ({
        key,
        text: key === Unread ? `${i18n.s(text)} (${unread})` : i18n.s(text),
        textColor: key === filterActive ? Colors.BLUE : undefined,
        selected: key === filterActive,
        action: () => void this.model.filter(key),
      })),
    });
  };

  readonly onToggleUnread = () => void this.model.filter(this.model.filterActive === Unread ? All : Unread);
  readonly onClearFilter = () => void this.model.filter(All);

  readonly onMarkRead = async () => {
    const { app, channels } = this.stores.services;
    await channels.markAllRead();
    this.onClearFilter();
    if (!this.stores.states.channels.unread.length) app.ui.indicate(i18n.s('channels:read_all'));
  };

  override template() {
    const { model } = this;
    const isFiltered = model.filterActive !== All;
    return (
      <View style={styles.page}>
        <View style={styles.header}>
          <ScreenHeader
            title={i18n.s('InboxScreen:inbox')}
            titleComponent={
              <UnreadPill isActive={model.filterActive === Unread} onPress={this.onToggleUnread} />
            }
            buttons={[
              {
                key: 'filter',
                icon: isFiltered ? 'ico-filter-fill' : 'ico-filter',
                label: i18n.s('common:filter_inbox'),
                iconColor: isFiltered ? Colors.BLUE : Colors.BLACK,
                action: this.onFilter,
              },
            ]}
          />
          <CurrentFilter filter={model.filterActive} onClear={this.onClearFilter} />
        </View>
        {model.filterActive === Unread && model.channels.length > 0 && (
          <MarkAllRead onPress={this.onMarkRead} />
        )}
        <InboxList model={model} />
        <CreateCta />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: {
    zIndex: 1,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(2)}px ${scale(8)}px rgba(10, 32, 120, 0.05)`,
  },
});
