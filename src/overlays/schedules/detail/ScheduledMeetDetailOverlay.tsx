import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Colors } from '~/components/ui';
import { scheduleLoader } from '../loadSchedule';
import { ScheduleFacts } from './ScheduleFacts';
import { ScheduleHeader } from './ScheduleHeader';

/** A week of a schedule whose meet has not been created yet. */
export default class ScheduledMeetDetailOverlay extends BaseOverlay<{
  scheduleId: string;
  timestamp: string;
}> {
  private readonly loader = scheduleLoader(this.route.data.scheduleId);

  override async onActive(): Promise<void> {
    if (!this.loader.value) await this.loader.load();
  }

  override template() {
    const { timestamp } = this.route.data;
    // The URL can be typed by hand.
    if (!/^\d{1,11}$/.test(timestamp)) return <UnavailablePageSharedComponent onBack={this.close} />;
    return (
      <LoaderPage loader={this.loader} onBack={this.close}>
        {(schedule) => (
          <View style={styles.page}>
            <ScheduleHeader
              title={schedule.name}
              tag={i18n.s('ScheduledMeetDetailOverlay:scheduled_meet')}
              tagColor={Colors.YELLOW}
              onBack={this.close}
            />
            <ScheduleFacts schedule={schedule} occurrence={Number(timestamp)} />
          </View>
        )}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
