/*
 * Offers the toggles and the panel for two clocks, both driven by one value that the parent holds.
 * Pressing a toggle reports the new choice through onChange, and the parent passes it back to both
 * components.
 */
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { CLOCK_YELLOW } from './ClockBanner';
import { CountdownTimerModal } from './CountdownTimerModal';
import { StopwatchModal } from './StopwatchModal';

/**
 * These keys are also the ends of translation keys and the source of ClockKind, so a new entry
 * needs a text and a branch in ClockPanel.
 */
const CLOCKS = ['timer', 'stopwatch'] as const;
export type ClockKind = (typeof CLOCKS)[number] | null;

interface Props {
  clock: ClockKind;
  /**
   * Receives null when the toggle that is already on gets pressed.
   */
  onChange: (clock: ClockKind) => void;
  color?: string;
}

/** One toggle for each clock; at most one is on. */
export const ClockButtons = ({ clock, onChange, color = Colors.WHITE }: Props) =>
  CLOCKS.map((key) => (
    <Touchable
      key={key}
      {...selectedState(clock === key)}
      onPress={() => onChange(clock === key ? null : key)}
      style={[styles.toggle, { backgroundColor: clock === key ? CLOCK_YELLOW : color }]}
    >
      <Text size={12} weight={700}>
        {i18n.s(`CompetitionMatchDetailOverlay:${key}`)}
      </Text>
    </Touchable>
  ));

/** A clock that is hidden loses its time. */
export const ClockPanel = ({ clock }: Pick<Props, 'clock'>) =>
  clock && (clock === 'timer' ? <CountdownTimerModal /> : <StopwatchModal />);

const styles = StyleSheet.create({
  toggle: {
    minHeight: scale(36),
    justifyContent: 'center',
    marginRight: scale(6),
    paddingHorizontal: scale(9),
    borderRadius: scale(8),
  },
});
