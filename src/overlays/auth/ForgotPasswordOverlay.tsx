/*
 * Asks for an e-mail address, requests a reset link for it and then swaps the form for a
 * confirmation within the same overlay. One observable tracks the running request and another the
 * pane to draw. The confirmation leads on to the login page through the navigation service.
 */
import { observable, runInAction } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Button, Text, TextInput } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { AuthHeader } from '~/components/pages/AuthHeader';
import { FormPage } from '~/components/forms/FormPage';
import { ResetLinkSent } from './ResetLinkSent';

/** Sends a password reset link. */
export default class ForgotPasswordOverlay extends BaseOverlay {
  override statusBarColor = Colors.YELLOW;
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT_LEFT);
  @observable accessor isRecovering = false;
  /**
   * Moves from 'form' to 'success' once and is not set back, so another request needs a new
   * overlay.
   */
  @observable accessor pane: 'form' | 'success' = 'form';
  private email = '';

  private readonly onRecover = async () => {
    // The keyboard's submit key calls this too, and would otherwise send a second request while
    // one is running.
    if (this.isRecovering) return;
    // An empty or malformed address stops here, before the flag is set and anything is sent.
    if (!isEmailValid(this.email)) return systemAlert('', i18n.s('AuthOverlays:validEmail'));
    this.isRecovering = true;
    const { status, isSuccess } = await this.stores.services.auth.sendPasswordResetInstructions(this.email);
    // Code after an await is no longer part of an action. Grouping the two changes lets the page
    // go straight from the busy form to the confirmation, without drawing an idle form in between.
    runInAction(() => {
      this.isRecovering = false;
      if (isSuccess) this.pane = 'success';
    });
    // Status 400 is reported as an unknown account; any other failure, such as a 500, gets the
    // general message. The form stays open with its text for another try.
    if (!isSuccess)
      systemAlert(i18n.s(status === 400 ? 'AuthOverlays:account.not_exist' : 'common:error_occurs'));
  };

  override template() {
    // The confirmation takes the place of the whole page, head and back button included.
    if (this.pane === 'success')
      return <ResetLinkSent onLogin={() => this.stores.services.navigation.post('/overlays/auth/login')} />;
    return (
      <FormPage
        head={
          <AuthHeader titleSize={26} title={i18n.s('AuthOverlays:forgot_pw.title')} onBack={this.close} />
        }
      >
        <Text type="body">{i18n.s('AuthOverlays:enterEmail')}</Text>
        <TextInput
          placeholder="Email"
          aria-label={i18n.s('AuthOverlays:email')}
          textContentType="username"
          autoComplete="email"
          inputMode="email"
          autoCorrect={false}
          onChangeText={(text) => (this.email = text.trim())}
          onSubmitEditing={this.onRecover}
        />
        <Button label={i18n.s('AuthOverlays:recover')} isBusy={this.isRecovering} onPress={this.onRecover} />
      </FormPage>
    );
  }
}
