import { Colors, SwitchBar } from '~/components/ui';
import { FormRow, type RowLabelProps } from './FormRow';

interface Props extends RowLabelProps {
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

/** A row with a switch at its end. */
export const SwitchRow = ({ value, onChange, disabled, ...label }: Props) => (
  <FormRow {...label}>
    <SwitchBar
      aria-label={label.title}
      isActive={value}
      disabled={disabled}
      color={disabled ? Colors.GRAY : undefined}
      onSwitch={() => onChange(!value)}
    />
  </FormRow>
);
