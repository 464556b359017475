import { MeetParticipantTag } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { MeetParticipantAvatar } from '~/components/participants';
import { StatusPill, Text } from '~/components/ui';
import { type Meet, MEET_PARTICIPANT_TAG_UI, type MeetParticipant } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { FeeFact } from '../details/FormatAndFee';

interface Props {
  page: MeetPage;
  meet: Meet;
}

const { FeeWaived, Paid, Refunded, Unpaid } = MeetParticipantTag;
const SETTLED: readonly MeetParticipantTag[] = [Paid, FeeWaived, Refunded];

/** What the user is to pay, to whom, and whether that is done. */
export class MeetPayment extends BaseComponent<Props> {
  override componentName = 'MeetPayment';

  override template({ meet }: Props) {
    const { userParticipant: own, userPaymentCollector: collector } = meet;
    if (!own) return null;
    const tag = own.tags.find((each) => SETTLED.includes(each)) ?? Unpaid;
    return (
      <ScrollView style={styles.page}>
        <FeeFact meet={meet} />
        <View style={styles.status}>
          <StatusPill
            label={i18n.s(`MeetDetailParticipantsComponent:${tag}`)}
            color={MEET_PARTICIPANT_TAG_UI[tag].color}
          />
        </View>
        {collector && collector !== own && <Collector participant={collector} />}
      </ScrollView>
    );
  }
}

const Collector = ({ participant }: { participant: MeetParticipant }) => (
  <View style={styles.collector}>
    <Text type="groupLabel" role="heading">
      {i18n.s('payment:payment_collector')}
    </Text>
    <MeetParticipantAvatar participant={participant} size={62} includeName />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: verticalScale(8), backgroundColor: Colors.WHITE },
  status: { paddingHorizontal: scale(16), paddingVertical: verticalScale(8) },
  collector: {
    alignItems: 'flex-start',
    gap: verticalScale(10),
    marginTop: verticalScale(8),
    padding: scale(16),
    borderTopWidth: scale(6),
    borderTopColor: Colors.LIGHTBLUE,
  },
});
