/*
 * Derives a short date label from the meet's status and times, then draws it below the sport icon.
 * Without a label the foot is left out and the icon grows from 17 to 22.
 */
import { MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { Colors, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

/**
 * In seconds, like `startDateTime`: 604,800.
 */
const WEEK = 7 * 86_400;

/** The meet's day, or that it was canceled or has ended; null while the meet is not cached. */
function dateOf(meet: Meet | undefined): string | null {
  if (!meet?.startDateTime) return null;
  // Checked before the time, so a canceled meet still says so after its end.
  if (meet.status === MeetStatus.Cancelled) return i18n.s('common:cancelled');
  const { app } = stores.states;
  // Tests the end, not the start, so a meet in progress still shows its day.
  if (app.isPast(meet.startDateTime + meet.duration)) return i18n.s('common:ended.short');
  // True from a week before the start. A meet in 3 days passed that point 4 days ago and shows the
  // weekday format; one in 10 days shows the date.
  const isSoon = app.isPast(meet.startDateTime - WEEK);
  // Moments count in milliseconds, and the community's time zone decides which day it is.
  const start = getMoment(meet.startDateTime * 1000, meet.community?.timezone);
  return capitalize(start.format(i18n.s(isSoon ? 'datetime:day_only' : 'datetime:short_date_format')));
}

/** A meet in a list of chats: its sport, and the day below it. */
export const MeetLeaf = observer(({ meet, size }: { meet: Meet | undefined; size: number }) => {
  const date = dateOf(meet);
  const sport = meet?.sport?.key;
  return (
    <View style={[styles.leaf, { width: scale(size), height: scale(size) }]}>
      <View style={styles.sport}>
        <SvgIcon name={(sport && SPORT_ICON_MAP[sport]) || 'ico-calendar'} size={date ? 17 : 22} />
      </View>
      {date && (
        <View style={styles.foot}>
          <Text size={9} weight={700} color={Colors.WHITE} align="center" numberOfLines={2}>
            {date}
          </Text>
        </View>
      )}
    </View>
  );
});

/**
 * `overflow` clips the black foot to the rounded corners.
 */
const styles = StyleSheet.create({
  leaf: { borderRadius: scale(12), overflow: 'hidden', backgroundColor: Colors.GREEN },
  sport: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  foot: { paddingVertical: scale(1), backgroundColor: Colors.BLACK },
});
