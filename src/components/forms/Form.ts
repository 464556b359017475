import { action, compareStructural, computed, observable, observableRef } from 'mobx';
import type { APIResponse } from '~/common/http';
import { changedFields } from '~/common/utilities';
import { systemAlert } from '~/platform/system-alert';
import { AsyncAction } from './AsyncAction';
import { showFirstError } from './firstError';

/** Translated messages by field. Falsy means valid, so a rule reads `name: !name && i18n.s(…)`. */
export type FormErrors<Values> = { [Field in keyof Values]?: string | false | null };

type FieldOf<Values, Type> = {
  [Field in keyof Values]: Values[Field] extends Type ? Field : never;
}[keyof Values];

export interface FormOptions<Values, Response> {
  initial: Values;
  validate?: (values: Values) => FormErrors<Values>;
  /**
   * Gets a copy of the valid values, and those of them that the user changed. An update sends only the latter, or it
   * would undo what somebody else has changed meanwhile. Resolve to nothing when the user backs out, for example of a
   * prompt.
   */
  save: (values: Values, changes: Partial<Values>) => Promise<Response | undefined>;
  onSuccess?: (response: Response) => unknown;
  /** Messages by the server's `error_code`. Meant for service methods that leave the error to their caller. */
  serverErrors?: Record<string, (() => FormErrors<Values>) | undefined>;
  /** A failure that `serverErrors` does not cover. Most services have already shown it. */
  onFailure?: (response: Response) => unknown;
  /** Shows the first error in an alert, and only outlines the fields. */
  errorsAsAlert?: boolean;
}

/** The state of a form: values, dirty flag, validation, and a submit that ignores double taps. */
export class Form<Values extends object, Response extends APIResponse<unknown> = APIResponse<unknown>> {
  /** Each field is observable by reference: replace a list or an object, don't change it in place. */
  readonly values: Values;
  @observableRef private accessor saved: Values;
  @observable accessor wasSubmitted = false;
  @observableRef private accessor refusal: { values: Values; errors: FormErrors<Values> } | null = null;
  private readonly options: FormOptions<Values, Response>;
  private readonly submission = new AsyncAction(() => this.validateAndSave());

  constructor(options: FormOptions<Values, Response>) {
    this.options = options;
    this.saved = { ...options.initial };
    this.values = observable.object({ ...options.initial }, undefined, { deep: false });
  }

  @computed get isDirty(): boolean {
    return !compareStructural({ ...this.values }, this.saved);
  }

  get isValid(): boolean {
    return !firstMessage(this.validation);
  }

  get isBusy(): boolean {
    return this.submission.isBusy;
  }

  readonly submit = this.submission.run;

  @action set(changes: Partial<Values>): void {
    Object.assign(this.values, changes);
  }

  /** Starts over, by default from the last saved values. Pass the values of a record that loaded later. */
  @action reset(values: Values = this.saved): void {
    this.set(values);
    this.saved = { ...this.values };
    this.wasSubmitted = false;
    this.refusal = null;
  }

  /** Validation errors show from the first submit on; a server error shows until its field is edited. */
  error(field: keyof Values): string | undefined {
    const { refusal } = this;
    const isUnchanged = refusal && compareStructural(refusal.values[field], this.values[field]);
    return (
      (this.wasSubmitted && this.validation[field]) || (isUnchanged && refusal.errors[field]) || undefined
    );
  }

  /** Props for a `RadioGroup`, `Stepper`, `AmountField` or `SwitchRow`. */
  field<Field extends keyof Values>(field: Field) {
    const error = this.error(field);
    return {
      value: this.values[field],
      onChange: (value: Values[Field]) => void (this.values[field] = value),
      error: this.options.errorsAsAlert ? undefined : error,
      hasError: Boolean(error),
    };
  }

  /** Props for a `TextField`. */
  text(field: FieldOf<Values, string>) {
    const { value, onChange, ...errors } = this.field(field);
    return { value: value as string, onChangeText: onChange as (text: string) => void, ...errors };
  }

  /** Props for the submit button. */
  button() {
    return this.submission.button();
  }

  @computed private get validation(): FormErrors<Values> {
    return this.options.validate?.(this.values) ?? {};
  }

  private async validateAndSave(): Promise<void> {
    const { save, onSuccess, serverErrors, onFailure } = this.options;
    this.wasSubmitted = true;
    this.refusal = null;
    if (!this.isValid) return this.showErrors(this.validation);

    const values = { ...this.values };
    const response = await save({ ...values }, changedFields(values, this.saved));
    if (!response || response.isOutdated) return;
    if (response.isSuccess) {
      this.saved = values;
      await onSuccess?.(response);
      return;
    }
    const code = response.errorCode;
    const errors = code ? serverErrors?.[code]?.() : undefined;
    if (!errors) return void (await onFailure?.(response));
    this.refusal = { values, errors };
    this.showErrors(errors);
  }

  private showErrors(errors: FormErrors<Values>): void {
    showFirstError();
    if (this.options.errorsAsAlert) systemAlert('', firstMessage(errors) ?? '');
  }
}

const firstMessage = (errors: object): string | undefined => Object.values(errors).find(Boolean);
