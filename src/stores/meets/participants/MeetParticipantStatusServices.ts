import { MeetParticipantStatus, MeetPrivacy } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import type { Confirmation } from '~/stores/app/widgets';
import type { Meet } from '../Meet';
import { JoinServices } from './JoinServices';
import { LeaveObstacle, obstacleToLeaving } from './joining';
import type { MeetParticipant } from './MeetParticipant';

const { Declined, Maybe, Requested, Spectator } = MeetParticipantStatus;
const WITHOUT_ROLES = { isHost: false, isCoach: false, isReferee: false };

type Question = Omit<Confirmation, 'onConfirm'>;

/** "Cancel" would read as a yes: players cancel a request and their place in a meet. */
const ask = (body: string, yes: string): Question => ({
  body: i18n.s(body),
  no: i18n.s('common:maybe_not'),
  yes: i18n.s(yes),
});

function leaveQuestion(own: MeetParticipant | undefined, losesRole = false): Question {
  if (losesRole) return ask('meets:leave_role.prompt', 'meets:leave_meet');
  if (own?.isWaitlist) return ask('meets:leave_waitlist.prompt', 'common:leave');
  return ask(own?.isHold ? 'meets:leave_hold.prompt' : 'meets:leave_meet.prompt', 'meets:leave_meet');
}

const withdrawalQuestion = (own: MeetParticipant | undefined): Question =>
  own?.isWaitlist || own?.isHold || own?.isConfirm
    ? leaveQuestion(own)
    : ask('common:cancel_request.prompt', 'common:cancel_request');

/** The signed-in user's RSVP to a meet: joining, declining, leaving and so on. */
export class MeetParticipantStatusServices extends JoinServices {
  /**
   * A pending request or a "maybe" is deleted rather than marked as declined. In a private meet, a "maybe" came from an
   * invitation, without which the user could no longer see the meet.
   */
  async onDecline(meetId: number): Promise<void> {
    await this.answer(meetId, 'decline', async (meet) => {
      const own = meet.userParticipant;
      const isPublic = meet.privacy === MeetPrivacy.Public;
      if (own?.status === Requested || (own?.status === Maybe && isPublic)) await this.write(meet, null);
      else await this.write(meet, { status: Declined, ...WITHOUT_ROLES });
    });
  }

  async onMaybe(meetId: number): Promise<void> {
    await this.answer(meetId, 'maybe', async (meet) => {
      if (meet.isJoinBlocked) this.say('meets:join_meet.blocked');
      else await this.write(meet, { status: Maybe, ...WITHOUT_ROLES });
    });
  }

  /** Follows the meet without playing. The user keeps their roles. */
  async onSpectator(meetId: number): Promise<void> {
    await this.answer(meetId, 'spectate', (meet) => this.write(meet, { status: Spectator }));
  }

  /** Resolves to whether the golfer has given up their tee time. Staff stay as spectators. */
  async onCancelTeeTime(meetId: number): Promise<boolean> {
    const isDone = await this.answer(meetId, 'cancel', (meet) =>
      this.write(meet, { status: meet.userParticipant?.hasRole ? Spectator : Declined }),
    );
    return isDone ?? false;
  }

  /** Withdraws a request or leaves the waitlist, after a confirmation. */
  async onCancel(meetId: number): Promise<void> {
    const meet = await this.find({ id: meetId });
    if (!meet) return;
    const own = meet.userParticipant;
    const wasIn = own?.isConfirm;
    this.services.app.ui.confirm({
      ...withdrawalQuestion(own),
      onConfirm: () => this.withdraw(meetId, wasIn),
    });
  }

  /** Leaves a meet, if its rules allow it. */
  async onCantGo(meetId: number): Promise<void> {
    const meet = await this.find({ id: meetId });
    if (!meet) return;
    const obstacle = obstacleToLeaving(meet, getCurrentTimestamp());
    const hours = meet.cancellationThreshold / 3600;
    const { ui } = this.services.app;
    const onConfirm = () => this.leave(meetId, obstacle);
    switch (obstacle) {
      case LeaveObstacle.IsOnlyHost:
        return this.say('meets:leave_meet.only_host');
      case LeaveObstacle.HasStarted:
        return this.pointToHosts(meetId, i18n.s('MeetDetailFooterComponent:meet_started_alert_description'));
      case LeaveObstacle.IsFrozen:
        return this.pointToHosts(
          meetId,
          i18n.s('MeetDetailFooterComponent:cancellation_freeze_alert_description', { hours }),
        );
      case LeaveObstacle.HasGuests:
        return ui.confirm({
          body: i18n.s('MeetDetailFooterComponent:leave_remove_plus_one_alert'),
          no: i18n.s('common:dismiss'),
          yes: i18n.s('MeetDetailOverlay:leave_meet'),
          onConfirm,
        });
      case LeaveObstacle.None: {
        const own = meet.userParticipant;
        return ui.confirm({ ...leaveQuestion(own, own?.hasRole || own?.isPaymentCollector), onConfirm });
      }
    }
  }

  /**
   * The user may have been promoted from the waitlist while the dialog was open. Then the rules for leaving
   * apply.
   */
  private async withdraw(meetId: number, wasIn = false): Promise<void> {
    const own = this.states.meets.getByMeetId(meetId)?.userParticipant;
    if (own?.hasRole) await this.onSpectator(meetId);
    else if (own?.isConfirm && !wasIn) await this.onCantGo(meetId);
    else await this.onDecline(meetId);
  }

  /** The meet may have started or reached its cancellation deadline while the dialog was open. */
  private async leave(meetId: number, asked: LeaveObstacle): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    const hasChanged = meet && obstacleToLeaving(meet, getCurrentTimestamp()) !== asked;
    await (hasChanged ? this.onCantGo(meetId) : this.onDecline(meetId));
  }

  private async answer<T>(
    meetId: number,
    answer: string,
    act: (meet: Meet) => Promise<T>,
  ): Promise<T | undefined> {
    if (!(await this.find({ id: meetId }))) return undefined;
    return this.inTurn(meetId, answer, async () => {
      const meet = this.states.meets.getByMeetId(meetId);
      if (!meet) return undefined;
      const result = await act(meet);
      void this.services.app.refreshHome();
      return result;
    });
  }

  private pointToHosts(meetId: number, body: string): void {
    const contact = () => void this.services.meets.meet.onChatHosts(meetId);
    const buttons = [
      { key: 'cancel', text: i18n.s('common:dismiss'), textColor: Colors.DARKGRAY },
      { key: 'contact', text: i18n.s('MeetDetailFooterComponent:contact_host'), action: contact },
    ];
    this.services.app.ui.prompt({ body, buttons });
  }
}
