import { ErrorCode, FeedbackCategory } from '../../contract/index.ts';
import { oneOf, small } from '../core/http/input.ts';
import { invalid } from '../core/http/errors.ts';
import { send } from '../core/live/outbox.ts';
import type { Routes } from '../core/http/routes.ts';

const LONGEST = 100_000;

export function feedbackRoutes(on: Routes): void {
  on.open.post('/feedback', ({ input, visitor }) => {
    const body = input.text('body')?.trim();
    if (!body) throw invalid(ErrorCode.BodyRequired);
    const category = oneOf(FeedbackCategory, input.text('category') ?? FeedbackCategory.Other);
    const data = small(input.record('data'));
    // Who writes is known from the session, whatever the letter says.
    send('feedback', null, category, body.slice(0, LONGEST), { ...data, user_id: visitor?.user.id ?? null });
  });
}
