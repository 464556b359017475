import { StyleSheet } from 'react-native';
import { Colors, SvgIcon, Text, Touchable } from '~/components/ui';
import { RowLabel, type RowLabelProps, rowStyle } from './FormRow';

interface Props extends RowLabelProps {
  value?: string;
  /** Without it the row is read-only and has no arrow. */
  action?: () => void;
}

/** A row that shows the current choice at its end and opens the chooser. */
export const Option = ({ value, action, ...label }: Props) => (
  <Touchable disabled={!action} onPress={action} style={rowStyle}>
    <RowLabel {...label} />
    {value ? (
      <Text size={14} color={Colors.DARKGRAY} align="right" style={styles.value}>
        {value}
      </Text>
    ) : null}
    {action && <SvgIcon name="ico-arrow-right" size={14} color={Colors.MEDIUMGRAY} />}
  </Touchable>
);

const styles = StyleSheet.create({
  value: { flexShrink: 1, maxWidth: '55%' },
});
