import { ContentPrivacyLevel, type ContentReaction, type ContentRecord, ContentType } from 'contract';
import {
  type Field,
  many,
  model,
  nullable,
  number,
  one,
  oneOf,
  plain,
  resets,
  text,
  type Wire,
} from '../base';
import { Attachment } from './Attachment';
import type { ContentChannel } from './ContentChannel';
import { ContentPoll } from './ContentPoll';

export const ContentOptions = { Share: 'share', Report: 'report', Edit: 'edit', Delete: 'delete' } as const;
export type ContentOptions = (typeof ContentOptions)[keyof typeof ContentOptions];

export type Reactions = Readonly<Partial<Record<ContentReaction, readonly number[]>>>;

interface Talk {
  numChildren: number;
  /** The unique ids of the commenters. */
  childrenUserIds: readonly number[];
}

const stats: Field<Talk, 'stats'> = {
  name: 'stats',
  empty: { numChildren: 0, childrenUserIds: [] },
  build: ({ num_children, children_user_ids }: Wire, held) => ({
    numChildren: num_children ?? held?.numChildren ?? 0,
    childrenUserIds: children_user_ids ?? held?.childrenUserIds ?? [],
  }),
  write: ({ numChildren, childrenUserIds }) => ({
    num_children: numChildren,
    children_user_ids: childrenUserIds,
  }),
};

/** The comments loaded so far. */
const children: Field<Content[], 'children'> = many('children', () => Content, 'content_id');

/** A post, or a comment below one. */
export class Content extends model<ContentRecord>()({
  contentId: text('content_id'),
  type: oneOf('type', ContentType.Generic as ContentType),
  /** The post that a comment belongs to. */
  parentContentId: nullable(text('parent_content_id')),
  sourceChannelId: text('source_channel_id'),
  title: nullable(text('title')),
  /** HTML in a post, plain text in a comment. */
  body: text('body'),
  data: nullable(plain('data', null as unknown)),
  poll: nullable(one('poll', () => ContentPoll)),
  reactions: resets(plain('reactions', {} as Reactions)),
  privacyLevel: resets(nullable(oneOf('privacy_level', ContentPrivacyLevel.Public as ContentPrivacyLevel))),
  attachments: many('attachments', () => Attachment, 'reference'),
  actions: nullable(plain('actions', [] as readonly string[])),
  stats,
  createdBy: number('created_by'),
  createdAt: number('created_at'),
  updatedAt: nullable(number('updated_at')),
  deletedBy: nullable(number('deleted_by')),
  deletedAt: nullable(number('deleted_at')),
  children,
}) {
  private get reactionLists(): [ContentReaction, readonly number[]][] {
    return Object.entries(this.reactions) as [ContentReaction, readonly number[]][];
  }

  get userReaction(): ContentReaction | undefined {
    const { userId } = this.states.user;
    return this.reactionLists.find(([, userIds]) => userIds.includes(userId!))?.[0];
  }

  get allReactions(): { userId: number; reaction: ContentReaction }[] {
    return this.reactionLists.flatMap(([reaction, userIds]) =>
      userIds.map((userId) => ({ userId, reaction })),
    );
  }

  /** The reactions of other users. */
  get otherReactions(): ContentReaction[] {
    const { userId } = this.states.user;
    return this.reactionLists
      .filter(([, userIds]) => userIds.some((id) => id !== userId))
      .map(([reaction]) => reaction);
  }

  get numOfReactions(): number {
    return this.allReactions.length;
  }

  get createdAtDate(): Date {
    return new Date(this.createdAt * 1000);
  }

  get sourceChannel(): ContentChannel | undefined {
    return this.states.content.getChannelById(this.sourceChannelId);
  }

  get numberOfComments(): number {
    return Math.max(this.children.length, this.stats.numChildren);
  }

  get options(): ContentOptions[] {
    const isOwn = this.createdBy === this.states.user.userId;
    const mayDelete = isOwn || this.sourceChannel?.isAbleToDeletePost;
    return [
      ContentOptions.Share,
      isOwn ? ContentOptions.Edit : ContentOptions.Report,
      ...(mayDelete ? [ContentOptions.Delete] : []),
    ];
  }

  addChild(comment: Content): void {
    // A refresh may have added the comment before its own response arrived.
    if (this.children.some(({ contentId }) => contentId === comment.contentId)) return;
    const { numChildren, childrenUserIds } = this.stats;
    this.children = [...this.children, comment];
    this.stats = {
      numChildren: numChildren + 1,
      childrenUserIds: [...new Set([...childrenUserIds, comment.createdBy])],
    };
  }

  removeChild(comment: Content): void {
    const { numChildren, childrenUserIds } = this.stats;
    const { createdBy } = comment;
    this.children = this.children.filter(({ contentId }) => contentId !== comment.contentId);
    const staysInTalk = this.children.some((other) => other.createdBy === createdBy);
    this.stats = {
      numChildren: Math.max(0, numChildren - 1),
      childrenUserIds: staysInTalk ? childrenUserIds : childrenUserIds.filter((id) => id !== createdBy),
    };
  }
}
