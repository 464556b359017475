import { SHORTEST_PASSWORD } from 'contract';
import { observable } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { generateUUID, isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { Button, Footer, OverlayLargeHeader, TextField } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';

const REFUSALS: Record<string, string | undefined> = {
  missing_parameters: 'UpdateAccountOverlay:fillRequired',
  email_already_exists: 'common:email_taken',
  not_authorized: 'UpdateAccountOverlay:notAuthorized',
};

/** What the signed-in user logs in with. */
export default class UpdateAccountOverlay extends BaseOverlay {
  override componentName = 'UpdateAccountOverlay';
  @observable accessor validateForm = false;
  @observable accessor updating = false;
  @observable accessor userEmail = this.stores.states.user.email;
  @observable accessor userPassword = '';

  private get hasChanged(): boolean {
    return this.userEmail !== this.stores.states.user.email || this.userPassword !== '';
  }

  private readonly onSubmit = async () => {
    this.validateForm = true;
    if (!isEmailValid(this.userEmail)) return systemAlert('', i18n.s('common:valid_email'));
    if (this.userPassword && this.userPassword.length < SHORTEST_PASSWORD)
      return systemAlert('', i18n.s('UpdateAccountOverlay:minPw'));
    const { app, user } = this.stores.services;
    this.updating = true;
    const response = await user.updateUserAccount(this.userEmail, this.userPassword);
    this.updating = false;
    if (!response.isSuccess) return this.explain(response);
    app.ui.indicate(i18n.s('UpdateAccountOverlay:account_updated'));
    await this.close();
  };

  private explain({ body }: APIResponse) {
    systemAlert('', i18n.s(REFUSALS[body?.error_code] ?? 'common:error_occurs'));
  }

  private readonly onShowMore = () =>
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('UpdateAccountOverlay:your_account'),
      options: [
        {
          key: generateUUID(),
          text: i18n.s('UpdateAccountOverlay:delete_account'),
          textColor: Colors.RED,
          action: () => void this.stores.services.navigation.post('/overlays/account/delete-account/'),
        },
      ],
    });

  override template() {
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('UpdateAccountOverlay:title')}
          showBackButton
          onClose={this.close}
          buttons={[{ icon: 'ico-more', label: i18n.s('common:more'), action: this.onShowMore }]}
        />
        <ScrollView
          style={styles.page}
          contentContainerStyle={styles.form}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
        >
          <TextField
            label={i18n.s('UpdateAccountOverlay:email')}
            value={this.userEmail}
            textContentType="username"
            autoComplete="username"
            inputMode="email"
            autoCapitalize="none"
            hasError={this.validateForm && !isEmailValid(this.userEmail)}
            onChangeText={(text) => (this.userEmail = text)}
          />
          <TextField
            label={i18n.s('UpdateAccountOverlay:password')}
            textContentType="password"
            autoComplete="new-password"
            secureTextEntry
            autoCapitalize="none"
            onChangeText={(text) => (this.userPassword = text)}
          />
        </ScrollView>
        <Footer>
          <Button
            label={i18n.s('UpdateAccountOverlay:update')}
            disabled={!this.hasChanged}
            isBusy={this.updating}
            onPress={this.onSubmit}
          />
        </Footer>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  form: { padding: scale(16) },
});
