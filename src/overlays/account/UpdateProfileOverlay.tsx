/*
 * Edits the public profile in one form, while a separate check judges the username as it is typed.
 * Saving sends the profile and the username as two requests and reduces their replies to one
 * result for the form. The check's verdict also affects the button's look, the error text for the
 * username and the alert after a failure. Leaving the page stops the check.
 */
import { LONGEST_SLUG, MAX_LENGTH } from 'contract';
import { observable } from 'mobx';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Form, FormFrame, RadioGroup } from '~/components/forms';
import { SlugCheck } from '~/components/forms/SlugCheck';
import { SlugVerdict } from '~/components/forms/SlugVerdict';
import { ageGroupOptions, genderOptions } from '~/components/players/choices';
import { Button, OverlayLargeHeader, Text, TextField } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';

/**
 * The keys are the verdicts of the username check. `SlugVerdict` gets the whole map, and
 * `usernameError` uses the two refusals.
 */
const USERNAME_TEXTS = {
  free: 'UpdateProfileOverlay:good_to_go',
  taken: 'UpdateProfileOverlay:username_has_been_taken',
  impossible: 'UpdateProfileOverlay:username_impossible',
};

/** Edits what others see of the signed-in user. */
export default class UpdateProfileOverlay extends BaseOverlay {
  /**
   * The count of characters left shows only while the bio has the focus. With a limit of 100 and
   * 40 typed, it reads 60.
   */
  @observable accessor isBioFocused = false;
  /**
   * The current username is passed as a function because `user` is assigned one line further down.
   * Reading it directly here would fail.
   */
  private readonly check = new SlugCheck(() => this.user.username);
  /**
   * Has to stay above `form`, whose starting values read it during construction.
   */
  private readonly user = this.stores.states.user;

  private readonly form = new Form({
    initial: {
      name: this.user.name,
      username: this.user.username ?? '',
      userBio: this.user.bio,
      userGender: this.user.gender,
      userAge: this.user.ageGroup,
    },
    errorsAsAlert: true,
    // A name made of spaces alone counts as empty.
    validate: ({ name }) => ({ name: !name.trim() && i18n.s('UpdateProfileOverlay:please_input_name') }),
    save: async (_, { name, username, userBio, userGender, userAge }) => {
      const { user } = this.stores.services;
      // The requests run side by side. An empty username sends no second one and leaves null in
      // its place.
      const [profile, account] = await Promise.all([
        user.updateUserProfile(name, userBio, userGender, userAge),
        username ? user.updateUserAccount(undefined, undefined, username) : null,
      ]);
      // A failed profile is reported first; otherwise the username's reply decides. If the profile
      // is stored but the username is taken, the form receives "username_taken" and marks that
      // field. Without a username the profile's reply counts.
      return profile.isSuccess && account ? account : profile;
    },
    serverErrors: {
      missing_parameters: () => ({ name: i18n.s('UpdateProfileOverlay:requiredField') }),
      // A function, so the text is looked up when the server refuses and reflects the verdict at
      // that time.
      username_taken: () => ({ username: this.usernameError }),
    },
    // A status of 400 is put down to the username only if the check has refused it as well. Other
    // failures get the general text.
    onFailure: ({ status }) =>
      systemAlert(
        '',
        status === 400 && this.check.isRefused ? this.usernameError : i18n.s('common:error_occurs'),
      ),
    onSuccess: () => {
      this.stores.services.app.ui.indicate(i18n.s('UpdateProfileOverlay:profile_updated'));
      return this.close();
    },
  });

  /**
   * Anything but 'impossible' reads as taken, even a verdict of free. That suits a name which
   * someone else took between the check and the save.
   */
  private get usernameError(): string {
    return i18n.s(USERNAME_TEXTS[this.check.verdict === 'impossible' ? 'impossible' : 'taken']);
  }

  /**
   * No check should go on for a page that has closed.
   */
  override async destroy() {
    this.check.stop();
  }

  /**
   * The form and the check get the same text, so the verdict belongs to what the field shows.
   */
  private readonly onUsernameChanged = (username: string) => {
    this.form.set({ username });
    this.check.check(username);
  };

  override template() {
    // In the username field, `hasError` and `onChangeText` stand after the spread form props so
    // that they win. With the order reversed, typing could bypass the check.
    const { form } = this;
    // A pending check keeps the button from turning blue, just as a refusal does. This sets the
    // button's type only; pressing it is handled by the form's own props.
    const isChangeUpdate = form.isDirty && form.isValid && !this.check.isRefused && !this.check.isPending;
    return (
      <FormFrame
        header={
          <OverlayLargeHeader
            title={i18n.s('UpdateProfileOverlay:title')}
            showBackButton
            onClose={this.close}
          />
        }
        footer={
          <Button
            label={i18n.s('UpdateProfileOverlay:update')}
            type={isChangeUpdate ? 'blue' : 'disable'}
            {...form.button()}
          />
        }
      >
        <TextField
          label={i18n.s('UpdateProfileOverlay:name')}
          maxLength={MAX_LENGTH.name}
          {...form.text('name')}
        />
        <TextField
          label={i18n.s('UpdateProfileOverlay:username')}
          maxLength={LONGEST_SLUG}
          autoCapitalize="none"
          autoCorrect={false}
          {...form.text('username')}
          hasError={Boolean(form.error('username')) || (form.wasSubmitted && !form.values.username)}
          onChangeText={this.onUsernameChanged}
        />
        <SlugVerdict check={this.check} texts={USERNAME_TEXTS} />
        <TextField
          label={i18n.s('UpdateProfileOverlay:bio')}
          placeholder={i18n.s('UpdateProfileOverlay:bio_placeholder')}
          multiline
          maxLength={MAX_LENGTH.bio}
          onFocus={() => (this.isBioFocused = true)}
          onBlur={() => (this.isBioFocused = false)}
          style={styles.bio}
          {...form.text('userBio')}
        />
        {this.isBioFocused && (
          <Text type="note" italics align="right" style={styles.counter}>
            {MAX_LENGTH.bio - form.values.userBio.length}
          </Text>
        )}
        <RadioGroup
          label={i18n.s('UpdateProfileOverlay:your_gender')}
          look="tiles"
          options={genderOptions()}
          {...form.field('userGender')}
        />
        <RadioGroup
          label={i18n.s('UpdateProfileOverlay:your_age_group')}
          look="tiles"
          options={ageGroupOptions()}
          {...form.field('userAge')}
        />
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  bio: { minHeight: verticalScale(56) },
  // Pulled up into the bottom margin of the field it belongs to.
  counter: { marginTop: verticalScale(-10), marginBottom: verticalScale(10) },
});
