import { DenormalizedGroupScope, ScheduleStatus } from 'contract';
import { action, observable, observableRef } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { getCurrentTimestamp } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, FormFrame, showFirstError } from '~/components/forms';
import { LoaderPage } from '~/components/loading';
import { AlertBox, Button, Colors, FieldError, OverlayHeader, verticalScale } from '~/components/ui';
import { saveDraft, showPastMeets } from '../saveDraft';
import { openingNote } from '../scheduleTexts';
import { type ExistingMeets, futureScheduledMeets, loadExistingMeets } from './futureMeets';
import { ScheduleEditor } from './ScheduleEditor';
import { ScheduleNameAndNotes } from './ScheduleNameAndNotes';
import { UpsertScheduleMeetDetailsComponent } from './UpsertScheduleMeetDetailsComponent';
import { UpsertScheduleParticipantsComponent } from './UpsertScheduleParticipantsComponent';
import { UpsertScheduleWeeklyScheduleComponent } from './UpsertScheduleWeeklyScheduleComponent';

interface RouteData {
  context: string;
  contextId: string;
  /** Only when editing. */
  scheduleId?: string;
}

/** Creates or edits a club's weekly schedule. The pages that it opens use the same draft, `draftSchedule`. */
export default class UpsertScheduleOverlay extends BaseOverlay<RouteData> {
  @observableRef accessor editor: ScheduleEditor | null = null;
  @observable private accessor asksAboutExistingMeets = false;
  private readonly clubId = Number(this.route.data.contextId);
  private readonly loader = new Loader({ load: () => this.load(), cached: () => this.editor });
  private existingMeets: Promise<ExistingMeets> = Promise.resolve({ count: 0 });

  override async init(): Promise<void> {
    // With cached data the form opens at once, and the club's tags follow.
    this.start();
    await this.loader.load();
  }

  override async onActive(): Promise<void> {
    if (this.editor) this.stores.states.schedules.draftSchedule = this.editor.schedule;
  }

  private async load(): Promise<APIResponse> {
    const { groups, schedules } = this.stores.services;
    const { scheduleId } = this.route.data;
    const { Tags, User } = DenormalizedGroupScope;
    const [club, schedule] = await Promise.all([
      groups.group.loadGroupById(this.clubId, [Tags, User]),
      scheduleId && !this.editor ? schedules.loadScheduleById(scheduleId) : null,
    ]);
    this.start();
    return club.isSuccess ? (schedule ?? club) : club;
  }

  @action private start(): void {
    const { states, services } = this.stores;
    const { scheduleId } = this.route.data;
    const club = states.groups.getByGroupId(this.clubId);
    if (this.editor || !club?.community) return;
    if (scheduleId) {
      const stored = states.schedules.getByScheduleId(scheduleId);
      if (!stored) return;
      this.editor = ScheduleEditor.forEdit(club, stored);
      this.existingMeets = loadExistingMeets(stored);
    } else
      this.editor = ScheduleEditor.forNew(states, club, services.schedules.generateNewSchedule(club.id)!);
    states.schedules.draftSchedule = this.editor.schedule;
  }

  private readonly onPreSaveSchedule = (): void => {
    if (!this.editor?.prepareToSave()) return showFirstError();
    Keyboard.dismiss();
    if (this.editor.isUpdate) this.asksAboutExistingMeets = true;
    else void this.save.run(false);
  };

  private readonly save = new AsyncAction(async (updateExistingMeets: boolean) => {
    const { app, navigation } = this.stores.services;
    const { schedule, club, isUpdate } = this.editor!;
    this.asksAboutExistingMeets = false;
    schedule.updateExistingMeets = updateExistingMeets;

    const existing = await this.existingMeets;
    const fms = futureScheduledMeets(schedule, club.community!.timezone, getCurrentTimestamp(), existing);
    if (fms.length && schedule.status === ScheduleStatus.Active)
      return navigation.postFrom(this, `/overlays/schedules/confirm-schedule-meets/${schedule.id}`, {
        fms,
        isUpdate,
      });

    const saved = await saveDraft(schedule, isUpdate);
    if (!saved) return;
    await this.close();
    if (saved.hasErrors) await showPastMeets(saved);
    else if (isUpdate) app.ui.indicate(i18n.s('UpsertScheduleOverlay:schedule_updated'));
    // The page below may look as if nothing had been planned.
    else app.ui.indicate(openingNote(schedule));
  });

  private renderFooter({ isValid, isUpdate, wasSubmitted, missing }: ScheduleEditor) {
    // The rows that are marked may be scrolled out of view.
    const problem = missing.length
      ? i18n.s('UpsertMeetOverlay:incomplete')
      : i18n.s('UpsertScheduleOverlay:unchanged');
    return (
      <View style={styles.footer}>
        <FieldError error={wasSubmitted && !isValid ? problem : undefined} />
        <Button
          label={isUpdate ? i18n.s('common:update') : i18n.s('CreateChatOverlay:create')}
          type={isValid ? 'blue' : 'gray'}
          isBusy={this.save.isBusy}
          onPress={this.onPreSaveSchedule}
        />
      </View>
    );
  }

  override template() {
    const { editor } = this;
    if (!editor)
      return (
        <LoaderPage loader={this.loader} onBack={this.close}>
          {() => null}
        </LoaderPage>
      );
    const title = editor.isUpdate
      ? i18n.s('UpsertScheduleOverlay:update_schedule_title')
      : i18n.s('UpsertScheduleOverlay:create_schedule_title');
    return (
      <>
        <FormFrame
          hasCards
          isBusy={this.save.isBusy}
          header={<OverlayHeader title={title} showBackButton onBack={this.close} />}
          footer={<Observer>{() => this.renderFooter(editor)}</Observer>}
        >
          <UpsertScheduleWeeklyScheduleComponent editor={editor} />
          <UpsertScheduleMeetDetailsComponent editor={editor} />
          <ScheduleNameAndNotes schedule={editor.schedule} />
          {!editor.club.isExternal && <UpsertScheduleParticipantsComponent editor={editor} />}
        </FormFrame>
        <AlertBox
          visible={this.asksAboutExistingMeets}
          title={i18n.s('UpsertScheduleOverlay:existing_meets')}
          description={i18n.s('UpsertScheduleOverlay:description_change_time_alert')}
          buttons={[
            {
              key: '1',
              text: i18n.s('common:no'),
              textColor: Colors.DARKGRAY,
              action: () => this.save.run(false),
            },
            {
              key: '2',
              text: i18n.s('common:yes'),
              textColor: Colors.BLUE,
              action: () => this.save.run(true),
            },
          ]}
          onClose={() => (this.asksAboutExistingMeets = false)}
        />
      </>
    );
  }
}

const styles = StyleSheet.create({
  footer: { gap: verticalScale(8) },
});
