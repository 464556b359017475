/*
 * Renders a one-line strip with the sport icon, start time and name of a listing that it looks up
 * by id in the meets store. Because it is a MobX observer, it renders again when observable data
 * that it read changes.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { formatDateFromUnix } from '~/common/time';
import { SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';

/** The listing that the feedback is about, if it is in the store. */
export const ListingStrip = observer(({ meetId }: { meetId?: string | number }) => {
  // Without an id the lookup is skipped. Both a missing id and a failed lookup end in rendering
  // nothing, so callers need no check.
  const meet = meetId ? stores.states.meets.getByMeetId(meetId) : undefined;
  if (!meet) return null;
  const time = formatDateFromUnix(
    meet.startDateTime,
    meet.community?.timezone,
    i18n.s('datetime:time_format'),
  );
  return (
    <View style={styles.strip}>
      {meet.sport && <SvgIcon name={SPORT_ICON_MAP[meet.sport.key]} size={20} />}
      <Text size={14} weight={800}>
        {time}
      </Text>
      <Text size={14} weight={500} numberOfLines={1} style={styles.name}>
        {meet.name}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    padding: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.GREEN,
  },
  name: { flex: 1 },
});
