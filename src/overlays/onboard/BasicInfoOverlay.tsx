import { observable, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { isEmailValid } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { OwnPhoto } from '~/components/players/OwnPhoto';
import { PhotoChange } from '~/components/players/PhotoChange';
import { Button, Images, Text, TextField, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { AuthHeader } from '~/components/pages/AuthHeader';
import { FormPage } from '~/components/forms/FormPage';
import { enterApp } from './enterApp';

/** Addresses that a sign-in provider made up. Nobody reads what is sent there, or knows them by heart. */
const MADE_UP = /fb\+|@privaterelay\.appleid\.com$/i;

/** Asks whoever came through a provider for what it tells badly: picture, name and e-mail. */
export default class BasicInfoOverlay extends BaseOverlay {
  override componentName = 'BasicInfoOverlay';
  override statusBarColor = Colors.YELLOW;
  @observable accessor saving = false;
  @observable accessor userName = '';
  @observable accessor userEmail = '';
  private readonly photo = new PhotoChange();

  override async init() {
    const { name, email } = this.stores.states.user;
    runInAction(() => {
      this.userName = name;
      this.userEmail = MADE_UP.test(email) ? '' : email;
    });
  }

  private readonly onSave = async () => {
    if (!this.userName) return systemAlert('', i18n.s('common:valid_name'));
    this.saving = true;
    const { isSuccess, errorCode } = await this.save();
    const isTaken = errorCode === 'email_already_exists';
    if (isSuccess) await enterApp();
    else systemAlert('', i18n.s(isTaken ? 'common:email_taken' : 'common:error_occurs'));
    this.saving = false;
  };

  private async save(): Promise<APIResponse> {
    const { user } = this.stores.services;
    const response = await user.updateUserAccount(this.userEmail);
    return response.isSuccess ? user.updateUserProfile(this.userName) : response;
  }

  override template() {
    const plain = { autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off' } as const;
    const head = (
      <AuthHeader
        titleSize={26}
        size={84}
        picture={Images.handshake()}
        title={i18n.s('BasicInfoOverlay:header')}
      />
    );
    return (
      <FormPage head={head}>
        <Touchable style={styles.photo} onPress={this.photo.choose}>
          <OwnPhoto size={76} isBusy={this.photo.isRunning} />
          <Text size={15} weight={700} color={Colors.BLUE}>
            {i18n.s('common:update_photo')}
          </Text>
        </Touchable>
        <View>
          <TextField
            {...plain}
            label={i18n.s('common:name')}
            value={this.userName}
            onChangeText={(text) => (this.userName = text)}
          />
          <TextField
            {...plain}
            label={i18n.s('common:email')}
            inputMode="email"
            value={this.userEmail}
            onChangeText={(text) => (this.userEmail = text)}
          />
        </View>
        <Button
          label={i18n.s('common:continue')}
          isBusy={this.saving}
          disabled={!isEmailValid(this.userEmail)}
          onPress={this.onSave}
          style={styles.save}
        />
      </FormPage>
    );
  }
}

const styles = StyleSheet.create({
  photo: { flexDirection: 'row', alignItems: 'center', gap: scale(14) },
  save: { marginTop: 'auto' },
});
