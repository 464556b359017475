/*
 * A settings page with a single switch. The switch edits the form, the update button sends the
 * form's changes to the groups service, and a successful save closes the page.
 */
import i18n from '~/common/i18n';
import { Form } from '~/components/forms';
import { Colors, Text } from '~/components/ui';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SwitchSetting } from '../SwitchSetting';
import { SettingsPane, UpdateButton } from './SettingsPane';

/** Whether the club has a chat. */
export default class ClubSettingsCommunications extends ClubAdminOverlay {
  /**
   * The switch starts as off when the club, or its flag, is missing.
   */
  private readonly form = new Form({
    initial: { enableChat: this.club?.enableChat ?? false },
    // Passes on `changes` and not the full values, as the other panes that use `updateSettings`
    // do.
    save: (_, changes) => this.stores.services.groups.updateSettings(this.groupId, changes),
    onSuccess: () => this.close(),
  });

  protected override renderClub() {
    const { form } = this;
    return (
      <SettingsPane
        title={i18n.s('GroupSettings:panes.communications')}
        onBack={this.close}
        footer={<UpdateButton form={form} />}
      >
        <SwitchSetting title={i18n.s('GroupSettings:enable_chat')} {...form.field('enableChat')}>
          <Text type="note">{i18n.s('GroupSettings:chat_tip')}</Text>
          <Text type="note" weight={700} color={Colors.RED}>
            {i18n.s('GroupSettings:spam_tip')}
          </Text>
        </SwitchSetting>
      </SettingsPane>
    );
  }
}
