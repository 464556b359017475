/*
 * Edits a club's name and, where they apply, its visibility and automatic approval. An existing
 * club is only updated, while a draft is first filled with the form's values and then saved as a
 * new club. On success the page either moves on in the setup or closes with a message. The next
 * step is opened for the club object captured before saving, which carries the real id by then.
 */
import { GroupVisibility, MAX_LENGTH } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Form } from '~/components/forms';
import { Colors, fontScale, TextInput } from '~/components/ui';
import { face } from '~/components/ui/text/typeface';
import { type Group, NEW_CLUB } from '~/stores/groups';
import { NavigationPushTypes } from '~/stores/navigation';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { OptionList } from '../OptionList';
import { visibilityOptions } from '../options';
import { SwitchSetting } from '../SwitchSetting';
import { SetupStep } from './SetupStep';

/** Names a club. In the setup, this is the step that creates it on the server. */
export default class ManageGroupNameOverlay extends ClubAdminOverlay<{ context?: string }> {
  /**
   * Counts as setup even when the club already exists, as when the user comes back here from the
   * chat step.
   */
  private readonly isOnboarding = this.route.data.context === 'onboard';
  /** Saving turns the draft into the real club and puts a blank draft under its id, so the id cannot find it then. */
  private readonly editedClub = this.club;

  /**
   * The fallbacks apply only to null and undefined, so a stored false for automatic approval stays
   * false.
   */
  private readonly form = new Form({
    initial: {
      name: this.club?.name ?? '',
      visibility: this.club?.visibility ?? GroupVisibility.Public,
      enableAutoApproval: this.club?.enableAutoApproval ?? true,
    },
    // An existing club is sent just the changes. A draft gets all the values, so that defaults the
    // user never touched are stored as well.
    save: async (values, changes) => {
      const { groups } = this.stores.services;
      if (!this.isDraft) return groups.updateSettings(this.groupId, changes);
      // Must finish before saveGroup, which is given only the id and so depends on the draft
      // already holding the values. The form receives the result of saveGroup alone.
      await groups.updateSettings(this.groupId, values);
      return groups.group.saveGroup(this.groupId);
    },
    // A draft continues the setup even when the route lacks the onboarding context.
    onSuccess: () =>
      this.isOnboarding || this.isDraft
        ? this.continueSetup(this.editedClub!)
        : this.closeWithMessage(i18n.s('groups:name_updated')),
  });

  /** Closes the earlier steps: going back to them would start a second club. */
  private continueSetup({ id, isExternal }: Group): Promise<void> {
    // An external club skips the chat step and goes straight to inviting friends.
    const next = isExternal
      ? `/overlays/groups/${id}/onboard/invite-friends`
      : `/overlays/groups/manage-group-channel/${id}/onboard`;
    const { services, states } = this.stores;
    // Whoever has gone back to the sport meanwhile goes on with this club too.
    const sport = `/overlays/groups/manage-group-sport/${NEW_CLUB}`;
    const [sportStep] = services.navigation.getComponentsByUrlFragment(sport);
    // Navigation starts from this page while it is still open, otherwise from the sport step if
    // one is found, and failing both from this page after all.
    const from = states.navigation.openOverlays.includes(this) ? this : (sportStep ?? this);
    return services.navigation.postFrom(from, next, null, NavigationPushTypes.REPLACE_ALL);
  }

  protected override renderClub() {
    const { form } = this;
    // A club that is not found counts as standard.
    const isStandard = !this.editedClub?.isExternal;
    // A name of spaces only trims to an empty string and keeps the arrow away.
    const isValid = form.values.name.trim() !== '';
    const title = i18n.s('GroupSettings:name_group');
    // Visibility appears throughout the setup, but outside it only for a standard draft. The
    // approval switch needs a standard club that is set to public. Hiding the switch does not
    // reset it: a user who turns it off and then picks another visibility still saves false.
    return (
      <SetupStep title={title} onBack={this.close} next={isValid && form.button()}>
        <TextInput
          autoFocus
          aria-label={i18n.s('GroupSettings:club_name')}
          placeholder={i18n.s('common:enter_name')}
          maxLength={MAX_LENGTH.clubName}
          value={form.values.name}
          onChangeText={(name) => form.set({ name })}
          style={styles.name}
        />
        {(this.isOnboarding || (this.isDraft && isStandard)) && (
          <OptionList
            label={i18n.s('GroupSettings:visibility')}
            options={visibilityOptions()}
            {...form.field('visibility')}
          />
        )}
        {isStandard && form.values.visibility === GroupVisibility.Public && (
          <View style={styles.approval}>
            <SwitchSetting
              title={i18n.s('groups:auto_approve_requests')}
              {...form.field('enableAutoApproval')}
            />
          </View>
        )}
      </SetupStep>
    );
  }
}

/**
 * Removes the input's frame, shadow and outline, so that the name looks like large plain text on
 * the page.
 */
const styles = StyleSheet.create({
  name: {
    padding: 0,
    borderWidth: 0,
    boxShadow: 'none',
    outlineWidth: 0,
    fontFamily: face(800),
    fontSize: fontScale(22),
  },
  approval: { borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
});
