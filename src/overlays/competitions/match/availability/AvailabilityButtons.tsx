import type { CompetitionMatchParticipantStatus as Status } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { ANSWERS } from './availability';

interface Props {
  current: Status | undefined;
  /** Leaves the current answer out instead of filling it. */
  hidesCurrent?: boolean;
  wording?: 'text' | 'short';
  onAnswer: (status: Status) => void;
}

/** The answers as white buttons, for a tinted background. */
export const AvailabilityButtons = ({ current, hidesCurrent, wording = 'text', onAnswer }: Props) => (
  <View style={styles.row}>
    {ANSWERS.map((answer) => {
      const isCurrent = answer.status === current;
      if (isCurrent && hidesCurrent) return null;
      const color = isCurrent ? Colors.BLACK : answer.color;
      return (
        <Touchable
          key={answer.status}
          {...(!hidesCurrent && selectedState(isCurrent))}
          onPress={() => onAnswer(answer.status)}
          style={[styles.button, isCurrent && { backgroundColor: answer.fill }]}
        >
          <SvgIcon name={answer.icon} size={12} color={color} />
          <Text size={13} weight={700} color={color} align="center" style={styles.label}>
            {i18n.s(answer[wording])}
          </Text>
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8) },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    minHeight: 44,
    padding: scale(4),
    borderRadius: scale(8),
    backgroundColor: Colors.WHITE,
  },
  label: { flexShrink: 1 },
});
