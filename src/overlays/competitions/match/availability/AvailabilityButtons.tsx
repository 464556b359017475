/*
 * Draws a row of buttons from ANSWERS and sends the pressed one through the useAvailability hook.
 * The caller passes in the current answer and decides whether it is highlighted or left out, so
 * the row keeps no answer of its own. After a successful save it calls back, which lets a
 * surrounding sheet close.
 */
import type { CompetitionMatchParticipantStatus as Status } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { useAvailability } from '~/components/competitions/matchAvailability';
import { Colors, LoadingMark, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import type { CompetitionMatch, CompetitionParticipant } from '~/stores/competitions';
import { ANSWERS } from './availability';

interface Props {
  match: CompetitionMatch;
  /** The user by default. */
  participant?: CompetitionParticipant;
  /**
   * With undefined, or a status that ANSWERS lacks, no button counts as current and all of them
   * are drawn.
   */
  current: Status | undefined;
  /** Leaves the current answer out instead of filling it. */
  hidesCurrent?: boolean;
  /**
   * Names the field of ANSWERS that holds the translation key, for both the visible label and the
   * aria-label.
   */
  wording?: 'text' | 'short';
  /**
   * Runs only when answer resolves to a truthy value, so a sheet stays open after a failed save.
   */
  onSaved?: () => void;
}

/** The answers as white buttons, for a tinted background. */
export function AvailabilityButtons(props: Props) {
  const { match, participant, current, hidesCurrent, wording = 'text', onSaved } = props;
  const { sending, answer } = useAvailability(match, participant);
  return (
    <View style={styles.row}>
      {ANSWERS.map(({ status, icon, fill, ...look }) => {
        // With Maybe as the current answer, hidesCurrent leaves two buttons, No and Yes in the
        // short wording. Without it there are three, and Maybe has a yellow fill and black text.
        const isCurrent = status === current;
        if (isCurrent && hidesCurrent) return null;
        const color = isCurrent ? Colors.BLACK : look.color;
        return (
          <Touchable
            key={status}
            {...(!hidesCurrent && selectedState(isCurrent))}
            aria-label={i18n.s(look[wording])}
            aria-busy={sending === status}
            onPress={async () => (await answer(status)) && onSaved?.()}
            style={[styles.button, isCurrent && { backgroundColor: fill }]}
          >
            {sending === status ? (
              <LoadingMark size={24} isBlue />
            ) : (
              <>
                <SvgIcon name={icon} size={12} color={color} />
                <Text size={13} weight={700} color={color} align="center" style={styles.label}>
                  {i18n.s(look[wording])}
                </Text>
              </>
            )}
          </Touchable>
        );
      })}
    </View>
  );
}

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
