import { MeetParticipantStatus, MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { cardStyle, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

const { Approved, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;
const UNDECIDED: readonly MeetParticipantStatus[] = [Hold, Invited, Requested, Maybe, Waitlist];

/** A meet that does not exist yet has no id, and its card cannot be pressed. */
type CardMeet = Pick<Meet, 'name' | 'startDateTime' | 'location' | 'community'> &
  Partial<Pick<Meet, 'id' | 'status' | 'userParticipant'>>;

function dateColor({ id, status, userParticipant: own }: CardMeet): string {
  if (!id) return Colors.WHITEGRAY;
  if (status === MeetStatus.Cancelled) return Colors.LIGHTRED;
  if (!own) return Colors.LIGHTGRAY;
  if (own.isHost || own.isCoach || own.status === Approved) return Colors.GREEN;
  return UNDECIDED.includes(own.status) ? Colors.YELLOW : Colors.LIGHTGRAY;
}

/** A meet's date, time, name and place. The colour of the date shows the user's part in it. */
export const SmallMeetCard = observer(({ meet }: { meet: CardMeet }) => {
  const start = getMoment(meet.startDateTime * 1000, meet.community?.timezone);
  const content = (
    <>
      <View style={[styles.date, { backgroundColor: dateColor(meet) }]}>
        {meet.status === MeetStatus.Cancelled && (
          <Text type="badge" uppercase align="center" color={Colors.RED}>
            {i18n.s('meets:cancelled')}
          </Text>
        )}
        <Text size={11.5} align="center">
          {start.format(i18n.s('datetime:short_date_format'))}
        </Text>
        <Text size={13.5} weight={800} align="center">
          {start.format(i18n.s('datetime:time_format'))}
        </Text>
      </View>
      <View style={styles.words}>
        <Text type="item" numberOfLines={2}>
          {meet.name}
        </Text>
        <View style={styles.place}>
          <SvgIcon name="ico-map-pin" size={12} color={Colors.DARKGRAY} />
          <Text type="note" numberOfLines={1} style={styles.shrinks}>
            {meet.location?.name ?? i18n.s('common:to_be_determined')}
          </Text>
        </View>
      </View>
    </>
  );
  if (!meet.id) return <View style={[cardStyle, styles.card]}>{content}</View>;
  return (
    <Touchable
      style={[cardStyle, styles.card]}
      onPress={() => stores.services.navigation.post(`/overlays/meet-detail/${meet.id}`)}
    >
      {content}
      <SvgIcon name="ico-arrow-right" size={14} color={Colors.MEDIUMGRAY} />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(10) },
  date: { width: scale(92), paddingVertical: scale(8), borderRadius: scale(12) },
  words: { flex: 1 },
  place: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  shrinks: { flexShrink: 1 },
});
