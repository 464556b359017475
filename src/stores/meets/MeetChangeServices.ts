import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { BaseService } from '../base';
import type { Meet } from './Meet';

/** Base class of the services that change a cached meet. */
export abstract class MeetChangeServices extends BaseService {
  /**
   * Sends a change to a cached meet. While it is in flight, loads of this meet are not merged, because they
   * may predate the change. On failure the server's state is unknown, so the meet is reloaded.
   */
  protected async sendChange<Body>(
    meet: Meet,
    send: () => Promise<APIResponse<Body>>,
  ): Promise<APIResponse<Body>> {
    const { responses } = this.states.meets;
    // Clear the hash, so that the offline copy is not taken as up to date if the app closes now.
    runInAction(() => (meet.hash = ''));
    const reload = () => void this.services.meets.loadMeetsByIds([meet.id]);
    const response = await responses.change(meet.id, send, reload);
    // Otherwise the offline copy has the change only once the meet is loaded again.
    if (response.isSuccess) void this.states.meets.offlineSave();
    return response;
  }
}
