import { MeetStatus } from 'contract';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { CancellationFact } from '~/components/details/CancellationFact';
import { DUPRSubmissionInfo } from '~/components/participants';
import type { Meet } from '~/stores/meets';
import { MeetDetailBodyGroupSectionGolfSlotsComponent } from '../golf/MeetDetailBodyGroupSectionGolfSlotsComponent';
import type { MeetPage } from '../page/MeetPage';
import { FeeFact, FormatFact } from './FormatAndFee';
import { MeetDetailGroup } from './MeetDetailGroup';
import { MeetNotes } from './MeetNotes';
import { ParticipantStrip } from './ParticipantStrip';
import { MeetPlaceFact } from './MeetPlaceFact';
import { TimeFact } from './TimeFact';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The details tab of a meet. */
export class MeetDetail extends BaseComponent<Props> {
  override template({ page, meet }: Props) {
    const refresher = (
      <RefreshControl refreshing={page.loader.isRefreshing} onRefresh={() => void page.loader.refresh()} />
    );
    return (
      <ScrollView refreshControl={refresher} style={styles.page} contentContainerStyle={styles.content}>
        {meet.groupRef && <MeetDetailGroup meet={meet} />}
        <View style={styles.facts}>
          <TimeFact meet={meet} />
          <CancellationFact
            threshold={meet.cancellationThreshold}
            isOff={meet.status === MeetStatus.Cancelled}
          />
          <MeetPlaceFact meet={meet} />
          <FormatFact meet={meet} />
          <FeeFact
            meet={meet}
            onMakePayment={page.tabs.has('payment') ? () => page.tabs.select('payment') : undefined}
          />
          <DUPRSubmissionInfo meet={meet} />
        </View>
        <MeetDetailBodyGroupSectionGolfSlotsComponent meet={meet} />
        <ParticipantStrip meet={meet} onPress={() => page.tabs.select('participants')} />
        <MeetNotes meet={meet} />
      </ScrollView>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: verticalScale(24) },
  facts: { paddingVertical: verticalScale(6) },
});
