/*
 * Carries out decisions about one participant, asking the viewer first where that is needed.
 * `confirm` and `onDeleteUser` both end in `decide`, which notes the pressed button in `pressed`
 * and then sends the request; `isBusy` reads the same map, so a button that observes it follows
 * the request. A removal goes from `onOpenDeleteUserAlert` through the prompt to `onDeleteUser`
 * and `remove`, unless `explainFreeze` takes the prompt's place. The meet, the clock and the sheet
 * are read from the tab at each call.
 */
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { displayName, isCancellationFrozen, isGuest, ownName } from '~/components/participants';
import { hasOtherHosts, type MeetParticipant } from '~/stores/meets';
import type { ParticipantsTab } from './ParticipantsTab';

const text = (key: string, values?: Record<string, string | number>) =>
  i18n.s(`MeetDetailParticipantsComponent:${key}`, values);

/**
 * Built anew for each prompt, so its text is looked up when the prompt opens and not when the
 * module loads.
 */
const dismissButton = () => ({ key: 'cancel', text: i18n.s('common:dismiss'), textColor: Colors.DARKGRAY });

/** The tiles of the statuses have names such as "status.1". */
const kindOf = (button: string) => button.split('.')[0];

/** Confirming and removing participants, with their confirmation prompts. */
export class ParticipantActions extends BaseComponentModel {
  private readonly tab: ParticipantsTab;
  /** The buttons that were pressed for a participant, until the server has responded. */
  private readonly pressed = observable.map<number, readonly string[]>();

  /**
   * The tab creates this object in a field initializer, before its own constructor has assigned
   * `meet`. Only the reference may be kept here; reading the meet has to wait for a later call.
   */
  constructor(tab: ParticipantsTab) {
    super();
    this.tab = tab;
  }

  get canChatHosts(): boolean {
    return hasOtherHosts(this.tab.meet);
  }

  readonly onChatHosts = (): void => void this.stores.services.meets.meet.onChatHosts(this.tab.meet.id);

  /**
   * A guest carries the user id of the player who brings them in `referenceId`, so comparing it
   * with the viewer's id is enough.
   */
  isOwnGuest(participant: MeetParticipant): boolean {
    return isGuest(participant) && participant.referenceId === this.stores.states.user.userId;
  }

  private pressedFor({ id }: MeetParticipant): readonly string[] {
    return this.pressed.get(id) ?? [];
  }

  /** Without a `button`: whether any decision about the participant is being sent. */
  isBusy(participant: MeetParticipant, button?: string): boolean {
    const pressed = this.pressedFor(participant);
    return button === undefined ? pressed.length > 0 : pressed.includes(button);
  }

  /**
   * Changes who is in or has a role. The button is busy until the server has done it. Several roles can be changed at the
   * same time, but only one status.
   */
  async decide(participant: MeetParticipant, button: string, send: () => Promise<unknown>): Promise<void> {
    // While "status.1" is being sent, "status.3" is dropped because both are of the kind "status";
    // a second press on the same button is dropped for the same reason. Nothing is awaited between
    // this check and the next line, so two quick presses cannot both pass.
    if (this.pressedFor(participant).some((other) => kindOf(other) === kindOf(button))) return;
    this.pressed.set(participant.id, [...this.pressedFor(participant), button]);
    await send();
    // Read again after the wait, because other buttons may have been pressed meanwhile. With `[a,
    // b]` in the map, finishing `a` leaves `[b]`; a list remembered from before the wait would
    // lose `b`.
    const others = this.pressedFor(participant).filter((other) => other !== button);
    this.pressed.set(participant.id, others);
  }

  /** A host may exceed the number of places, after a confirmation prompt. */
  async confirm(participant: MeetParticipant): Promise<void> {
    const { meet, sheet } = this.tab;
    const { app, meets } = this.stores.services;
    const status = MeetParticipantStatus.Approved;
    const approve = () =>
      this.decide(participant, `status.${status}`, () =>
        meets.participant.updateParticipant(meet.id, { id: participant.id, status }),
      );
    // With a place left, the returned promise lasts as long as the request. On a full meet it
    // resolves once the prompt has been requested, and `approve` runs only if "add" is pressed.
    if (!meet.isFull) return approve();
    sheet.close();
    const player = ownName(participant) || i18n.s('common:player');
    app.ui.prompt({
      title: text('add_participant_on_full_title_alert', { player }),
      buttons: [
        dismissButton(),
        { key: 'add', text: i18n.s('common:add'), textColor: Colors.BLUE, action: approve },
      ],
    });
  }

