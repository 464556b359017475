/*
 * Adds or edits one payment method through a form whose fields depend on the chosen method. The
 * chips in the header set the method, FIELDS picks the inputs for it, and methodDataOf turns the
 * values into what is saved. Whether the route brought an existing method decides the initial
 * values, the texts and the kind of save.
 */
import { MAX_LENGTH, PaymentMethod, PaymentMethodReferenceType } from 'contract';
import { type KeyboardTypeOptions, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Form, FormFrame } from '~/components/forms';
import { Button, OverlayHeader, TextField, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { PaymentMethodInfo } from '~/stores/user';
import { FIELDS, initialValues, labelOf, methodDataOf, type MethodField, validateMethod } from './methodForm';
import { SupportedPaymentMethods } from './SupportedPaymentMethods';

/**
 * A field that is not listed gets undefined and so the default keyboard.
 */
const KEYBOARDS: Partial<Record<MethodField, KeyboardTypeOptions>> = {
  email: 'email-address',
  phone: 'phone-pad',
};

function keyboardOf(method: PaymentMethod, field: MethodField): KeyboardTypeOptions | undefined {
  // Just the account number of a bank transfer gets past this line. It has the default keyboard if
  // the active community uses EUR, and the number pad for another currency or without an active
  // community. An email field leaves here with 'email-address'.
  if (field !== 'accountNumber' || method !== PaymentMethod.BankTransfer) return KEYBOARDS[field];
  // An IBAN has letters.
  return stores.states.user.activeCommunity?.currency === 'EUR' ? undefined : 'number-pad';
}

/** Adds a payment method, or edits `info`. The route's callback reloads the list. */
export default class AddPaymentOverlay extends BaseOverlay<{ info?: PaymentMethodInfo }> {
  /**
   * Must stay above form, because fields are initialised in order and form reads this one for its
   * initial values.
   */
  private readonly editing = this.route.data.info;

  private readonly form = new Form({
    initial: initialValues(this.editing),
    validate: validateMethod,
    // When adding, id is undefined and isEditing is false. The assertion on userId is not checked
    // at run time, so a user must be present before saving.
    save: (values) =>
      this.stores.services.payments.methods.upsertPaymentMethods(
        {
          id: this.editing?.id,
          isEditing: Boolean(this.editing),
          method: values.method,
          referenceType: PaymentMethodReferenceType.User,
          referenceId: this.stores.states.user.userId!,
          methodData: methodDataOf(values),
        },
        { draft: this },
      ),
    // The callback is awaited before closing, so the list behind has been reloaded when this page
    // goes away; if it rejects, the page stays open. Reloading the user is not awaited and does
    // not hold up the closing.
    onSuccess: async () => {
      await this.route.callback?.();
      await this.close();
      void this.stores.services.user.loadUser();
    },
  });

  /** Keeps what was typed, and drops the errors of the previous method. */
  private readonly onChangeMethod = (method: PaymentMethod) =>
    this.form.reset({ ...this.form.values, method });

  /**
   * Inputs are keyed by field, so one that both the old and the new method have stays mounted when
   * the method changes. When adding, the title serves as the button's label too.
   */
  override template() {
    const { editing, form } = this;
    const { method } = form.values;
    const title = i18n.s(editing ? 'payment:update_payment_method' : 'payment:add_payment_method');
    return (
      <FormFrame
        header={
          <>
            <OverlayHeader title={title} shadow={false} showBackButton onBack={this.close} />
            <SupportedPaymentMethods value={method} onChange={this.onChangeMethod} />
          </>
        }
        footer={<Button label={editing ? i18n.s('common:update') : title} {...form.button()} />}
      >
        <View style={styles.fields}>
          {FIELDS[method].map((field) => (
            <TextField
              key={field}
              label={labelOf(method, field)}
              keyboardType={keyboardOf(method, field)}
              autoCapitalize="none"
              autoComplete="off"
              autoCorrect={false}
              maxLength={MAX_LENGTH.paymentDetail}
              {...form.text(field)}
            />
          ))}
        </View>
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({ fields: { gap: verticalScale(4) } });
