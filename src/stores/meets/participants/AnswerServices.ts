import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { when } from 'mobx';
import { type APIResponse, cancelled, NO_REPLY, noReply } from '~/common/http';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { generateUUID } from '~/common/utilities';
import { BaseService } from '../../base';
import { failureText } from '../../base/failureText';
import type { Meet } from '../Meet';
import type { ParticipantValues } from './participantRequest';

export interface MeetReference {
  id?: number;
  referenceCode?: string;
}

type Status = MeetParticipantStatus;
/** Null withdraws a request or a "maybe". */
type Answer = (ParticipantValues & { status: Status }) | null;

/** An answer that the server has not confirmed yet. */
interface UnsentAnswer {
  readonly answer: Answer;
  /** The status before it. Several if it follows another unconfirmed answer, which may have arrived or not. */
  readonly seen: readonly (Status | null)[];
  readonly requestId: string;
  /** The meet may be gone by the time that the answer can be sent. */
  readonly name: string;
  /** The meet had begun by then, as for somebody who joins at the door. */
  readonly isLate?: boolean;
}

/** Milliseconds until an answer that got no response is sent again. */
const NEXT_ATTEMPT = 5000;

/** Milliseconds for which messages go first. A photo may take longer, and a failed message is tried for five seconds. */
const MESSAGES_FIRST = 30_000;

/** Marks the turn of an answer that is being sent again. */
const AGAIN = 'again';

/** By the status of the last response. Without one, only the start of the meet or its end ends the attempts. */
const REASONS = new Map([
  [404, 'UnavailablePageSharedComponent:description'],
  [NO_REPLY, 'meets:error.answer_late'],
]);

const hasBegun = ({ startDateTime }: Meet) => getCurrentTimestamp() >= startDateTime;

/** An answer is sent until the meet begins, and one that was given later until it is over. */
const isTooLate = (meet: Meet, { isLate }: UnsentAnswer) => (isLate ? meet.isPast : hasBegun(meet));

const { Declined, Maybe, Spectator } = MeetParticipantStatus;
const isLeaving = ({ answer }: UnsentAnswer) =>
  !answer || [Declined, Maybe, Spectator].some((status) => status === answer.status);

/** Whether the meet is still as it was before the answer. */
function isMissing({ userParticipant: own }: Meet, { answer, seen }: UnsentAnswer): boolean {
  const status = own?.status ?? null;
  return status !== (answer?.status ?? null) && seen.includes(status);
}

/** Base class for the signed-in user's RSVP to a meet, called an "answer" here. */
export abstract class AnswerServices extends BaseService {
  /** The RSVP in flight, by meet id. */
  private readonly inFlight = new Map<number, { answer: string; done: Promise<unknown> }>();

  /** Sends the answers that were not confirmed yet when the app was closed. */
  sendUnsent(): void {
    for (const [id, unsent] of this.states.unsent.all<UnsentAnswer>('meetAnswer'))
      if (!this.inFlight.has(Number(id)))
        void this.inTurn(Number(id), AGAIN, () => this.sendAgain(Number(id), unsent));
  }

  private async sendAgain(meetId: number, unsent: UnsentAnswer): Promise<void> {
    const held = this.states.meets.getByMeetId(meetId);
    // One that has begun may have been moved since, and the last attempt may have arrived without a response.
    const loaded =
      held && !isTooLate(held, unsent) ? undefined : await this.services.meets.loadMeetById(meetId);
    const meet = loaded ? loaded.model : held;
    if (meet && !isTooLate(meet, unsent)) await this.write(meet, unsent.answer, unsent);
    else if (loaded && !loaded.isWorthRetrying)
      this.finish(meetId, unsent, meet && isMissing(meet, unsent) ? noReply() : loaded);
    void this.services.app.refreshHome();
  }

  private unsentTo(meetId: number): UnsentAnswer | undefined {
    return this.states.unsent.get('meetAnswer', meetId);
  }

  /**
   * Serialises the RSVPs to one meet, so that each sees the meet's latest state. A duplicate of the pending
   * RSVP (a double tap) is ignored and resolves to undefined.
   */
  protected async inTurn<T>(meetId: number, answer: string, act: () => Promise<T>): Promise<T | undefined> {
    const last = this.inFlight.get(meetId);
    if (last?.answer === answer) {
      await last.done;
      return undefined;
    }
    const unsent = this.unsentTo(meetId);
    // Without a connection the last one would never end. Replacing it, even by a copy, stops its attempts.
    if (last && unsent) this.states.unsent.keep('meetAnswer', meetId, { ...unsent });
    const done = last ? last.done.then(act, act) : act();
    const turn = { answer, done };
    this.inFlight.set(meetId, turn);
    try {
      return await done;
    } finally {
      if (this.inFlight.get(meetId) === turn) {
        this.inFlight.delete(meetId);
        // The user may have backed out of the answer that was to replace the last one.
        if (answer !== AGAIN) this.sendUnsent();
      }
    }
  }

