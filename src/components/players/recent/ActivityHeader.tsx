/*
 * Heads a recent activity with its sport's disc, a title and a line of notes. Sport and time zone
 * are looked up in Storage by id; a part that is missing drops out and the others move up.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Storage } from '~/common/storage';
import { formatPast, getMoment } from '~/common/time';
import { SportDisc } from '~/components/sports/SportDisc';
import { sportName } from '~/components/sports/sportNames';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { RecentActivity } from '~/stores/players';

export const ActivityHeader = observer(({ activity }: { activity: RecentActivity }) => {
  const { name, sport_id, start_datetime, community_id } = activity;
  const sport = Storage.sports.getSportById(sport_id);
  const zone = community_id ? Storage.communities.getById(community_id)?.timezone : undefined;
  // The start is in seconds and becomes milliseconds here. A missing or zero start stays falsy and
  // is filtered out below.
  const date = start_datetime && formatPast(getMoment(start_datetime * 1000, zone), 'short_date_format');
  // The first part left becomes the title. With a name, sport and date are the notes; without one,
  // the sport is the title and the date the only note.
  const [title, ...notes] = [name, sport && sportName(sport), date].filter(Boolean);
  return (
    <View style={styles.header}>
      <SportDisc sportId={sport_id} size={34} />
      <View style={styles.words}>
        <Text type="item" role="heading" numberOfLines={1}>
          {title}
        </Text>
        <Text type="note">{notes.join(' · ')}</Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(10),
    backgroundColor: Colors.WHITE,
  },
  words: { flex: 1 },
});
