/*
 * Asks whether a club should have a chat and saves the answer through the groups service. It
 * serves both as a step of the setup and as a separate settings page, and the route's context
 * tells the two apart. In the setup a choice leads on to inviting friends; elsewhere it closes the
 * page with a message.
 */
import { Image, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { Button, Colors, Images, scale, Text } from '~/components/ui';
import { NavigationPushTypes } from '~/stores/navigation';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SetupStep } from './SetupStep';

/** Switches a club's chat on or off. */
export default class ManageGroupChannelOverlay extends ClubAdminOverlay<{ context?: string }> {
  /**
   * Decides both where a choice leads and what going back does.
   */
  private readonly isOnboarding = this.route.data.context === 'onboard';

  private readonly choose = new AsyncAction(async (enableChat: boolean) => {
    const { groups, navigation } = this.stores.services;
    // Kept as a promise, so the request is already under way on both paths. Outside the setup it
    // is awaited below, and a failed save leaves the page open without a success message.
    const saving = groups.updateSettings(this.groupId, { enableChat });
    // The setup does not wait: the service rolls a failure back and reports it.
    if (this.isOnboarding) await navigation.post(`/overlays/groups/${this.groupId}/onboard/invite-friends`);
    else if ((await saving).isSuccess)
      await this.closeWithMessage(
        i18n.s(enableChat ? 'GroupSettings:chat_enabled' : 'GroupSettings:chat_disabled'),
      );
  });

  /**
   * The name step closes the steps before it when it moves on, so simply closing this page would
   * not bring the user back to it. The name step is opened again instead, in this page's place and
   * with the club's current id.
   */
  private readonly onBack = () => {
    if (!this.isOnboarding) return this.close();
    const nameStep = `/overlays/groups/manage-group-name/${this.groupId}/onboard`;
    return this.stores.services.navigation.post(nameStep, null, undefined, NavigationPushTypes.REPLACE);
  };

  protected override renderClub() {
    // The two buttons are themselves the answer, so they take the footer and the step gets no
    // arrow.
    const footer = (
      <View style={styles.footer}>
        <View style={styles.row}>
          <Button
            type="blue-stroke"
            label={i18n.s('GroupSettings:disable_chat')}
            onPress={() => this.choose.run(false)}
            style={styles.button}
          />
          <Button
            label={i18n.s('GroupSettings:enable_chat')}
            onPress={() => this.choose.run(true)}
            style={styles.button}
          />
        </View>
        <Text type="note" align="center">
          {i18n.s('common:can_change_later')}
        </Text>
      </View>
    );
    return (
      <SetupStep title={i18n.s('GroupSettings:enable_chat.prompt')} onBack={this.onBack} footer={footer}>
        <View style={styles.row}>
          <View style={styles.tips}>
            <Text type="body">{i18n.s('GroupSettings:chat_tip')}</Text>
            <Text size={13} weight={700} color={Colors.RED}>
              {i18n.s('GroupSettings:spam_tip')}
            </Text>
          </View>
          <Image aria-hidden source={Images.chatChannel()} resizeMode="contain" style={styles.picture} />
        </View>
      </SetupStep>
    );
  }
}

/**
 * With flex 1 the two buttons share their row equally, and the tips take the width that the
 * fixed-size picture leaves.
 */
const styles = StyleSheet.create({
  button: { flex: 1, paddingHorizontal: scale(6) },
  row: { flexDirection: 'row', gap: scale(8) },
  tips: { flex: 1, gap: scale(8) },
  picture: { width: scale(140), height: scale(165) },
  footer: { gap: scale(10) },
});
