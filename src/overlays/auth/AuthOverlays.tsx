/*
 * Collects an e-mail address and a password, checks them on the device and hands them to the
 * sign-in service. Button and keyboard share one handler, and a busy flag locks the form while a
 * request runs. The service also explains failures, and gets a callback with which it can put the
 * cursor back into the password field. Links to the password reset and the third-party buttons
 * offer other ways on.
 */
import { observable } from 'mobx';
import { type ComponentRef, createRef } from 'react';
import { StyleSheet, type TextInput as PlatformInput } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Button, Text, TextInput, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { AuthHeader, FlyingBall } from '~/components/pages/AuthHeader';
import { FormPage } from '~/components/forms/FormPage';
import { ProviderButtons } from './ProviderButtons';

/** E-mail login. On success the next page replaces this one, so it never closes itself. */
export default class AuthOverlays extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT);
  /**
   * Observable because the template draws from it: it locks both fields and marks the button as
   * busy.
   */
  @observable accessor isLoggingOn = false;
  /**
   * The inputs keep their own text and these fields just mirror it, so typing does not need to
   * draw the page again.
   */
  private email = '';
  private password = '';
  /**
   * Lets the e-mail field's "next" key and the failure callback move the focus to the password.
   */
  private readonly passwordField = createRef<ComponentRef<typeof PlatformInput>>();

  private readonly onLogin = async () => {
    // The button and the keyboard's "go" key both end up here, so a second call during a request
    // must do nothing.
    if (this.isLoggingOn) return;
    // The checks run before the flag is set, so an early return cannot leave the form locked.
    if (!isEmailValid(this.email)) return systemAlert(i18n.s('AuthOverlays:validEmail'));
    if (!this.password) return systemAlert(i18n.s('AuthOverlays:enterPw'));
    this.isLoggingOn = true;
    const response = await this.stores.services.auth.loginWithEmail(this.email, this.password);
    // Unlocked before the failure is explained, so that the password can be edited again by the
    // time it gets the focus.
    this.isLoggingOn = false;
    if (!response.isSuccess)
      this.stores.services.auth.explainLogin(response, () => this.passwordField.current?.focus());
  };

  override template() {
    return (
      <FormPage
        head={
          <AuthHeader size={150} title={i18n.s('AuthOverlays:login.title')} onBack={this.close}>
            <FlyingBall />
          </AuthHeader>
        }
      >
        <TextInput
          placeholder={i18n.s('AuthOverlays:email')}
          aria-label={i18n.s('AuthOverlays:email')}
          textContentType="username"
          autoComplete="username"
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="next"
          enablesReturnKeyAutomatically
          submitBehavior="submit"
          readOnly={this.isLoggingOn}
          onChangeText={(text) => (this.email = text.trim())}
          onSubmitEditing={() => this.passwordField.current?.focus()}
        />
        <TextInput
          _ref={this.passwordField}
          placeholder={i18n.s('AuthOverlays:password')}
          aria-label={i18n.s('AuthOverlays:password')}
          textContentType="password"
          autoComplete="current-password"
          secureTextEntry
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="go"
          returnKeyLabel={i18n.s('AuthOverlays:login')}
          enablesReturnKeyAutomatically
          readOnly={this.isLoggingOn}
          onChangeText={(text) => (this.password = text)}
          onSubmitEditing={this.onLogin}
        />
        <Touchable
          role="link"
          style={styles.forgot}
          onPress={() => this.stores.services.navigation.post('/overlays/auth/forgot-password')}
        >
          <Text size={13} weight={700} color={Colors.BLUE}>
            {i18n.s('AuthOverlays:forgotPw')}
          </Text>
        </Touchable>
        <Button label={i18n.s('AuthOverlays:login')} isBusy={this.isLoggingOn} onPress={this.onLogin} />
        {!this.stores.states.app.ui.keyboardOpen && <ProviderButtons caption="AuthOverlays:login_with" />}
      </FormPage>
    );
  }
}

const styles = StyleSheet.create({
  forgot: { alignSelf: 'flex-end', minHeight: scale(30), justifyContent: 'center' },
});
