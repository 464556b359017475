import { type MeetParticipantStatus, MeetParticipantType } from 'contract';
import i18n from '~/common/i18n';
import { BaseService } from '../../base';
import type { Meet } from '../Meet';
import type { ParticipantValues } from './participantRequest';

export interface MeetReference {
  id?: number;
  referenceCode?: string;
}

/** Base class for the signed-in user's RSVP to a meet, called an "answer" here. */
export abstract class AnswerServices extends BaseService {
  /** The RSVP in flight, by meet id. */
  private readonly inFlight = new Map<number, { answer: string; done: Promise<unknown> }>();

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
    const done = last ? last.done.then(act, act) : act();
    const turn = { answer, done };
    this.inFlight.set(meetId, turn);
    try {
      return await done;
    } finally {
      if (this.inFlight.get(meetId) === turn) this.inFlight.delete(meetId);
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
   * Resolves to whether the request succeeded. The server may assign another status; read it from the user's
   * entry.
   */
  protected async write(
    meet: Meet,
    values: ParticipantValues & { status: MeetParticipantStatus },
  ): Promise<boolean> {
    const { participant } = this.services.meets;
    const { userParticipant: own } = meet;
    const { status, slot, jersey } = values;
    const refType = MeetParticipantType.User;
    const refId = this.states.user.userId;
    const response = own
      ? await participant.updateParticipant(meet.id, { ...values, id: own.id, referenceType: refType })
      : await participant.addParticipant({ meetId: meet.id, refType, refId, status, slot, jersey });
    return response.isSuccess;
  }

  protected say(key: string): void {
    this.services.app.ui.prompt({ body: i18n.s(key) });
  }
}
