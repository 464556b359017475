import { ScheduleContext, ScheduleStatus, UserRole } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix, getCurrentTimestamp } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { FooterRow, MainButton, SmallButton, StatusLine } from '~/components/details/FooterParts';
import { AsyncAction } from '~/components/forms';
import { Colors, Footer } from '~/components/ui';
import type { Schedule } from '~/stores/schedules';
import { futureScheduledMeets, loadExistingMeets } from '../editor/futureMeets';
import { type ScheduleFooterView, scheduleFooterView } from './scheduleFooterView';

interface Props {
  schedule: Schedule;
  /** Closes the schedule's page. */
  onClose: () => Promise<void>;
}

const STATUS_TEXTS = {
  host: 'ScheduleDetailOverlay:is_host',
  coach: 'ScheduleDetailOverlay:is_coach',
  player: 'ScheduleDetailOverlay:is_player',
  staff: 'ZumaroAdminPrivilegeBanner:text',
};

/** The user's part in a schedule, and the actions that it allows. */
export class ScheduleDetailsFooter extends BaseComponent<Props> {
  private get ui() {
    return this.stores.services.app.ui;
  }

  private get service() {
    return this.stores.services.schedules.schedule;
  }

  private readonly onEdit = (): void => {
    const { contextId, id } = this.props.schedule;
    void this.stores.services.navigation.post(
      `/overlays/schedules/upsert-schedule/${ScheduleContext.Group}/${contextId}/${id}`,
    );
  };

  private readonly changeStatus = new AsyncAction(async () => {
    const { id, status } = this.props.schedule;
    const pauses = status === ScheduleStatus.Active;
    const { isSuccess } = await this.service.changeScheduleStatus(
      id,
      pauses ? ScheduleStatus.Suspended : ScheduleStatus.Active,
    );
    if (!isSuccess) return;
    this.ui.indicate(
      pauses
        ? i18n.s('ScheduleDetailOverlay:schedule_paused')
        : i18n.s('ScheduleDetailOverlay:schedule_activated'),
    );
  });

  /** Asks first if that opens meets, because their players are told at once. */
  private readonly resume = new AsyncAction(async () => {
    const { schedule } = this.props;
    const zone = schedule.community?.timezone ?? 'UTC';
    const existing = await loadExistingMeets(schedule);
    const meets = futureScheduledMeets(schedule, zone, getCurrentTimestamp(), existing);
    if (!meets.length) return this.changeStatus.run();
    const format = i18n.s('datetime:attendance_day_format');
    const dates = meets.map(({ refStartDateTime }) => formatDateFromUnix(refStartDateTime, zone, format));
    this.ui.confirm({
      body: i18n.s('ScheduleDetailOverlay:resume_alert', { dates: dates.join(', ') }),
      yes: i18n.s('ScheduleDetailOverlay:make_active'),
      onConfirm: this.changeStatus.run,
    });
  });

  private readonly delete = new AsyncAction(async () => {
    const { isSuccess } = await this.service.deleteSchedule(this.props.schedule.id);
    if (!isSuccess) return;
    this.ui.indicate(i18n.s('ScheduleDetailOverlay:schedule_deleted'));
    await this.props.onClose();
  });

  private readonly leave = new AsyncAction(async () => {
    const { id, userParticipant: own } = this.props.schedule;
    if (!own) return;
    const { isSuccess } = await this.service.deleteScheduleParticipant(
      id,
      own.referenceType,
      own.referenceId,
    );
    if (isSuccess) await this.props.onClose();
  });

  private readonly confirmDelete = () =>
    this.ui.confirm({
      body: i18n.s('ScheduleDetailOverlay:delete_schedule_alert_title'),
      yes: i18n.s('common:remove'),
      onConfirm: this.delete.run,
    });

  private readonly confirmLeave = () =>
    this.ui.confirm({
      body: i18n.s('ScheduleDetailOverlay:leave_schedule_alert'),
      onConfirm: this.leave.run,
    });

  private showMenu(menu: ScheduleFooterView['menu']): void {
    const options = {
      leave: { text: i18n.s('ScheduleDetailOverlay:leave_schedule'), action: this.confirmLeave },
      delete: { text: i18n.s('ScheduleDetailOverlay:delete_schedule'), action: this.confirmDelete },
    };
    this.ui.showActionSheet({
      title: this.props.schedule.name,
      options: menu.map((key) => ({ key: `${key}-schedule`, textColor: Colors.RED, ...options[key] })),
    });
  }

  override template({ schedule }: Props) {
    const view = scheduleFooterView({
      isClubAdmin: schedule.group?.isUserAdmin ?? false,
      isStaff: this.stores.states.user.role === UserRole.Admin,
      own: schedule.userParticipant,
      hostCount: schedule.participants.filter(({ isHost }) => isHost).length,
    });
    if (!view) return null;
    const { status, buttons, menu } = view;
    const isPaused = schedule.status === ScheduleStatus.Suspended;
    return (
      <Footer>
        {status && <StatusLine isIn text={i18n.s(STATUS_TEXTS[status])} />}
        <FooterRow>
          {menu.length > 0 && (
            <SmallButton
              icon="ico-more"
              label={i18n.s('common:more')}
              tone="blue"
              onPress={() => this.showMenu(menu)}
            />
          )}
          {buttons.includes('pause') && (
            <MainButton
              type={isPaused ? 'blue' : 'yellow-bg'}
              iconLeft={isPaused ? 'ico-play' : 'ico-pause'}
              label={
                isPaused ? i18n.s('ScheduleDetailOverlay:make_active') : i18n.s('ScheduleDetailOverlay:pause')
              }
              style={styles.pause}
              isBusy={this.changeStatus.isBusy || this.resume.isBusy}
              onPress={isPaused ? this.resume.run : this.changeStatus.run}
            />
          )}
          {buttons.includes('edit') && (
            <MainButton
              type={isPaused ? 'blue-stroke' : 'blue'}
              iconLeft="ico-pen"
              label={i18n.s('common:edit')}
              onPress={this.onEdit}
            />
          )}
          {buttons.includes('leave') && (
            <MainButton
              type="red-stroke"
              iconLeft="ico-cancelled"
              label={i18n.s('ScheduleDetailOverlay:leave_schedule')}
              isBusy={this.leave.isBusy}
              onPress={this.confirmLeave}
            />
          )}
        </FooterRow>
      </Footer>
    );
  }
}

// Its Vietnamese labels are much longer than that of the edit button.
const styles = StyleSheet.create({ pause: { flex: 1.4 } });
