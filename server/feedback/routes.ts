/*
 * Takes feedback from signed-in and anonymous visitors, hands it to the outbox and, if an address
 * is configured, mails it too.
 */
import { ErrorCode, FeedbackCategory } from '../../contract/index.ts';
import { oneOf, shortText, small } from '../core/http/input.ts';
import { attempts } from '../core/http/attempts.ts';
import { invalid } from '../core/http/errors.ts';
import { isPlaceholder } from '../core/data/users.ts';
import { deliverMail } from '../core/delivery/index.ts';
import { send } from '../core/live/outbox.ts';
import type { Routes } from '../core/http/routes.ts';
import { settings } from '../core/settings.ts';

const LONGEST = 100_000;

/** Per network address and hour. */
const anonymous = attempts(10, 3600);

export function feedbackRoutes(on: Routes): void {
  on.open.post('/feedback', ({ input, visitor, request }) => {
    const body = shortText(input.text('body'), LONGEST);
    if (!body) throw invalid(ErrorCode.BodyRequired);
    const category = oneOf(FeedbackCategory, input.text('category') ?? FeedbackCategory.Other);
    const data = small(input.record('data'));
    const user = visitor?.user;
    // Only visitors without a session are limited. The input is validated first, so an empty body
    // fails without using up one of the ten attempts.
    if (!visitor) {
      anonymous.check(request.ip);
      anonymous.count(request.ip);
    }
    // The user id comes from the session, never from the request body.
    const about = { ...data, user_id: user?.id ?? null };
    // Stands before the return below, so crash reports and servers without a feedback address
    // still get this far.
    send('feedback', null, category, body, about);
    // The app reports crashes by itself.
    if (!settings.feedbackTo || category === FeedbackCategory.Crash) return;
    // Without a user, or with a placeholder email, the mail has no reply address.
    deliverMail({
      to: settings.feedbackTo,
      replyTo: user && !isPlaceholder(user.email) ? user.email : undefined,
      title: `Feedback: ${category.replaceAll('_', ' ')}`,
      body: `${body}\n\n${JSON.stringify(about, null, 2)}`,
    });
  });
}
