import { MeetStatus, MeetType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { TabPanes } from '~/components/tabs';
import { SvgIcon, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import type { RouteRecord } from '~/stores/navigation';
import { MaybeReminderModal } from './footer/MaybeReminderModal';
import { MeetDetailFooterComponent } from './footer/MeetDetailFooterComponent';
import { MeetDetailModalComponent } from './golf/MeetDetailModalComponent';
import { MeetListing } from './listing/MeetListing';
import { MeetDetailHeader } from './page/MeetDetailHeader';
import { type MeetRouteData, MeetPage } from './page/MeetPage';
import { MeetPane } from './page/MeetPane';
import { SharedLoadingComponent } from './page/SharedLoadingComponent';
import { ParticipantSheetOpener } from './participants/ParticipantSheetOpener';
import { MeetFooterRequestMoreSlotModalComponent } from './plusOne/MeetFooterRequestMoreSlotModalComponent';

/** The meet page: details and RSVP. */
export default class MeetDetailOverlay extends BaseOverlay<MeetRouteData> {
  private readonly page: MeetPage;

  constructor(props: object, route: RouteRecord<MeetRouteData>) {
    super(props, route);
    const { meetId, meetRefId } = route.data;
    this.componentName = `MeetDetail-${meetId ?? meetRefId}`;
    this.page = new MeetPage(route.data, this);
  }

  override async init(): Promise<void> {
    await this.page.loader.load();
    await this.onActive();
  }

  override async onActive(): Promise<void> {
    this.page.tabs.visit();
    await this.page.followCalendar();
  }

  override async onResume(): Promise<void> {
    await this.page.loader.load();
    this.page.tabs.visit();
  }

  override template() {
    const { loader, tabs } = this.page;
    const skeleton = (
      <SharedLoadingComponent
        context={tabs.active === 'chat' ? 'meet-chat' : 'meet-detail'}
        onBack={this.close}
      />
    );
    return (
      <LoaderPage loader={loader} context="meet" skeleton={skeleton} onBack={this.close}>
        {(meet) => this.renderMeet(meet)}
      </LoaderPage>
    );
  }

  private renderMeet(meet: Meet) {
    const { page } = this;
    if (meet.type === MeetType.Listing) return <MeetListing meet={meet} onBack={this.close} />;
    return (
      <View style={styles.page}>
        <MeetDetailHeader page={page} meet={meet} onClose={this.close} />
        {meet.status === MeetStatus.Cancelled && <CancelledNote />}
        <TabPanes tabs={page.tabs}>{(tab) => <MeetPane tab={tab} page={page} />}</TabPanes>
        {page.hasFooter && <MeetDetailFooterComponent page={page} meet={meet} />}
        <ParticipantSheetOpener page={page} meet={meet} />
        <MaybeReminderModal page={page} meet={meet} />
        <MeetDetailModalComponent page={page} meet={meet} onLeave={this.close} />
        <MeetFooterRequestMoreSlotModalComponent page={page} meet={meet} />
      </View>
    );
  }
}

const CancelledNote = () => (
  <View role="alert" style={styles.cancelled}>
    <SvgIcon name="ico-cancelled" size={18} color={Colors.WHITE} />
    <Text size={13} weight={700} color={Colors.WHITE} style={styles.words}>
      {i18n.s('channels:meet.cancelled')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  cancelled: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: verticalScale(11),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.RED,
  },
  words: { flex: 1 },
});
