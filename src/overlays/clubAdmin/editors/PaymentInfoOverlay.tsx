/*
 * A form with one text, used both for the first entry and for later changes. The text that the
 * route hands over decides the mode once, and with it the title, the button's label and whether
 * the explanations are shown. Saving goes through the groups service and closes the overlay on
 * success.
 */
import { MAX_LENGTH } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Form, FormFrame } from '~/components/forms';
import { Button, Colors, OverlayHeader, scale, Text, TextField } from '~/components/ui';
import { ClubAdminOverlay } from '../ClubAdminOverlay';

/** Adds or edits the text that says how to pay the club. The text cannot be emptied here. */
export default class PaymentInfoOverlay extends ClubAdminOverlay<{ info?: string | null }> {
  /**
   * Kept apart from the form because it must stay the text of the opening moment: missing or null
   * becomes '', which means that there is nothing to edit yet.
   */
  private readonly info = this.route.data.info ?? '';

  private readonly form = new Form({
    initial: { paymentInfo: this.info },
    save: ({ paymentInfo }) => this.stores.services.groups.updatePaymentInfo(this.groupId, paymentInfo),
    onSuccess: () => this.close(),
  });

  protected override renderClub() {
    const { form } = this;
    // Tests the opening text, not the typed one, so the title and labels don't switch from "add"
    // to "edit" at the first letter.
    const isEdit = this.info !== '';
    // Changing 'Cash' to spaces makes the form dirty but leaves the text blank, so the footer gets
    // no button at all.
    const canSave = form.isDirty && form.values.paymentInfo.trim() !== '';
    return (
      <FormFrame
        header={
          <OverlayHeader
            bottomBorder
            title={i18n.s(
              isEdit ? 'PaymentInfoComponent:edit_payment_info' : 'PaymentInfoComponent:add_payment_info',
            )}
            buttons={[{ icon: 'ico-cancel', label: i18n.s('common:close'), action: this.close }]}
          />
        }
        footer={
          canSave && <Button label={i18n.s(isEdit ? 'common:update' : 'common:save')} {...form.button()} />
        }
      >
        {!isEdit && (
          <Text type="body" color={Colors.DARKGRAY} style={styles.description}>
            {i18n.s('PaymentInfoComponent:payment_info_desc')}
          </Text>
        )}
        <TextField
          multiline
          label={i18n.s('PaymentInfoComponent:payment_info')}
          maxLength={MAX_LENGTH.text}
          {...form.text('paymentInfo')}
          style={styles.input}
        />
        {!isEdit && <Text type="note">{i18n.s('PaymentInfoComponent:payment_info_note')}</Text>}
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  description: { marginBottom: scale(16) },
  input: { minHeight: scale(120) },
});
