/*
 * Turns a permission with two values into one switch and back. The form holds a boolean, the save
 * maps it to the permission again, and success closes the page.
 */
import { GroupCreateMeetPermission } from 'contract';
import i18n from '~/common/i18n';
import { Form } from '~/components/forms';
import { Text } from '~/components/ui';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SwitchSetting } from '../SwitchSetting';
import { SettingsPane, UpdateButton } from './SettingsPane';

const { Admin, AdminMember } = GroupCreateMeetPermission;

/** Whether plain members may create the club's activities. */
export default class ClubSettingsPermissions extends ClubAdminOverlay {
  /**
   * Only `AdminMember` turns the switch on; `Admin`, or no club at all, shows it as off.
   */
  private readonly form = new Form({
    initial: { membersMayCreate: this.club?.createMeetPermission === AdminMember },
    // The reverse of the mapping above: on is sent as `AdminMember`, off as `Admin`. The two must
    // be changed together, or a saved switch would come back in the other position.
    save: ({ membersMayCreate }) =>
      this.stores.services.groups.updateCreateMeetPermission(
        this.groupId,
        membersMayCreate ? AdminMember : Admin,
      ),
    onSuccess: () => this.close(),
  });

  protected override renderClub() {
    const { form } = this;
    return (
      <SettingsPane
        title={i18n.s('GroupSettings:panes.permissions')}
        onBack={this.close}
        footer={<UpdateButton form={form} />}
      >
        <SwitchSetting
          title={i18n.s('GroupSettings:create_meet_permission.allow_member')}
          {...form.field('membersMayCreate')}
        >
          <Text type="note">{i18n.s('GroupSettings:create_meet_permission.allow_member.tip')}</Text>
        </SwitchSetting>
      </SettingsPane>
    );
  }
}
