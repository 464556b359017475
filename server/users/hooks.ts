import type { FeatureFlags } from '../../contract/index.ts';
import { notices } from '../core/live/notify.ts';
import { hook } from '../core/events.ts';

/** Hooks for data that other domains add to a user's record. */
export const coachProfilesOf = hook<[userId: number], object[]>(() => []);
export const paymentMethodsOf = hook<[userId: number], object[]>(() => []);
export const flagsOfCommunity = hook<[communityId: number], FeatureFlags[]>(() => []);

/** Counts the items that are newer than `since` (Unix seconds), for a badge. */
const count = () => hook<[userId: number, since: number], number>(() => 0);
export const newClubThings = count();
export const newChats = count();
export const newFeedback = count();
export const newStats = count();
export const newPosts = count();

export const newNotices = (user_id: number, since: number) =>
  notices.count({ user_id, read: false, timestamp: { min: since + 1 } });
