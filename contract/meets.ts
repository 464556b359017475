/*
 * Defines the values for meets and their participants: status, fees, entry requirements, tags,
 * teams and ways to generate matches. `competitions.ts` takes its cancelled status, its privacy
 * and its participant types and statuses from here, so a number changed here changes there too.
 * Several objects contain 0 or negative numbers with a meaning of their own, so compare with the
 * named value instead of testing for truthiness.
 */
import { CoachMediaStatus, PlayerAgeGroup } from './people.ts';

export const MeetType = { Managed: 1, Listing: 2 } as const;
export type MeetType = (typeof MeetType)[keyof typeof MeetType];

/** Also a route segment, and compared with the privacy of competitions in mixed lists. */
export const MeetPrivacy = { Public: 1, Private: 2 } as const;
export type MeetPrivacy = (typeof MeetPrivacy)[keyof typeof MeetPrivacy];

/** Cancelled has the same value as for competitions, because mixed lists check only one value. */
export const MeetStatus = { Active: 1, Cancelled: -1 } as const;
export type MeetStatus = (typeof MeetStatus)[keyof typeof MeetStatus];

/** None must be 0: 0 reads as "no fee". */
export const MeetFeeType = { None: 0, Free: 1, PerPax: 2, TotalAutoSplit: 3 } as const;
/**
 * A truthy fee type doesn't mean that somebody has to pay, because Free is 1. Only PerPax and
 * TotalAutoSplit stand for an amount.
 */
export type MeetFeeType = (typeof MeetFeeType)[keyof typeof MeetFeeType];

export const MeetSportLevelBasis = { SelfRating: 1, DUPRSingles: 2, DUPRDoubles: 3 } as const;
export type MeetSportLevelBasis = (typeof MeetSportLevelBasis)[keyof typeof MeetSportLevelBasis];

/** Text keys end in these numbers. */
export const MeetSportLevelGateType = { Guidance: 1, AutoApprove: 2, Strict: 3 } as const;
/**
 * Adding a type therefore needs new texts as well. `DUPRAccountGateType` below is the same object,
 * so the change applies there too.
 */
export type MeetSportLevelGateType = (typeof MeetSportLevelGateType)[keyof typeof MeetSportLevelGateType];

export const DUPRAccountGateType = MeetSportLevelGateType;
export type DUPRAccountGateType = MeetSportLevelGateType;

/** A meet's gender restriction; a person's own gender is a `PlayerGender`. Coed excludes nobody. */
export const MeetGender = { Coed: 'C', Female: 'F', Male: 'M' } as const;
export type MeetGender = (typeof MeetGender)[keyof typeof MeetGender];

/**
 * Shares the object of `PlayerAgeGroup`, so a meet's age group can be compared with a player's
 * without conversion.
 */
export const MeetAgeGroup = PlayerAgeGroup;
export type MeetAgeGroup = PlayerAgeGroup;

export const MeetFlag = {
  COMMUNITY_PROMOTED: 'COMMUNITY_PROMOTED',
  GROUP_PROMOTED: 'GROUP_PROMOTED',
} as const;
export type MeetFlag = (typeof MeetFlag)[keyof typeof MeetFlag];

/**
 * `COMMUNITY` is the audience that `COMMUNITY_PROMOTION_TIME` restricts: the meet must start
 * within 36 * 3600 = 129,600 seconds. These values differ from those of `MeetFlag`, which end in
 * `_PROMOTED`.
 */
export const PromoteMeetAudience = { GROUP: 'GROUP', COMMUNITY: 'COMMUNITY' } as const;
export type PromoteMeetAudience = (typeof PromoteMeetAudience)[keyof typeof PromoteMeetAudience];

export const GetMeetsScopes = { BASE: 'BASE', DENORMALIZED: 'DENORMALIZED', SUMMARY: 'SUMMARY' } as const;
export type GetMeetsScopes = (typeof GetMeetsScopes)[keyof typeof GetMeetsScopes];

export const MeetParticipantType = { User: 1, Reserved: 2, PlusOne: 3 } as const;
export type MeetParticipantType = (typeof MeetParticipantType)[keyof typeof MeetParticipantType];

/**
 * Spectator is 0, so a truthiness check confuses a spectator with somebody who has no status,
 * while Declined and Hold pass it. Competitions reuse Declined, Approved, Invited and Requested,
 * so those four can't be renumbered for meets alone.
 */
export const MeetParticipantStatus = {
  Hold: -2,
  Declined: -1,
  Spectator: 0,
  Approved: 1,
  Waitlist: 2,
  Invited: 3,
  Requested: 4,
  Maybe: 5,
} as const;
export type MeetParticipantStatus = (typeof MeetParticipantStatus)[keyof typeof MeetParticipantStatus];

/**
 * Approved is 0 here but 1 in `MeetParticipantStatus`, so the two must not be mixed. A truthy
 * result means that something stands in the way of joining directly.
 */
export const MeetParticipantRequirementStatus = { Approved: 0, RequestOnly: 1, Denied: 2 } as const;
export type MeetParticipantRequirementStatus =
  (typeof MeetParticipantRequirementStatus)[keyof typeof MeetParticipantRequirementStatus];

/**
 * This object doesn't tell which tags rule each other out. Add a new tag to a group of
 * `EXCLUSIVE_PARTICIPANT_TAGS` as well, or it can be combined with everything, as `Guest` can.
 * Paid, Cash and Late go together, for example, but Paid and Unpaid don't.
 */
