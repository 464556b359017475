import { type ComponentProps, useState } from 'react';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { TextField } from '~/components/ui';
import { parseAmount } from './parseAmount';

interface Props extends Omit<ComponentProps<typeof TextField>, 'value' | 'onChange' | 'onChangeText'> {
  /** The community's `locale`, which decides the currency. */
  locale: string;
  /** Null while the field is empty or holds no valid amount. */
  value: number | null;
  onChange: (value: number | null) => void;
  /** Distinguishes an invalid amount from an empty field, for forms in which empty has a meaning. */
  onValidityChange?: (isValid: boolean) => void;
}

/** A money field. It keeps the text as typed, and formats it with the currency when it loses focus. */
export function AmountField({
  locale,
  value,
  onChange,
  onValidityChange,
  error,
  hasError,
  onBlur,
  ...input
}: Props) {
  const [draft, setDraft] = useState<{ text: string; isBlurred?: boolean } | null>(null);
  // A value set from outside replaces the typed text.
  const typed = draft && parseAmount(locale, draft.text) === value ? draft : null;
  const isUnreadable = Boolean(typed?.isBlurred && typed.text.trim());
  return (
    <TextField
      inputMode="decimal"
      maxLength={20}
      selectTextOnFocus
      placeholder={currencyFormat(locale, 0)}
      {...input}
      value={typed?.text ?? (value === null ? '' : currencyFormat(locale, value))}
      error={isUnreadable ? i18n.s('kit:invalid_amount') : error}
      hasError={isUnreadable || hasError || Boolean(error)}
      onChangeText={(text) => {
        setDraft({ text });
        const amount = parseAmount(locale, text);
        onChange(amount);
        onValidityChange?.(amount !== null || !text.trim());
      }}
      onBlur={(event) => {
        setDraft(typed && value === null ? { ...typed, isBlurred: true } : null);
        onBlur?.(event);
      }}
    />
  );
}
