import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Transition } from '~/components/base/Transition';
import {
  Button,
  Colors,
  scale,
  SvgIcon,
  Text,
  Tick,
  TransitionConfig,
  TransitionTypes,
  verticalScale,
} from '~/components/ui';

/** Each part appears after the one before it. */
const fadeIn = (duration: number) => new TransitionConfig(TransitionTypes.FADE_IN, duration);
const [ICON, WORDS, BUTTON] = [fadeIn(300), fadeIn(600), fadeIn(900)];

/** A whole page that says whether DUPR accepted every match. */
export const SubmissionResult = ({ result, onDone }: { result: 'success' | 'mixed'; onDone: () => void }) => (
  <View role="status" style={styles.page}>
    <Transition enter={ICON} style={styles.centered}>
      {result === 'success' ? (
        <Tick size={88} />
      ) : (
        <SvgIcon name="ico-flag" size={72} color={Colors.ORANGE} />
      )}
    </Transition>
    <Transition enter={WORDS} style={styles.centered}>
      <Text size={20} weight={800} align="center" role="heading">
        {i18n.s(`dupr:match_submission.${result}`)}
      </Text>
      <Text type="body" align="center" color={Colors.DARKGRAY}>
        {i18n.s(`dupr:match_submission.${result}.note`)}
      </Text>
    </Transition>
    <Transition enter={BUTTON}>
      <Button label={i18n.s('common:done')} onPress={onDone} />
    </Transition>
  </View>
);

const styles = StyleSheet.create({
  page: {
    flex: 1,
    justifyContent: 'center',
    gap: verticalScale(20),
    padding: scale(28),
    backgroundColor: Colors.WHITE,
  },
  centered: { alignItems: 'center', gap: verticalScale(8) },
});
