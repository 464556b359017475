import { MeetParticipantStatus, MeetParticipantType, MeetPrivacy, MeetType } from './meets.ts';

export const ScheduleType = MeetType;
export type ScheduleType = MeetType;

export const SchedulePrivacy = MeetPrivacy;
export type SchedulePrivacy = MeetPrivacy;

/** The same enum as for meets, because a schedule copies its participants into its meets. */
export const ScheduleParticipantStatus = MeetParticipantStatus;
export type ScheduleParticipantStatus = MeetParticipantStatus;

export const ScheduleParticipantType = { User: MeetParticipantType.User } as const;
export type ScheduleParticipantType = (typeof ScheduleParticipantType)[keyof typeof ScheduleParticipantType];

/** A segment of three routes. */
export const ScheduleContext = { Group: 'group' } as const;
export type ScheduleContext = (typeof ScheduleContext)[keyof typeof ScheduleContext];

export const ScheduleStatus = { Active: 1, Suspended: 2 } as const;
export type ScheduleStatus = (typeof ScheduleStatus)[keyof typeof ScheduleStatus];

export const ScheduleFrequencyType = { Weekly: 1 } as const;
export type ScheduleFrequencyType = (typeof ScheduleFrequencyType)[keyof typeof ScheduleFrequencyType];

/** Seconds before the start: two weeks, a week, then each day down to one. */
export const PUBLISH_LEAD_TIMES: readonly number[] = [14, 7, 6, 5, 4, 3, 2, 1].map((days) => days * 86400);
