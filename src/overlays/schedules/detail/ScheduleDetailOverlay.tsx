import { ScheduleStatus } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPage } from '~/components/loading';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { Colors, Notice } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { scheduleLoader } from '../loadSchedule';
import { ScheduleDetailsMeetsPaneComponent } from '../meets/ScheduleDetailsMeetsPaneComponent';
import { ScheduleDetailsFooter } from './ScheduleDetailsFooter';
import { ScheduleFacts } from './ScheduleFacts';
import { ScheduleHeader } from './ScheduleHeader';

/** One weekly schedule: its settings with the actions on it, and its meets. */
export default class ScheduleDetailOverlay extends BaseOverlay<{ scheduleId: string }> {
  private readonly loader = scheduleLoader(this.route.data.scheduleId);
  private readonly tabs = new PageTabs<'details' | 'meets'>(this, {
    keys: () => ['details', 'meets'],
    title: (key) => (key === 'details' ? i18n.s('common:details') : i18n.s('common:meets')),
  });

  /** Also reloads a cached schedule: an edit sends the whole of it, and would undo a change that was missed. */
  override async onActive(): Promise<void> {
    this.tabs.visit();
    await this.loader.load();
  }

  private readonly onShare = () =>
    void this.stores.services.navigation.post(`/overlays/schedules/${this.route.data.scheduleId}/share`);

  private renderPage(schedule: Schedule) {
    const isPaused = schedule.status === ScheduleStatus.Suspended;
    const tag = i18n.s('ScheduleDetailOverlay:schedule');
    return (
      <View style={styles.page}>
        <ScheduleHeader
          title={schedule.name}
          tag={isPaused ? `${tag} • ${i18n.s('ScheduleDetailOverlay:paused')}` : tag}
          tagColor={isPaused ? Colors.DARKGRAY : Colors.GREEN}
          buttons={[
            schedule.group?.isUserGated && {
              icon: 'ico-share',
              label: i18n.s('ShareScheduleOverlay:title'),
              action: this.onShare,
            },
          ]}
          onBack={this.close}
        />
        <TabStrip tabs={this.tabs} />
        <TabPanes tabs={this.tabs}>
          {(key) =>
            key === 'details' ? (
              <>
                {schedule.group?.hasDeleted(schedule.contextData) && (
                  <Notice text={i18n.s('groups:tags_deleted')} />
                )}
                <ScheduleFacts schedule={schedule} />
                <ScheduleDetailsFooter schedule={schedule} onClose={this.close} />
              </>
            ) : (
              <ScheduleDetailsMeetsPaneComponent schedule={schedule} tabs={this.tabs} />
            )
          }
        </TabPanes>
      </View>
    );
  }

  override template() {
    return (
      <LoaderPage loader={this.loader} onBack={this.close}>
        {(schedule) => this.renderPage(schedule)}
      </LoaderPage>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
