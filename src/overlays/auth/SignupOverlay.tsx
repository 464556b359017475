/*
 * Collects a name, an e-mail address and a password, and creates an account through the sign-in
 * service. A getter finds the first thing wrong with the input, and the submit handler shows it or
 * sends the request. The busy flag locks fields and button meanwhile; it is lifted after a failure
 * but kept after a success. A link leads to the login for those who have an account.
 */
import { MAX_LENGTH, SHORTEST_PASSWORD } from 'contract';
import { observable } from 'mobx';
import { Keyboard, StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Button, Text, TextInput, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { AuthHeader } from '~/components/pages/AuthHeader';
import { FormPage } from '~/components/forms/FormPage';

/** E-mail sign-up. On success the next page replaces this one, so it never closes itself. */
export default class SignupOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT);
  /**
   * Observable, unlike the three texts below, because the template draws from it.
   */
  @observable accessor isSigningUp = false;
  private name = '';
  private email = '';
  private password = '';

  /** The form's first validation error. */
  private get missing(): string | null {
    // The checks follow the order of the fields, so the message concerns the topmost problem. A
    // name made up of spaces counts as missing.
    if (!this.name.trim()) return 'AuthOverlays:enterName';
    if (!isEmailValid(this.email)) return 'AuthOverlays:validEmail';
    // An empty password is caught before the length check, and so gets its own message instead of
    // the one about the minimum.
    if (!this.password) return 'AuthOverlays:enterPw';
    // A password of exactly the shortest length passes; one character less does not. Null means
    // that the form may be sent.
    return this.password.length < SHORTEST_PASSWORD ? 'AuthOverlays:minPw' : null;
  }

  private readonly onSignup = async () => {
    // Comes first, so the keyboard is put away whether an alert or a request follows.
    Keyboard.dismiss();
    // The getter gives a translation key, not a text. Returning here leaves the busy flag
    // untouched, so the user can correct the input and press again.
    if (this.missing) return systemAlert(i18n.s(this.missing));
    // The password field's submit key and the button share this handler; the guard keeps them from
    // creating two requests.
    if (this.isSigningUp) return;
    this.isSigningUp = true;
    const { auth } = this.stores.services;
    const { status, isSuccess, errorCode } = await auth.signupWithEmail(this.name, this.email, this.password);
    // The button stays busy until the next page replaces this one.
    if (isSuccess) return;
    // Reached after a failure alone: the fields can be edited again, with the input still in
    // place.
    this.isSigningUp = false;
    // Both conditions must hold. A 400 with another error code gets the general message, as does a
    // 500.
    const isTaken = status === 400 && errorCode === 'account_exists';
    systemAlert('', i18n.s(isTaken ? 'AuthOverlays:alreadyExist' : 'common:error_occurs'));
  };

  override template() {
    // The translated label serves as placeholder and as name for screen readers, and each field
    // locks while the request runs. Spread first, these values can be overridden by a field's own
    // props.
    const field = (label: string) => ({
      placeholder: i18n.s(label),
      'aria-label': i18n.s(label),
      readOnly: this.isSigningUp,
    });
    const head = (
      <AuthHeader
        size={80}
        color={Colors.GREEN}
        title={i18n.s('AuthOverlays:signup.title')}
        onBack={this.close}
      />
    );
    // The address is trimmed on each change, so a space added by a keyboard suggestion does not
    // fail the check. The password is stored as typed.
    return (
      <FormPage head={head}>
        <TextInput
          {...field('AuthOverlays:name')}
          maxLength={MAX_LENGTH.name}
          textContentType="name"
          autoComplete="name"
          autoCorrect={false}
          onChangeText={(text) => (this.name = text)}
        />
        <TextInput
          {...field('AuthOverlays:email')}
          textContentType="username"
          autoComplete="email"
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          onChangeText={(text) => (this.email = text.trim())}
        />
        <TextInput
          {...field('AuthOverlays:password')}
          textContentType="newPassword"
          autoComplete="new-password"
          secureTextEntry
          autoCapitalize="none"
          autoCorrect={false}
          onChangeText={(text) => (this.password = text)}
          onSubmitEditing={this.onSignup}
        />
        <Button label={i18n.s('AuthOverlays:signup')} isBusy={this.isSigningUp} onPress={this.onSignup} />
        <Touchable
          role="link"
          style={styles.logIn}
          onPress={() => this.stores.services.navigation.post('/overlays/auth/login')}
        >
          <Text size={14} weight={500} align="center">
            {i18n.s('AuthOverlays:alreadyAccount')}{' '}
            <Text size={14} weight={700} color={Colors.BLUE} style={styles.underlined}>
              {i18n.s('AuthOverlays:login')}
            </Text>
          </Text>
        </Touchable>
      </FormPage>
    );
  }
}

/**
 * The link keeps a height of at least 44 whatever the screen size, so that one line of text
 * remains easy to hit.
 */
const styles = StyleSheet.create({
  logIn: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
});
