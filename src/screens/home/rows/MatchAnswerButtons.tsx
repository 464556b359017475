import { CompetitionMatchParticipantStatus as Status } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { DISC, GAP } from '~/components/meets/columns';
import { Button, Colors, scale, verticalScale } from '~/components/ui';
import type { CompetitionMatch } from '~/stores/competitions';
import { useAvailability } from '~/components/competitions/matchAvailability';

/** The going, can't go and maybe buttons, for a match where `isAnswerWanted` is true. */
export function MatchAnswerButtons({ match }: { match: CompetitionMatch }) {
  const { sending, answer } = useAvailability(match);
  const button = (status: Status) => ({ isBusy: sending === status, onPress: () => answer(status) });
  return (
    <View style={styles.answers}>
      <Button size="xs" label={i18n.s('common:going')} style={styles.answer} {...button(Status.Available)} />
      <Button
        size="xs"
        type="red-stroke"
        label={i18n.s('common:cant_go')}
        style={styles.answer}
        {...button(Status.Unavailable)}
      />
      <Button
        size="xs"
        label={i18n.s('common:maybe.short')}
        style={[styles.answer, styles.quiet]}
        textStyle={styles.quietText}
        {...button(Status.Maybe)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // From the avatar column on: beside it, the Vietnamese labels don't fit on one line.
  answers: {
    flexDirection: 'row',
    gap: scale(7),
    marginTop: verticalScale(8),
    marginLeft: -scale(DISC + GAP),
  },
  // Sized by their labels: equal thirds are too narrow for the longest one.
  answer: { flexGrow: 1, flexShrink: 1, minHeight: scale(36), paddingHorizontal: scale(4) },
  quiet: { backgroundColor: Colors.WHITEGRAY, borderColor: Colors.WHITEGRAY },
  quietText: { color: Colors.DARKGRAY },
});
