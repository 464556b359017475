import { ErrorCode } from 'contract';
import { action, observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { sendDraft } from '~/components/activityForm';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, FormFrame, showFirstError } from '~/components/forms';
import { LoadingPage } from '~/components/loading/LoadingPage';
import { Button, FieldError, OverlayHeader, verticalScale } from '~/components/ui';
import { systemAlert } from '~/platform/system-alert';
import { editableCopy } from '~/stores/base';
import { failureText } from '~/stores/base/failureText';
import type { Meet } from '~/stores/meets';
import { NavigationPushTypes } from '~/stores/navigation';
import { fillDuplicate, fillNewDraft, type NewMeetOptions } from './drafts';
import { MeetEditor } from './MeetEditor';
import { MeetForm } from './MeetForm';

interface RouteData extends NewMeetOptions {
  meetId?: string;
  referenceMeetId?: string;
  /** "notes" focuses the notes, any other value the name. */
  inputFocus?: string;
}

/** Creates, edits or duplicates a meet. The pages that it opens change the same draft, `states.meets.draftMeet`. */
export default class UpsertMeetOverlay extends BaseOverlay<RouteData> {
  @observableRef accessor editor: MeetEditor | null = null;
  @observable private accessor isSaved = false;
  private isClosed = false;

  override async init(): Promise<void> {
    const { states, services } = this.stores;
    const { meetId, referenceMeetId } = this.route.data;
    const sourceId = Number(meetId ?? referenceMeetId);
    if (!meetId && !referenceMeetId) return this.start();

    const source = states.meets.getByMeetId(sourceId) ?? (await services.meets.loadMeetById(sourceId)).model;
    if (this.isClosed) return;
    if (source && !source.notAuthorized) return this.start(source);
    services.app.ui.indicateError();
    await this.close();
  }

  /** A second form, opened above this one from the tutorial, replaces the shared draft. */
  override async onActive(): Promise<void> {
    if (this.editor) this.stores.states.meets.draftMeet = this.editor.meet;
  }

  override async destroy(): Promise<void> {
    this.isClosed = true;
  }

  @action private start(source?: Meet): void {
    const { states, services } = this.stores;
    const { data } = this.route;
    if (source && data.meetId) {
      states.meets.draftMeet = editableCopy(source);
      this.editor = new MeetEditor(states, states.meets.draftMeet, 'edit');
      return;
    }
    const draft = services.meets.generateNewMeet();
    if (source) fillDuplicate(states, draft, source);
    else fillNewDraft(states, draft, data);
    this.editor = new MeetEditor(states, draft, source ? 'duplicate' : 'new', source);
  }

  readonly save = new AsyncAction(async () => {
    const { editor } = this;
    if (this.isSaved || !editor) return;
    if (!editor.prepareToSave()) return showFirstError();
    const { app, meets, navigation } = this.stores.services;
    // The error of an earlier attempt would hide the outcome of this one.
    app.ui.cancelIndicate();
    await navigation.popByUrlFragment('/overlays/upsert-club-activity/meet');
    const { meet, savedValues, sendNotifications } = editor;
    const response = await sendDraft(meet, savedValues, () =>
      meets.meet.saveMeet(meet, !sendNotifications, { silent: true }),
    );
    if (response.isOutdated) return;
    if (!response.isSuccess) return this.showRefusal(response);

    this.isSaved = true;
    if (editor.isEditing) app.ui.indicate(i18n.s('UpsertMeetOverlay:meet_updated'));
    if (editor.isEditing) return this.close();
    const uri = `/overlays/meet-detail/${response.body.id}`;
    // The choice of a club before this form is done too. A form that was opened since stays.
    const forms = navigation.getComponentsByUrlFragment('create-meet');
    const done = forms.slice(0, forms.indexOf(this) + 1);
    await navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE);
    for (const { componentId } of done) void navigation.pop(componentId, { activate: false });
  });

  private showRefusal(response: APIResponse): void {
    const { errorCode, status, isWorthRetrying } = response;
    const { ui } = this.stores.services.app;
    if (errorCode === ErrorCode.StartDatetimeInPast)
      systemAlert(i18n.s('UpsertMeetOverlay:meet_header'), i18n.s('UpsertMeetOverlay:meet_past_err'));
    else if (errorCode === 'too_many') ui.indicateError(i18n.s('UpsertMeetOverlay:too_many'));
    else if (errorCode === 'last_admin')
      ui.indicateError(i18n.s('UpsertScheduleOverlay:need_at_least_1_host'));
    else if (status === 403)
      ui.indicateError(i18n.s(`UpsertMeetOverlay:not_allowed${this.editor!.isEditing ? '' : '.new'}`));
    else ui.indicateError(isWorthRetrying ? i18n.s('UpsertMeetOverlay:save_failed') : failureText(response));
  }

  override template() {
    const { editor } = this;
    if (!editor) return <LoadingPage onBack={this.close} />;
    const title = editor.isEditing
      ? i18n.s('MeetDetailOverlay:edit_meet')
      : i18n.s('UpsertMeetOverlay:create_meet');
    const isIncomplete = editor.wasSubmitted && editor.missing.length > 0;
    return (
      <FormFrame
        hasCards
        isBusy={this.save.isBusy}
        header={<OverlayHeader title={title} showBackButton onBack={this.close} />}
        footer={
          <View style={styles.footer}>
            {/* The rows that are marked may be scrolled out of view. */}
            <FieldError error={isIncomplete ? i18n.s('UpsertMeetOverlay:incomplete') : undefined} />
            <Button label={editor.isEditing ? i18n.s('common:save') : title} {...this.save.button()} />
          </View>
        }
      >
        <MeetForm editor={editor} inputFocus={this.route.data.inputFocus} />
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  footer: { gap: verticalScale(8) },
});
