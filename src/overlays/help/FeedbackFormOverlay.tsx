import { FeedbackCategory } from 'contract';
import { observable } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Button, Footer, OverlayLargeHeader, Text, TextField, TextInput } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { AttachmentBox } from './AttachmentBox';
import { type Attachment, withAttachments } from './feedbackText';
import { ListingStrip } from './ListingStrip';

const { ConvertListing, Objectionable, ReportListingIssue, RequestCommunity, RequestSport } =
  FeedbackCategory;
const ONE_LINE: readonly string[] = [RequestSport, RequestCommunity];
const ABOUT_LISTING: readonly string[] = [ConvertListing, ReportListingIssue];

interface RouteData {
  category_key: FeedbackCategory;
  contextId?: string;
  attachments?: readonly Attachment[];
}

/** A message to the people who run the service. */
export default class FeedbackFormOverlay extends BaseOverlay<RouteData> {
  override componentName = 'FeedbackFormOverlay';
  @observable accessor sendingFeedback = false;
  private body = '';
  private phoneNumber = '';

  private get category(): FeedbackCategory {
    return this.route.data.category_key;
  }

  private get attachments(): readonly Attachment[] {
    return this.route.data.attachments ?? [];
  }

  private get isAboutListing(): boolean {
    return ABOUT_LISTING.includes(this.category);
  }

  /** The listing that the message is about, and how to reach whoever wrote it. */
  private get data(): object | null {
    if (!this.isAboutListing) return null;
    const { contextId } = this.route.data;
    const data = {
      ...(contextId && { meet_id: contextId }),
      ...(this.phoneNumber && { phone: this.phoneNumber }),
    };
    return Object.keys(data).length ? data : null;
  }

  private readonly onSubmit = async () => {
    if (this.sendingFeedback) return;
    const { feedback, navigation } = this.stores.services;
    const text = withAttachments(this.body, this.attachments, this.stores.states.app.wwwRoot);
    this.sendingFeedback = true;
    const { isSuccess, errorCode } = await feedback.sendUserFeedback(this.category, text, this.data);
    this.sendingFeedback = false;
    if (isSuccess) {
      await navigation.post(`/overlays/send-feedback-success/${this.category}`);
      return this.close();
    }
    const isEmpty = errorCode === 'body_required';
    systemAlert('', i18n.s(isEmpty ? 'FeedbackFormOverlay:type_something' : 'common:error_occurs'));
  };

  private renderListingForm() {
    const isConversion = this.category === ConvertListing;
    const question = isConversion ? 'additional_comments' : 'your_feedback';
    return (
      <>
        <ListingStrip meetId={this.route.data.contextId} />
        {isConversion && (
          <TextField
            label={i18n.s('FeedbackFormOverlay:phone_number')}
            autoFocus
            inputMode="tel"
            autoComplete="tel"
            onChangeText={(text) => (this.phoneNumber = text)}
          />
        )}
        <TextField
          label={i18n.s(`FeedbackFormOverlay:${question}`)}
          autoFocus={!isConversion}
          multiline
          onChangeText={(text) => (this.body = text)}
          style={styles.text}
        />
      </>
    );
  }

  private renderForm() {
    const isLong = !ONE_LINE.includes(this.category);
    return (
      <>
        {this.attachments.map((attachment) => (
          <AttachmentBox key={attachment.referenceId} attachment={attachment} />
        ))}
        <TextInput
          aria-label={i18n.s(`FeedbackFormOverlay:${this.category}_paragraph`)}
          autoFocus
          multiline={isLong}
          onChangeText={(text) => (this.body = text)}
          style={isLong && styles.text}
        />
      </>
    );
  }

  override template() {
    const button = this.category === Objectionable ? 'report_button' : 'request_button';
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s(`FeedbackFormOverlay:${this.category}`)}
          showBackButton
          borderLess
          onClose={this.close}
        />
        <ScrollView
          style={styles.page}
          contentContainerStyle={styles.form}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
        >
          <Text type="body" color={Colors.DARKGRAY}>
            {i18n.s(`FeedbackFormOverlay:${this.category}_paragraph`)}
          </Text>
          {this.isAboutListing ? this.renderListingForm() : this.renderForm()}
        </ScrollView>
        <Footer>
          <Button
            label={i18n.s(`FeedbackFormOverlay:${button}`)}
            isBusy={this.sendingFeedback}
            onPress={this.onSubmit}
          />
        </Footer>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  form: { gap: verticalScale(12), padding: scale(16) },
  text: { minHeight: scale(150) },
});
