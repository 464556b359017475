/*
 * Renders a round button with a right arrow, or a loading mark while busy, inside a wrapper that
 * fades in. The props are split between the two layers: `style` goes to the Transition, so it
 * places the whole button, and the remaining ones go to the Touchable.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { SvgIcon } from '../artwork';
import { LoadingMark } from '../marks/LoadingMark';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Omit<TouchableProps, 'style'> {
  isBusy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Created once for the module, so each render hands Transition the same object.
 */
const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, 300);

/** The "next" button of a multi-step flow. */
export function CircularRightArrowButton({ isBusy = false, disabled = false, style, ...rest }: Props) {
  // The place of the spread decides what a caller can change: the label yes, but the busy state,
  // `disabled` and the disc style come after it and win. Being busy blocks presses as well, yet
  // only `disabled` turns the disc grey.
  return (
    <Transition enter={fadeIn} style={style}>
      <Touchable
        aria-label={i18n.s('kit:next')}
        {...rest}
        aria-busy={isBusy}
        disabled={disabled || isBusy}
        style={[styles.disc, disabled && styles.disabled]}
      >
        {isBusy ? (
          <LoadingMark size={30} />
        ) : (
          <SvgIcon name="ico-long-left-arrow" rotate={180} color={Colors.WHITE} />
        )}
      </Touchable>
    </Transition>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: scale(50),
    height: scale(50),
    borderRadius: scale(25),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.BLUE,
  },
  disabled: { backgroundColor: Colors.GRAY },
});
