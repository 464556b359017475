import { ErrorCode, FeedbackCategory } from '../../contract/index.ts';
import { oneOf, shortText, small } from '../core/http/input.ts';
import { invalid, Refusal } from '../core/http/errors.ts';
import { send } from '../core/live/outbox.ts';
import type { Routes } from '../core/http/routes.ts';
import { clock } from '../core/clock.ts';
import { forgetWithDatabase } from '../core/data/db.ts';

const LONGEST = 100_000;

const HOUR = 3600;
const MOST_PER_HOUR = 10;

/** The times of anonymous feedback per IP address, for rate limiting. */
const sentAt = new Map<string, number[]>();
forgetWithDatabase(() => sentAt.clear());

function rateLimit(ip: string): void {
  const isRecent = (at: number) => at > clock.now() - HOUR;
  for (const [key, times] of sentAt) if (!times.some(isRecent)) sentAt.delete(key);
  const recent = sentAt.get(ip)?.filter(isRecent) ?? [];
  if (recent.length >= MOST_PER_HOUR) throw new Refusal(429, 'too_many_attempts');
  sentAt.set(ip, [...recent, clock.now()]);
}

export function feedbackRoutes(on: Routes): void {
  on.open.post('/feedback', ({ input, visitor, request }) => {
    const body = shortText(input.text('body'), LONGEST);
    if (!body) throw invalid(ErrorCode.BodyRequired);
    const category = oneOf(FeedbackCategory, input.text('category') ?? FeedbackCategory.Other);
    const data = small(input.record('data'));
    if (!visitor) rateLimit(request.ip);
    // The user id comes from the session, never from the request body.
    send('feedback', null, category, body, { ...data, user_id: visitor?.user.id ?? null });
  });
}
