/*
 * Shows the sport icon of a coach and whether the profile is active, on a bar that turns green
 * when it is. The switch takes its position from the coach's status and reports a press through
 * onSwitch, so changing the status is up to the parent.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, SwitchBar, Text } from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { isActive } from './ownCoach';

/** Whether players can find the profile; with `onSwitch` it has a switch. */
export const CoachStatusBar = observer(({ coach, onSwitch }: { coach: Coach; onSwitch?: () => void }) => {
  const text = i18n.s(isActive(coach) ? 'CoachDetailOverlay:active' : 'CoachDetailOverlay:inactive');
  return (
    <View style={[styles.bar, isActive(coach) && styles.active]}>
      {coach.sport && <SvgIcon name={SPORT_ICON_MAP[coach.sport.key]} size={24} />}
      <Text size={14} weight={700} style={styles.text}>
        {text}
      </Text>
      {onSwitch && (
        <SwitchBar
          aria-label={i18n.s('CoachDetailOverlay:activate')}
          isActive={isActive(coach)}
          onSwitch={onSwitch}
        />
      )}
    </View>
  );
});

/**
 * The text takes the spare width, which pushes the switch to the far end. The active style comes
 * later in the array, so its green replaces the grey.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: scale(52),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTERGRAY,
  },
  active: { backgroundColor: Colors.GREEN },
  text: { flex: 1 },
});
