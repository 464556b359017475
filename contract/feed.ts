/*
 * Defines the values for posts: their kind, the channel they appear in, who may read them, and
 * what can be attached or used as a reaction. Roles and privacy levels share one scale, so they
 * are compared as plain numbers. Attachment types take their numbers from `chat.ts`, so that a
 * number means the same in a post as in a chat message.
 */
import { ChannelAttachmentType } from './chat.ts';

export const ContentType = { Generic: 1, Announcement: 2, Question: 3, UserReview: 4 } as const;
export type ContentType = (typeof ContentType)[keyof typeof ContentType];

export const ContentChannelType = {
  Group: 1,
  Competition: 2,
  Sport: 3,
  SportRegion: 4,
  UserReview: 5,
  Creator: 6,
  Zumaro: 7,
  Unknown: 8,
} as const;
export type ContentChannelType = (typeof ContentChannelType)[keyof typeof ContentChannelType];

/** Ordered: a lower number has more permissions. */
export const ContentChannelParticipantRole = {
  Owner: 1,
  Moderator: 2,
  Contributor: 3,
  Subscriber: 4,
} as const;
export type ContentChannelParticipantRole =
  (typeof ContentChannelParticipantRole)[keyof typeof ContentChannelParticipantRole];

/** A viewer can read a post when their role is less than or equal to the post's level. */
export const ContentPrivacyLevel = {
  Owners: 1,
  Moderators: 2,
  Contributors: 3,
  Subscribers: 4,
  Public: 5,
} as const;
/**
 * A Moderator (2) can read a post for Contributors (3), but a Subscriber (4) can't read one for
 * Moderators (2). Public is 5, above every role. Handle viewers without a role before comparing:
 * `undefined <= 5` is false, yet `null <= 1` is true.
 */
export type ContentPrivacyLevel = (typeof ContentPrivacyLevel)[keyof typeof ContentPrivacyLevel];

export const COMP_AND_GROUP_CONTENT_PRIVACY_LEVELS: readonly ContentPrivacyLevel[] = [
  ContentPrivacyLevel.Public,
  ContentPrivacyLevel.Subscribers,
  ContentPrivacyLevel.Owners,
];

/**
 * ExternalGif and Sticker are left out, so the type rejects them for posts.
 */
export const ContentAttachmentType = {
  Media: ChannelAttachmentType.Media,
  Player: ChannelAttachmentType.Player,
  Meet: ChannelAttachmentType.Meet,
  Group: ChannelAttachmentType.Group,
  Competition: ChannelAttachmentType.Competition,
} as const;
export type ContentAttachmentType = (typeof ContentAttachmentType)[keyof typeof ContentAttachmentType];

export const ContentReaction = {
  Heart: 'heart',
  Laugh: 'laugh',
  Pray: 'pray',
  Sad: 'sad',
  Shocked: 'shocked',
  Victory: 'victory',
} as const;
export type ContentReaction = (typeof ContentReaction)[keyof typeof ContentReaction];
/**
 * Follows the order of declaration, from Heart to Victory, whereas the chat's reaction menu starts
 * with Victory.
 */
export const ALL_CONTENT_REACTIONS: readonly ContentReaction[] = Object.values(ContentReaction);