  onOpenDeleteUserAlert(participant: MeetParticipant): void {
    const { meet, now, sheet } = this.tab;
    const { ui } = this.stores.services.app;
    sheet.close();
    // The start itself already counts as locked. Before it, the meet's cancellation rule decides.
    const isLocked = now >= meet.startDateTime || isCancellationFrozen(meet, now);
    // Stops only a viewer who is not a host and whose own guest is confirmed. A guest who is still
    // requested can be withdrawn even when the meet is locked.
    if (!this.tab.isHost && isLocked && participant.isConfirm && this.isOwnGuest(participant))
      return this.explainFreeze();
    // For viewer 7, a request with `referenceId` 9 is declined, while the request for their own
    // guest, which has `referenceId` 7, is removed.
    const isDeclining = participant.isRequested && participant.referenceId !== this.stores.states.user.userId;
    ui.confirm({
      title: this.removalQuestion(participant),
      no: i18n.s('common:dismiss'),
      yes: i18n.s(isDeclining ? 'common:decline' : 'common:remove'),
      onConfirm: () => this.onDeleteUser(participant),
    });
  }

  /** A user stays attached to the meet as a spectator; guests and reserved spots are deleted. */
  async onDeleteUser(participant: MeetParticipant): Promise<void> {
    const { meet, sheet } = this.tab;
    sheet.close();
    // The meet can change while the prompt is open, so somebody who has left the list by then
    // causes no request.
    if (meet.participants.includes(participant))
      await this.decide(participant, 'remove', () => this.remove(participant));
  }

  private async remove(participant: MeetParticipant): Promise<void> {
    const { meet } = this.tab;
    const { app, meets } = this.stores.services;
    // The user's record survives, so roles, tags, team and position are cleared in the same
    // request that changes the status; otherwise the spectator would keep them.
    if (participant.referenceType === MeetParticipantType.User) {
      await meets.participant.updateParticipant(meet.id, {
        id: participant.id,
        status: MeetParticipantStatus.Spectator,
        isHost: false,
        isCoach: false,
        isReferee: false,
        tags: [],
        externalReference: null,
        teamId: null,
        positionId: null,
      });
      return;
    }
    // Taken before the deletion, while the participant is still part of the meet that
    // `displayName` receives.
    const name = displayName(meet, participant);
    const { isSuccess } = await meets.participant.deleteParticipant(meet.id, participant.id);
    if (isSuccess)
      app.ui.indicate(text(isGuest(participant) ? 'plus_one_remove' : 'player_removed', { name }));
  }

  private explainFreeze(): void {
    const { meet, now } = this.tab;
    const contact = {
      key: 'contact',
      text: i18n.s('MeetDetailFooterComponent:contact_host'),
      textColor: Colors.BLUE,
      action: this.onChatHosts,
    };
    // The start is tested first, since a cancellation freeze may hold at the same time. The
    // threshold is in seconds: 86,400 / 3600 gives 24 hours for the text.
    this.stores.services.app.ui.prompt({
      body:
        now >= meet.startDateTime
          ? text('meet_started_1_alert_description')
          : text('cancellation_freeze_1_alert_description', { hours: meet.cancellationThreshold / 3600 }),
      buttons: [dismissButton(), ...(this.canChatHosts ? [contact] : [])],
    });
  }

  /**
   * The parts are joined without a separator: the name brings its own leading space, and further
   * gaps must come from the translations. The guest is mentioned only for the player who brings
   * one; without the first test a guest would match their own entry.
   */
  private removalQuestion(participant: MeetParticipant): string {
    const { meet } = this.tab;
    const { isRequested, referenceId } = participant;
    const hasGuest =
      !isGuest(participant) &&
      meet.participants.some((other) => isGuest(other) && other.referenceId === referenceId);
    return [
      isRequested && !this.isOwnGuest(participant) ? text('decline_request') : i18n.s('common:remove'),
      ` ${displayName(meet, participant)}`,
      hasGuest ? text('and_their_+1') : '',
      text(isRequested ? 's_request' : 'from_this_meet'),
    ].join('');
  }
}
