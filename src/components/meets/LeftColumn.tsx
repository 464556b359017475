import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { Text } from '~/components/ui';
import type { Competition, CompetitionMatch } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';
import { TIME_COLUMN } from './columns';

export interface LeftColumnProps {
  /** The first of these that is set supplies the start time. */
  meet?: Meet;
  competition?: Competition;
  match?: CompetitionMatch;
  /** Shown in place of the start time, in Unix seconds. */
  time?: number;
  /** Date format patterns. A line without a pattern is omitted. */
  dateFormat?: string;
  timeFormat?: string;
  isToday?: boolean;
  /** The start time is not set yet. */
  isTBD?: boolean;
  leftStyle?: StyleProp<ViewStyle>;
}

/** The start time in the activity's time zone. It has its own column, so that the rows read as a schedule. */
export const LeftColumn = observer((props: LeftColumnProps) => {
  const { meet, competition, match, time, dateFormat, timeFormat, isToday, isTBD, leftStyle } = props;
  const shown = time || (meet?.ownStartDateTime ?? (competition ?? match)?.startDateTime);
  const { timezone } = (meet ?? competition ?? match?.reference)?.community ?? {};
  const moment = shown ? getMoment(shown * 1000, timezone) : null;
  const hasDate = isToday || Boolean(dateFormat && moment);
  return (
    <View style={[styles.column, leftStyle]}>
      {isToday && <Line color={Colors.BLUE}>{i18n.s('datetime:today')}</Line>}
      {isTBD && <Line>{i18n.s('datetime:unknown')}</Line>}
      {dateFormat && moment && !isToday && (
        <Text size={11.5} weight={800} style={styles.date}>
          {capitalize(moment.format(dateFormat))}
        </Text>
      )}
      {timeFormat &&
        moment &&
        (hasDate ? (
          <Text type="note" weight={600}>
            {moment.format(timeFormat)}
          </Text>
        ) : (
          <Line>{moment.format(timeFormat)}</Line>
        ))}
    </View>
  );
});

const Line = ({ color, children }: { color?: string; children: string }) => (
  <Text type="time" color={color}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  /** Tight letter spacing keeps the longest date on one line. */
  date: { letterSpacing: scale(-0.35) },
  column: { width: scale(TIME_COLUMN), flexShrink: 0, paddingLeft: scale(16), paddingTop: verticalScale(1) },
});
