import { type PaymentMethod, type PaymentMethodRecord, PaymentMethodReferenceType } from 'contract';
import type { APIResponse } from '~/common/http';
import { BaseService, type WithModels, type WriteOptions } from '../base';
import { type PaymentMethodData, PaymentMethodInfo } from '../user/PaymentMethodInfo';
import { PaymentMethodsAPI } from './PaymentMethodsAPI';

type MethodFields = 'accountId' | 'accountName' | 'accountNumber' | 'bankName' | 'email' | 'phone' | 'url';

export interface PaymentMethodForm {
  id?: string;
  method: PaymentMethod;
  referenceType: PaymentMethodReferenceType;
  referenceId: number | string;
  methodData: Partial<Pick<PaymentMethodData, MethodFields>>;
  /** If false, a new method is created regardless of the id. */
  isEditing?: boolean;
}

/** Manages users' payment methods. */
export class PaymentMethodsServices extends BaseService {
  readonly api = new PaymentMethodsAPI();

  getUserPaymentMethod(userId: number): Promise<WithModels<PaymentMethodInfo>> {
    const asked = this.api.getUserPaymentMethods(PaymentMethodReferenceType.User, userId);
    return this.withModels(PaymentMethodInfo, asked);
  }

  async upsertPaymentMethods(
    form: PaymentMethodForm,
    options?: WriteOptions,
  ): Promise<APIResponse<PaymentMethodRecord>> {
    const { accountId, accountName, accountNumber, bankName, email, phone, url } = form.methodData;
    const method = {
      method: form.method,
      reference_id: String(form.referenceId),
      reference_type: form.referenceType,
      method_data: {
        account_id: accountId,
        account_name: accountName,
        account_number: accountNumber,
        bank_name: bankName,
        email_address: email,
        phone_number: phone,
        url,
      } satisfies Record<keyof PaymentMethodRecord['method_data'], unknown>,
    };
    const save = (id?: string) => this.api.upsertPaymentMethods({ ...method, id });
    const response = form.isEditing
      ? save(form.id)
      : this.createOnce(
          options?.draft ?? {},
          (requestId) => this.api.upsertPaymentMethods(method, requestId),
          ({ id }) => save(id),
        );
    return this.showFailure(await response, options);
  }

  async deleteMethod(id: string): Promise<APIResponse> {
    return this.showFailure(await this.api.deletePaymentMethods(id));
  }
}
