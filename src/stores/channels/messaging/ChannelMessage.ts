import {
  type ChannelGateDirection,
  type ChannelMessageRecord,
  ChannelMessageType,
  type ChannelReactionTypes,
} from 'contract';
import { type Field, local, many, model, nullable, number, oneOf, plain, resets, text } from '../../base';
import { ChannelAttachment } from './ChannelAttachment';

/** How far a message has got that is written on this device. Stored with it until the server has it. */
export const ChannelMessageStatus = { Pending: 1, Sending: 2, Ready: 3, Failed: -1 } as const;
export type ChannelMessageStatus = (typeof ChannelMessageStatus)[keyof typeof ChannelMessageStatus];

export type MessageAnimation = 'fadeInLeft' | 'fadeInRight' | 'fadeInUp' | 'shake';
export type Reactions = { readonly [K in ChannelReactionTypes]?: readonly number[] };

/** Who came or went. */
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
  /** Nobody's, when the chat says it by itself. */
  userId: nullable(number('user_id')),
  replyToId: nullable(text('reply_to_id')),
  typeId: oneOf('type_id', ChannelMessageType.User as ChannelMessageType),
  /** Of a system message the event. */
  content: text('content'),
  data: resets(plain('data', null as Record<string, unknown> | null)),
  gating,
  reactions: resets(plain('reactions', {} as Reactions)),
  attachments: many('attachments', () => ChannelAttachment, 'reference'),
  /** "share" offers a button. */
  actions: plain('actions', [] as readonly string[]),
  /** These two in milliseconds. */
  createdAt: number('created_at'),
  updatedAt: number('updated_at'),
  deletedBy: nullable(number('deleted_by')),
  deletedAt: nullable(number('deleted_at')),
  /** What comes from the server has no status: it is there. */
  status: resets(oneOf('status', ChannelMessageStatus.Ready as ChannelMessageStatus)),
  /** How it enters, or shows where it is. */
  animation: local<MessageAnimation | null>('animation', null),
}) {
  get user() {
    return this.userId === null ? null : this.states.players.getByUserId(this.userId);
  }
}