  protected async find({ id, referenceCode }: MeetReference): Promise<Meet | undefined> {
    const { meets } = this.states;
    const held = id ? meets.getByMeetId(id) : referenceCode && meets.getByMeetRef(referenceCode);
    if (held) return held;
    const loader = this.services.meets;
    return (await (id ? loader.loadMeetById(id) : loader.loadMeetByRef(referenceCode ?? ''))).model;
  }

  /**
   * Shows the answer at once, and sends it until the server has replied. Resolves to whether it was accepted. The server
   * may assign another status; read it from the user's entry.
   */
  protected async write(meet: Meet, answer: Answer, again?: UnsentAnswer): Promise<boolean> {
    const { participant } = this.services.meets;
    const { userParticipant: own } = meet;
    const last = this.unsentTo(meet.id);
    const seen = last ? [...last.seen, last.answer?.status ?? null] : [own?.status ?? null];
    const isLate = hasBegun(meet);
    const unsent = again ?? { answer, seen, requestId: generateUUID(), name: meet.name, isLate };
    this.states.unsent.keep('meetAnswer', meet.id, unsent);

    const send = <Body>(attempt: () => Promise<APIResponse<Body>>) =>
      this.untilAnswered(meet, unsent, attempt);
    const options = { silent: true, answer: { ...unsent, send } };
    const [refType, refId] = [MeetParticipantType.User, this.states.user.userId];
    const response = !answer
      ? await participant.deleteParticipant(meet.id, own?.id ?? 0, options)
      : own
        ? await participant.updateParticipant(
            meet.id,
            { ...answer, id: own.id, referenceType: refType },
            options,
          )
        : await participant.addParticipant({ ...answer, meetId: meet.id, refType, refId }, options);
    this.finish(meet.id, unsent, response);
    return response.isSuccess;
  }

  /** Sends until the server replies, the user gives another answer, or it is too late. */
  private async untilAnswered<Body>(
    meet: Meet,
    unsent: UnsentAnswer,
    send: () => Promise<APIResponse<Body>>,
  ): Promise<APIResponse<Body>> {
    const isReplaced = () => this.unsentTo(meet.id) !== unsent;
    // After a sign-out nothing is left. Then nothing may be sent as the next user.
    const stopped = () => (this.unsentTo(meet.id) ? cancelled() : noReply({ isOutdated: true }));
    const pause = (timeout: number, until: () => boolean) => when(until, { timeout }).catch(() => {});
    for (;;) {
      const chat = isLeaving(unsent) ? meet.chatChannel : null;
      if (chat?.unsent.length) {
        const sent = this.services.channels.messaging.sendUnsent(chat);
        // Whoever has left can't write there any more.
        // oxlint-disable-next-line no-await-in-loop -- one after the other
        await Promise.race([sent, pause(MESSAGES_FIRST, isReplaced)]);
        if (isReplaced()) return stopped();
      }
      // oxlint-disable-next-line no-await-in-loop -- one attempt after the other
      const response = await send();
      if (response.status !== NO_REPLY || response.isOutdated) return response;
      const { app } = this.states;
      const before = app.connectionStatus;
      const isBack = () => app.connectionStatus === 'connected' && before !== 'connected';
      // oxlint-disable-next-line no-await-in-loop -- the pause between two attempts
      await pause(NEXT_ATTEMPT, () => isReplaced() || isBack());
      if (isReplaced()) return stopped();
      if (isTooLate(meet, unsent)) return response;
    }
  }

  private finish(meetId: number, { isLate, name, requestId }: UnsentAnswer, response: APIResponse): void {
    if (response.isOutdated || response.isCancelled) return;
    if (this.unsentTo(meetId)?.requestId === requestId) this.states.unsent.drop('meetAnswer', meetId);
    if (response.isSuccess) return;
    const isOver = isLate && response.status === NO_REPLY;
    const reason = isOver ? 'meets:error.meet_over' : REASONS.get(response.status);
    const error = reason ? i18n.s(reason) : failureText(response);
    // The user may be on another page by now.
    this.services.app.ui.indicateError(i18n.s('meets:error.of', { meet: name, error }));
  }

  protected say(key: string): void {
    this.services.app.ui.prompt({ body: i18n.s(key) });
  }
}
