/*
 * Draws the settings menu from two lists of entries, tiles at the top and rows below, and posts
 * the pressed entry's uri and data to the navigation service. The lists are getters that are
 * rebuilt when the template runs, so the texts, the locale and the permissions are current each
 * time. Logging out and updating the app are not entries, because they run code of their own
 * instead of opening a page in the app. Logging out asks first if something is still unsent.
 */
import { UserPermissions } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors, type IconName, LANGUAGE_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LinkButton, MenuRow, OverlayLargeHeader, SvgIcon, Text, Touchable } from '~/components/ui';
import { openStorePage } from '~/platform/store-page';

/**
 * One item of either list. The two lists fill `label` differently: topSettings gives a text key,
 * which the template translates, while listSettings gives the finished text. An entry moved from
 * one to the other needs its label changed.
 */
interface Entry {
  key: string;
  icon: IconName;
  label: string;
  /**
   * Drawn on the tiles only; the rows below do not receive it.
   */
  sublabel?: string;
  uri: string;
  /** The route data. */
  data?: object;
}

/** The settings menu. */
export default class SettingsOverlay extends BaseOverlay {
  private get topSettings(): Entry[] {
    // The locale from the user state, so the tile names the language saved for the user.
    const { locale } = this.stores.states.user;
    return [
      {
        key: 'account',
        icon: 'ico-user',
        label: 'settings:account',
        uri: '/overlays/account/update-account',
      },
      {
        key: 'language',
        icon: 'ico-chat',
        label: 'settings:language',
        sublabel: LANGUAGE_MAP[locale],
        uri: '/overlays/settings/change-locale',
      },
      {
        key: 'notifications',
        icon: 'ico-bell',
        label: 'settings:notifications',
        uri: '/overlays/settings/notifications',
      },
    ];
  }

  /** Logging out deletes what waits for a connection. */
  private readonly onLogout = (): void => {
    const { services, states } = this.stores;
    const logout = () => services.auth.logout();
    // Either source is enough to ask first. With states.unsent empty but two channels in
    // withUnsent, the test is `true && !2`, which is false, so the dialog opens and logout runs on
    // its confirmation. With both empty, logout starts at once.
    if (states.unsent.isEmpty && !states.channels.withUnsent.length) return void logout();
    services.app.ui.confirm({
      title: i18n.s('settings:logout_unsent'),
      yes: i18n.s('common:logout'),
      onConfirm: logout,
    });
  };

  /**
   * The rows below the tiles, in the order of the array. The labels are already translated, and
   * the template passes them on unchanged.
   */
  private get listSettings(): Entry[] {
    const { permissions, userId } = this.stores.states.user;
    // Created on each call but added to the list just for users with the Developer permission. Its
    // label is plain English, like the page that it opens.
    const developer: Entry = {
      key: 'developer',
      icon: 'ico-dashboard',
      label: 'Developer',
      uri: '/overlays/settings/developer',
    };
    // The spread at the end adds one row or none: `[developer]` with the permission, `[]` without
    // it. The reviews entry is about the user, hence the userId in its uri.
    return [
      {
        key: 'payment',
        icon: 'ico-card',
        label: i18n.s('payment:payment_methods'),
        uri: '/overlays/payment/methods/list',
      },
      {
        key: 'calendar',
        icon: 'ico-calendar',
        label: i18n.s('settings:calendars'),
        uri: '/overlays/settings/manage-calendars-overlay',
      },
      {
        key: 'blocked',
        icon: 'ico-cancelled',
        label: i18n.s('settings:blocked_players'),
        uri: '/overlays/settings/blocked-players',
      },
      {
        key: 'reviews',
        icon: 'ico-thumbs-up',
        label: i18n.s('settings:my_community_reviews'),
        uri: `/overlays/view-player-review/${userId}`,
        data: { isReviewing: true },
      },
      {
        key: 'help',
        icon: 'ico-question-mark-circle',
        label: i18n.s('common:help'),
        uri: '/overlays/help',
      },
      ...(permissions.includes(UserPermissions.Developer) ? [developer] : []),
    ];
  }

  /**
   * The reviews entry is the one that carries data; for the others undefined is passed on.
   */
  private readonly open = ({ uri, data }: Entry) => this.stores.services.navigation.post(uri, data);

  /**
   * The catch turns a failed attempt to open the store page into a visible error, where the press
   * would otherwise seem to do nothing.
   */
  private readonly onUpdateVersion = () =>
    openStorePage().catch(() => this.stores.services.app.ui.indicateError());

  override template() {
    // The version line is drawn in any case: version 1.2.0 with build 34 reads "1.2.0 (34)" after
    // its label. The update link below it depends on versionUpgradeAvailability.
    const { device, versionUpgradeAvailability } = this.stores.states.app;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader title={i18n.s('settings:settings')} showBackButton onClose={this.close} />
        <ScrollView showsVerticalScrollIndicator={false}>
          <View style={styles.tiles}>
            {this.topSettings.map((entry) => (
              <Touchable key={entry.key} style={styles.tile} onPress={() => this.open(entry)}>
                <SvgIcon name={entry.icon} color={Colors.BLUE} />
                <Text size={13} weight={700} align="center" numberOfLines={2}>
                  {i18n.s(entry.label)}
                </Text>
                {entry.sublabel && (
                  <Text size={10} color={Colors.DARKGRAY}>
                    {entry.sublabel}
                  </Text>
                )}
              </Touchable>
            ))}
          </View>
          {this.listSettings.map((entry) => (
            <MenuRow key={entry.key} icon={entry.icon} label={entry.label} onPress={() => this.open(entry)} />
          ))}
          <MenuRow
            icon="ico-leave"
            label={i18n.s('common:logout')}
            color={Colors.RED}
            hideArrow
            onPress={this.onLogout}
          />
          <View style={styles.version}>
            <Text type="note">
              {i18n.s('settings:version')} {device.version} ({device.buildNumber})
            </Text>
            {versionUpgradeAvailability && (
              <LinkButton
                size={14}
                label={i18n.s('settings:update_version')}
                onPress={this.onUpdateVersion}
              />
            )}
          </View>
        </ScrollView>
      </View>
    );
  }
}

/**
 * `flex: 1` gives the tiles equal widths whatever their labels. At a scale of 1 on a page 360
 * wide, three tiles share 360 - 2 × 16 - 2 × 10 = 308, so each is about 103 wide. Longer labels
 * wrap to two lines, and the row's tiles stretch to the tallest.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  tiles: {
    flexDirection: 'row',
    gap: scale(10),
    paddingVertical: verticalScale(14),
    paddingHorizontal: scale(16),
  },
  tile: {
    flex: 1,
    minHeight: verticalScale(86),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(3),
    padding: scale(4),
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  version: { alignItems: 'center', paddingVertical: verticalScale(20) },
});
