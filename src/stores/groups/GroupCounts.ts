import type { ClubCountsRecord } from 'contract';
import { model, nullable, number, plain, resets } from '../base';

/** A club's counts. Responses always contain all of them. */
export class GroupCounts extends model<ClubCountsRecord>()({
  members: resets(nullable(number('members'))),
  activeMeets: resets(number('active_meets')),
  pastMeets: resets(number('past_meets')),
  /** Pending join requests. */
  newRequests: resets(number('new_requests')),
  activeCompetitions: resets(number('active_competitions')),
  pastCompetitions: resets(number('past_competitions')),
  /** On which days the club has a weekly schedule, Monday 1 to Sunday 7. */
  scheduleDays: resets(plain('schedule_days', [] as readonly number[])),
}) {
  get totalActivities(): number {
    return this.activeMeets + this.pastMeets + this.activeCompetitions + this.pastCompetitions;
  }
}
