/*
 * Draws the page that stands in for the crashed app, in one of two forms. When an upgrade is
 * available it advises updating and links to the store; otherwise it offers a restart with a
 * feedback form below. The typed text waits in a plain field until it is sent, and the observable
 * status decides whether the form, an error note or a thank-you shows.
 */
import { FeedbackCategory } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { KeyboardAvoidingView, ScrollView } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { BaseComponent } from '~/components/base';
import { Button, Image, Images, Text, TextInput } from '~/components/ui';
import { restartApp } from '~/platform/restart';
import { openStorePage } from '~/platform/store-page';

/** Replaces the whole app after a crash, and lets the user restart or report the problem. */
export class ErrorOverlay extends BaseComponent {
  /**
   * Goes from open to sending, then to sent or failed. After a failure the form stays, so the same
   * text can be sent again; after a success the thanks replace it.
   */
  @observable accessor feedback: 'open' | 'sending' | 'failed' | 'sent' = 'open';
  /**
   * Nothing drawn depends on this, so it isn't observable: the input keeps its own text and only
   * reports changes here.
   */
  private body = '';

  /** Corrupt cached data may have caused the crash, so storage is cleared before the restart. */
  private readonly onReloadApp = async () => {
    // The reset is awaited, so the restart doesn't begin while it is still running.
    Storage.locals.purge();
    await this.stores.services.app.reset();
    await restartApp();
  };

  /**
   * An empty report is dropped without a change of status. The status turns to sending before the
   * request starts, so the button shows as busy while it runs.
   */
  private readonly onSendFeedback = async () => {
    if (!this.body) return;
    this.feedback = 'sending';
    const { isSuccess } = await this.stores.services.feedback.sendUserFeedback(
      FeedbackCategory.Crash,
      this.body,
    );
    // Shown on this screen: the crash has removed what draws the dialogs of a browser.
    this.feedback = isSuccess ? 'sent' : 'failed';
  };

  /**
   * A truthy upgrade state hides the restart button and the form as well, since both belong to the
   * other branch.
   */
  override template() {
    const mayUpgrade = this.stores.states.app.versionUpgradeAvailability;
    return (
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          <View style={styles.card}>
            <Image source={Images.dogError()} loadingDisabled containStyles={styles.picture} />
            <Text type="largeTitle" align="center" role="heading">
              {i18n.s('ErrorOverlay:title')}
            </Text>
            <Text type="body" align="center" color={Colors.DARKGRAY}>
              {i18n.s('ErrorOverlay:description')}
            </Text>
          </View>
          <Text type="section" role="heading">
            {i18n.s('ErrorOverlay:next')}
          </Text>
          <View style={styles.bar} />
          {mayUpgrade ? this.upgrade() : this.reload()}
        </ScrollView>
      </KeyboardAvoidingView>
    );
  }

  /**
   * Nothing here waits for the store page to open, so its promise is dropped explicitly.
   */
  private upgrade() {
    return (
      <>
        <Text type="body">{i18n.s('ErrorOverlay:update_advice')}</Text>
        <Button label={i18n.s('common:update_app')} onPress={() => void openStorePage()} />
      </>
    );
  }

  /**
   * The restart button stays in each feedback state, and only the part below it changes. The
   * status and alert roles let screen readers tell the outcome.
   */
  private reload() {
    return (
      <>
        <Button label={i18n.s('ErrorOverlay:reload_app')} onPress={this.onReloadApp} />
        {this.feedback === 'sent' ? (
          <View role="status" style={styles.question}>
            <Text type="item">{i18n.s('SentFeedbackSuccessOverlay:title_send_success')}</Text>
            <Text type="body">{i18n.s('SentFeedbackSuccessOverlay:body_send_success')}</Text>
          </View>
        ) : (
          <>
            <Text size={14} weight={700} style={styles.question}>
              {i18n.s('ErrorOverlay:help_us')}
            </Text>
            <TextInput
              multiline
              aria-label={i18n.s('ErrorOverlay:help_us')}
              onChangeText={(text) => (this.body = text)}
              style={styles.input}
            />
            {this.feedback === 'failed' && (
              <Text type="note" role="alert" color={Colors.RED}>
                {i18n.s('common:error_occurs')}
              </Text>
            )}
            <Button
              type="green-bg"
              size="xs"
              label={i18n.s('common:send_feedback')}
              isBusy={this.feedback === 'sending'}
              onPress={this.onSendFeedback}
              style={styles.send}
            />
          </>
        )}
      </>
    );
  }
}

/**
 * The page has no header of its own, so the safe space at the top is part of the scrolled
 * content's padding.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.PALEBLUE },
  content: { gap: verticalScale(8), padding: scale(16), paddingTop: safeTopSpace + verticalScale(12) },
  card: {
    gap: verticalScale(4),
    padding: scale(20),
    marginBottom: verticalScale(12),
    alignItems: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  picture: { width: scale(180), height: scale(160) },
  bar: {
    width: scale(32),
    height: verticalScale(3),
    marginBottom: verticalScale(8),
    borderRadius: scale(2),
    backgroundColor: Colors.BLUE,
  },
  question: { marginTop: verticalScale(12) },
  input: { minHeight: verticalScale(80) },
  send: { alignSelf: 'flex-end' },
});
