import { CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { motion } from '~/common/transitions/motion';
import { useAsyncAction } from '~/components/forms';
import { Colors, type IconName, LoadingMark, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';

interface Props {
  /** The switch follows it, so it slides back when a change is refused. */
  isConfirmed: boolean;
  onChange: (status: CompetitionTeamStatus) => unknown;
  style?: StyleProp<ViewStyle>;
}

const DURATION = 210;

/**
 * Lets an organiser confirm a team or send it back to pending. The caller saves the change, and the side that was pressed
 * is busy until then.
 */
export const CompetitionTeamConfirmSwitchComponent = observer(({ isConfirmed, onChange, style }: Props) => {
  const save = useAsyncAction();
  const [position] = useState(() => new Animated.Value(Number(isConfirmed)));
  useEffect(() => {
    const duration = motion.isReduced ? 0 : DURATION;
    const slide = Animated.timing(position, {
      toValue: Number(isConfirmed),
      duration,
      useNativeDriver: false,
    });
    slide.start();
    return () => slide.stop();
  }, [isConfirmed, position]);
  const between = (from: string, to: string) =>
    position.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const color = between(Colors.YELLOW, Colors.GREEN);
  return (
    <Animated.View style={[styles.track, { borderColor: color }, style]}>
      <Animated.View style={[styles.knob, { backgroundColor: color, left: between('0%', '50%') }]} />
      <Side
        icon="ico-timer"
        label={i18n.s('CompetitionTeamDetailOverlay:pending')}
        isOn={!isConfirmed}
        isBusy={isConfirmed && save.isBusy}
        onPress={() => save.run(() => onChange(CompetitionTeamStatus.Pending))}
      />
      <Side
        icon="ico-checkmark"
        label={i18n.s(isConfirmed ? 'CompetitionTeamDetailOverlay:confirmed' : 'common:confirm')}
        isOn={isConfirmed}
        isBusy={!isConfirmed && save.isBusy}
        onPress={() => save.run(() => onChange(CompetitionTeamStatus.Confirmed))}
      />
    </Animated.View>
  );
});

/** @public */
export { CompetitionTeamConfirmSwitchComponent as ReservedSpotConfirmSwitchComponent };

interface SideProps {
  icon: IconName;
  label: string;
  isOn: boolean;
  isBusy: boolean;
  onPress: () => void;
}

const Side = ({ icon, label, isOn, isBusy, onPress }: SideProps) => (
  <Touchable {...selectedState(isOn)} aria-busy={isBusy} onPress={onPress} style={styles.side}>
    {isOn && <SvgIcon name={icon} size={16} />}
    {isBusy && <LoadingMark size={24} isBlue />}
    <Text size={14} weight={700}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  track: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    borderWidth: scale(2),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  knob: { position: 'absolute', top: 0, bottom: 0, width: '50%', borderRadius: scale(24) },
  side: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minHeight: scale(38),
    borderRadius: scale(24),
  },
});
