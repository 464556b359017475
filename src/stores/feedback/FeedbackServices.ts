/*
 * Sends feedback, crash reports and reactivation requests to one endpoint, told apart by category.
 * All of them pass through `sendUserFeedback`, which picks the request with or without a token by
 * the login state. The response goes back to the caller; only a reactivation request also shows
 * the outcome to the user.
 */
import { FeedbackCategory } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';

interface Feedback {
  category: FeedbackCategory;
  body: string;
  data?: object | null;
}

class FeedbackAPI extends BaseAPI {
  send(feedback: Feedback) {
    return this.gateway.sendWithToken('POST', '/feedback', feedback);
  }
  sendSignedOut(feedback: Feedback) {
    return this.gateway.send('POST', '/feedback', feedback);
  }
}

/** Sends user feedback to the service's staff. */
export class FeedbackServices extends BaseService {
  readonly api = new FeedbackAPI();

  @asyncTime()
  async sendUserFeedback(
    category: FeedbackCategory,
    body: string,
    data?: object | null,
  ): Promise<APIResponse> {
    const feedback = { category, body, data };
    // Somebody whose sign-in was refused has no session, yet must still be able to ask for
    // reactivation.
    return this.states.auth.isLoggedIn ? this.api.send(feedback) : this.api.sendSignedOut(feedback);
  }

  /** `refusal` is the response to the sign-in, which names the closed account. Returns whether it was sent. */
  async requestReactivation(refusal: string): Promise<boolean> {
    const { ui } = this.services.app;
    const { isSuccess } = await this.sendUserFeedback(FeedbackCategory.AccountReactivation, refusal, null);
    if (isSuccess) ui.indicate(i18n.s('AccountMarkedDeletionOverlay:your_activation_sent'));
    else ui.indicateError();
    return isSuccess;
  }

  @asyncTime()
  async sendCrashReport(report: string): Promise<APIResponse> {
    // Crashes before sign-in are reported too, since the login state is checked there.
    return this.sendUserFeedback(FeedbackCategory.Crash, report);
  }
}
