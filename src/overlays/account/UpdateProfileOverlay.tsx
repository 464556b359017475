import type { PlayerAgeGroup, PlayerGender } from 'contract';
import { observable, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { AGE_GROUPS, GENDERS } from '~/components/players/choices';
import { ChoiceTile } from '~/components/forms/ChoiceTile';
import { Button, Footer, OverlayLargeHeader, Text, TextField } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { UsernameCheck, UsernameVerdict } from './UsernameCheck';

const LONGEST_BIO = 70;
const LONGEST_USERNAME = 60;

/** What others see of the signed-in user. */
export default class UpdateProfileOverlay extends BaseOverlay {
  override componentName = 'UpdateProfileOverlay';
  @observable accessor focus: '' | 'name' | 'bio' = '';
  @observable accessor validateForm = false;
  @observable accessor isUpdateProfile = false;
  @observable accessor name = '';
  @observable accessor username = '';
  @observable accessor userBio = '';
  @observable accessor userAge: PlayerAgeGroup | null = null;
  @observable accessor userGender: PlayerGender | null = null;
  private readonly check = new UsernameCheck();

  override async init() {
    const { name, username, bio, ageGroup, gender } = this.stores.states.user;
    runInAction(() => {
      this.name = name;
      this.username = username ?? '';
      this.userBio = bio;
      this.userAge = ageGroup;
      this.userGender = gender;
    });
  }

  override async destroy() {
    this.check.stop();
  }

  private get isNameExist(): boolean {
    return this.name.trim() !== '';
  }

  private get isChangeUpdate(): boolean {
    const { user } = this.stores.states;
    const isChanged =
      this.name !== user.name ||
      this.userBio !== user.bio ||
      this.userAge !== user.ageGroup ||
      this.userGender !== user.gender ||
      this.username !== (user.username ?? '');
    return isChanged && this.isNameExist && !this.check.isRefused;
  }

  private readonly onUsernameChanged = (text: string) => {
    this.username = text;
    this.check.look(text);
  };

  private readonly onFocus = (field: '' | 'name' | 'bio') => () => (this.focus = field);

  private readonly onSubmit = async () => {
    this.validateForm = true;
    if (!this.isNameExist) return systemAlert('', i18n.s('UpdateProfileOverlay:please_input_name'));
    if (this.isUpdateProfile) return;
    this.isUpdateProfile = true;
    await this.save();
    this.isUpdateProfile = false;
  };

  private async save() {
    const { services, states } = this.stores;
    const isRenamed = this.username !== '' && this.username !== states.user.username;
    const [profile, account] = await Promise.all([
      services.user.updateUserProfile(this.name, this.userBio, this.userGender, this.userAge),
      services.user.updateUserAccount(states.user.email, undefined, this.username),
    ]);
    if (profile.status === 400 && profile.body?.error_code === 'missing_parameters')
      return systemAlert('', i18n.s('UpdateProfileOverlay:requiredField'));
    if (!profile.isSuccess) return systemAlert('', i18n.s('common:error_occurs'));
    if (isRenamed && !account.isSuccess)
      return systemAlert('', account.status === 400 ? this.check.reason : i18n.s('common:error_occurs'));
    services.app.ui.indicate(i18n.s('UpdateProfileOverlay:profile_updated'));
    await this.close();
  }

  override template() {
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('UpdateProfileOverlay:title')}
          showBackButton
          onClose={this.close}
        />
        <ScrollView
          style={styles.page}
          contentContainerStyle={styles.form}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
        >
          <TextField
            label={i18n.s('UpdateProfileOverlay:name')}
            value={this.name}
            hasError={this.validateForm && !this.isNameExist}
            onChangeText={(text) => (this.name = text)}
            onFocus={this.onFocus('name')}
            onBlur={this.onFocus('')}
          />
          <TextField
            label={i18n.s('UpdateProfileOverlay:username')}
            value={this.username}
            maxLength={LONGEST_USERNAME}
            autoCapitalize="none"
            hasError={this.validateForm && !this.username}
            onChangeText={this.onUsernameChanged}
            onFocus={this.onFocus('name')}
            onBlur={this.onFocus('')}
          />
          {this.username !== '' && <UsernameVerdict check={this.check} />}
          <TextField
            label={i18n.s('UpdateProfileOverlay:bio')}
            value={this.userBio}
            placeholder={i18n.s('UpdateProfileOverlay:bio_placeholder')}
            multiline
            numberOfLines={2}
            maxLength={LONGEST_BIO}
            onChangeText={(text) => (this.userBio = text)}
            onFocus={this.onFocus('bio')}
            onBlur={this.onFocus('')}
            style={styles.bio}
          />
          {this.focus === 'bio' && (
            <Text type="note" italics align="right" style={styles.below}>
              {LONGEST_BIO - this.userBio.length}
            </Text>
          )}
          <Choices label="UpdateProfileOverlay:your_gender">
            {GENDERS.map(({ value, label, icon }) => (
              <ChoiceTile
                key={value}
                icon={icon}
                label={i18n.s(label)}
                isChosen={value === this.userGender}
                onPress={() => (this.userGender = value)}
                style={styles.choice}
              />
            ))}
          </Choices>
          <Choices label="UpdateProfileOverlay:your_age_group">
            {AGE_GROUPS.map(({ value, label, years }) => (
              <ChoiceTile
                key={value}
                label={i18n.s(label)}
                note={years()}
                isChosen={value === this.userAge}
                onPress={() => (this.userAge = value)}
                style={styles.choice}
              />
            ))}
          </Choices>
        </ScrollView>
        <Footer>
          <Button
            label={i18n.s('UpdateProfileOverlay:update')}
            type={this.isChangeUpdate ? 'blue' : 'disable'}
            isBusy={this.isUpdateProfile}
            onPress={this.onSubmit}
          />
        </Footer>
      </View>
    );
  }
}

const Choices = ({ label, children }: { label: string; children: ReactNode }) => (
  <View role="radiogroup" aria-label={i18n.s(label)} style={styles.question}>
    <Text size={13} weight={700}>
      {i18n.s(label)}
    </Text>
    <View style={styles.choices}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  form: { padding: scale(16) },
  bio: { minHeight: verticalScale(56) },
  // What it says belongs to the field above.
  below: { marginTop: verticalScale(-10), marginBottom: verticalScale(10) },
  question: { gap: verticalScale(6), marginBottom: verticalScale(14) },
  choices: { flexDirection: 'row', gap: scale(8) },
  choice: { flex: 1 },
});
