/*
 * A settings page with two lists of choices that share one form and one update button. The options
 * carry their own notes for this page, and only the values they hold reach the groups service. A
 * successful save closes the page.
 */
import { GroupGateType, GroupVisibility } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Form } from '~/components/forms';
import { Colors, scale } from '~/components/ui';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { OptionList } from '../OptionList';
import { option } from '../options';
import { SettingsPane, UpdateButton } from './SettingsPane';

/** Who sees the club, and who answers its join requests. */
export default class ClubSettingsPrivacy extends ClubAdminOverlay {
  /**
   * Without a club both values start as undefined, so no choice is made up for it.
   */
  private readonly form = new Form({
    initial: { visibility: this.club?.visibility, gateType: this.club?.gateType },
    // Making the club private also turns automatic approval off in the same request: a change to
    // Private is sent with `enableAutoApproval: false`. A change of the gate type alone is sent as
    // it is, because the test looks at `changes` and not at the current visibility, and spreading
    // false adds nothing.
    save: (_, changes) =>
      this.stores.services.groups.updateSettings(this.groupId, {
        ...changes,
        ...(changes.visibility === GroupVisibility.Private && { enableAutoApproval: false }),
      }),
    onSuccess: () => this.close(),
  });

  protected override renderClub() {
    const { form } = this;
    return (
      <SettingsPane
        title={i18n.s('GroupSettings:panes.privacy')}
        onBack={this.close}
        footer={<UpdateButton form={form} />}
      >
        <OptionList
          heading="section"
          label={i18n.s('GroupSettings:visibility')}
          options={[
            option(GroupVisibility.Public, 'common:public', 'GroupSettings:public_club_note'),
            option(GroupVisibility.Private, 'common:private', 'GroupSettings:private_club_note'),
          ]}
          {...form.field('visibility')}
        />
        <View style={styles.band} />
        <OptionList
          heading="section"
          label={i18n.s('groups:gateType')}
          options={[
            option(GroupGateType.AdminGated, 'groups:adminGate', 'GroupSettings:admin_gate_note'),
            option(GroupGateType.MemberGated, 'groups:memberGated', 'GroupSettings:member_gate_note'),
          ]}
          {...form.field('gateType')}
        />
      </SettingsPane>
    );
  }
}

/**
 * The negative side margin stretches the band by `scale(16)` past its column on both sides.
 */
const styles = StyleSheet.create({
  band: {
    height: scale(6),
    marginHorizontal: -scale(16),
    marginVertical: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
