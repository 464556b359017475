/*
 * Leads from a warning through a typed phrase to a farewell, with `step` choosing what is drawn.
 * The confirmation handler sends the deletion and then moves on to the farewell, or logs out
 * itself if the page was left meanwhile. It shares `step` and `isClosed` with `destroy`, and
 * together these decide which of the two ends the session. A failed deletion changes neither, so
 * the user stays signed in.
 */
import { observable } from 'mobx';
import { type ComponentProps, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { BackButton, Button, Image, Images, Text, TextInput, Touchable } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';

/** The same in every language. */
const PHRASE = 'DELETE ACCOUNT';

/** Deletes the signed-in user's account in three steps: a warning, a confirmation phrase and a farewell. */
export default class DeleteAccountOverlay extends BaseOverlay {
  override statusBarColor = Colors.RED;
  @observable accessor isLoading = false;
  @observable accessor step: 1 | 2 | 3 = 1;
  @observable accessor deleteInput = '';
  /**
   * Not observable, since nothing drawn depends on it. It tells a deletion still under way that
   * its page has gone.
   */
  private isClosed = false;

  /** The farewell ends the session however it is left, for example by the back key. */
  override async destroy(): Promise<void> {
    // Set before the step is looked at, so that a pending deletion finds it when the reply comes.
    // At step 2 there is no logout here, because the deletion may still fail and the account would
    // remain.
    this.isClosed = true;
    if (this.step === 3) await this.logout();
  }

  private readonly logout = () => this.stores.services.auth.logout();

  private readonly onChangeStep = (step: 1 | 2 | 3) => (this.step = step);

  private readonly onConfirmDeleteAccount = async () => {
    // The gray button gets no disabled prop, so the phrase is checked here as well. The match is
    // exact: "delete account" or a trailing space stops here. `isLoading` keeps a second tap from
    // sending a second request.
    if (this.deleteInput !== PHRASE || this.isLoading) return;
    this.isLoading = true;
    const { app, user } = this.stores.services;
    const { isSuccess } = await user.deleteAccount(undefined, { silent: true });
    this.isLoading = false;
    // The step stays at 2 and the typed phrase is kept, so the user can try again. This comes
    // before the `isClosed` test, so a failure is reported even after the page was left.
    if (!isSuccess) return systemAlert('', i18n.s('common:error_occurs'));
    // `destroy` has already run at step 2 and skipped the logout, so it has to happen here.
    if (this.isClosed) return this.logout();
    // The server has ended the session, so sign out locally before a "reconnecting" banner can show.
    void app.forgetUser();
    // From here on `destroy` is responsible for the logout.
    this.onChangeStep(3);
  };

  override template() {
    // The farewell is drawn without the red bar and its back button, since there is no account to
    // go back to. Its link logs out directly.
    if (this.step === 3)
      return (
        <Goodbye
          picture={Images.victoryIcon()}
          text={i18n.s('DeleteAccountOverlay:delete_account_success')}
          link={i18n.s('common:dismiss')}
          color={Colors.BLUE}
          onPress={this.logout}
        />
      );
    return (
      <View style={styles.page}>
        <RedBar onBack={this.close} />
        {this.step === 1 ? (
          <Goodbye
            picture={Images.frown()}
            text={i18n.s('DeleteAccountOverlay:confirm_delete_description')}
            link={i18n.s('UpdateAccountOverlay:delete_account')}
            color={Colors.RED}
            onPress={() => this.onChangeStep(2)}
          />
        ) : (
          this.renderConfirmation()
        )}
      </View>
    );
  }

  /**
   * The field is given no value, so it keeps its own text and just reports changes to
   * `deleteInput`. Automatic capitals are a hint to the keyboard, and lower case can still arrive.
   */
  private renderConfirmation(): ReactNode {
    return (
      <ScrollView contentContainerStyle={styles.confirmation} keyboardShouldPersistTaps="handled">
        <Text type="body" size={15}>
          {i18n.s('DeleteAccountOverlay:delete_account_requirement_text')}
        </Text>
        <TextInput
          aria-label={i18n.s('DeleteAccountOverlay:delete_account_requirement_text')}
          autoCapitalize="characters"
          autoCorrect={false}
          onChangeText={(text) => (this.deleteInput = text)}
          style={styles.phrase}
        />
        <Button
          label={i18n.s('DeleteAccountOverlay:confirm_account_deletion')}
          type={this.deleteInput === PHRASE ? 'blue' : 'gray'}
          isBusy={this.isLoading}
          onPress={this.onConfirmDeleteAccount}
        />
      </ScrollView>
    );
  }
}

/**
 * The empty box after the title offsets the back button, so that the title is centered in the bar
 * and not in the space left over.
 */
const RedBar = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.bar}>
    <BackButton color={Colors.WHITE} onPress={onBack} />
    <Text
      size={16}
      weight={800}
      uppercase
      align="center"
      color={Colors.WHITE}
      role="heading"
      style={styles.title}
    >
      {i18n.s('UpdateAccountOverlay:delete_account')}
    </Text>
    <View style={styles.balance} />
  </View>
);

interface GoodbyeProps {
  picture: ComponentProps<typeof Image>['source'];
  text: string;
  link: string;
  color: string;
  onPress: () => void;
}

/**
 * Serves both the warning and the farewell. The caller's `onPress` decides whether the link goes
 * on to the phrase or ends the session.
 */
const Goodbye = ({ picture, text, link, color, onPress }: GoodbyeProps) => (
  <View style={styles.middle}>
    <Image source={picture} loadingDisabled resizeMode="contain" containStyles={styles.picture} />
    <Text type="body" size={15} align="center">
      {text}
    </Text>
    <Touchable style={styles.link} onPress={onPress}>
      <Text size={15} weight={700} color={color}>
        {link}
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(48),
    paddingTop: safeTopSpace,
    paddingHorizontal: scale(6),
    backgroundColor: Colors.RED,
  },
  title: { flex: 1 },
  balance: { width: 44 },
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(16),
    paddingHorizontal: scale(36),
    backgroundColor: Colors.WHITE,
  },
  picture: { width: scale(130), height: scale(130) },
  link: { minHeight: 44, justifyContent: 'center' },
  confirmation: { gap: verticalScale(14), padding: scale(16), paddingTop: verticalScale(24) },
  phrase: { color: Colors.RED, fontWeight: '700' },
});
