/*
 * A form overlay that edits one of the user's coach profiles, or creates one when the route has no
 * coach id. The form starts from the stored coach, saves a changed copy through the coach service
 * and then leads to the detail overlay. Switching the status and deleting run beside the form as
 * actions of their own, each offered in an action sheet first. The coach is looked up in the
 * user's state at each use, so the overlay holds no copy that could go stale.
 */
import { type CoachRecord, MAX_LENGTH } from 'contract';
import { StyleSheet } from 'react-native';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, Form, FormFrame } from '~/components/forms';
import { LoadingPage } from '~/components/loading';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Button, Colors, OverlayHeader, scale, TextField } from '~/components/ui';
import type { ActionSheetOption } from '~/stores/app';
import type { Coach } from '~/stores/coaches';
import { NavigationPushTypes } from '~/stores/navigation';
import { CoachSportChoice } from './CoachSportChoice';
import { CoachStatusBar } from './CoachStatusBar';
import {
  changedCoach,
  coachDetailUri,
  confirmCoachDeletion,
  isActive,
  ownCoach,
  switchCoachStatus,
} from './ownCoach';

const text = (key: string) => i18n.s(`ManageCoachProfileOverlay:${key}`);

/** Creates a coach profile, or with `coachId` edits one of the user's own. */
export default class ManageCoachProfileOverlay extends BaseOverlay<{ coachId?: string; sportId?: number }> {
  private readonly isEdit = Boolean(this.route.data.coachId);
  /**
   * Without an id in the route this is NaN, which equals no id, so the coach getter finds nothing
   * while creating.
   */
  private readonly coachId = Number(this.route.data.coachId);

  /**
   * Has to come after coachId, because the initial values read the coach getter and fields are set
   * in order. The sport is that of the coach, else the one from the route, else the only one left;
   * 0 means none is chosen yet.
   */
  private readonly form = new Form({
    initial: {
      sportId: this.coach?.sportId ?? (Number(this.route.data.sportId) || this.onlySportId),
      experience: this.coach?.experience ?? '',
      rate: this.coach?.rate ?? '',
      notes: this.coach?.notes ?? '',
    },
    save: async (values, changes) => {
      const { coaches, players } = this.stores.services;
      // An edit applies just the changed values to the stored coach, a new profile takes all
      // values of the form.
      const coach = this.coach
        ? changedCoach(this.coach, changes)
        : changedCoach(coaches.generateNewCoach(), values);
      const response = await coaches.coach.saveCoach(coach, { draft: this });
      // Awaited, so the save does not resolve before the sport profile has been rebuilt; a failed
      // save skips it.
      if (response.isSuccess) await players.buildSportProfile(coach.userId, coach.sportId);
      return response as APIResponse<CoachRecord>;
    },
    onSuccess: async ({ body }) => {
      const { navigation } = this.stores.services;
      // If the coach's detail overlay is open already, closing this one is enough. Otherwise the
      // detail replaces the form.
      const uri = coachDetailUri(body.id);
      if (navigation.getComponentsByUrlFragment(uri).length) await this.close();
      else await navigation.postFrom(this, uri, null, NavigationPushTypes.REPLACE);
    },
  });

  private readonly switchStatus = new AsyncAction(async (coach: Coach) => {
    // With unsaved edits the overlay stays open, so that switching the status does not discard
    // typed text.
    if ((await switchCoachStatus(coach)) && !this.form.isDirty) await this.close();
  });

  private readonly deletion = new AsyncAction(async () => {
    const { app, coaches, navigation } = this.stores.services;
    // A failed deletion leaves both overlays open.
    if (!(await coaches.coach.deleteCoachProfile(this.coachId)).isSuccess) return;
    const uri = coachDetailUri(this.coachId);
    const detail = this.stores.states.navigation.overlays.find(({ route }) => route.uri === uri);
    // The detail overlay of the deleted coach goes first and without a transition, so that closing
    // this one does not lead back to it.
    if (detail) await navigation.pop(detail.componentId, { transition: false, activate: false });
    await this.close();
    app.ui.indicate(i18n.s('CoachDetailOverlay:coach_deleted'));
  });

  private get coach(): Coach | undefined {
    return ownCoach(this.coachId);
  }

  /** The user's sports without a coach profile. */
  private get sports() {
    // With sports 1, 2 and 3 and a coach profile for 2, this leaves 1 and 3.
    const { sports, coaches } = this.stores.states.user;
    return sports.filter(({ id }) => !coaches.some(({ sportId }) => sportId === id));
  }

  /**
   * Preselects the sport when there is nothing to choose between; with none or several left it is
   * 0.
   */
  private get onlySportId(): number {
    return this.sports.length === 1 ? this.sports[0]!.id : 0;
  }

  /**
   * Notes are optional. A sport id of 0 or an empty text makes the form invalid, and an edit also
   * needs at least one change.
   */
  private get isValid(): boolean {
    const { sportId, experience, rate } = this.form.values;
    return Boolean(sportId && experience && rate) && (!this.isEdit || this.form.isDirty);
  }

  private offer(option: ActionSheetOption): void {
    this.stores.services.app.ui.showActionSheet({
      title: text('manage_coach_profile_title'),
      options: [option],
    });
  }

  /**
   * Choosing the option only opens a confirmation; the deletion runs after that.
   */
  private readonly onShowCoachOption = () =>
    this.offer({
      icon: 'ico-trash',
      text: text('delete_coach_profile'),
      textColor: Colors.RED,
      action: () => confirmCoachDeletion(this.deletion.run),
    });

  /**
   * A press on the switch does not change the status yet, it offers the change as the single
   * option of a sheet.
   */
  private onTouchSwitch(coach: Coach): void {
    const label = text(isActive(coach) ? 'deactivate_option' : 'activate_option');
    this.offer({ text: label, action: () => void this.switchStatus.run(coach) });
  }

  override template() {
    const { coach, form, isEdit } = this;
    // During a deletion the coach can vanish from the user's list before this overlay has closed.
    // The loading page covers that moment, which would otherwise show the profile as unavailable.
    if (isEdit && !coach)
      return this.deletion.isBusy ? (
        <LoadingPage onBack={this.close} />
      ) : (
        <UnavailablePageSharedComponent onBack={this.close} />
      );
    const header = (
      <>
        <OverlayHeader
          showBackButton
          onBack={this.close}
          title={text(isEdit ? 'manage_coach_profile_title' : 'create_coach_profile_title')}
          buttons={[
            isEdit && { icon: 'ico-more', label: i18n.s('common:more'), action: this.onShowCoachOption },
          ]}
        />
        {coach && <CoachStatusBar coach={coach} onSwitch={() => this.onTouchSwitch(coach)} />}
      </>
    );
    const label = text(isEdit ? 'btn_manage' : 'btn_create');
    // The sport can be chosen only while creating; an existing profile keeps its own.
    return (
      <FormFrame
        header={header}
        footer={<Button label={label} disabled={!this.isValid} {...form.button()} />}
      >
        {!isEdit && <CoachSportChoice sports={this.sports} {...form.field('sportId')} />}
        {(['experience', 'rate', 'notes'] as const).map((field) => (
          <TextField
            key={field}
            multiline
            label={text(field)}
            placeholder={field === 'notes' ? undefined : text(`${field}_placeholder`)}
            style={field === 'experience' ? styles.long : styles.short}
            maxLength={MAX_LENGTH.text}
            {...form.text(field)}
          />
        ))}
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({ long: { minHeight: scale(96) }, short: { minHeight: scale(72) } });
