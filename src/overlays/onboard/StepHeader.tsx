import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { IconButton, Text, TopSpace, Touchable } from '~/components/ui';

interface Props {
  onBack: () => void;
  onSkip?: () => void;
}

/** The way back, and where a step can be left out, the way past it. */
export const StepHeader = ({ onBack, onSkip }: Props) => (
  <View>
    <TopSpace extraSpace={8} />
    <View style={styles.row}>
      <IconButton icon="ico-long-left-arrow" size={21} label={i18n.s('kit:back')} onPress={onBack} />
      {onSkip && (
        <Touchable style={styles.skip} onPress={onSkip}>
          <Text size={15} weight={700} color={Colors.BLUE}>
            {i18n.s('common:skip')}
          </Text>
        </Touchable>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: scale(6) },
  skip: { minWidth: 44, minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(10) },
});
