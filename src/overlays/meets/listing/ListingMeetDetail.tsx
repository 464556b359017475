import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { capitalize } from '~/common/utilities';
import { Text } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { audienceText } from '~/components/details/audienceText';
import { Band } from '~/components/details/Band';
import { CancellationFact } from '~/components/details/CancellationFact';
import { Fact } from '~/components/details/Fact';
import { feeText } from '~/components/details/feeText';
import { hoursOf } from '../details/hoursOf';
import { MeetDetailGroup } from '../details/MeetDetailGroup';
import { ListingHosts } from './ListingHosts';

function lengthOf({ duration }: Meet): string {
  const hours = hoursOf(duration);
  return hours >= 24
    ? i18n.s('datetime:duration_days', { duration: hours / 24 })
    : i18n.s('datetime:duration_hours', { duration: hours });
}

/** The details of a listing: a meet that is organised outside the app. */
export const ListingMeetDetail = observer(({ meet }: { meet: Meet }) => {
  const { cancellationThreshold, location, notes, participants } = meet;
  const staff = participants.filter(
    (entry) => entry.referenceType === MeetParticipantType.User && (entry.isHost || entry.isCoach),
  );
  const fee = feeText(meet);
  const forWhom = audienceText(meet);
  const start = meet.startDateTimeLocalMoment.format(i18n.s('ScheduledMeetDetailOverlay:meet_time'));
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {meet.groupRef && <MeetDetailGroup meet={meet} context="listing" />}
      {staff.length > 0 && <ListingHosts staff={staff} />}
      <View style={styles.facts}>
        <Fact icon="ico-calendar" text={capitalize(start)} note={lengthOf(meet)} />
        <Fact
          icon="ico-map-pin"
          text={location?.name ?? i18n.s('common:to_be_determined')}
          note={location?.address}
        />
        {forWhom !== '' && <Fact icon="ico-ball-boy" text={forWhom} />}
        <CancellationFact threshold={cancellationThreshold} />
        {fee && <Fact icon="ico-tag" text={fee} />}
      </View>
      <Band>
        {notes !== '' && (
          <View style={styles.notes}>
            <Text type="item" role="heading">
              {i18n.s('CoachDetailInfoComponent:notes')}
            </Text>
            <Hyperlink text={notes} />
          </View>
        )}
        <Text type="note" align="center">
          {i18n.s('MeetDetailOverlay:host_listing_meets_des_before')}
          <Text
            role="link"
            size={12}
            weight={700}
            color={Colors.BLUE}
            onPress={() =>
              void stores.services.navigation.post(`/overlays/help/tutorials/manage-meet/${meet.id}`)
            }
          >
            {i18n.s('MeetDetailOverlay:host_listing_meets_des_middle')}
          </Text>
          {i18n.s('MeetDetailOverlay:host_listing_meets_des_after')}
        </Text>
      </Band>
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: verticalScale(24) },
  facts: { paddingVertical: verticalScale(6) },
  notes: { gap: verticalScale(4), marginBottom: verticalScale(12), paddingBottom: scale(2) },
});
