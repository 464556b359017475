/*
 * Collects a message, and for some categories a phone number, and sends it to the feedback service
 * under the category from the route. That category decides nearly everything on the page: the
 * texts, the button label, and whether renderListingForm or renderForm supplies the fields. Both
 * write into the same Form, whose save adds the attachments to the text and builds the listing
 * data. Success leads to a confirmation page, and failure leaves the user on the form.
 */
import { FeedbackCategory } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Form, FormFrame } from '~/components/forms';
import { Button, FieldError, OverlayLargeHeader, Text, TextField, TextInput } from '~/components/ui';
import { NavigationPushTypes } from '~/stores/navigation';
import { AttachmentBox } from './AttachmentBox';
import { type Attachment, withAttachments } from './feedbackText';
import { ListingStrip } from './ListingStrip';

const { ConvertListing, Objectionable, ReportListingIssue, RequestCommunity, RequestSport } =
  FeedbackCategory;
/**
 * Typed as strings so that includes accepts any category. The narrower inferred type would make
 * the compiler refuse the others.
 */
const ONE_LINE: readonly string[] = [RequestSport, RequestCommunity];
const ABOUT_LISTING: readonly string[] = [ConvertListing, ReportListingIssue];

interface RouteData {
  category_key: FeedbackCategory;
  contextId?: string;
  attachments?: readonly Attachment[];
}

/** The form for a bug report, a request or another message to staff. */
export default class FeedbackFormOverlay extends BaseOverlay<RouteData> {
  private readonly form = new Form({
    initial: { body: '', phone: '' },
    save: ({ body, phone }) => {
      // The attachments are merged into the text only for sending, so the body in the form stays
      // as the user typed it.
      const text = withAttachments(body, this.attachments, this.stores.states.app.wwwRoot);
      return this.stores.services.feedback.sendUserFeedback(this.category, text, this.listingData(phone));
    },
    onSuccess: async () => {
      const uri = `/overlays/send-feedback-success/${this.category}`;
      // REPLACE puts the confirmation in the place of this form, so going back does not return to
      // a message that was already sent.
      await this.stores.services.navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE);
    },
    serverErrors: { body_required: () => ({ body: i18n.s('FeedbackFormOverlay:type_something') }) },
    onFailure: () => this.stores.services.app.ui.indicateError(),
  });

  private get category(): FeedbackCategory {
    return this.route.data.category_key;
  }

  private get attachments(): readonly Attachment[] {
    return this.route.data.attachments ?? [];
  }

  private get isAboutListing(): boolean {
    return ABOUT_LISTING.includes(this.category);
  }

  /**
   * Builds the extra data for listing categories and gives null for the others. Spreading an empty
   * or missing value adds no key: contextId "12" with an empty phone gives { meet_id: "12" }, and
   * with neither value the result is null instead of an empty object.
   */
  private listingData(phone: string): object | null {
    if (!this.isAboutListing) return null;
    const { contextId } = this.route.data;
    const data = { ...(contextId && { meet_id: contextId }), ...(phone && { phone }) };
    return Object.keys(data).length ? data : null;
  }

  /**
   * The phone field appears only for a conversion and then takes the focus. Otherwise the message
   * field takes it, so the two never compete.
   */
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
            {...this.form.text('phone')}
          />
        )}
        <TextField
          label={i18n.s(`FeedbackFormOverlay:${question}`)}
          autoFocus={!isConversion}
          multiline
          {...this.form.text('body')}
          style={styles.text}
        />
      </>
    );
  }

  private renderForm() {
    const isLong = !ONE_LINE.includes(this.category);
    // The error is split off because FieldError shows it below the input. The remaining props go
    // to TextInput unchanged.
    const { error, ...body } = this.form.text('body');
    return (
      <>
        {this.attachments.map((attachment) => (
          <AttachmentBox key={attachment.referenceId} attachment={attachment} />
        ))}
        <TextInput
          aria-label={i18n.s(`FeedbackFormOverlay:${this.category}_paragraph`)}
          autoFocus
          multiline={isLong}
          {...body}
          style={isLong && styles.text}
        />
        <FieldError error={error} />
      </>
    );
  }

  override template() {
    // Only objectionable content is reported. The other categories, listing issues included, use
    // the request label.
    const button = this.category === Objectionable ? 'report_button' : 'request_button';
    const title = i18n.s(`FeedbackFormOverlay:${this.category}`);
    return (
      <FormFrame
        header={<OverlayLargeHeader title={title} showBackButton borderLess onClose={this.close} />}
        footer={<Button label={i18n.s(`FeedbackFormOverlay:${button}`)} {...this.form.button()} />}
      >
        <View style={styles.form}>
          <Text type="body" color={Colors.DARKGRAY}>
            {i18n.s(`FeedbackFormOverlay:${this.category}_paragraph`)}
          </Text>
          {this.isAboutListing ? this.renderListingForm() : this.renderForm()}
        </View>
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  form: { gap: verticalScale(12) },
  text: { minHeight: scale(150) },
});
