/*
 * Shows a count in the stat's colour, between a minus and a plus button if it can be changed. It
 * keeps no state: the caller applies the delta and passes the new `count`.
 */
import type { SportStat } from 'contract';
import { StyleSheet, View } from 'react-native';
import { scale, Text } from '~/components/ui';
import { StepButton } from '../StepButton';
import { statColor } from './statValues';

interface Props {
  stat: SportStat;
  count: number;
  /** For screen readers. */
  name: string;
  /** Without it, the count is read-only. */
  onStep?: (delta: number) => void;
}

/**
 * Minus is disabled at 0, so steps cannot take a count below it. Plus has no limit here.
 */
export const StatCounter = ({ stat, count, name, onStep }: Props) => (
  <View style={styles.row}>
    {onStep && <StepButton delta={-1} name={name} disabled={count <= 0} onStep={onStep} />}
    <Text
      size={18}
      weight={800}
      align="center"
      color={statColor(stat)}
      selectable={false}
      style={styles.count}
    >
      {count}
    </Text>
    {onStep && <StepButton delta={1} name={name} onStep={onStep} />}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  count: { flexGrow: 1, minWidth: scale(24) },
});
