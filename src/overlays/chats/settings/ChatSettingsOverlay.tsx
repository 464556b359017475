import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import {
  Button,
  Colors,
  Footer,
  LinkButton,
  OverlayHeader,
  scale,
  SwitchBar,
  Text,
  verticalScale,
} from '~/components/ui';
import { ChatSettingsMembers } from './ChatSettingsMembers';
import { ChatSettingsModel } from './ChatSettingsModel';
import { ChatSettingsOptions } from './ChatSettingsOptions';

/** A chat's notification setting, name and members. */
export default class ChatSettingsOverlay extends BaseOverlay<{ channelId: string }> {
  override appBusKey = 'mqtt/load_channel';
  readonly model = new ChatSettingsModel(this.route.data.channelId);

  /** The chat is not cached when the page is opened by its URL. */
  private readonly loader = new Loader({
    load: () => this.stores.services.channels.loadChannelById(this.model.channel.id),
    cached: () => (this.model.channel.user ? this.model.channel : undefined),
  });

  override onBusMessage = ({ payload }: { payload: { channel_id: string } }) => {
    if (payload.channel_id === this.model.channel.id) void this.onActive();
  };

  override async onActive(): Promise<void> {
    if (!this.model.channel.user) await this.loader.load();
    await this.model.loadUsers();
  }

  override template() {
    return (
      <LoaderPage loader={this.loader} onBack={this.close}>
        {() => this.renderSettings()}
      </LoaderPage>
    );
  }

  private renderSettings() {
    const { model } = this;
    const { channel } = model;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('channels:chat_settings')}
          showBackButton
          onBack={this.close}
          buttons={[
            model.isDirect && {
              icon: 'ico-more',
              label: i18n.s('common:more'),
              action: () => model.toggleOptions(true),
            },
          ]}
        />
        <ChatSettingsMembers model={model}>
          <View style={styles.row}>
            <Text type="section" style={styles.words}>
              {i18n.s('channels:chat_settings.notifications')}
            </Text>
            <SwitchBar
              aria-label={i18n.s('channels:chat_settings.notifications')}
              isActive={!channel.user?.isMuted}
              onSwitch={model.onToggleNotifications}
            />
          </View>
          <View style={styles.row}>
            <View style={styles.words}>
              <Text type="note">{i18n.s('channels:chat_settings.chat_title')}</Text>
              <Text type="section">{channel.title}</Text>
            </View>
            {model.isDirect && model.isUserAdmin && (
              <LinkButton label={i18n.s('channels:chat_settings.edit')} onPress={model.onEditName} />
            )}
          </View>
        </ChatSettingsMembers>
        {model.isUserAdmin && (
          <Footer>
            <Button
              type="blue-stroke"
              iconLeft="ico-people"
              label={i18n.s('channels:chat_settings.add_friends')}
              onPress={() => model.onInviteFriend(() => void this.close())}
            />
          </Footer>
        )}
        <ChatSettingsOptions model={model} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(52),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(16),
    borderBottomWidth: scale(6),
    borderBottomColor: Colors.LIGHTBLUE,
  },
  words: { flex: 1 },
});
