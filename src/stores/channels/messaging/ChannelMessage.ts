import {
  type ChannelGateDirection,
  type ChannelMessageRecord,
  ChannelMessageType,
  type ChannelReactionTypes,
} from 'contract';
import { type Field, local, many, model, nullable, number, oneOf, plain, resets, text } from '../../base';
import { ChannelAttachment } from './ChannelAttachment';

/** The send status of a local message. Stored with the message until the server confirms it. */
export const ChannelMessageStatus = { Pending: 1, Sending: 2, Ready: 3, Failed: -1 } as const;
export type ChannelMessageStatus = (typeof ChannelMessageStatus)[keyof typeof ChannelMessageStatus];

export type MessageAnimation = 'fadeInLeft' | 'fadeInRight' | 'fadeInUp' | 'shake';
export type Reactions = { readonly [K in ChannelReactionTypes]?: readonly number[] };

/** The users who joined or left. */
interface Gating {
  dir: ChannelGateDirection;
  userIds: readonly number[];
}

const gating: Field<Gating | null, 'gating'> = {
  name: 'gating',
  empty: null,
  from: ({ dir, user_ids }: NonNullable<ChannelMessageRecord['gating']>) => ({ dir, userIds: user_ids }),
  write: (value) => value && { dir: value.dir, user_ids: value.userIds },
};

export class ChannelMessage extends model<ChannelMessageRecord, 'status'>()({
  messageId: text('message_id'),
  /** Null for a system message. */
  userId: nullable(number('user_id')),
  replyToId: nullable(text('reply_to_id')),
  typeId: oneOf('type_id', ChannelMessageType.User as ChannelMessageType),
  /** For a system message, the name of the event. */
  content: text('content'),
  data: resets(plain('data', null as Record<string, unknown> | null)),
  gating,
  reactions: resets(plain('reactions', {} as Reactions)),
  attachments: many('attachments', () => ChannelAttachment, 'reference'),
  /** "share" shows a share button. */
  actions: plain('actions', [] as readonly string[]),
  /** In milliseconds, like `updatedAt`. */
  createdAt: number('created_at'),
  updatedAt: number('updated_at'),
  deletedBy: nullable(number('deleted_by')),
  deletedAt: nullable(number('deleted_at')),
  /** Server records have no status, so they default to Ready. */
  status: resets(oneOf('status', ChannelMessageStatus.Ready as ChannelMessageStatus)),
  /** The entry or highlight animation. */
  animation: local<MessageAnimation | null>('animation', null),
}) {
  get user() {
    return this.userId === null ? null : this.states.players.getByUserId(this.userId);
  }
}
