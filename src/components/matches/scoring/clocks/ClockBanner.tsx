/*
 * Draws the bar that both clocks share: the time, an optional start/stop button and a reset
 * button. The parent chooses the button's label and what a reset means, while the banner starts
 * and stops the clock directly. The ticking text sits in its own observer.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import type { Stopwatch } from './Clock';

/**
 * Also the background of the toggle that is switched on, which ties it visually to the banner.
 */
export const CLOCK_YELLOW = '#FFDB81';

interface Props {
  /**
   * A Countdown fits too, since it extends Stopwatch and overrides text.
   */
  clock: Stopwatch;
  /** The label of the start/stop button; without one the button is hidden. */
  action: 'start' | 'stop' | 'pause' | 'resume' | null;
  onReset: () => void;
  /**
   * When given, the time becomes a button with an arrow; otherwise it is plain text.
   */
  onPressTime?: () => void;
}

/**
 * Reading clock.text here limits the redraw on each tick to this text instead of the whole banner.
 */
const Time = observer(({ clock }: Pick<Props, 'clock'>) => (
  <Text size={28} weight={800} style={styles.time}>
    {clock.text}
  </Text>
));

/** Stops its clock when it unmounts. */
export function ClockBanner({ clock, action, onReset, onPressTime }: Props) {
  // The effect does nothing on mount and returns stop as its cleanup. That works without a wrapper
  // because stop is bound to its clock; without the cleanup the interval would go on ticking after
  // the banner is gone.
  useEffect(() => clock.stop, [clock]);
  // A press looks at isRunning at that moment, not at the label, so 'pause' and 'stop' both stop
  // and 'start' and 'resume' both start.
  return (
    <View style={styles.banner}>
      <View style={styles.left}>
        {onPressTime ? (
          <Touchable onPress={onPressTime} style={styles.picker}>
            <Time clock={clock} />
            <View role="img" aria-label={i18n.s('UpsertMeetOverlay:select_duration')} style={styles.arrow}>
              <SvgIcon name="ico-arrow-right" size={9} color={Colors.WHITE} />
            </View>
          </Touchable>
        ) : (
          <Time clock={clock} />
        )}
      </View>
      {action && (
        <Touchable onPress={() => (clock.isRunning ? clock.stop() : clock.start())} style={styles.action}>
          <Text size={14} weight={800} color={action === 'stop' ? Colors.DARKRED : Colors.BLUE}>
            {i18n.s(`common:${action}`).toUpperCase()}
          </Text>
        </Touchable>
      )}
      <IconButton icon="ico-reset" size={18} label={i18n.s('common:reset')} onPress={onReset} />
    </View>
  );
}

/**
 * Digits of equal width keep the time from shifting sideways as it counts.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(50),
    marginTop: verticalScale(8),
    marginHorizontal: scale(12),
    paddingLeft: scale(16),
    paddingRight: scale(4),
    borderRadius: scale(16),
    backgroundColor: CLOCK_YELLOW,
  },
  left: { flex: 1, alignItems: 'flex-start' },
  time: { fontVariant: ['tabular-nums'] },
  picker: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44 },
  arrow: { padding: scale(4), borderRadius: scale(12), backgroundColor: Colors.BLACKGRAY },
  action: { minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(6) },
});
