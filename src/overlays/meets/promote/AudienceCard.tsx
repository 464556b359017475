import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Text, Tick, Touchable } from '~/components/ui';
import { LearnMore } from './LearnMore';

interface Props {
  name: string;
  picture: ReactNode;
  isChosen: boolean;
  /** The text key of the reason why this audience is unavailable. */
  error: string | null;
  onPress: () => void;
}

/** A selectable audience for the promotion. */
export const AudienceCard = ({ name, picture, isChosen, error, onPress }: Props) => (
  <View style={styles.column}>
    <Touchable
      role="radio"
      aria-checked={isChosen}
      disabled={error !== null}
      onPress={onPress}
      style={[styles.card, isChosen && styles.chosen, error && styles.dimmed]}
    >
      {picture}
      <Text size={13} weight={700} align="center">
        {name}
      </Text>
      {isChosen && <Tick size={20} style={styles.tick} />}
    </Touchable>
    {error && (
      <>
        <Text size={12} weight={700} align="center" color={Colors.RED}>
          {i18n.s(error)}
        </Text>
        <LearnMore />
      </>
    )}
  </View>
);

const styles = StyleSheet.create({
  column: { flex: 1, gap: verticalScale(4) },
  card: {
    alignItems: 'center',
    gap: verticalScale(6),
    minHeight: verticalScale(84),
    padding: scale(12),
    borderWidth: scale(2),
    borderRadius: scale(16),
    borderColor: Colors.LIGHTERGRAY,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.BLUE, backgroundColor: Colors.LIGHTBLUE },
  dimmed: { opacity: 0.4 },
  tick: { position: 'absolute', top: scale(8), right: scale(8) },
});
