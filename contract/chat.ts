/** `None` is a direct chat. */
export const ChannelType = {
  None: 1,
  Group: 2,
  Meet: 3,
  CompetitionGeneral: 4,
  CompetitionStaff: 5,
  CompetitionCaptains: 6,
  CompetitionTeam: 7,
  CustomerFeedback: 8,
  CustomerActiveFeedback: 9,
  CustomerReferralSupport: 10,
  CustomerReferralActiveSupport: 11,
  CustomerService: 12,
  GroupBDSupport: 13,
} as const;
/**
 * The union of the values 1 to 13, under the same name as the object, so that one import serves as
 * both value and type. Without `as const` above, it would widen to `number` and accept 99.
 */
export type ChannelType = (typeof ChannelType)[keyof typeof ChannelType];

/**
 * `UNLISTED_WHEN_EMPTY` spreads this list, so a channel type added here also stays out of the
 * inbox until somebody writes. The compiler doesn't notice when a new competition channel is left
 * out.
 */
export const COMPETITION_CHANNELS: readonly ChannelType[] = [
  ChannelType.CompetitionGeneral,
  ChannelType.CompetitionStaff,
  ChannelType.CompetitionCaptains,
  ChannelType.CompetitionTeam,
];

/** The inbox lists these chats only once somebody has written there. */
export const UNLISTED_WHEN_EMPTY: readonly ChannelType[] = [ChannelType.None, ...COMPETITION_CHANNELS];

/**
 * Admin is 0 and therefore falsy. Compare with `ChannelUserRole.Admin`, because a truthiness check
 * takes an admin for somebody without a role.
 */
export const ChannelUserRole = { Admin: 0, Regular: 1, Subscriber: 2 } as const;
export type ChannelUserRole = (typeof ChannelUserRole)[keyof typeof ChannelUserRole];

export const ChannelUserNotifications = { None: 0, All: 1 } as const;
export type ChannelUserNotifications =
  (typeof ChannelUserNotifications)[keyof typeof ChannelUserNotifications];

/**
 * Tells how to read the rest of a message: System has a `ChannelSystemEvent` in `content`, Gate
 * has a `ChannelGateDirection` in `gating.dir`.
 */
export const ChannelMessageType = { User: 1, System: 2, Gate: 3 } as const;
export type ChannelMessageType = (typeof ChannelMessageType)[keyof typeof ChannelMessageType];

/** `gating.dir` of a Gate message. */
export const ChannelGateDirection = { Joined: 1, Left: -1 } as const;
export type ChannelGateDirection = (typeof ChannelGateDirection)[keyof typeof ChannelGateDirection];

/** `content` of a System message. */
export const ChannelSystemEvent = {
  MeetCreated: 'meet.created',
  MeetUpdatedTime: 'meet.updated_time',
  MeetUpdatedLocation: 'meet.updated_location',
  MeetUpdatedFee: 'meet.updated_fee',
  MeetCancelled: 'meet.cancelled',
  MeetEnded: 'meet.ended',
  CompetitionPublished: 'competition.published',
} as const;
export type ChannelSystemEvent = (typeof ChannelSystemEvent)[keyof typeof ChannelSystemEvent];

/**
 * `ContentAttachmentType` reuses the numbers 1 to 5, so renumbering them changes the attachments
 * of posts too.
 */
export const ChannelAttachmentType = {
  Player: 1,
  Group: 2,
  Meet: 3,
  Competition: 4,
  Media: 5,
  ExternalGif: 6,
  Sticker: 7,
} as const;
export type ChannelAttachmentType = (typeof ChannelAttachmentType)[keyof typeof ChannelAttachmentType];

/** Marks an attachment reference as a GIF. */
export const GIPHY_PREFIX = 'giphy_';

/** In the order of the reaction menu. */
export const ChannelReactionTypes = {
  Victory: 'victory',
  Heart: 'heart',
  Laugh: 'laugh',
  Pray: 'pray',
  Sad: 'sad',
  Shocked: 'shocked',
} as const;
export type ChannelReactionTypes = (typeof ChannelReactionTypes)[keyof typeof ChannelReactionTypes];
