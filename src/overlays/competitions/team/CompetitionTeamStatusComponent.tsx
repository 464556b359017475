import { CompetitionTeamStatus } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { Colors, type IconName, scale, SvgIcon, Text } from '~/components/ui';

type Status = CompetitionTeamStatus | 'ineligible';

const { Confirmed, Forfeit, Pending, Withdrawn } = CompetitionTeamStatus;

export const TEAM_STATUS_LOOKS: Record<Status, { text: string; color: string; icon: IconName }> = {
  ineligible: { text: 'common:ineligible', color: Colors.RED, icon: 'ico-cancel' },
  [Confirmed]: { text: 'meets:confirmed', color: Colors.GREEN, icon: 'ico-checkmark' },
  [Pending]: { text: 'CompetitionTeamDetailOverlay:pending', color: Colors.YELLOW, icon: 'ico-timer' },
  [Forfeit]: { text: 'CompetitionTeamDetailOverlay:forfeited', color: Colors.RED, icon: 'ico-flag' },
  [Withdrawn]: { text: 'CompetitionTeamDetailOverlay:withdrawn', color: Colors.DARKGRAY, icon: 'ico-flag' },
};

/** A team's status as a wide label. */
export function CompetitionTeamStatusComponent({
  status,
  style,
}: {
  status: Status;
  style?: StyleProp<ViewStyle>;
}) {
  const { text, color, icon } = TEAM_STATUS_LOOKS[status] ?? TEAM_STATUS_LOOKS[Withdrawn];
  return (
    <View style={[styles.box, style]}>
      <View style={[styles.pill, { backgroundColor: color }]}>
        <SvgIcon name={icon} size={16} color={textColorOn(color)} />
        <Text size={14} weight={700} color={textColorOn(color)}>
          {i18n.s(text)}
        </Text>
      </View>
      {status === 'ineligible' && (
        <Text size={13} weight={700} align="center" color={Colors.DARKRED}>
          {i18n.s('CompetitionTeamDetailOverlay:team_has_ineligible_members')}
        </Text>
      )}
    </View>
  );
}

/** @public */
export { CompetitionTeamStatusComponent as ReservedSpotStatusComponent };

const styles = StyleSheet.create({
  box: { alignSelf: 'stretch', gap: scale(6) },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minHeight: scale(40),
    borderRadius: scale(24),
  },
});
