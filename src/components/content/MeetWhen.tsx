import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { isToday } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { SvgIcon, Text } from '~/components/ui';
import type { Meet, MeetSummary } from '~/stores/meets';

/** The sport and the start, in the meet's time zone. */
export const MeetWhen = observer(({ meet }: { meet: Meet | MeetSummary }) => {
  const { sport, ownStartLocalMoment: start } = meet;
  const startsToday = isToday(start);
  return (
    <View style={styles.column}>
      <SvgIcon name={sport && SPORT_ICON_MAP[sport.key]} size={22} color={Colors.BLUE} style={styles.sport} />
      <Text size={11.5} color={startsToday ? Colors.BLUE : Colors.DARKGRAY} align="center">
        {startsToday
          ? i18n.s('datetime:today')
          : capitalize(start.format(i18n.s('datetime:day_short_date.newline')))}
      </Text>
      <Text size={12} weight={800} align="center">
        {start.format(i18n.s('datetime:time_format'))}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  /** Wide enough for "10:30 AM" on one line. */
  column: { width: scale(61), alignItems: 'center' },
  sport: { marginBottom: verticalScale(3) },
});
