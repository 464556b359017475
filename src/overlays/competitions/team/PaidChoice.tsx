import { CompetitionTeamIsPaid } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { ChoicePill, scale } from '~/components/ui';

const { NA, Paid, Unpaid } = CompetitionTeamIsPaid;
const MARKS = [
  [Paid, 'common:paid'],
  [Unpaid, 'common:unpaid'],
] as const;

interface Props {
  value: CompetitionTeamIsPaid;
  onChange: (mark: CompetitionTeamIsPaid) => void;
  style?: StyleProp<ViewStyle>;
}

/** "Paid" or "Unpaid". Pressing the chosen one clears the mark. */
export const PaidChoice = ({ value, onChange, style }: Props) => (
  <View role="radiogroup" aria-label={i18n.s('common:paid')} style={[styles.marks, style]}>
    {MARKS.map(([mark, label]) => (
      <ChoicePill
        key={mark}
        label={i18n.s(label)}
        isChosen={value === mark}
        onPress={() => onChange(value === mark ? NA : mark)}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({ marks: { flexDirection: 'row', gap: scale(8) } });
