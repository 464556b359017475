import { ErrorCode, FeedbackCategory } from '../../contract/index.ts';
import { oneOf, shortText, small } from '../core/http/input.ts';
import { attempts } from '../core/http/attempts.ts';
import { invalid } from '../core/http/errors.ts';
import { send } from '../core/live/outbox.ts';
import type { Routes } from '../core/http/routes.ts';

const LONGEST = 100_000;

/** Per network address and hour. */
const anonymous = attempts(10, 3600);

export function feedbackRoutes(on: Routes): void {
  on.open.post('/feedback', ({ input, visitor, request }) => {
    const body = shortText(input.text('body'), LONGEST);
    if (!body) throw invalid(ErrorCode.BodyRequired);
    const category = oneOf(FeedbackCategory, input.text('category') ?? FeedbackCategory.Other);
    const data = small(input.record('data'));
    if (!visitor) {
      anonymous.check(request.ip);
      anonymous.count(request.ip);
    }
    // The user id comes from the session, never from the request body.
    send('feedback', null, category, body, { ...data, user_id: visitor?.user.id ?? null });
  });
}
