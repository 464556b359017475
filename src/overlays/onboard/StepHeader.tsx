/*
 * Lays out the top row of an onboarding page below the top space, with navigation left to the
 * handlers that the page passes in.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BackButton, LinkButton, TopSpace } from '~/components/ui';

interface Props {
  onBack: () => void;
  onSkip?: () => void;
}

/** The back button, and a skip button for optional steps. */
export const StepHeader = ({ onBack, onSkip }: Props) => (
  <View>
    <TopSpace extraSpace={8} />
    <View style={styles.row}>
      <BackButton onPress={onBack} />
      {onSkip && <LinkButton size={15} label={i18n.s('common:skip')} style={styles.skip} onPress={onSkip} />}
    </View>
  </View>
);

/**
 * With space-between, the back button stays at the start even if it is the sole child. The minimum
 * width of 44 is unscaled, so it does not shrink on small screens.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: scale(6) },
  skip: { minWidth: 44, paddingHorizontal: scale(10) },
});