export const MeetParticipantTag = {
  NoShow: 'no_show',
  CheckedIn: 'checked_in',
  Late: 'late',
  Excused: 'excused',
  Dropper: 'dropper',
  Guest: 'guest',
  Paid: 'paid',
  Membership: 'membership',
  PunchCard: 'punch_card',
  Refunded: 'refunded',
  Digital: 'digital',
  Cash: 'cash',
  FeeWaived: 'fee_waived',
  Unpaid: 'unpaid',
} as const;
export type MeetParticipantTag = (typeof MeetParticipantTag)[keyof typeof MeetParticipantTag];

/** A participant has at most one tag from each group. `Guest` is in no group. */
export const EXCLUSIVE_PARTICIPANT_TAGS: readonly (readonly MeetParticipantTag[])[] = [
  [
    MeetParticipantTag.Paid,
    MeetParticipantTag.Unpaid,
    MeetParticipantTag.FeeWaived,
    MeetParticipantTag.Refunded,
    MeetParticipantTag.Membership,
    MeetParticipantTag.PunchCard,
  ],
  [MeetParticipantTag.Cash, MeetParticipantTag.Digital],
  [
    MeetParticipantTag.CheckedIn,
    MeetParticipantTag.NoShow,
    MeetParticipantTag.Late,
    MeetParticipantTag.Excused,
    MeetParticipantTag.Dropper,
  ],
];

export const MeetParticipantTagScopes = { Attendance: 'attendance', Payments: 'payments' } as const;
export type MeetParticipantTagScopes =
  (typeof MeetParticipantTagScopes)[keyof typeof MeetParticipantTagScopes];

/**
 * The single source of the team type, the ordered list and the lookup object below. The order of
 * these lines is the order of `MEET_PARTICIPANT_TEAMS`, so a team inserted in the middle shifts
 * those after it.
 */
const teams = {
  WhiteTeam: 'white_team',
  RedTeam: 'red_team',
  BlueTeam: 'blue_team',
  BlackTeam: 'black_team',
  YellowTeam: 'yellow_team',
  GreenTeam: 'green_team',
  OrangeTeam: 'orange_team',
  PurpleTeam: 'purple_team',
  PinkTeam: 'pink_team',
  GrayTeam: 'gray_team',
  BrownTeam: 'brown_team',
  TealTeam: 'teal_team',
} as const;
/**
 * Derived from `teams` and not from the exported object of the same name, whose own initializer
 * uses this type. The compiler would reject that as circular.
 */
export type MeetParticipantTeam = (typeof teams)[keyof typeof teams];

/** Every team once, in order. */
export const MEET_PARTICIPANT_TEAMS: readonly MeetParticipantTeam[] = Object.values(teams);

/** Keyed by both name and id, because callers also look a team up by its id. */
export const MeetParticipantTeam = {
  ...teams,
  ...(Object.fromEntries(Object.values(teams).map((id) => [id, id])) as {
    /**
     * `Object.fromEntries` only promises string keys, so the cast restores the exact ones.
     * `MeetParticipantTeam.RedTeam` and `MeetParticipantTeam.red_team` both give `red_team`. Each
     * team therefore appears twice among this object's values; use `MEET_PARTICIPANT_TEAMS` to go
     * through them.
     */
    [Id in MeetParticipantTeam]: Id;
  }),
};

export const AssignmentMeetParticipantType = { Random: 'RANDOM', Clear: 'CLEAR' } as const;
export type AssignmentMeetParticipantType =
  (typeof AssignmentMeetParticipantType)[keyof typeof AssignmentMeetParticipantType];

export const MeetMediaStatus = CoachMediaStatus;
export type MeetMediaStatus = CoachMediaStatus;

export const MeetMediaOrigin = { Meet: 1, Chat: 2 } as const;
export type MeetMediaOrigin = (typeof MeetMediaOrigin)[keyof typeof MeetMediaOrigin];

/** The catalogue's `meet_match_formats` list these values. */
export const MeetMatchGeneratorScheme = {
  RotatingPartners: 'ROTATING_PARTNERS',
  PresetTeams: 'PRESET_TEAMS',
  Singles: 'SINGLES',
  LadderRun: 'LADDER_RUN',
} as const;
/**
 * Renaming a value here without the catalogue would leave formats there that match no scheme.
 */
export type MeetMatchGeneratorScheme =
  (typeof MeetMatchGeneratorScheme)[keyof typeof MeetMatchGeneratorScheme];

/**
 * `PointsPct` is shortened to `pts_pct`, so the strings can't be derived from the member names.
 */
export const CalculatedRankingCriteria = {
  Wins: 'wins',
  Points: 'points',
  WinPct: 'win_pct',
  PointsPct: 'pts_pct',
} as const;
export type CalculatedRankingCriteria =
  (typeof CalculatedRankingCriteria)[keyof typeof CalculatedRankingCriteria];

/** The statuses shown in a member's attendance list. */
export const AttendanceStatus = {
  Joining: 'joining',
  Joined: 'joined',
  Host: 'host',
  Hosting: 'hosting',
  Hosted: 'hosted',
  Maybe: 'maybe',
  Waitlist: 'waitlist',
  Invited: 'invited',
  Requested: 'requested',
  CantGo: 'cant_go',
  NoShow: 'no_show',
} as const;
/**
 * A `MeetParticipantStatus` is a number and these are strings, so a status has to be translated
 * before it is shown, even where the names agree, as with Maybe and Waitlist. `no_show` is spelled
 * like the participant tag.
 */
export type AttendanceStatus = (typeof AttendanceStatus)[keyof typeof AttendanceStatus];
