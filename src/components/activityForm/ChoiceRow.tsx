import type { ReactNode } from 'react';
import i18n from '~/common/i18n';
import { Option } from '~/components/forms';
import type { IconName } from '~/components/ui';
import stores from '~/stores';
import type { ValueProps } from './ActivitySettings';

export interface Choice<Value> {
  value: Value;
  text: string;
  description?: string;
}

interface Props<Value> extends ValueProps<Value> {
  icon: IconName;
  title: string;
  /** The sheet's title, if it differs from the row's. */
  question?: string;
  /** Replaces the text of the selected choice in the row. */
  summary?: string;
  choices: readonly Choice<Value>[];
  /** Replaces the standard row. */
  renderRow?: (open: () => void) => ReactNode;
}

/** A row that shows the selected choice and offers the others in an action sheet. */
export function ChoiceRow<Value>({
  icon,
  title,
  question,
  summary,
  choices,
  value,
  onChange,
  renderRow,
}: Props<Value>) {
  const open = () =>
    stores.services.app.ui.showActionSheet({
      title: question ?? title,
      options: choices.map(({ text, description, value: offered }) => ({
        key: String(offered),
        text,
        description,
        selected: offered === value,
        // No delay, or a save right after the tap would miss the choice.
        delay: 0,
        action: () => onChange(offered),
      })),
    });
  if (renderRow) return renderRow(open);
  const shown = summary ?? choices.find((choice) => choice.value === value)?.text;
  return <Option icon={icon} title={title} value={shown} action={open} />;
}

/** Choices whose texts are `prefix.value`, with `prefix.value.note` as the description. */
export const describedChoices = <Value extends number>(prefix: string, values: readonly Value[]) =>
  values.map((value) => ({
    value,
    text: i18n.s(`${prefix}.${value}`),
    description: i18n.s(`${prefix}.${value}.note`),
  }));
