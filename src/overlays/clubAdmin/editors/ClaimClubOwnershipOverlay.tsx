import { FeedbackCategory } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Form, FormFrame } from '~/components/forms';
import { Button, LinkButton, OverlayHeader, scale, Text, TextField } from '~/components/ui';

/** Asks the staff to hand an outside club's page over to the person who runs the club. */
export default class ClaimClubOwnershipOverlay extends BaseOverlay<{ groupId: string }> {
  private readonly form = new Form({
    initial: { phoneNumber: '', comments: '' },
    save: ({ phoneNumber, comments }) =>
      this.stores.services.feedback.sendUserFeedback(
        FeedbackCategory.Other,
        `[CLAIM-CLUB-OWNERSHIP] ${comments}`,
        {
          groupId: Number(this.route.data.groupId),
          phoneNumber,
        },
      ),
    onFailure: () => this.stores.services.app.ui.indicateError(),
    onSuccess: () => {
      this.stores.services.app.ui.indicate(i18n.s('common:zumaro_notified'));
      return this.close();
    },
  });

  override template() {
    const { form } = this;
    return (
      <FormFrame
        header={
          <OverlayHeader
            showBackButton
            title={i18n.s('ClaimClubOwnershipOverlay:title')}
            onBack={this.close}
          />
        }
        footer={<Button label={i18n.s('ClaimClubOwnershipOverlay:get_in_touch')} {...form.button()} />}
      >
        <Text type="body">{i18n.s('ClaimClubOwnershipOverlay:description')}</Text>
        <LinkButton
          label={i18n.s('ClaimClubOwnershipOverlay:managing_club_zumaro')}
          onPress={() => this.stores.services.navigation.post('/overlays/help/tutorials/manage-club')}
          style={styles.link}
        />
        <TextField
          autoFocus
          inputMode="tel"
          autoComplete="tel"
          label={i18n.s('ClaimClubOwnershipOverlay:phone_number')}
          {...form.text('phoneNumber')}
        />
        <TextField
          multiline
          label={i18n.s('ClaimClubOwnershipOverlay:additional_comments')}
          {...form.text('comments')}
          style={styles.comments}
        />
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', marginBottom: scale(8) },
  comments: { minHeight: scale(100) },
});
