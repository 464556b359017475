/*
 * Lists a switch for each kind of notification and, above them, a notice if the device does not
 * let the app show any. The two parts have separate sources: onActive reads the device permission
 * into observables, while the switches follow the list in the user state and change it through the
 * user service. A kind can therefore be switched on while the permission is missing, and the
 * notice is what explains the silence.
 */
import { UserNotificationKey } from 'contract';
import { observable, runInAction } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { Notifications } from '~/common/device';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Button, OverlayLargeHeader, SvgIcon, SwitchBar, Text } from '~/components/ui';

/** Turns each kind of notification on or off. */
export default class NotificationsSettingsOverlay extends BaseOverlay {
  /** Null in a browser that can't show notifications. Assumed until it has been read. */
  @observable accessor isNotificationGranted: boolean | null = true;
  /**
   * Whether the app may still ask for the permission itself. It decides if the notice has a button
   * or sends the user to the system settings.
   */
  @observable private accessor canRequest = false;

  /** Also runs on return from the system settings, where the permission may have changed. */
  override async onActive() {
    const canRequest = await Notifications.canRequestPermissions();
    const isGranted = await Notifications.getPermission();
    // Both values are fetched before either is stored, and stored in one action, so the notice
    // does not mix a new value with an old one.
    runInAction(() => {
      this.canRequest = canRequest;
      this.isNotificationGranted = isGranted;
    });
  }

  private readonly requestPermission = async () => {
    // The answer is not taken from here. onActive reads both values again, because asking can
    // change whether the app may ask another time.
    await Notifications.requestPermissions();
    await this.onActive();
  };

  private readonly onToggleNotification = (key: UserNotificationKey) => {
    const { app, user } = this.stores.services;
    const isOn = this.stores.states.user.notifications.includes(key);
    // Only switching Essential off needs a confirmation. Essential while off gives true through
    // `!isOn` and toggles at once, as does every other key in both directions; Essential while on
    // falls through to the dialog.
    if (key !== UserNotificationKey.Essential || !isOn) return user.toggleNotification(key);
    return app.ui.confirm({
      title: i18n.s('NotificationsSettingsOverlay:turn_off_essential_notif_title'),
      body: i18n.s('NotificationsSettingsOverlay:turn_off_essential_notif_description'),
      no: i18n.s('common:dismiss'),
      yes: i18n.s('NotificationsSettingsOverlay:turn_off'),
      // Nothing is toggled before this point, so dismissing the dialog leaves the setting as it
      // was.
      onConfirm: () => user.toggleNotification(key),
    });
  };

  /**
   * The text of the notice, needed when the permission is null or false. Null is tested first,
   * since neither asking nor the settings would help there. For false, a permission that can be
   * requested gives the short text, next to the button; otherwise the hint about the settings is
   * appended, as there is no button.
   */
  private get fault() {
    if (this.isNotificationGranted === null)
      return i18n.s('NotificationsSettingsOverlay:notifications_missing');
    const isOff = i18n.s('NotificationsSettingsOverlay:notifications_off');
    if (this.canRequest) return isOff;
    return `${isOff} ${i18n.s('NotificationsSettingsOverlay:notifications_off.settings')}`;
  }

  private renderNotice() {
    return (
      <View role="alert" style={styles.notice}>
        <SvgIcon name="ico-bell-slash" size={20} color={Colors.RED} />
        <Text size={14} style={styles.words}>
          {this.fault}
        </Text>
        {this.canRequest && (
          <Button
            size="xs"
            fullWidth={false}
            label={i18n.s('common:turn_on')}
            onPress={this.requestPermission}
          />
        )}
      </View>
    );
  }

  override template() {
    const { notifications } = this.stores.states.user;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={i18n.s('settings:notifications')} showBackButton onClose={this.close} />
        <ScrollView contentContainerStyle={styles.content}>
          {!this.isNotificationGranted && this.renderNotice()}
          {Object.values(UserNotificationKey).map((key) => {
            // The key is part of the text's name, so a new UserNotificationKey gets its row
            // without a change here but needs two texts, the title and the one ending in
            // `.description`.
            const title = i18n.s(`NotificationsSettingsOverlay:${key}`);
            return (
              <View key={key} style={styles.kind}>
                <View style={styles.words}>
                  <Text size={14} weight={700}>
                    {title}
                  </Text>
                  <Text size={13} weight={500} color={Colors.DARKGRAY}>
                    {i18n.s(`NotificationsSettingsOverlay:${key}.description`)}
                  </Text>
                </View>
                <SwitchBar
                  aria-label={title}
                  isActive={notifications.includes(key)}
                  onSwitch={() => this.onToggleNotification(key)}
                />
              </View>
            );
          })}
        </ScrollView>
      </View>
    );
  }
}

/**
 * `words` serves both the notice and the rows: it takes the free width, which pushes the button or
 * the switch to the far edge.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingHorizontal: scale(16), paddingBottom: verticalScale(40) },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    marginTop: verticalScale(12),
    padding: scale(12),
    borderWidth: scale(1.5),
    borderRadius: scale(12),
    borderColor: Colors.RED,
    backgroundColor: Colors.LIGHTRED,
  },
  words: { flex: 1 },
  kind: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(24),
    paddingVertical: verticalScale(12),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
});
