/*
 * Describes the whole edit in one form object: starting values, checks, the request and what
 * follows each outcome. The template spreads the form's props onto the fields and the button, so
 * typing and submitting run through the form. A menu in the header leads to the separate page for
 * deleting the account.
 */
import { LONGEST_PASSWORD, SHORTEST_PASSWORD } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { generateUUID, isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Form, FormFrame } from '~/components/forms';
import { Button, OverlayLargeHeader, TextField } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';

/** Edits the signed-in user's email and password. */
export default class UpdateAccountOverlay extends BaseOverlay {
  /**
   * The email is copied when the page is created. The password starts empty, as an empty one
   * stands for no change.
   */
  private readonly form = new Form({
    initial: { userEmail: this.stores.states.user.email, userPassword: '' },
    errorsAsAlert: true,
    // False means that the field has no error. An empty password passes, so the email can be
    // changed alone, and one of exactly the shortest length passes too. The upper limit is set by
    // the field's `maxLength`.
    validate: ({ userEmail, userPassword }) => ({
      userEmail: !isEmailValid(userEmail) && i18n.s('common:valid_email'),
      userPassword:
        userPassword !== '' &&
        userPassword.length < SHORTEST_PASSWORD &&
        i18n.s('UpdateAccountOverlay:minPw'),
    }),
    // Both values are sent on each save, so an untouched password goes along as an empty text.
    save: (_, { userEmail, userPassword }) =>
      this.stores.services.user.updateUserAccount(userEmail, userPassword),
    serverErrors: {
      // A missing value is reported at the email, because an empty password is allowed.
      missing_parameters: () => ({ userEmail: i18n.s('UpdateAccountOverlay:fillRequired') }),
      email_already_exists: () => ({ userEmail: i18n.s('common:email_taken') }),
    },
    // Status 403 gets its own text, and other failures share the general one.
    onFailure: ({ status }) =>
      systemAlert('', i18n.s(status === 403 ? 'UpdateAccountOverlay:notAuthorized' : 'common:error_occurs')),
    // The page closes only on success, so a failed save leaves it open.
    onSuccess: () => {
      this.stores.services.app.ui.indicate(i18n.s('UpdateAccountOverlay:account_updated'));
      return this.close();
    },
  });

  private readonly onShowMore = () =>
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('UpdateAccountOverlay:your_account'),
      options: [
        {
          key: generateUUID(),
          text: i18n.s('UpdateAccountOverlay:delete_account'),
          textColor: Colors.RED,
          // `void` drops the promise of the navigation, so the action returns nothing to the
          // sheet.
          action: () => void this.stores.services.navigation.post('/overlays/account/delete-account/'),
        },
      ],
    });

  /**
   * The button's form props are spread last, so a `disabled` among them would override the test
   * for changes.
   */
  override template() {
    const { form } = this;
    return (
      <FormFrame
        header={
          <OverlayLargeHeader
            title={i18n.s('UpdateAccountOverlay:title')}
            showBackButton
            onClose={this.close}
            buttons={[{ icon: 'ico-more', label: i18n.s('common:more'), action: this.onShowMore }]}
          />
        }
        footer={
          <Button label={i18n.s('UpdateAccountOverlay:update')} disabled={!form.isDirty} {...form.button()} />
        }
      >
        <TextField
          label={i18n.s('UpdateAccountOverlay:email')}
          textContentType="username"
          autoComplete="username"
          inputMode="email"
          autoCapitalize="none"
          {...form.text('userEmail')}
        />
        <TextField
          label={i18n.s('UpdateAccountOverlay:password')}
          textContentType="password"
          autoComplete="new-password"
          secureTextEntry
          autoCapitalize="none"
          maxLength={LONGEST_PASSWORD}
          {...form.text('userPassword')}
        />
      </FormFrame>
    );
  }
}
