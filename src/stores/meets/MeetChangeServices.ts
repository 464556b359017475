import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { BaseService } from '../base';
import type { Meet } from './Meet';

/** What the services that change a held meet have in common. */
export abstract class MeetChangeServices extends BaseService {
  /**
   * Sends a change of a held meet. Until it is answered, loads of this meet are not taken over, since they may not know
   * of the change. A refused or unanswered one leaves open what the server has, so the meet is loaded again.
   */
  protected async sendChange<Body>(
    meet: Meet,
    send: () => Promise<APIResponse<Body>>,
  ): Promise<APIResponse<Body>> {
    const { responses } = this.states.meets;
    // Should the app end now, the stored copy does not claim to be the server's.
    runInAction(() => (meet.hash = ''));
    return responses.change(meet.id, send, () => void this.services.meets.loadMeetsByIds([meet.id]));
  }
}
